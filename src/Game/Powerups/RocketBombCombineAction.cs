/*
 * Plays the merge clip and calls back at its "complete" event. The clip's handlers only set flags;
 * Tick acts on them, so the callback runs from Tick.
 */
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

/// <summary>The merge animation of a rocket and a bomb; six rockets launch at the clip event "complete".</summary>
public sealed class RocketBombCombineAction() : BoardEffect("fx/rocket_bomb")
{
    private Action? callback;
    private bool eventFlag;
    private bool completed;

    public void PlayCombineAnimation(bool verticalSwap, bool rocketVertical, Action onCombineCompleteCallback)
    {
        callback = onCombineCompleteCallback;
        // A horizontal rocket swapped within a column plays "hRocket_vertical".
        Play($"{(rocketVertical ? "v" : "h")}Rocket_{(verticalSwap ? "vertical" : "horizontal")}")
            .On("complete", () => eventFlag = true)
            .OnEnd(() => completed = true);
        AudioManager.PlayAudio("g_ROCKET_combine");
        Board.InfVibrate(false);
    }

    public override bool Tick()
    {
        // Checked before completed: if both flags are set in one tick, the callback still runs and
        // the effect is destroyed one tick later.
        if (eventFlag)
        {
            eventFlag = false;
            Board.CancelInfVibrate(false);
            callback?.Invoke();
        }
        else if (completed)
        {
            Destroy();
            return false;
        }
        return true;
    }
}
