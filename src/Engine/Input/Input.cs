using System.Numerics;

namespace Gemvault.Engine;

/// <summary>
/// Brings what hands do to the things on the screen. The foremost touchable thing under the pointer takes the press;
/// a drag goes to the nearest thing above it that can be dragged, and then there is no click. A double click belongs to what its first
/// press has hit: whatever has come under the pointer meanwhile feels nothing of it.
/// </summary>
public sealed class Input(Stage stage)
{
    private const float DragThreshold = 12,
        LongestMove = 40,
        DoubleClickDistance = 30;
    private const double DoubleClickSeconds = 0.4;

    private static readonly Vector2 Nowhere = new(-100_000);

    private readonly DrawList drawList = new();
    private readonly Queue<InputEvent> coming = new();
    private readonly HashSet<Key> keys = [];
    private readonly HashSet<Key> keysDown = [];
    private bool isOver,
        isHandDown;
    private Vector2 hand;
    private (Node? Thing, Vector2 Place, double Time) lastPress;

    /// <summary>The field that the player writes in. Until he has done, all keys are for it alone.</summary>
    public TextField? Writing
    {
        get;
        internal set
        {
            if (field == value)
                return;
            var before = field;
            field = value;
            before?.EndWriting();
        }
    }

    public Pointer Pointer { get; } = new();

    /// <summary>True in the step in which any key or the pointer went down.</summary>
    public bool AnyDown { get; private set; }
    public bool AnyHeld => Pointer.IsDown || keys.Count > 0;

    public bool WentDown(Key key) => keysDown.Contains(key);

    /// <summary>Takes an event; it is felt in the next step.</summary>
    public void Send(InputEvent happened)
    {
        coming.Enqueue(happened);
        if (happened.Kind is InputKind.Down or InputKind.Move)
            hand = happened.Place;
        if (happened.Kind is InputKind.Down or InputKind.Up or InputKind.Cancel)
            isHandDown = happened.Kind == InputKind.Down;
    }

    /// <summary>Takes a move of a real hand. With a button held it passes over all that lies on its way, however quick it is.</summary>
    public void SendMove(Vector2 place)
    {
        var from = hand;
        int parts = isHandDown ? 1 + (int)(Vector2.Distance(from, place) / LongestMove) : 1;
        for (int i = 1; i <= parts; i++)
            Send(new InputEvent(InputKind.Move, Vector2.Lerp(from, place, i / (float)parts)));
    }

    /// <summary>Makes sure that the running press is no click, whatever it lies on.</summary>
    public void CancelClick()
    {
        if (Pointer.IsDown && isOver)
            Exit();
    }

    /// <summary>The foremost touchable thing at a place.</summary>
    public Node? At(Vector2 place)
    {
        var items = drawList.Collect(stage.Root);
        for (int i = items.Count - 1; i >= 0; i--)
        {
            var (node, _, clip) = items[i];
            if (node.IsTouchable && node.IsShown && clip?.Contains(place) != false && node.Contains(place) && !IsDeaf(node))
                return node;
        }
        return null;
    }

    internal void Dispatch()
    {
        AnyDown = false;
        keysDown.Clear();
        for (int count = coming.Count; count > 0; count--)
            Handle(coming.Dequeue());
    }

    private static bool IsDeaf(Node node)
    {
        for (var at = node; at is not null; at = at.Parent)
            if (at.InputBlockCount > 0)
                return true;
        return false;
    }

    private void Handle(InputEvent happened)
    {
        var (kind, place, button, key, _) = happened;
        switch (kind)
        {
            case InputKind.Down:
                Press(place, button);
                break;
            case InputKind.Move:
                Move(place);
                break;
            case InputKind.Up:
                Release(place);
                break;
            case InputKind.Cancel:
                CancelClick();
                Release(Pointer.Position = Nowhere);
                break;
            case InputKind.Wheel:
                Pointer.Delta = place;
                Dispatch(TakerOf(At(Pointer.Position), place), node => node.OnWheel(Pointer));
                break;
            case InputKind.KeyDown:
                AnyDown = true;
                // Back leaves the page, not just the field on it.
                if (key == Key.Back)
                    Writing = null;
                if (Writing is not null)
                    Writing.Guard(() => Writing.Press(key));
                else if (keys.Add(key))
                    keysDown.Add(key);
                break;
            case InputKind.KeyUp:
                keys.Remove(key);
                break;
            case InputKind.Text:
                Writing?.Guard(() => Writing.Type(happened.Letter));
                break;
        }
    }

