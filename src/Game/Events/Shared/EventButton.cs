using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>An event's round button in a column of the home screen, with a plate below it and optional badge, place and ring.</summary>
public class EventButton : SimpleButton
{
    private const float PlateY = -82;

    private readonly Sprite ringTrack = new("events/home_ring_track") { IsActive = false };
    private readonly Sprite ring = new("events/home_ring") { FillKind = FillKind.FromBottom };
    private readonly LightText rankTex = new(36) { MaxWidth = 48 };
    private readonly LightText readyText = new(33, "Common_Claim_Button", Hue.Green) { MaxWidth = 150 };
    private readonly Sprite placeTag;
    private readonly Sprite timePlate;
    private readonly Sprite readyPlate;
    private Tween? rocking;

    public EventButton(string picture)
    {
        Icon = new Sprite(picture).FitInto(136);
        timePlate = new Sprite("events/home_plate") { Y = PlateY, Children = { PlateText } };
        readyPlate = new Sprite("events/home_plate_ready")
        {
            Y = PlateY,
            IsActive = false,
            Children = { readyText },
        };
        placeTag = new Sprite("ui/round_blue")
        {
            Position = new(62, -26),
            Size = new(62, 62),
            IsActive = false,
            Children = { rankTex },
        };
        ringTrack.Children.Add(ring);
        Size = new(160, 178);
        Pivot = new(0.5f, 0.55f);
        Children.Add([new Sprite("events/home_socket"), ringTrack, Icon, timePlate, readyPlate, placeTag, Badge, RedDot, Flights]);
        readyPlate.ScaleTo(1.07f, 0.6f).Oscillate();
    }

    public Sprite Icon { get; }

    /// <summary>The text below it, usually the time left.</summary>
    public Label PlateText { get; } = new LightText(33) { MaxWidth = 150 };

    /// <summary>The number of things that wait; hidden at 0.</summary>
    public Badge Badge { get; } = new() { Position = new(56, 54) };

    /// <summary>The mark for news that has no number.</summary>
    public Sprite RedDot { get; } =
        new("ui/badge_red")
        {
            Position = new(56, 54),
            IsActive = false,
            Children = { new LightText(36, null, Hue.Red) { Text = "!" } },
        };

    /// <summary>The parent of whatever flies to it, drawn over the neighbouring buttons.</summary>
    public Node Flights { get; } = new() { Order = 1 };

    /// <summary>The player's place, from 1; null hides it.</summary>
    public int? Place
    {
        set
        {
            placeTag.IsActive = value is not null;
            rankTex.Text = $"{value}";
        }
    }

    /// <summary>How far the ring around it is filled, from 0 to 1. It has no ring until this is set.</summary>
    public float Progress
    {
        get => ring.FillAmount;
        set
        {
            ringTrack.IsActive = true;
            ring.FillAmount = value;
            Icon.FitInto(122);
        }
    }

    /// <summary>It heeds neither the button lock nor the click cooldown; only the home screen's touch lock keeps clicks away.</summary>
    protected bool IgnoresLock { get; init; }

    /// <summary>Replaces the plate with a green, pulsing one while a prize or a start is waiting.</summary>
    public void ShowReady(bool isReady, string textKey = "Common_Claim_Button")
    {
        readyText.Key = textKey;
        readyPlate.IsActive = isReady;
        timePlate.IsActive = !isReady;
    }

    /// <summary>Rocks its picture to draw attention.</summary>
    public void Rock()
    {
        rocking ??= Icon.PunchRotation(12, 0.9f, 5);
        if (rocking.IsDone)
            rocking.Restart();
    }

    /// <summary>Pops a token up at an offset and flies it onto the button. A count of 0 is not shown.</summary>
    public Flow FlyToken(
        string picture,
        Vector2 from,
        int count,
        CancellationToken cancellation,
        bool showsDouble = false,
        Vector2 to = default
    )
    {
        var token = new TempFlyToHomeIcon(picture);
        Flights.Children.Add(token);
        return token.StartFly(from, to, count, cancellation, showsDouble, finishCall: ShowCollectKeyEffect);
    }

    /// <summary>Flies up to ten tokens, one after the other, and shows their count while tokens are doubled.</summary>
    public Flow FlyTokens(string picture, int count, CancellationToken cancellation)
    {
        if (Player.UserDataManager.InDoubleTime)
        {
            var doubled = new DoubleJumpToHomeIcon { Order = 2 };
            Flights.Children.Add(doubled);
            Flow.Run(doubled.StartFly(new(200, 0), Vector2.Zero, count, cancellation));
        }
        return TokenFlights.ShowFlash(count, new(150, 30), from => FlyToken(picture, from, 0, cancellation), cancellation);
    }

    /// <summary>Plays the sparks and the bounce of a token that lands.</summary>
    public void ShowCollectKeyEffect()
    {
        HomeSceneUIManager.ShowHomeEffect(WorldPosition, parentRoot: Flights);
        Icon.PunchScale(0.18f, 0.2f, 4);
    }

    protected override void OnPointerClick(Pointer pointer)
    {
        if (!IgnoresLock)
        {
            base.OnPointerClick(pointer);
            return;
        }
        ClearTween();
        LogCheck();
        PlayClick();
        clickEvent?.Invoke();
    }
}
