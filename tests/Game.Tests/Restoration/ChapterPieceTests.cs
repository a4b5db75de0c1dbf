/*
 * Drives single BuildSkeleton2 pieces with a small hand-written set of clips instead of a
 * chapter's art. Create builds a piece from its AreaSkeletonInfo, puts it on the stage and
 * exchanges its clips, after which the tests call BuildMe and the other stage methods and watch
 * the clock. They check when a piece reports that it is built, what it shows afterwards and when
 * it destroys itself.
 */
using static Gemvault.Restoration.Area2InfoListSO;

namespace Gemvault.Restoration.Tests;

/// <summary>The art pieces of a chapter.</summary>
public sealed class ChapterPieceTests
{
    /// <summary>
    /// The build clip lasts 1 s and fires its event "on" at 0.5 s; the expected times below come
    /// from these two numbers.
    /// </summary>
    private const string Clips = """
        { "size": [10, 10], "parts": { "lamp": {} }, "clips": {
          "build": { "length": 1, "events": { "on": 0.5 } }, "new_scale": { "like": "build" },
          "old_loop": { "length": 2 }, "old_loop_red": { "length": 2 }, "new_loop": { "length": 2 } } }
        """;

    private readonly Driver game = new();

    /// <summary>
    /// With eventCheck, New and Effect report at the event, 0.5 s, while Old waits for the end at 1
    /// s. A piece that stays goes on to new_loop; the others are destroyed.
    /// </summary>
    [Theory]
    [InlineData(SkeletonAssetType.Old, "", false, 0, false)]
    [InlineData(SkeletonAssetType.Old, "build", true, 1, false)]
    [InlineData(SkeletonAssetType.New, "", false, 0, true)]
    [InlineData(SkeletonAssetType.New, "build", false, 1, true)]
    [InlineData(SkeletonAssetType.New, "build", true, 0.5, true)]
    [InlineData(SkeletonAssetType.Effect, "build", true, 0.5, false)]
    [InlineData(SkeletonAssetType.Hint, "build", false, 0, false)]
    [InlineData(SkeletonAssetType.SimpleGroup, "", false, 1, true)]
    public void A_piece_reports_once_at_its_moment(SkeletonAssetType type, string clip, bool eventCheck, double seconds, bool stays)
    {
        var piece = Create(
            new()
            {
                type = type,
                animationAssetName = clip,
                idleAssetName = "new_loop",
                eventCheck = eventCheck,
            }
        );
        List<double> reports = [];
        double start = game.Stage.Clock.Time;
        piece.BuildMe(() => reports.Add(game.Stage.Clock.Time - start));
        game.Seconds(3);
        Assert.Equal(seconds, Assert.Single(reports), 0.04);
        Assert.Equal(stays ? "new_loop" : null, piece.IsDestroyed ? null : piece.animationSkeleton.Current?.Name);
    }

    [Fact]
    public void A_group_is_highlighted_restored_by_its_event_and_removed_by_a_later_stage()
    {
        var template = new SkeletonTemplate { eventList = [new("lamp", "on", true)] };
        var piece = Create(
            new()
            {
                type = SkeletonAssetType.SimpleGroup,
                hideStage = 3,
                skeletonOverride = template,
            }
        );
        var puppet = piece.animationSkeleton;
        piece.LoadMe(SkeletonAssetType.Old);
        game.Seconds(0.5f);
        piece.SwitchMe(canBuild: true);
        Assert.Equal("old_loop_red", puppet.Current!.Name);
        // The highlighted loop takes over at the time the plain one had reached, so the picture
        // doesn't jump.
        Assert.Equal(0.5, puppet.Current.Time, 0.04);

        piece.BuildMe(null);
        Assert.False(puppet.Part("lamp").IsActive);
        game.Seconds(0.6f);
        Assert.True(puppet.Part("lamp").IsActive);

        // The argument counts from 0 and hideStage from 1: finishing 1 leaves the piece, finishing
        // 2 reaches hideStage 3 and removes it.
        piece.OnBuildFinish(1);
        Assert.False(piece.IsDestroyed);
        piece.OnBuildFinish(2);
        Assert.True(piece.IsDestroyed);
    }

    private BuildSkeleton2 Create(AreaSkeletonInfo info)
    {
        var piece = BuildSkeleton2.From(info.skeletonOverride);
        game.Stage.Root.Children.Add(piece);
        piece.Init(0, 0, info);
        // Set after Init, so that the test's clips are the ones in place when the piece is played.
        piece.animationSkeleton.Data = PuppetData.Read(Clips, game.Stage.Platform.Assets);
        return piece;
    }
}
