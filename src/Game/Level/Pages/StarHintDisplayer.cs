using Gemvault.Events;
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>Explains that stars or story tokens come from winning levels, and offers to play one.</summary>
public sealed class StarHintDisplayer : PopupPage
{
    public StarHintDisplayer()
        : this("StarHint", "ui/star") { }

    /// <param name="texts">How the keys of its texts begin.</param>
    /// <param name="picture">What is won.</param>
    public StarHintDisplayer(string texts, string picture) =>
        Children.Add(
            new PopupPanel($"{texts}_Title")
            {
                Rows =
                {
                    new Sprite(picture).FitInto(260),
                    new Heading($"{texts}_Text", 46),
                    new Node(),
                    new TextButton(Hue.Green, "Common_Play_Button")
                    {
                        Size = TextButton.MainSize,
                        TextSize = 96,
                        clickEvent = OnClickContinueBtn,
                    },
                },
            }
        );

    public void OnClickContinueBtn() => ChampionsLeagueDataMgr.Instance.OnClickPlayBtnEvent(isJump: true);
}
