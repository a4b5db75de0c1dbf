using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Rewards;

/// <summary>The number beside a token. One that counts double shows half of it first, until a ×2 leaps onto it and makes it whole.</summary>
public sealed class TokenCount : Node
{
    private static readonly Vector2 TagStart = new(80, -70);

    private readonly Label numTex;
    private readonly Sprite doubleTag = new("ui/tag_double")
    {
        Position = TagStart,
        UniformScale = 1.25f,
        IsActive = false,
        Children =
        {
            new LightText(32, null, Hue.Red) { Text = "×2", X = 10 },
        },
    };

    public TokenCount(float size) => Children.Add([numTex = new LightText(size), doubleTag]);

    public string Text
    {
        set => numTex.Text = value;
    }

    /// <summary>The leap of the ×2, from its start to the end of the number's answer.</summary>
    public Sequence Double(string whole, float height, float seconds, float effectSize = 1)
    {
        return new Sequence(this)
            .Append(doubleTag.JumpTo(Vector2.Zero, height, 1, seconds).Ease(Ease.InQuad).OnStart(() => doubleTag.IsActive = true))
            .Insert(seconds - 0.05f, Moment(() => HomeSceneUIManager.ShowHomeEffect(WorldPosition, effectSize, Parent)))
            .Insert(seconds - 0.01f, Moment(Fill))
            .Insert(seconds, doubleTag.FadeTo(0, 0.1f))
            .Join(numTex.PunchScale(0.2f, 0.1f, 5));

        void Fill()
        {
            (numTex.Text, numTex.Style) = (whole, Theme.Doubled);
            AudioManager.PlayAudio("e_prop_double");
        }
    }

    private static Tween Moment(Action action) => new Tween(null, 0, null, _ => { }).OnEnd(action);
}
