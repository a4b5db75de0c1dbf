using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>One step of an event's rules: a text, and the picture for its round window, which has a radius of 165.</summary>
public readonly record struct RuleStep(string TextKey, Node Picture);

/// <summary>The whole content of a rules page: three steps that pop in one after the other. A tap anywhere closes the page.</summary>
public sealed class RulesPanel : Node
{
    /// <summary>The <see cref="PopupPage.Shade"/> of a rules page.</summary>
    public const float Shade = 0.94f;

    private const float StepDistance = 480;

    private readonly List<Node> steps = [];
    private readonly List<Sprite> windows = [];
    private readonly TapHint hint = new("TapToContinue") { Position = FromTopLeft.OfScreen(540, 1790) };

    /// <param name="hue">The colour of the title.</param>
    /// <param name="plate">The stretchable picture behind each text.</param>
    /// <param name="rules">The steps, from top to bottom.</param>
    public RulesPanel(Hue hue, string plate, params RuleStep[] rules)
    {
        Fill = Vector2.Zero;
        Title = new Ribbon(hue, "Common_HowItWorks_Title") { Position = FromTopLeft.OfScreen(540, 150) };
        steps.AddRange(rules.Select((rule, index) => Step(rule, index, plate)));
        Children.Add([Title, .. steps, hint, new TapArea(() => PopupManager.CurrentPage?.OnClickCloseBtn())]);
    }

    public Ribbon Title { get; }

    /// <summary>The time from one step to the next, and from the last one to the hint.</summary>
    public float StepSeconds { get; init; } = 0.25f;

    /// <summary>The picture of the round windows, for an event that doesn't take place on the meadow.</summary>
    public string Window
    {
        init => windows.ForEach(window => window.Picture = value);
    }

    protected override void OnShown()
    {
        foreach (var (index, step) in steps.Index())
        {
            Stage!.Tweens.Kill(step);
            step.UniformScale = 0;
            step.ScaleTo(1, 0.35f).Ease(Ease.OutBack).Delay(index * StepSeconds);
        }
        Stage!.Tweens.Kill(hint);
        hint.UniformScale = 0;
        hint.PopIn(delay: steps.Count * StepSeconds);
    }

    private Node Step(RuleStep rule, int index, string plate)
    {
        float side = index % 2 == 0 ? 1 : -1;
        var text = new LightText(44, rule.TextKey)
        {
            X = 205 * side,
            Wraps = true,
            MaxWidth = 470,
            MaxHeight = 220,
        };
        var window = new Sprite("rules/window")
        {
            X = -250 * side,
            Size = new(500, 435),
            Children = { rule.Picture },
        };
        windows.Add(window);
        var step = new Node
        {
            Position = FromTopLeft.OfScreen(540, 490 + index * StepDistance),
            Children =
            {
                new Sprite(plate) { X = 140 * side, Size = new(720, 280) },
                text,
                window,
            },
        };
        if (index > 0)
            step.Children.Add(Arrow(-side));
        return step;
    }

    private static Sprite Arrow(float side)
    {
        var arrow = new Sprite("rules/arrow") { Position = new(50 * side, 248), FlipX = side < 0 }.FitInto(160);
        arrow.MoveBy(new(10 * side, -12), 0.6f).Oscillate();
        return arrow;
    }
}
