using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>The tokens that a level earned for the collect event: they pop up with their count and fly into the event's box.</summary>
public class CollectFlyingObject : Node
{
    private readonly TokenCount numTex = new(58) { Position = new(56, -44) };

    public CollectFlyingObject(string? picture = null) =>
        Children.Add(new Node { UniformScale = 2.4f, Children = { new Sprite(picture), numTex } });

    /// <summary>Completes on arrival. The caller destroys the node.</summary>
    public async Flow StartShow(Node targetPos, int getNum)
    {
        bool isDouble = UserDataManager.InDoubleTime;
        numTex.Text = $"{(isDouble ? getNum / 2 : getNum)}";
        UniformScale = 0.1f;
        AudioManager.PlayAudio("e_collention_appear");
        var seq = new Sequence(this).Append(this.ScaleTo(1, 0.5f).Ease(Ease.OutBounce));
        if (isDouble)
            _ = seq.Insert(0.45f, numTex.Double($"{getNum}", 75, 0.2f)).Wait(0.3f);
        await seq;
        await Flow.Delay(0.3f);
        if (IsDestroyed || Parent is not { } parent)
            return;
        _ = this.ScaleTo(0.4f, 0.7f);
        _ = numTex.FadeTo(0, 0.3f);
        await this.JumpTo(parent.ToLocal(targetPos.WorldPosition), -500, 1, 0.7f).Ease(Ease.InQuad);
        AudioManager.PlayAudio("e_collention_add");
    }
}
