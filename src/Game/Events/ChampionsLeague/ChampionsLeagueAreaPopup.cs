using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Restoration;

namespace Gemvault.Events;

/// <summary>Sends a player who has won every level to restore the remaining areas before entering the league.</summary>
public sealed class ChampionsLeagueAreaPopup : PopupPage
{
    public ChampionsLeagueAreaPopup() =>
        Children.Add(
            new PopupPanel("ChampionsLeagueAreaPopup_Title", Hue.Purple)
            {
                Rows =
                {
                    new Sprite("champions/area_card")
                    {
                        Children =
                        {
                            new LightText(52, "ChampionsLeagueMainPopup_Title", Hue.Purple)
                            {
                                X = -150,
                                Wraps = true,
                                MaxWidth = 230,
                                MaxHeight = 170,
                            },
                            new Particles("twinkle") { X = 150, UniformScale = 1.6f },
                        },
                    },
                    new Heading("ChampionsLeagueAreaPopup_Text", 46),
                    new Node(),
                    new TextButton(Hue.Green, "Continue_Button")
                    {
                        Size = TextButton.MainSize,
                        clickEvent = () => Flow.Run(OnClickContinueBtn()),
                    },
                },
            }
        );

    private static async Flow OnClickContinueBtn()
    {
        await PopupManager.BackToHome();
        if (BuildManager.BuildSceneComplete)
            PopupManager.Show("NewAreaPopup");
        else
            HomeSceneUIManager.EnterBuildView();
    }
}
