namespace Gemvault.Level;

/// <summary>The helper behind the field beside the goals: he looks on, worries with the player, and is glad with him.</summary>
public sealed class ExpressionController : Node
{
    private const float Small = 232f / 300;

    private readonly Puppet helper = new("character/helper") { Zoom = Small, Y = -81 };

    public ExpressionController()
    {
        // Only the lower edge of the field cuts him; his ears stand out above.
        (Size, Pivot, Clips) = (new(300, 200), new(0.5f, 0), true);
        Children.Add(helper);
    }

    public void Init() => helper.Play("idle", loop: true);
    public void SwitchPhase() => helper.Play("worried", loop: true);
    public void OnRevive() => helper.Play("idle", loop: true);
    public void OnFail() => helper.Play("sad", loop: true);
    public void Congrats() => helper.Play("cheer", loop: true);
}
