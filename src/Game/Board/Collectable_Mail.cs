using Gemvault.Level;

namespace Gemvault.Board;

/// <summary>A letter: it jumps out of its box before it flies.</summary>
public sealed class Collectable_Mail(int collectId) : Collectable(Letter, collectId)
{
    internal const string Letter = "obstacles/mail";

    public override void StartMoveToLevelTargetDisplay() => Flow.Run(JumpOut());

    private async Flow JumpOut()
    {
        // The end of a level waits for the icons that the HUD knows of.
        MainGameUIManager.Instance.OnGenerateCollectable(this, out int order);
        Order = order;
        UniformScale = 0.3f;
        _ = this.ScaleTo(1.25f, 0.35f).Ease(Ease.OutBack);
        await this.MoveBy(new Vector2(0, 70), 0.35f).Ease(Ease.OutCubic);
        _ = this.ScaleTo(1, 0.15f);
        StartBezierMoveToLevelTargetDisplay();
    }
}
