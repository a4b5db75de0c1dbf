using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Kit;

namespace Gemvault.Events;

/// <summary>A contestant on the track, who jumps to the next stone, or misses it and sinks.</summary>
public sealed class CaveVentureAvatar : Node
{
    private const float HeadWidth = 116;
    private const float HeadY = 20;
    private const float SunkY = -120;
    private const float TakeOff = 0.449f;
    private const float JumpSeconds = 0.4f;

    private readonly AvatarDisplayer avatar = CaveVentureScenery.Avatar(default, HeadWidth);
    private readonly Puppet body = new("cave/sinking") { Y = -HeadY };
    private readonly Node headRoot = new() { Y = HeadY };
    private readonly float size;

    /// <summary>Its lower edge is the lava's surface.</summary>
    private readonly Node mask = new() { Size = new(300, 200), Pivot = new(0.5f, 0.15f) };

    /// <param name="width">Its width on a stone of full size.</param>
    public CaveVentureAvatar(float width)
    {
        size = width / HeadWidth;
        headRoot.Children.Add(avatar);
        mask.Children.Add(headRoot);
        body.Part("slot").Children.Add(mask);
        Children.Add(body);
    }

    public void UpdateDisplay() => avatar.UpdateDisplay();

    public void UpdateDisplay(int avatarID, int frameID) => avatar.UpdateDisplay(avatarID, frameID);

    /// <summary>Stands upright on a place of a stone.</summary>
    public void Reset(CaveVentureLevelItem stone, int place)
    {
        Position = stone.Pos(place);
        UniformScale = size * stone.Zoom;
        mask.ClipsChildren = false;
        headRoot.Y = HeadY;
        headRoot.Rotation = 0;
        body.Stop();
        body.Rotation = 0;
        body.UniformScale = 1;
    }

    public Tween PlayJumpSuccessAni(Vector2 targetPos, float zoom, bool isJumpLeft)
    {
        Lean(body, isJumpLeft ? -20 : 20);
        return Wobble(Jump(targetPos, zoom), body, lastSwing: 5);
    }

    /// <summary>Lands on the stone's edge, teeters, tips over to one side and sinks.</summary>
    public Tween PlayJumpFailAni(Vector2 targetPos, float zoom, bool isLeft, Vector2 failTargetPos, bool isJumpLeft)
    {
        float side = isLeft ? 1 : -1;
        BringToFront();
        Lean(headRoot, isJumpLeft ? 20 : -20);
        var jump = Jump(targetPos, zoom).Insert(0.382f, headRoot.RotateTo(-10 * side, 0.15f));
        return Wobble(jump, headRoot, lastSwing: 5 * side)
            .Append(headRoot.RotateTo(side * Stage!.VisualRandom.Int(30, 90), 0.5f))
            .Join(this.MoveTo(failTargetPos, 0.45f).Delay(0.05f))
            .Call(AvatarFailDisapear);
    }

    public void Vanish() => this.ScaleTo(0, 0.3f).Ease(Ease.InBack).Delay(Stage!.VisualRandom.Float(0, 0.6f));

    protected override void OnHidden() => Stage.Current.Tweens.Kill(this);

    private static Sequence Wobble(Sequence jump, Node node, float lastSwing)
    {
        (float Angle, float Seconds)[] swings =
        [
            (0, 0.2f),
            (10, 0.16f),
            (0, 0.16f),
            (-8, 0.12f),
            (0, 0.12f),
            (lastSwing, 0.06f),
            (0, 0.06f),
        ];
        foreach (var (angle, seconds) in swings)
            jump.Append(node.RotateTo(angle, seconds));
        return jump;
    }

    private Sequence Jump(Vector2 targetPos, float zoom) =>
        new Sequence(this)
            .Append(body.ScaleTo(new Vector2(1.2f, 0.8f), 0.35f))
            .Append(body.ScaleTo(new Vector2(0.8f, 1.2f), 0.08f))
            .Append(body.ScaleTo(1, 0.2f))
            .Insert(0.45f, new Sequence().Call(() => AudioManager.PlayAudio("e_lava_progressPlus")))
            .Insert(TakeOff, this.JumpTo(targetPos, Stage!.VisualRandom.Float(100, 150), 1, JumpSeconds).Ease(Ease.InOutSine))
            .Join(this.ScaleTo(size * zoom, JumpSeconds));

    private void Lean(Node node, float angle) =>
        new Sequence(this)
            .Wait(0.374f)
            .Append(node.RotateTo(angle, 0.075f))
            .Append(node.RotateTo(0, 0.2f))
            .Append(node.RotateTo(-angle, 0.2f));

    private void AvatarFailDisapear()
    {
        mask.ClipsChildren = true;
        AudioManager.PlayAudio("e_lava_sink", 0.1f);
        Vibration.SimpleVibrate(false);
        body.Play("animation");
        new Sequence(this).Append(headRoot.MoveYTo(SunkY, 1.5f).Ease(Ease.InSine));
    }
}
