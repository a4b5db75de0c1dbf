using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>The chest of the win streak, which grows with each of the first three wins in a row.</summary>
public sealed class WinStreakDisplayer : Node
{
    private const int Steps = 3;
    private const string Counting = "c_progress_plus";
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

    /// <param name="standsAlone">It lies on no page, and has a frame of its own.</param>
    public WinStreakDisplayer(bool standsAlone = false)
    {
        Size = new(800, 226);
        if (standsAlone)
            Children.Add(new Sprite("ui/panel") { Fill = new(-60, -44) });
        var title = new Heading("WinStreak_Banner") { Position = new(120, 42), MaxWidth = 440 };
        Children.Add([new Sprite("ui/panel_inner") { Fill = Vector2.Zero }, title, progressSlider, boxImage, lsSpine]);
    }

    /// <summary>The level that was just played counts for a streak. Its file may be that of a later one.</summary>
    public static bool IsUnlocked =>
        Math.Min(UserDataManager.LevelFileID, UserDataManager.CurrentLevelID) >= UserDataManager.GameConfigSO.streakBonusUnlockLevel;

    /// <summary>The picture of the chest at a step of the streak.</summary>
    public static Node Chest(int streak, float size) => new StreakChest { Streak = streak, UniformScale = size / StreakChest.Natural };

    public static string PictureOf(int streak) => boxSprites[streak];

    /// <summary>Shows the streak as it is.</summary>
    public void UpdateDisplay() => Show(UserDataManager.WinStreak);

    /// <summary>Shows how the last level has changed the streak. The change is shown only once.</summary>
    public void InitDisplayer()
    {
        IsActive = true;
        var store = UserDataManager.Instance;
        int now = UserDataManager.WinStreak;
        // A streak that could not be seen before can't be seen to shrink.
        int unlocked = Math.Max(0, UserDataManager.CurrentLevelID - UserDataManager.GameConfigSO.streakBonusUnlockLevel + 1);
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
        AudioManager.PlayLoopAudio(Counting);
        _ = progressSlider.Number(from, to, 0.5f, progressSlider.ShowPart).OnEnd(() => AudioManager.StopLoopAudio(Counting));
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
        public const float Natural = 230;

        private readonly Sprite body = new(),
            lid = new();

        public StreakChest() => Children.Add([body, lid]);

        public int Streak
        {
            set
            {
                (body.Picture, lid.Picture) = (boxSprites[value], $"{boxSprites[value]}_lid");
                body.FitInto(Natural);
                lid.FitInto(Natural);
            }
        }
    }
}