    private void Press(Vector2 place, int button)
    {
        if (Pointer.IsDown)
            return;
        AnyDown = isOver = true;
        (Pointer.Position, Pointer.Start, Pointer.Delta, Pointer.Button, Pointer.IsDown) = (place, place, Vector2.Zero, button, true);
        Pointer.Dragged = null;
        Pointer.Pressed = ForWhom(place);
        if (Pointer.Pressed != Writing)
            Writing = null;
        Dispatch(Pointer.Pressed, node => node.OnPointerDown(Pointer));
    }

    /// <summary>What a press at a place is meant for.</summary>
    private Node? ForWhom(Vector2 place)
    {
        var thing = At(place);
        double now = stage.Clock.Time;
        bool isSecond = now - lastPress.Time < DoubleClickSeconds && Vector2.Distance(place, lastPress.Place) < DoubleClickDistance;
        if (isSecond && lastPress.Thing is { } first && first != thing)
            return null;
        lastPress = (thing, place, now);
        return thing;
    }

    private void Move(Vector2 place)
    {
        Pointer.Delta = place - Pointer.Position;
        Pointer.Position = place;
        if (!Pointer.IsDown)
            return;
        if (isOver && Pointer.Pressed is { IsDestroyed: false } pressed && !pressed.Contains(place))
            Exit();
        if (
            Pointer.Dragged is null
            && Vector2.Distance(place, Pointer.Start) > DragThreshold
            && TakerOf(Pointer.Pressed, place - Pointer.Start) is { } target
        )
        {
            Pointer.Dragged = target;
            if (isOver && Pointer.Pressed != target)
                Exit();
            Dispatch(target, node => node.OnDragBegin(Pointer));
        }
        Dispatch(Pointer.Dragged, node => node.OnDrag(Pointer));
    }

    private void Release(Vector2 place)
    {
        if (!Pointer.IsDown)
            return;
        if (place != Pointer.Position)
            Move(place);
        Pointer.IsDown = false;
        var (pressed, dragged) = (Pointer.Pressed, Pointer.Dragged);
        (Pointer.Pressed, Pointer.Dragged) = (null, null);
        // Whoever has felt the beginning feels the end as well, even if it is hidden or deaf by now; or it would stay pressed for ever.
        Finish(dragged, node => node.OnDragEnd(Pointer));
        Finish(pressed, node => node.OnPointerUp(Pointer));
        if (isOver && dragged is null && Pointer.Button == 0)
            Dispatch(pressed, node => node.OnPointerClick(Pointer));
    }

    private void Exit()
    {
        isOver = false;
        Finish(Pointer.Pressed, node => node.OnPointerExit(Pointer));
    }

    /// <summary>The nearest thing that wants to follow a movement; if there is none, the nearest that can be dragged at all.</summary>
    private static Node? TakerOf(Node? from, Vector2 movement) =>
        Nearest(from, node => node.TakesDrag(movement)) ?? Nearest(from, node => node.IsDraggable);

    private static Node? Nearest(Node? from, Func<Node, bool> which)
    {
        while (from is not null && !which(from))
            from = from.Parent;
        return from;
    }

    private static void Dispatch(Node? node, Action<Node> what)
    {
        if (node is { IsShown: true } && !IsDeaf(node))
            node.Guard(() => what(node));
    }

    private static void Finish(Node? node, Action<Node> what)
    {
        if (node is { IsDestroyed: false, Stage: not null })
            node.Guard(() => what(node));
    }
}
