/*
 * Builds the dialogue's nodes and moves them; which line is shown, and when, is decided by ShowMe
 * and OnClick. ShowMe fills the box through ShowSpeaker and MakeRoomFor, runs SlideIn and then
 * types, and HideMe runs SlideOut if the end is animated. Step reads textState to move the speaker
 * meanwhile. The slides act on the tweener and Step on the picture inside it, so the two don't
 * overwrite each other.
 */
using Gemvault.Interface;

namespace Gemvault.Restoration;

// The shades, the speaker, the chat box and the skip button, and how they come and go.
public sealed partial class BuildStoryManager : IStep
{
    /// <summary>The <see cref="Node.Order"/> that covers the home screen's tabs.</summary>
    public const int OverTheTabs = 10;

    private const float TextSize = 52;

    private readonly SimpleSlideTweener shadowTweenerA = Shade(isAbove: true, 420, 0.6f);
    private readonly SimpleSlideTweener shadowTweenerB = Shade(isAbove: false, 900, 1);
    private readonly SimpleSlideTweener characterTweener = new()
    {
        Anchor = new(0.5f, 0),
        Position = new(-250, 465),
        fromPos = new(-620, 0),
    };
    private readonly Sprite characterImage = new() { Pivot = new(0.5f, 0) };
    private readonly Sprite chatBoxRoot = new("stories/talk_box") { Anchor = new(0.5f, 0), Y = 300 };
    private readonly Ribbon characterNameText = new(Hue.Purple) { Position = new(-250, 174), Size = new(460, 124) };
    private readonly DarkText mainText = new(TextSize)
    {
        Name = "Line",
        Pivot = new(0.5f, 1),
        Align = Align.Left,
        Wraps = true,
        MaxWidth = 840,
        MaxHeight = 210,
    };
    private readonly SimpleButton skipButton = new()
    {
        Name = "Skip",
        Anchor = new(0.5f, 1),
        Position = new(330, -90),
        Size = new(340, 84),
        Children =
        {
            new Sprite("ui/counter") { Fill = Vector2.Zero },
            new LightText(44, "Common_Skip_Label") { X = -36, MaxWidth = 220 },
            new Sprite("stories/talk_skip") { X = 116 }.FitInto(60),
        },
    };

    /// <param name="exitStoryMode">Called when it has closed, with true if it was skipped.</param>
    public BuildStoryManager(Action<bool> exitStoryMode)
    {
        this.exitStoryMode = exitStoryMode;
        Fill = Vector2.Zero;
        Order = OverTheTabs;
        IsActive = false;
        skipButton.clickEvent = () => Flow.Run(HideMe(skipButton: true));
        characterTweener.Children.Add(characterImage);
        chatBoxRoot.Children.Add([characterNameText, mainText]);
        Children.Add([shadowTweenerA, shadowTweenerB, characterTweener, chatBoxRoot, new TapArea(OnClick), skipButton]);
    }

    /// <summary>The speaker breathes, and nods along with the words.</summary>
    public void Step()
    {
        // Both waves fit whole into 60 seconds, so the wrap shows no jump: a breath takes 3
        // seconds (20 fit) and a nod 2/3 of a second (90 fit).
        float time = (float)(Stage!.Clock.Time % 60);
        float breath = 0.01f * MathF.Sin(time * MathF.PI * 2 / 3);
        float nod = textState == BuildStoryState.typing ? 1.2f * MathF.Sin(time * MathF.PI * 3) : 0;
        // At the top of a breath the target is 0.995 wide and 1.01 high. Moving a fifth of the way
        // per call also smooths out the squash from ShowSpeaker.
        characterImage.Scale = Vector2.Lerp(characterImage.Scale, new(1 - breath / 2, 1 + breath), 0.2f);
        characterImage.Rotation = float.Lerp(characterImage.Rotation, nod, 0.2f);
    }

    private static SimpleSlideTweener Shade(bool isAbove, float height, float alpha)
    {
        // For the upper shade with height 420, outside is (0, 420) and the picture sits at (0,
        // -210), half its height inside the edge. Sliding by outside therefore takes it just off
        // the screen.
        var outside = new Vector2(0, isAbove ? height : -height);
        var shade = new Sprite("stories/talk_shade")
        {
            Size = new(Screen.Width, height),
            Position = -outside / 2,
            FlipY = isAbove,
            Alpha = alpha,
        };
        return new()
        {
            Anchor = new(0.5f, isAbove ? 1 : 0),
            fromPos = outside,
            toPos = outside,
            easeIn = Ease.OutCubic,
            easeOut = Ease.InCubic,
            Children = { shade },
        };
    }

    /// <summary>
    /// Only the lower shade is waited for; the upper one and the speaker move at the same time. The
    /// box grows after that, and ShowMe starts typing once the box is done.
    /// </summary>
    private async Flow SlideIn()
    {
        HideBox();
        characterTweener.ShowMe();
        Flow.Run(characterTweener.TweenIn());
        Flow.Run(shadowTweenerA.TweenIn());
        await shadowTweenerB.TweenIn();
        _ = skipButton.FadeTo(1, 0.2f);
        await chatBoxRoot.ScaleTo(1, 0.5f).Ease(Ease.OutBack);
    }

    private Flow SlideOut()
    {
        HideBox();
        characterTweener.HideMe();
        Flow.Run(shadowTweenerA.TweenOut());
        return shadowTweenerB.TweenOut();
    }

    /// <summary>
    /// SlideIn needs this too, because a dialogue that ended without SlideOut leaves both fully
    /// visible.
    /// </summary>
    private void HideBox()
    {
        skipButton.Alpha = 0;
        chatBoxRoot.UniformScale = 0;
    }

    private void ShowSpeaker(Build2CharacterInfo speaker)
    {
        // A new speaker starts squashed, and Step lets him spring up.
        if (characterImage.Picture != speaker.sprite)
            characterImage.Scale = new(1.06f, 0.84f);
        characterImage.Picture = speaker.sprite;
        characterImage.SetNaturalSize();
        characterNameText.Title.Key = speaker.name;
    }

    /// <summary>
    /// Empties the box, sized and centred for the whole line, so that the typed part stands still. Returns the line with its breaks, so that
    /// no half-typed word moves down.
    /// </summary>
    private string MakeRoomFor(string line)
    {
        // An earlier long line may have left a smaller size, and the fit has to be measured from
        // the full one.
        mainText.FontSize = TextSize;
        mainText.Text = line;
        mainText.FontSize = mainText.FittedFontSize;
        mainText.Position = new((mainText.MaxWidth - mainText.TextWidth) / 2, mainText.Height / 2 - 16);
        // Read after the size is set, since the breaks depend on it, and before the text is
        // emptied.
        string broken = string.Join('\n', mainText.Lines.Select(part => part.Text));
        mainText.Text = "";
        return broken;
    }
}
