/*
 * ZoomIn grows the node to 1.08 and back, first killing a running pulse and resetting the scale so
 * that quick repeats don't start part-grown.
 */
namespace Gemvault.Restoration;

/// <summary>A container that pulses once on request.</summary>
public sealed class SimpleBuildButton : Node
{
    private Tween? zoominTween;

    public void ZoomIn()
    {
        zoominTween?.Kill();
        UniformScale = 1;
        zoominTween = this.ScaleTo(1.08f, 0.15f).Loop(2, backAndForth: true);
    }

    public void LoadScene(string name) => Stage!.Scenes.Load(name);
}
