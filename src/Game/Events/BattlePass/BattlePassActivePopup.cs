/*
 * Builds the season announcement from an airship, two floating keys and a tip, and sends the
 * player on to the track page when the continue button is clicked.
 */
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>Announces a new season, and leads to its track.</summary>
public sealed class BattlePassActivePopup : PopupPage
{
    public BattlePassActivePopup()
    {
        var voyage = new Node
        {
            Children = { BattlePassScenery.Airship(new(-76, 38), 0.84f), Key(new(325, 270), 70, -30), Key(new(295, 150), 100, 8) },
        };
        var tipDesTex = new Heading("BattlePass_StartTip", 48) { MaxHeight = 200 };
        Children.Add(BattlePassScenery.SeasonPanel("BattlePassActivePopup_Title", voyage, tipDesTex, OnClickContinueBtn));
    }

    public override void ShowMe()
    {
        // Reported to the pass data on each showing, before the base class shows the page.
        BattlePassDataMgr.Instance.OpenActivePopup();
        base.ShowMe();
    }

    private static void OnClickContinueBtn() => PopupManager.Show(BattlePassPages.Track, jumpTo: true);

    /// <summary>
    /// The second Floating argument grows with the key's size: about 1.17 for size 70 and 1.67 for
    /// size 100.
    /// </summary>
    private static Sprite Key(Vector2 position, float size, float tilt) =>
        new Sprite("events/token_key") { Position = position, Rotation = tilt }
            .FitInto(size)
            .Floating(14, size / 60);
}
