/*
 * Lays out both versions of the scene once, over a shared backdrop, and then just switches between
 * them. ShowRunning brings up the trophy with the time left; ShowSettled brings up the title and
 * place with either the chest or the consolation. Both versions are in the tree from the start, so
 * one of the two methods has to run before the scene is seen, as the ranking page does whenever it
 * is shown.
 */
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The scene above the cup ranking: the trophy while a run goes on, and afterwards the player's place with its chest.</summary>
internal sealed class TrophyHuntTop : Node
{
    private readonly ClosedChest boxImage = new(350) { Position = FromTopLeft.OfScreen(620, 470), Height = 327 };
    private readonly Sprite platform = new("ui/panel_navy") { Position = FromTopLeft.OfScreen(540, 768) };
    private readonly LightText settleTitle = new(54, "TrophyHuntMainPopup_Settle_Title");
    private readonly LightText successUserRank = new(76, null, Hue.Yellow);
    private readonly Node inGameRoot;
    private readonly Node settleRootTop;
    private readonly Node noRankTag;

    public TrophyHuntTop()
    {
        boxImage.Children.Add(new Particles("twinkle") { UniformScale = 2 });
        inGameRoot = new Node
        {
            Children =
            {
                TrophyHuntScenery.Trophy(FromTopLeft.OfScreen(620, 410), 410),
                new TimeLeft(TrophyHuntDataMgr.Instance.GetLeftTimeStr) { Position = FromTopLeft.OfScreen(920, 660) },
                Caption("TrophyHuntMainPopup_Text", 540, 820),
            },
        };
        noRankTag = new Node
        {
            Children =
            {
                new Sprite("character/helper_worried") { Position = FromTopLeft.OfScreen(620, 450) }.FitInto(380),
                Caption("TrophyHuntMainPopup_NoRank_Text", 735, 460),
            },
        };
        // The chest and the consolation take up the same spot, so ShowSettled activates exactly
        // one of them.
        settleRootTop = new Node { Children = { boxImage, noRankTag, settleTitle, successUserRank } };
        // The order is from back to front: the platform comes after the scenery and before the two
        // roots, whose texts lie on it.
        Children.Add([
            new Sprite("cup/cloud_bank") { Position = FromTopLeft.OfScreen(540, 750) },
            new Sprite("cup/island") { Position = FromTopLeft.OfScreen(620, 668) }.FitInto(420),
            TrophyHuntScenery.Balloon(FromTopLeft.OfScreen(170, 289), 0.77f),
            TrophyHuntScenery.FlyingCup(FromTopLeft.OfScreen(935, 290), 0.72f, 12),
            TrophyHuntScenery.FlyingCup(FromTopLeft.OfScreen(925, 500), 0.92f, -14),
            platform,
            inGameRoot,
            settleRootTop,
        ]);
    }

    public void ShowRunning()
    {
        inGameRoot.IsActive = true;
        settleRootTop.IsActive = false;
        // Set here again because ShowSettled may have narrowed the platform to 640.
        platform.Size = new(900, 124);
    }

    /// <summary>Shows the final place with its chest, or with a consolation if it has none.</summary>
    public void ShowSettled(int place, string? chest)
    {
        // A null chest stands for a place without a prize, and the whole layout below follows from
        // it.
        bool hasChest = chest is not null;
        inGameRoot.IsActive = false;
        settleRootTop.IsActive = true;
        noRankTag.IsActive = !hasChest;
        boxImage.IsActive = hasChest;
        boxImage.Skin = chest;
        // With a chest, just the title and place stand on the platform, so it can be narrow.
        // Without one, they move left to 220 and 408 and shrink the title, which leaves room for
        // the consolation text: centred on 735 and 460 wide, it runs from 505 to 965, within the
        // platform's 90 to 990.
        platform.Size = new(hasChest ? 640 : 900, 124);
        settleTitle.FontSize = hasChest ? 54 : 38;
        settleTitle.MaxWidth = hasChest ? 380 : 220;
        settleTitle.Position = FromTopLeft.OfScreen(hasChest ? 450 : 220, 768);
        // Expects a place from 1; the caller has already added 1 to the rank.
        successUserRank.Text = $"#{place}";
        successUserRank.MaxWidth = 130;
        successUserRank.Position = FromTopLeft.OfScreen(hasChest ? 740 : 408, 768);
    }

    /// <summary>
    /// The height of 768 matches the platform's, so the caption lies on it. The limit of 100 keeps
    /// wrapped text within the platform's 124.
    /// </summary>
    private static LightText Caption(string key, float x, float width) =>
        new(36, key)
        {
            Position = FromTopLeft.OfScreen(x, 768),
            Wraps = true,
            MaxWidth = width,
            MaxHeight = 100,
        };
}
