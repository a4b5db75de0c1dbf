namespace Gemvault.Interface;

/// <summary>A token that pops up with its count and jumps onto the icon of an event. It destroys itself when it has landed.</summary>
public class TempFlyToHomeIcon : Node
{
    /// <summary>Both places are seen from the token's parent. The last action runs when it lands.</summary>
    public async Flow StartFly(
        Vector2 startPos, Vector2 endPos, int getNum, CancellationToken cancellationToken,
        bool needShowDouble = false, string? sprite = null, Action? finishCall = null)
    {
        Position = startPos;
        await this.JumpTo(endPos, 120, 1, 0.25f);
        finishCall?.Invoke();
        if (!cancellationToken.IsCancellationRequested) Destroy();
    }
}
