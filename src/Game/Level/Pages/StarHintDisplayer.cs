using Gemvault.Events;
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>Explains that stars come from winning levels, and offers to play one.</summary>
public sealed class StarHintDisplayer : PopupPage
{
    public StarHintDisplayer() =>
        Children.Add(
            new PopupPanel("StarHint_Title")
            {
                Rows =
                {
                    new Sprite("ui/star").FitInto(260),
                    new Heading("StarHint_Text", 46),
                    new Node(),
                    new TextButton(Hue.Green, "Common_Play_Button")
                    {
                        Size = new(560, 190),
                        TextSize = 96,
                        clickEvent = OnClickContinueBtn,
                    },
                },
            }
        );

    public void OnClickContinueBtn() => ChampionsLeagueDataMgr.Instance.OnClickPlayBtnEvent(isJump: true);
}
