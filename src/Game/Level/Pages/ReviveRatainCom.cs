/*
 * Shows what giving up would cost, based on the win streak and the running events. NeedShowRetain
 * tells the popup whether the page is worth showing, and ShowRationAnim takes a new Stakes
 * snapshot, builds the icons and picks the matching text. UpdateDisplayer has to run before the
 * animation, since it sets the zero scale from which both parts grow. The order of the losses is a
 * shared rule: LossIcons and the text selection must rank them alike.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>Shows up to two things that the player would lose with the level, and a text about them.</summary>
public sealed class ReviveRatainCom : Column
{
    private const int MostShown = 2;
    private const int CaveSteps = 7;
    private const float PopSeconds = 0.15f;

    private readonly Row p2Part1 = new() { Size = new(800, 250), Spacing = 90 };
    private readonly Heading tipDes = new();

    public ReviveRatainCom()
    {
        Spacing = 30;
        Children.Add([p2Part1, tipDes]);
    }

    /// <summary>What a lost level may cost besides a life.</summary>
    public enum ERatainSource
    {
        Streak,
        Collect_Hat,
        Collect_FlyBomb,
        Pve,
    }

    /// <summary>True when something would be lost.</summary>
    public static bool NeedShowRetain() => Stakes.Now() is { Streak: > 0 } or { HasCave: true } or { Lightning: > 0 } or { Collected: > 0 };

    /// <summary>
    /// A value outside the enum throws instead of producing a wrong label.
    /// </summary>
    public static string GetRetainName(ERatainSource source) =>
        Stage.Current.Texts.Get(
            source switch
            {
                ERatainSource.Streak => "WinStreak_Banner",
                ERatainSource.Collect_Hat => "Hat",
                ERatainSource.Collect_FlyBomb => "FlyBomb",
                ERatainSource.Pve => "Lighting",
                _ => throw new ArgumentOutOfRangeException(nameof(source)),
            }
        );

    /// <summary>Scales both parts to zero, ready for <see cref="ShowRationAnim"/>.</summary>
    public void UpdateDisplayer()
    {
        // Running tweens are completed first, as one still in progress would overwrite the zero
        // scale.
        Stage.Current.Tweens.Complete(p2Part1);
        Stage.Current.Tweens.Complete(tipDes);
        p2Part1.UniformScale = 0;
        tipDes.UniformScale = 0;
    }

    public async Flow ShowRationAnim()
    {
        var stakes = Stakes.Now();
        p2Part1.Children.Clear();
        // Only the first two icons are taken, so the order in LossIcons decides what is left out.
        // With a super rainbow, a cave and lightning at stake, the lightning is not shown.
        p2Part1.Children.Add([new Sprite("ui/panel_inner") { Fill = Vector2.Zero }, .. LossIcons(stakes).Take(MostShown)]);
        // The background panel is also a child, so one is subtracted to count the losses alone.
        RefreshTipDes(stakes, p2Part1.Children.Count - 1);
        // The text starts growing only once the icons have finished.
        await p2Part1.ScaleTo(1, PopSeconds).Ease(Ease.OutBack);
        await tipDes.ScaleTo(1, PopSeconds).Ease(Ease.OutBack);
    }

    /// <summary>
    /// Yields the losses by rank: rainbow or streak, cave, lightning, collected pieces. A super
    /// rainbow replaces the streak chest, so the two do not appear together.
    /// </summary>
    private static IEnumerable<Node> LossIcons(Stakes stakes)
    {
        if (stakes.HasSuperRainbow)
            yield return LossIcon("powerups/superrainbow", size: 230);
        else if (stakes.Streak > 0)
            yield return new Node { Size = new(200, 200), Children = { WinStreakDisplayer.Chest(stakes.Streak, 190) } };
        if (stakes.HasCave)
            yield return LossIcon("events/event_cave", $"{stakes.CaveStep}/{CaveSteps}");
        if (stakes.Lightning > 0)
            yield return LossIcon("events/token_lightning", $"{stakes.Lightning}");
        if (stakes.Collected > 0)
            yield return LossIcon(stakes.CollectsRed ? "events/token_red_piece" : "events/token_flybomb", $"{stakes.Collected}");
    }

    private static Node LossIcon(string picture, string? count = null, float size = 170) =>
        new()
        {
            Size = new(200, 200),
            Children =
            {
                new Sprite(picture).FitInto(size),
                new LightText(56) { Text = count ?? "", Position = new(46, -66) },
            },
        };

    /// <summary>
    /// Expects the number of icons shown, one or two, and builds the text key from the same
    /// snapshot that produced them.
    /// </summary>
    private void RefreshTipDes(Stakes stakes, int retainCount)
    {
        var rainbow = stakes.HasSuperRainbow;
        var cave = stakes.HasCave;
        var lightning = stakes.Lightning > 0;
        bool streak = stakes.Streak > 0;
        bool collected = stakes.Collected > 0;
        string item = stakes.CollectsRed ? "Hat" : "FlyBomb";
        string suffix = retainCount == 1 ? OneLoss() : TwoLosses();
        tipDes.Key = $"Revive_Lose_{suffix}";

        // Collected pieces need no test, since they are the only loss left when the others are
        // ruled out.
        string OneLoss() =>
            rainbow ? "SuperRainbow"
            : streak ? "Progress_Box"
            : cave ? "CaveVenture"
            : lightning ? "Progress_Lightball"
            : $"Progress_{item}";

        // Tests the pairs in the rank order of LossIcons, so the first match names the two visible
        // icons even if more is at stake. A rainbow, a cave and lightning give
        // "SuperRainbow_CaveVenture". The last line is reached with lightning and collected
        // pieces. The cave key ends in "FlyBoom", unlike the item name, so it is written out and
        // not composed.
        string TwoLosses() =>
            rainbow && cave ? "SuperRainbow_CaveVenture"
            : rainbow && lightning ? "SuperRainbow_Light"
            : rainbow && collected ? $"SuperRainbow_{item}"
            : streak && cave ? "Box_CaveVenture"
            : streak && lightning ? "Progress_Box_Light"
            : streak && collected ? $"Progress_Box_{item}"
            : cave && lightning ? "CaveVenture_Light"
            : cave && collected && stakes.CollectsRed ? "CaveVenture_Hat"
            : cave && collected ? "CaveVenture_FlyBoom"
            : $"Progress_{item}_Light";
    }

    /// <summary>Everything that would be lost with the running level.</summary>
    private readonly record struct Stakes(
        bool HasSuperRainbow,
        int Streak,
        bool HasCave,
        int CaveStep,
        int Lightning,
        int Collected,
        bool CollectsRed
    )
    {
        /// <summary>
        /// Without event data the event flags are false and the event counts 0, leaving only the
        /// streak and the rainbow. The cave level is stored from zero and shown from one, so 0
        /// reads as "1/7".
        /// </summary>
        public static Stakes Now()
        {
            var events = UserDataManager.Instance.eventGameData;
            return new(
                SuperRainbowDataMgr.Instance.BSuperRainbowActive,
                UserDataManager.WinStreak,
                events is { caveVentureActive: true },
                (events?.caveVentureCurLevel ?? 0) + 1,
                events is { oneToOneActive: true } ? Cleared(Constants.PieceLightningId) : 0,
                events is { collectActive: true } ? Cleared(events.collectPropId) : 0,
                events?.collectPropId == Constants.PieceRedId
            );

            // A piece that has no entry counts as zero, which means that nothing is lost.
            static int Cleared(int piece) => UserDataManager.GameSceneGameData.clearedPiecesDic.GetValueOrDefault(piece);
        }
    }
}
