using System.Numerics;

namespace Gemvault.Engine;

/// <summary>
/// Dispatches input events to nodes. A press goes to the frontmost touchable node under the pointer; a drag goes to its nearest
/// draggable ancestor and cancels the click, as does a page that opens over the pressed node. The second press of a double click is
/// ignored if it would hit a different node than the first.
/// </summary>
public sealed class Input(Stage stage)
{
    private const float DragThreshold = 12;
    private const float MaxMoveDistance = 40;
    private const float DoubleClickDistance = 30;
    private const double DoubleClickSeconds = 0.4;

    private static readonly Vector2 OffScreen = new(-100_000);

    private readonly DrawList drawList = new();
    private readonly Queue<InputEvent> queue = new();
    private readonly HashSet<Key> heldKeys = [];
    private readonly HashSet<Key> pressedKeys = [];
    private bool isOverPressed;
    private bool isMouseInside;
    private bool isSentButtonDown;
    private Vector2 lastSentPosition;
    private (Node? Target, Vector2 Position, double Time) lastPress;

    /// <summary>The text field with the keyboard focus. It receives all keys except <see cref="Key.Back"/>.</summary>
    public TextField? FocusedField
    {
        get;
        internal set
        {
            if (field == value)
                return;
            var before = field;
            field = value;
            before?.OnFocusLost();
        }
    }

    public Pointer Pointer { get; } = new();
    public Hover Hover { get; } = new();

    /// <summary>True in the step in which any key or the pointer went down.</summary>
    public bool AnyDown { get; private set; }

    /// <summary>True while any key or the pointer is down, and in the step of a press that was too short to last.</summary>
    public bool AnyHeld => AnyDown || Pointer.IsDown || heldKeys.Count > 0;

    /// <summary>True in the step in which the wheel turned.</summary>
    public bool WheelTurned { get; private set; }

    public bool WasPressed(Key key) => pressedKeys.Contains(key);

    /// <summary>Queues an event for the next step.</summary>
    public void Send(InputEvent input)
    {
        queue.Enqueue(input);
        if (input.Kind is InputKind.Down or InputKind.Move)
            lastSentPosition = input.Position;
        if (input.Kind is InputKind.Down or InputKind.Up or InputKind.Cancel)
            isSentButtonDown = input.Kind == InputKind.Down;
    }

    /// <summary>Queues a mouse move. While a button is held, a long move is split up so that it skips nothing on its way.</summary>
    public void SendMove(Vector2 position)
    {
        var from = lastSentPosition;
        int segments = isSentButtonDown ? 1 + (int)(Vector2.Distance(from, position) / MaxMoveDistance) : 1;
        for (int i = 1; i <= segments; i++)
            Send(new InputEvent(InputKind.Move, Vector2.Lerp(from, position, i / (float)segments)));
    }

    /// <summary>Prevents the current press from becoming a click.</summary>
    public void CancelClick()
    {
        if (Pointer.IsDown && isOverPressed)
            Exit();
    }

    /// <summary>The frontmost touchable node at a position, or only one that covers a given node.</summary>
    public Node? HitTest(Vector2 position, Node? inFrontOf = null)
    {
        var items = drawList.Collect(stage.Root);
        for (int i = items.Count - 1; i >= 0 && items[i].Node != inFrontOf; i--)
        {
            var (node, _, clip) = items[i];
            if (node.IsTouchable && node.IsShown && clip?.Contains(position) != false && node.Contains(position) && !IsInputBlocked(node))
                return node;
        }
        return null;
    }

    internal void Dispatch()
    {
        AnyDown = false;
        WheelTurned = false;
        pressedKeys.Clear();
        for (int count = queue.Count; count > 0; count--)
            Handle(queue.Dequeue());
        Hover.Step(FindHoverTarget());
    }

    /// <summary>Asked at every step, because pages come and go under a mouse that lies still.</summary>
    private Node? FindHoverTarget()
    {
        if (!isMouseInside)
            return null;
        var node = HitTest(Pointer.Position);
        return Pointer.IsDown && node != Pointer.Pressed ? null : node?.HoverTarget(Pointer.Position);
    }

    private static bool IsInputBlocked(Node node)
    {
        for (var at = node; at is not null; at = at.Parent)
            if (at.InputBlockCount > 0)
                return true;
        return false;
    }

