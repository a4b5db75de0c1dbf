using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>A count that pops up over an event and doubles. It is invisible outside double-token time.</summary>
public class DoubleJumpToHomeIcon : Node
{
    private readonly TokenCount getNumTex = new(72);

    public DoubleJumpToHomeIcon() => Children.Add(getNumTex);

    /// <summary>Shows the count at a position in its parent, without moving it, and then destroys itself.</summary>
    public async Flow StartFly(Vector2 startPos, Vector2 endPos, int getNum, CancellationToken cancellationToken)
    {
        bool isDouble = UserDataManager.InDoubleTime;
        Position = startPos;
        getNumTex.IsActive = isDouble;
        getNumTex.Text = $"+{getNum / 2}";
        getNumTex.UniformScale = 0;
        var seq = new Sequence(this).Append(getNumTex.ScaleTo(1, 0.22f).Ease(Ease.OutBack));
        if (isDouble)
            _ = seq.Append(getNumTex.Double($"+{getNum}", 100, 0.4f));
        await seq.Wait(0.1f).Append(getNumTex.FadeTo(0, 0.2f)).Wait(0.3f);
        if (!cancellationToken.IsCancellationRequested)
            Destroy();
    }
}
