/*
 * Shows one of three pointers at a time: a single arrow, a group of four, or an animated finger.
 * ShowMe places and turns the whole node from a tutorial's data, while ShowArrow places it over a
 * button. Both first call HideMe, which clears the previous pointer, and end in ShowPointer, which
 * activates the chosen child.
 */
namespace Gemvault.Level;

/// <summary>The pointer of a tutorial: an arrow, four arrows, or a finger that shows the gesture.</summary>
public sealed class GuideTinket : Node
{
    private const float AboveButton = 130;
    private const float Bob = 26;
    private const float ArrowDistance = 100;

    private readonly Sprite arrow = new("ui/guide_arrow") { Pivot = new(0.5f, 0.09f) };
    private readonly Node arrows = new();
    private readonly Puppet fingerSkeleton = new("level/finger");

    public GuideTinket()
    {
        arrows.Children.Add([
            new Sprite("ui/arrow_up") { Y = ArrowDistance },
            new Sprite("ui/arrow_down") { Y = -ArrowDistance },
            new Sprite("ui/arrow_left") { X = -ArrowDistance },
            new Sprite("ui/arrow_right") { X = ArrowDistance },
        ]);
        Children.Add([arrow, arrows, fingerSkeleton]);
        HideMe();
    }

    public void ShowMe(InGameGuideConfigData data)
    {
        // Hiding comes before the test for Nothing, so a tutorial without a pointer also removes
        // the one before it.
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
        Position = data.offsetPos;
        Rotation = data.tinketRotation;
        ShowPointer(shown);
    }

    /// <summary>Points down at a button.</summary>
    public void ShowArrow(Vector2 pos)
    {
        HideMe();
        WorldPosition = pos;
        // This offset is applied after the world position, so it counts in the parent's units.
        Y += AboveButton;
        // Clears the turn that an earlier ShowMe may have left on this node.
        Rotation = 0;
        ShowPointer(arrow);
    }

    public void HideMe()
    {
        foreach (var pointer in Children)
        {
            // Kills the endless bob, which would otherwise go on moving a hidden pointer.
            Stage.Current.Tweens.Kill(pointer);
            pointer.IsActive = false;
        }
    }

    /// <summary>Shows a pointer and makes it bob, except for the finger, which has its own clips.</summary>
    private void ShowPointer(Node pointer)
    {
        pointer.IsActive = true;
        // A killed bob can leave the pointer up to 26 units off, so each showing starts from zero.
        pointer.Position = Vector2.Zero;
        if (pointer != fingerSkeleton)
            pointer.MoveBy(new(0, Bob), 0.45f).Oscillate();
    }
}
