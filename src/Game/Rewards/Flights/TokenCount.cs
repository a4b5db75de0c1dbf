/*
 * Shows a number beside a token and can play its doubling. The caller sets Text to the undoubled
 * amount and then appends the sequence from Double to its own animation, as
 * TempFlyToHomeIcon.Flight does, so the outer sequence decides when the doubling starts.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Rewards;

/// <summary>The count beside a token. A doubled count shows half its value until a ×2 tag jumps onto it.</summary>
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

    public TokenCount(float size)
    {
        numTex = new LightText(size);
        Children.Add([numTex, doubleTag]);
    }

    public string Text
    {
        set => numTex.Text = value;
    }

    /// <summary>Animates the ×2 tag jumping onto the number, which then changes to <paramref name="doubledText"/>.</summary>
    public Sequence Double(string doubledText, float height, float seconds, float effectSize = 1)
    {
        // Insert times count from the start of this sequence. With seconds = 0.3, the effect plays
        // at 0.25, the text changes at 0.29 and the tag starts to fade at 0.3.
        return new Sequence(this)
            .Append(doubleTag.JumpTo(Vector2.Zero, height, 1, seconds).Ease(Ease.InQuad).OnStart(() => doubleTag.IsActive = true))
            .Insert(seconds - 0.05f, Callback(() => HomeSceneUIManager.ShowHomeEffect(WorldPosition, effectSize, Parent)))
            .Insert(seconds - 0.01f, Callback(ShowDoubled))
            .Insert(seconds, doubleTag.FadeTo(0, 0.1f))
            .Join(numTex.PunchScale(0.2f, 0.1f, 5));

        void ShowDoubled()
        {
            numTex.Text = doubledText;
            numTex.Style = Theme.Doubled;
            AudioManager.PlayAudio("e_prop_double");
        }
    }

    /// <summary>
    /// A tween of zero length that animates nothing and runs the action at its end, which gives a
    /// plain call a place on the timeline.
    /// </summary>
    private static Tween Callback(Action action) => new Tween(null, 0, null, _ => { }).OnEnd(action);
}
