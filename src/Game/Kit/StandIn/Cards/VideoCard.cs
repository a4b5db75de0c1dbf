/*
 * Counts down in engine steps while a ring empties, then answers yes by itself; the cancel button
 * or the back key can answer no before that. Step updates the countdown first and leaves the
 * fading, the back key and the removal to KitCard.
 */
namespace Gemvault.Kit;

/// <summary>The placeholder for a rewarded video: it counts down, and has then been viewed.</summary>
public sealed class VideoCard : KitCard
{
    public const int Seconds = 3;

    private const int Steps = Seconds * Engine.Stage.StepsPerSecond;
    private const float RingY = -466;

    private readonly Label number = new($"{Seconds}") { FontSize = 104, Y = RingY };
    private readonly Sprite ring = Ring("#ffc53d");
    private int stepsLeft = Steps;

    public VideoCard()
        : base("kit/film", "Kit_Video_Title", "Kit_Video_Note", 940)
    {
        ring.FillKind = FillKind.Radial;
        var remark = new Label
        {
            Key = "Kit_Video_Text",
            FontSize = 30,
            Style = new(FaintInk),
            MaxWidth = ContentWidth,
            Y = -734,
        };
        Content.Children.Add([new Sprite("kit/screen") { Y = -484 }, Ring("#364159"), ring, number, remark]);
        AddButtons("Kit_Cancel_Button");
    }

    public override void Step()
    {
        // If a second had 60 steps, the count would start at 180, show 2 after 60 steps and 1
        // after 120, and answer after 180.
        stepsLeft = Math.Max(0, stepsLeft - 1);
        ring.FillAmount = (float)stepsLeft / Steps;
        // Repeats while the card fades out, but KitCard drops its callback at the first answer, so
        // later ones change nothing.
        if (stepsLeft == 0)
            Answer(true);
        else if (stepsLeft % Engine.Stage.StepsPerSecond == 0)
            number.Text = $"{stepsLeft / Engine.Stage.StepsPerSecond}";
        base.Step();
    }

    private static Sprite Ring(string color) =>
        new("kit/ring")
        {
            Size = new(210),
            Y = RingY,
            Tint = Color.Hex(color),
        };
}
