using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Powerups;

namespace Gemvault.Level;

/// <summary>How far the <see cref="StreakBox"/> has come.</summary>
public enum AssignStreakBoxPowerupProgress
{
    Initializing,
    Entering,
    Assigning,
    Leaving,
    Complete,
}

/// <summary>The chest that throws the powerups of a win streak onto the board.</summary>
public sealed class StreakBox : Node
{
    private const string launchEventName = "streak_launch";
    private const float PowerupSpacing = 106;

    private readonly Puppet box = new("level/streakbox");

    /// <summary>The powerups that sit on the chest until they are thrown.</summary>
    private BezierWalkerForStreakPowups? rocket;
    private BezierWalkerForStreakPowups? bomb;
    private BezierWalkerForStreakPowups? rainbow;

    public StreakBox()
    {
        Layer = Engine.Layer.VFX;
        Order = 100;
        IsActive = false;
        Position = Constants.StreakBoxBound.Center * GameBoardManager.WorldUnit;
        Children.Add(box);
    }

    public AssignStreakBoxPowerupProgress AssignProgress { get; private set; }

    /// <summary>Enters with one powerup for each level of the streak.</summary>
    public void Initialize(int streakLevel)
    {
        AssignProgress = AssignStreakBoxPowerupProgress.Initializing;
        IsActive = true;
        string chest = WinStreakDisplayer.PictureOf(streakLevel);
        box.SetPartPicture("box", chest);
        box.SetPartPicture("lid", $"{chest}_lid");
        box.SetPartPicture("opened", $"{chest}_lid");

        // The rocket starts upright and rotates to its final direction in flight.
        rocket = AttachPowerup("first", "powerups/rocket", 100);
        if (streakLevel > 1)
            bomb = AttachPowerup("second", "powerups/bomb");
        if (streakLevel > 2)
            rainbow = AttachPowerup("third", Rainbow.SuperRainbowActive ? "powerups/superrainbow" : "powerups/rainbow");
        BezierWalkerForStreakPowups[] all = [.. new[] { rocket, bomb, rainbow }.OfType<BezierWalkerForStreakPowups>()];
        for (int i = 0; i < all.Length; i++)
            all[i].X = (i - (all.Length - 1) / 2f) * PowerupSpacing;

        box.Play("enter").On(launchEventName, HandleLaunchEvent);
        AssignProgress = AssignStreakBoxPowerupProgress.Entering;
    }

    private void HandleLaunchEvent() => AssignProgress = AssignStreakBoxPowerupProgress.Assigning;

    /// <summary>Throws a powerup onto a cell and calls back when it has landed.</summary>
    public void AssignPowerup(Slot replaceSlot, int assignPieceId, Action completeAssignCallback)
    {
        var powerup = assignPieceId switch
        {
            Constants.PieceBombId => bomb,
            Constants.PieceRainbowId => rainbow,
            _ => rocket,
        };
        float? rotation = assignPieceId switch
        {
            Constants.PieceHRocketId => 80,
            Constants.PieceVRocketId => -10,
            _ => null,
        };
        powerup!.Reparent(Parent!);
        powerup.Layer = Engine.Layer.VFX;
        powerup.Initialize(PathTo(replaceSlot.WorldPosition, powerup.WorldPosition), rotation, completeAssignCallback);
    }

    /// <summary>Closes and leaves.</summary>
    public void Leave()
    {
        AssignProgress = AssignStreakBoxPowerupProgress.Leaving;
        box.Play("leave").OnEnd(Finish);

        void Finish()
        {
            AssignProgress = AssignStreakBoxPowerupProgress.Complete;
            IsActive = false;
        }
    }

    private BezierWalkerForStreakPowups AttachPowerup(string part, string picture, float rotation = 0)
    {
        var powerup = new BezierWalkerForStreakPowups(picture, rotation);
        box.Part(part).Children.Add(powerup);
        return powerup;
    }

    /// <summary>An arc that rises five cells and comes down on the target.</summary>
    private static BezierPath PathTo(Vector2 target, Vector2 start)
    {
        float height = start.Y + 5 * GameBoardManager.instance.slotOriginalInterval;
        float across = target.X - start.X;
        float aside = across > 0 ? GameBoardManager.WorldUnit : 0.35f * across;
        return new BezierPath(start, new(start.X + aside, height), new(target.X, height), target);
    }
}
