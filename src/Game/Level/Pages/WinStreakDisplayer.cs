using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>The chest of the win streak, which grows with each of the first three wins in a row.</summary>
public sealed class WinStreakDisplayer : Node
{
    private const int Steps = 3;
    private const string CountingSound = "c_progress_plus";
    private static readonly string[] boxSprites =
    [
        "chests/chest_wood",
        "chests/chest_star_1",
        "chests/chest_star_2",
        "chests/chest_star_3",
    ];

    private readonly StreakChest boxImage = new() { Position = new(-250, 8) };
    private readonly SimpleProgressBar progressSlider = new(Hue.Yellow) { Size = new(420, 62), Position = new(120, -34) };
    private readonly Puppet lsSpine = new("level/streak") { Position = new(-250, 8) };

    /// <param name="hasFrame">Adds a frame of its own, for use outside a panel.</param>
    public WinStreakDisplayer(bool hasFrame = false)
    {
        Size = new(800, 226);
        if (hasFrame)
            Children.Add(new Sprite("ui/panel") { Fill = new(-60, -44) });
        var title = new Heading("WinStreak_Banner") { Position = new(120, 42), MaxWidth = 440 };
        Children.Add([new Sprite("ui/panel_inner") { Fill = Vector2.Zero }, title, progressSlider, boxImage, lsSpine]);
    }

    /// <summary>
    /// Whether the level just played counts for the win streak. Both numbers are tested, as the file's may be the higher one.
    /// </summary>
    public static bool IsUnlocked =>
        Math.Min(UserDataManager.LevelFileID, UserDataManager.PlayedLevelID) >= UserDataManager.GameConfigSO.streakBonusUnlockLevel;

    /// <summary>Creates the chest for a streak length.</summary>
    public static Node Chest(int streak, float size) => new StreakChest { Streak = streak, UniformScale = size / StreakChest.NaturalSize };

    public static string PictureOf(int streak) => boxSprites[streak];

    /// <summary>Shows the current streak without animation.</summary>
    public void UpdateDisplay() => Show(UserDataManager.WinStreak);

    /// <summary>Animates the change that the last level made to the streak, once.</summary>
    public void InitDisplayer()
    {
        IsActive = true;
        var store = UserDataManager.Instance;
        int now = UserDataManager.WinStreak;
        // Wins from before the streak was unlocked were never shown, so the animation does not start from them.
        int unlocked = Math.Max(0, UserDataManager.PlayedLevelID - UserDataManager.GameConfigSO.streakBonusUnlockLevel + 1);
        int from = Math.Min(Math.Min(store.lastWinStreak, Steps), unlocked);
        store.lastWinStreak = now;
        Show(from);
        if (from != now)
            Flow.Run(Change(from, now, GameManager.instance.GameSceneCancellation.Token));
    }

    private async Flow Change(int from, int to, CancellationToken cancel)
    {
        await Flow.Delay(0.9f, cancel);
        _ = boxImage.ScaleTo(0.8f, 0.3f).Delay(0.2f).OnEnd(() => UpdateImage(to));
        AudioManager.PlayLoopAudio(CountingSound);
        _ = progressSlider
            .TweenValue(from, to, 0.5f, progressSlider.ShowFractionalProgress)
            .OnEnd(() => AudioManager.StopLoopAudio(CountingSound));
        bool grows = to > from;
        await Flow.Delay(grows ? 0.3f : 0.4f, cancel);
        _ = lsSpine.Play(grows ? "animation" : "animation2");
        await Flow.Delay(grows ? 0.2f : 0.1f, cancel);
        AudioManager.PlayAudio(grows ? "g_bagOfTricks_bigger" : "g_bagOfTricks_smaller");
    }

    private void Show(int streak)
    {
        progressSlider.Init(streak, Steps);
        boxImage.Streak = streak;
        boxImage.UniformScale = 1;
    }

    private void UpdateImage(int streak)
    {
        boxImage.Streak = streak;
        boxImage.ScaleTo(1, 0.35f).Ease(Ease.OutBack);
    }

    private sealed class StreakChest : Node
    {
        public const float NaturalSize = 230;

        private readonly Sprite body = new();
        private readonly Sprite lid = new();

        public StreakChest() => Children.Add([body, lid]);

        public int Streak
        {
            set
            {
                body.Picture = boxSprites[value];
                lid.Picture = $"{boxSprites[value]}_lid";
                body.FitInto(NaturalSize);
                lid.FitInto(NaturalSize);
            }
        }
    }
}
