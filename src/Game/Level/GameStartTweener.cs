using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>Slides the board and the HUD in; on a retry they appear instantly.</summary>
public sealed class GameStartTweener(params SimpleSlideTweener[] tweeners) : SlideTweenerGroup(tweeners)
{
    public override async Flow TweenIn()
    {
        float[] times = [.. tweeners.Select(tweener => tweener.tweenTime)];
        if (UserDataManager.IsRetryMode)
            Array.ForEach(tweeners, tweener => tweener.SetTweenTime(0));
        await base.TweenIn();
        for (int i = 0; i < times.Length; i++)
            tweeners[i].SetTweenTime(times[i]);
    }
}
