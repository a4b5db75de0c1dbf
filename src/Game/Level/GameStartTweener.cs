using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>Slides the board and the HUD in; on a retry they appear instantly.</summary>
/// <param name="tweener1">The board.</param>
/// <param name="tweener2">The bottom bar, which later slides again around the cannon.</param>
public sealed class GameStartTweener(SimpleSlideTweener tweener1, SimpleSlideTweener tweener2, SimpleSlideTweener topBar)
    : SlideTweenerGroup(tweener1, tweener2, topBar)
{
    private const float StartSeconds = 0.3f;
    private const float LaterSeconds = 0.2f;

    public override async Flow TweenIn()
    {
        foreach (var tweener in tweeners)
            tweener.SetTweenTime(UserDataManager.IsRetryMode ? 0 : StartSeconds);
        await base.TweenIn();
        tweener2.SetTweenTime(LaterSeconds);
    }
}
