namespace Gemvault.Level;

/// <summary>Points at what the player is to touch: an arrow, four of them, or a finger that shows the movement.</summary>
public sealed class GuideTinket : Node
{
    private const float AboveButton = 130,
        Bob = 26;

    private readonly Sprite arrow = new("ui/guide_arrow") { Pivot = new(0.5f, 0.09f) };
    private readonly Node arrows = new();
    private readonly Puppet fingerSkeleton = new("level/finger");

    public GuideTinket()
    {
        foreach (
            var (picture, way) in new[]
            {
                ("up", Vector2.UnitY),
                ("down", -Vector2.UnitY),
                ("left", -Vector2.UnitX),
                ("right", Vector2.UnitX),
            }
        )
            arrows.Children.Add(new Sprite($"ui/arrow_{picture}") { Position = way * 100 });
        Children.Add([arrow, arrows, fingerSkeleton]);
        HideMe();
    }

    public void ShowMe(InGameGuideConfigData data)
    {
        HideMe();
        if (data.tinketType == TinketType.Nothing)
            return;
        var shown = data.tinketType switch
        {
            TinketType.Arrow => arrow,
            TinketType.Four_Arrow => arrows,
            _ => fingerSkeleton,
        };
        if (shown == fingerSkeleton)
            fingerSkeleton.Play(
                data.tinketType switch
                {
                    TinketType.Drag_V => "drag_v",
                    TinketType.Drag_H => "drag_h",
                    _ => "click",
                },
                loop: true
            );
        (Position, Rotation) = (data.offsetPos, data.tinketRotation);
        Beckon(shown);
    }

    /// <summary>Points down at a button.</summary>
    public void ShowArrow(Vector2 pos)
    {
        HideMe();
        WorldPosition = pos;
        (Position, Rotation) = (Position + new Vector2(0, AboveButton), 0);
        Beckon(arrow);
    }

    public void HideMe()
    {
        foreach (var pointer in Children)
        {
            Stage.Current.Tweens.Kill(pointer);
            pointer.IsActive = false;
        }
    }

    /// <summary>The finger moves by itself.</summary>
    private void Beckon(Node pointer)
    {
        pointer.IsActive = true;
        pointer.Position = Vector2.Zero;
        if (pointer != fingerSkeleton)
            pointer.MoveBy(new(0, Bob), 0.45f).Ease(Ease.InOutSine).Loop(-1, backAndForth: true);
    }
}
