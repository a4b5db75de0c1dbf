using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The number of won crowns, which pops up over them and doubles in double-token time.</summary>
public sealed class ChampionsDoubleJumpToHomeIcon : Node
{
    private readonly TokenCount getNumTex = new(84) { UniformScale = 0 };

    public ChampionsDoubleJumpToHomeIcon() => Children.Add(getNumTex);

    /// <summary>Shows the number at a position in its parent, without moving it, and then destroys itself. 0 is not shown.</summary>
    public async Flow StartFly(Vector2 startPos, Vector2 endPos, int getNum, CancellationToken cancellation)
    {
        bool isDouble = UserDataManager.InDoubleTime;
        Position = startPos;
        getNumTex.IsActive = getNum > 0;
        getNumTex.Text = $"+{(isDouble ? getNum / 2 : getNum)}";
        var seq = new Sequence(this).Append(getNumTex.ScaleTo(1, 0.22f).Ease(Ease.OutBack));
        if (isDouble)
            _ = seq.Append(getNumTex.Double($"+{getNum}", 100, 0.4f)).Wait(0.6f);
        else
            _ = seq.Append(getNumTex.PunchScale(0.2f, 0.1f, 5)).Wait(0.5f);
        await seq.Append(getNumTex.FadeTo(0, 0.2f)).Wait(0.3f);
        if (!cancellation.IsCancellationRequested)
            Destroy();
    }
}
