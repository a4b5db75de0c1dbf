/*
 * Tells the player that the season is over, with artwork and text chosen by whether the paid track
 * is owned. Closing it runs the first step of BattlePassEventEndSettle, which pays the bank or the
 * tiers and chains on through the reward popups.
 */
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>Announces the end of a season. Every way of closing it starts the settlement.</summary>
public sealed class BattlePassEndPopup : PopupPage
{
    private const string advanceSprite = "chests/chest_gold";
    private const string normalSprite = "chests/chest_wood";

    private readonly ClosedChest endImage = new(290) { Y = 150 };
    private readonly Sprite isle = new() { Position = new(-60, -150), UniformScale = 1.3f };
    private readonly Heading tipDes = new(null, 46) { MaxHeight = 200 };

    public BattlePassEndPopup()
    {
        endImage.Children.Add(new Particles("twinkle") { UniformScale = 2 });
        isle.Children.Add(endImage);
        Children.Add(BattlePassScenery.SeasonPanel("Champions_Top", isle.Floating(12, 1.6f), tipDes, OnClickCloseBtn));
    }

    public override void ShowMe()
    {
        base.ShowMe();
        bool isAdvanced = BattlePassDataMgr.Instance.IsAdvanced;
        endImage.Skin = isAdvanced ? advanceSprite : normalSprite;
        isle.Picture = isAdvanced ? "pass/isle_gold" : "pass/isle_free";
        tipDes.Key = isAdvanced ? "BattlePass_EndPopupDes" : "BattlePass_EndPopupDes1";
    }

    /// <summary>
    /// The base close is not called: the settlement itself replaces this page with a reward popup
    /// or closes it. While PopupManager is busy the call returns without effect.
    /// </summary>
    public override void OnClickCloseBtn() => BattlePassDataMgr.Instance.BattlePassEventEndSettle();
}
