using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Powerups;

namespace Gemvault.Level;

/// <summary>The chest that throws the powerups of a win streak onto the board.</summary>
public sealed class StreakBox : Node
{
    public enum Progress
    {
        Initializing,
        Entering,
        Assigning,
        Leaving,
        Complete,
    }

    private const string launchEventName = "streak_launch";
    private const float Apart = 106;

    private readonly Puppet box = new("level/streakbox");

    /// <summary>What rides on the chest until it is thrown.</summary>
    private BezierWalkerForStreakPowups? rocket,
        bomb,
        rainbow;

    public StreakBox()
    {
        (Layer, Order, IsActive) = (Engine.Layer.VFX, 100, false);
        Position = Constants.StreakBoxBound.Middle * GameBoardManager.WorldUnit;
        Children.Add(box);
    }

    public Progress AssignProgress { get; private set; }

    /// <summary>Comes in, with one powerup for each step of the streak.</summary>
    public void Initialize(int streakLevel)
    {
        (AssignProgress, IsActive) = (Progress.Initializing, true);
        string chest = WinStreakDisplayer.PictureOf(streakLevel);
        box.Dress("box", chest);
        box.Dress("lid", $"{chest}_lid");
        box.Dress("opened", $"{chest}_lid");

        // It stands upright, and turns on its way into the line in which it will fly.
        rocket = Load("first", "powerups/rocket", 100);
        if (streakLevel > 1)
            bomb = Load("second", "powerups/bomb");
        if (streakLevel > 2)
            rainbow = Load("third", Rainbow.SuperRainbowActive ? "powerups/superrainbow" : "powerups/rainbow");
        BezierWalkerForStreakPowups[] all = [.. new[] { rocket, bomb, rainbow }.OfType<BezierWalkerForStreakPowups>()];
        for (int i = 0; i < all.Length; i++)
            all[i].X = (i - (all.Length - 1) / 2f) * Apart;

        box.Play("enter").On(launchEventName, () => AssignProgress = Progress.Assigning);
        AssignProgress = Progress.Entering;
    }

    /// <summary>Throws a powerup onto a cell, and says when it has landed.</summary>
    public void AssignPowerup(Slot replaceSlot, int assignPieceId, Action completeAssignCallback)
    {
        var powerup = assignPieceId switch
        {
            Constants.PieceBombId => bomb,
            Constants.PieceRainbowId => rainbow,
            _ => rocket,
        };
        float? turn = assignPieceId switch
        {
            Constants.PieceHRocketId => 80,
            Constants.PieceVRocketId => -10,
            _ => null,
        };
        powerup!.PutOn(Parent!);
        powerup.Layer = Engine.Layer.VFX;
        powerup.Initialize(WayTo(replaceSlot.WorldPosition, powerup.WorldPosition), turn, completeAssignCallback);
    }

    /// <summary>Closes and leaves.</summary>
    public void Leave()
    {
        AssignProgress = Progress.Leaving;
        box.Play("leave").OnEnd(() => (AssignProgress, IsActive) = (Progress.Complete, false));
    }

    private BezierWalkerForStreakPowups Load(string part, string picture, float turn = 0)
    {
        var powerup = new BezierWalkerForStreakPowups(picture, turn);
        box.Part(part).Children.Add(powerup);
        return powerup;
    }

    /// <summary>Up five cells, and down onto the goal.</summary>
    private static BezierPath WayTo(Vector2 goal, Vector2 start)
    {
        float height = start.Y + 5 * GameBoardManager.instance.slotOriginalInterval,
            across = goal.X - start.X;
        float aside = across > 0 ? GameBoardManager.WorldUnit : 0.35f * across;
        return new BezierPath(start, new(start.X + aside, height), new(goal.X, height), goal);
    }
}
