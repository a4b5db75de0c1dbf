/*
 * Redraws a heart counter from the player data in UserDataManager, and remembers nothing about the
 * lives itself. While the node is shown it is registered with MainClock, which drives Tick;
 * OnHidden has to undo what OnShown did. Code that has just changed the lives can call
 * UpdateLifeDisplay to show the result without waiting for a tick.
 */
using System.Globalization;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>The lives counter, with the time to the next life or to the end of unlimited lives.</summary>
public sealed class LifeDisplayer : Counter, IUpdatePerSecond
{
    private readonly LightText lifeCount = new(40, null, Hue.Red) { MaxWidth = 60, Y = 2 };

    public LifeDisplayer()
        : base("ui/heart") => Icon.Children.Add(lifeCount);

    /// <summary>Whether a plus is shown while lives are missing.</summary>
    public bool OffersRefill { get; init; } = true;

    public void UpdateLifeDisplay()
    {
        bool isUnlimited = UserDataManager.InfiniteLife;
        bool isFull = UserDataManager.FullLife;
        Icon.Picture = isUnlimited ? "ui/heart_unlimited" : "ui/heart";
        lifeCount.IsActive = !isUnlimited;
        lifeCount.Text = UserDataManager.Life.ToString(CultureInfo.InvariantCulture);
        HasPlus = OffersRefill && !isUnlimited && !isFull;
        if (isUnlimited)
            ShowTimeTo(UserDataManager.InfiniteLifeExpireTime);
        else if (isFull)
            Text.Key = "Life_Full";
        else
            ShowTimeTo(UserDataManager.LifeRegenTime);
    }

    public void Tick() => UpdateLifeDisplay();

    protected override void OnShown() => MainClock.RegisterCUPS(this);

    protected override void OnHidden() => MainClock.UnregisterCUPS(this);

    private void ShowTimeTo(long time)
    {
        // Both times count in seconds. An end that has just passed shows zero, not a negative
        // time: 95 - 100 gives 0.
        long left = Math.Max(0, time - Stage.Current.Clock.Now);
        Text.Text = SimpleCountdown.GetShotLeftTimeFormat(TimeSpan.FromSeconds(left));
    }
}