    private void Handle(InputEvent input)
    {
        var (kind, position, button, key, _) = input;
        switch (kind)
        {
            case InputKind.Down:
                Press(position, button);
                break;
            case InputKind.Move:
                isMouseInside |= !Pointer.IsDown;
                Move(position);
                break;
            case InputKind.Leave:
                isMouseInside = false;
                break;
            case InputKind.Up:
                Release(position);
                break;
            case InputKind.Cancel:
                CancelClick();
                Pointer.Position = OffScreen;
                Release(OffScreen);
                break;
            case InputKind.Wheel:
                WheelTurned = true;
                Pointer.Delta = position;
                Dispatch(FindDragTarget(HitTest(Pointer.Position), position), node => node.OnWheel(Pointer));
                break;
            case InputKind.KeyDown:
                AnyDown = true;
                // Back leaves the page, not just the field on it.
                if (key == Key.Back)
                    FocusedField = null;
                if (FocusedField is not null)
                    FocusedField.InvokeSafely(() => FocusedField.Press(key));
                else if (heldKeys.Add(key))
                    pressedKeys.Add(key);
                break;
            case InputKind.KeyUp:
                heldKeys.Remove(key);
                break;
            case InputKind.Text:
                FocusedField?.InvokeSafely(() => FocusedField.Type(input.Character));
                break;
        }
    }

    private void Press(Vector2 position, int button)
    {
        if (Pointer.IsDown)
            return;
        AnyDown = true;
        isOverPressed = true;
        Pointer.Position = position;
        Pointer.Start = position;
        Pointer.StartTime = stage.Clock.Time;
        Pointer.Delta = Vector2.Zero;
        Pointer.Button = button;
        Pointer.IsDown = true;
        Pointer.Dragged = null;
        Pointer.Pressed = FindPressTarget(position);
        if (Pointer.Pressed != FocusedField)
            FocusedField = null;
        Dispatch(Pointer.Pressed, node => node.OnPointerDown(Pointer));
    }

    /// <summary>The node that receives a press; null for the second press of a double click whose target has changed.</summary>
    private Node? FindPressTarget(Vector2 position)
    {
        var target = HitTest(position);
        double now = stage.Clock.Time;
        bool isSecond = now - lastPress.Time < DoubleClickSeconds && Vector2.Distance(position, lastPress.Position) < DoubleClickDistance;
        if (isSecond && lastPress.Target is { } first && first != target)
            return null;
        lastPress = (target, position, now);
        return target;
    }

    private void Move(Vector2 position)
    {
        Pointer.Delta = position - Pointer.Position;
        Pointer.Position = position;
        if (!Pointer.IsDown)
            return;
        if (isOverPressed && Pointer.Pressed is { IsDestroyed: false } pressed && !pressed.Contains(position))
            Exit();
        bool startsDrag = Pointer.Dragged is null && Vector2.Distance(position, Pointer.Start) > DragThreshold;
        if (startsDrag && FindDragTarget(Pointer.Pressed, position - Pointer.Start) is { } target)
        {
            Pointer.Dragged = target;
            if (isOverPressed && Pointer.Pressed != target)
                Exit();
            Dispatch(target, node => node.OnDragBegin(Pointer));
        }
        Dispatch(Pointer.Dragged, node => node.OnDrag(Pointer));
    }

    private void Release(Vector2 position)
    {
        if (!Pointer.IsDown)
            return;
        if (position != Pointer.Position)
            Move(position);
        Pointer.IsDown = false;
        var pressed = Pointer.Pressed;
        var dragged = Pointer.Dragged;
        // A page that has opened since the press would let the click through.
        if (isOverPressed && HitTest(Pointer.Start, inFrontOf: pressed) is not null)
            Exit();
        Pointer.Pressed = null;
        Pointer.Dragged = null;
        // A node that got the press also gets the release, even if it is now hidden or input-blocked. Otherwise it would stay pressed.
        DispatchEvenIfBlocked(dragged, node => node.OnDragEnd(Pointer));
        DispatchEvenIfBlocked(pressed, node => node.OnPointerUp(Pointer));
        if (isOverPressed && dragged is null && Pointer.Button == 0)
            Dispatch(pressed, node => node.OnPointerClick(Pointer));
    }

    private void Exit()
    {
        isOverPressed = false;
        DispatchEvenIfBlocked(Pointer.Pressed, node => node.OnPointerExit(Pointer));
    }

    /// <summary>The nearest node up the tree that accepts a drag in this direction, or else the nearest draggable one.</summary>
    private static Node? FindDragTarget(Node? from, Vector2 movement) =>
        Nearest(from, node => node.AcceptsDrag(movement)) ?? Nearest(from, node => node.IsDraggable);

    private static Node? Nearest(Node? from, Func<Node, bool> matches)
    {
        while (from is not null && !matches(from))
            from = from.Parent;
        return from;
    }

    private static void Dispatch(Node? node, Action<Node> handler)
    {
        if (node is { IsShown: true } && !IsInputBlocked(node))
            node.InvokeSafely(() => handler(node));
    }

    private static void DispatchEvenIfBlocked(Node? node, Action<Node> handler)
    {
        if (node is { IsDestroyed: false, Stage: not null })
            node.InvokeSafely(() => handler(node));
    }
}
