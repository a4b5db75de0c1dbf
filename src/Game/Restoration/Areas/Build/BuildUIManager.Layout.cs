/*
 * The constructor builds two sliding bars, the header and the bench, and groups them in
 * buttonArea, which the show and hide methods tween together. Building buttons live in a separate
 * layer, because they follow their buildings and pop in and out by themselves. FlyStars is the
 * visual side of a purchase and runs beside the building work without being awaited there.
 */
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Restoration;

// The header, the bench with the progress bar, and the stars that fly to a building.
public sealed partial class BuildUIManager
{
    private const int MaxFlyingStars = 5;
    private const float StarInterval = 0.05f;

    private readonly Node buttonLayer = new();
    private readonly Counter starText = new("ui/star") { Size = new(190, 66), Position = new(-410, -56) };
    private readonly SimpleProgressBar progressBar = new() { Size = new(720, 72), Position = new(-50, 104) };
    private readonly BuilderDog dog = new() { Y = 218 };
    private readonly RewardChestButton rewardPos = new("chests/chest_royal", 190) { Name = "AreaReward", Position = new(390, 114) };
    private readonly SlideTweenerGroup buttonArea;

    public BuildUIManager()
    {
        Fill = Vector2.Zero;
        IsTouchable = true;
        IsActive = false;
        rewardPos.clickEvent = ShowReward;
        var guideCloseBtn = new CloseButton { Size = new(88, 88), clickEvent = HomeSceneUIManager.ExitBuildView };
        var header = new PageHeader("BuildPage_Title", guideCloseBtn) { Children = { starText } };
        header.Title.FontSize = 60;
        header.Title.MaxWidth = 680;
        header.Title.X = 50;
        var bench = new Sprite("areas/build_bench")
        {
            Anchor = new(0.5f, 0),
            Pivot = new(0.5f, 0),
            Children = { progressBar, rewardPos, dog },
        };
        // The distances have opposite signs, so the header and the bench leave in opposite
        // directions.
        buttonArea = new SlideTweenerGroup(Slide(header, 200), Slide(bench, -620));
        Children.Add([buttonLayer, .. buttonArea.tweeners]);
        // BuildingCount finds the screen through the stage, and gives 0 when none is found.
        Stage.Current.Set(this);
    }

    private static SimpleSlideTweener Slide(Node bar, float distance)
    {
        var slide = SimpleSlideTweener.OffScreen(bar, 0, distance);
        slide.easeIn = Ease.OutCubic;
        slide.easeOut = Ease.InCubic;
        return slide;
    }

    /// <summary>Flies the price from the counter into the building.</summary>
    private async Flow FlyStars(BuildArea area, int cost)
    {
        // Completing an earlier punch first lets quick purchases start from the counter's resting
        // scale instead of a half-punched one.
        Stage!.Tweens.Complete(starText);
        _ = starText.PunchScale(0.12f, 0.3f, 6);
        // The count of stars is capped: a cost of 3 sends three, a cost of 8 sends five.
        for (int i = 0; i < Math.Min(cost, MaxFlyingStars); i++)
        {
            var flyingStar = new Build2FlyingObject("ui/star", 96) { flyingSpeed = 5000, minFlyingTime = 0.28f };
            Children.Add(flyingStar);
            // The target's X offset cycles through -50, 0 and 50, so five stars land at -50, 0,
            // 50, -50 and 0 around the centre.
            flyingStar.Init(
                starText.Icon.WorldPosition,
                area.CenterPos + new Vector2(i % 3 * 50 - 50, 0),
                () => Particles.Play("arrive", flyingStar)
            );
            _ = flyingStar.RotateTo(-216, flyingStar.minFlyingTime);
            await Flow.Delay(StarInterval);
        }
    }
}
