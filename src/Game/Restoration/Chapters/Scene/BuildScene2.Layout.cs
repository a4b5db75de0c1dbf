/*
 * Assembles the node tree of the chapter screen, measured from the bottom of the screen. The
 * constructor nests the backdrop and the art pieces in a clipped box, surrounds it with curtains,
 * and hangs the title, counter and progress bar from the top. The other parts of the class fill
 * these nodes: pieces go into skeletonRoot and pins into buttonRoot. UIRoot groups what disappears
 * during a dialogue.
 */
using Gemvault.Interface;

namespace Gemvault.Restoration;

// The theatre: the scene stands on the tabs, and the curtain fills what is left of the screen's height.
public sealed partial class BuildScene2
{
    private const float SceneHeight = 1400;
    private const float FloorHeight = 200;
    /// <summary>
    /// The scene's upper edge above the screen's bottom: 200 + 1400 = 1600.
    /// </summary>
    private const float SceneTop = FloorHeight + SceneHeight;

    private readonly Puppet backdrop = new();
    private readonly Node skeletonRoot = new();
    private readonly Node buttonRoot = new();
    /// <summary>
    /// The Select creates three separate puppets, so that each can play at a position of its own.
    /// </summary>
    private readonly Puppet[] completeAnimations = [.. Enumerable.Range(0, 3).Select(_ => new Puppet("stories/complete"))];
    private readonly Sprite curtainTop = new("stories/curtain_top") { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1) };
    private readonly Node UIRoot = new() { Fill = Vector2.Zero };
    private readonly Ribbon title = new(Hue.Yellow) { Y = -76, Size = new(740, 136) };
    private readonly Counter tokenCountText = new(ChapterPages.Token) { Position = new(-385, -234), Size = new(210, 72) };
    private readonly SimpleProgressBar progressBar = new() { Position = new(70, -234), Size = new(600, 64) };
    private readonly RewardChestButton rewardPos = new("chests/chest_gold", 150) { Name = "ChapterReward", Position = new(420, -222) };
    private readonly BuildStoryManager storyManager;
    private readonly BuildCongratsDisplayer congratsDisplayer = new();
    private readonly Sprite congratsImage = new();

    public BuildScene2(IChapterPage pageManager)
    {
        this.pageManager = pageManager;
        // Created here because a field initializer can't refer to the instance method
        // ExitStoryMode.
        storyManager = new BuildStoryManager(ExitStoryMode);
        Fill = Vector2.Zero;
        rewardPos.clickEvent = ShowReward;
        var shadow = new Sprite("fx/glow") { Size = new(1700, 1700), Tint = Theme.DarkNavy };
        congratsDisplayer.Keepsake.Children.Add([shadow, congratsImage]);
        congratsDisplayer.Order = BuildStoryManager.OverTheTabs;
        UIRoot.Children.Add(new Node { Anchor = new(0.5f, 1), Children = { title, tokenCountText, progressBar, rewardPos } });
        // Its centre lies at 200 + 700 = 900, so the scene spans 200 to 1600. The floor curtain,
        // 800 below that centre, covers 0 to 200. Pins and completion effects are outside the
        // clipped box, so the scene's edge does not cut them.
        var theatre = new Node
        {
            Anchor = new(0.5f, 0),
            Y = FloorHeight + SceneHeight / 2,
            Children =
            {
                new Sprite("stories/curtain_top") { Y = -(SceneHeight + FloorHeight) / 2, Size = new(Screen.Width, FloorHeight) },
                new Node
                {
                    Size = new(Screen.Width, SceneHeight),
                    ClipsChildren = true,
                    Children = { backdrop, skeletonRoot },
                },
                new Sprite("stories/curtain_side") { X = -455 },
                new Sprite("stories/curtain_side") { X = 455, FlipX = true },
                new Sprite("stories/curtain_swags") { Y = 645 },
                buttonRoot,
                completeAnimations,
            },
        };
        Children.Add([curtainTop, theatre, UIRoot, storyManager, congratsDisplayer]);
    }

    /// <summary>Adds a control that hides during dialogues, like the screen's own.</summary>
    public void AddControl(Node control) => UIRoot.Children.Add(control);

    /// <summary>Among its siblings, the one with the higher value is in front.</summary>
    public void SetSortingOrder(int value) => Order = value;

    /// <summary>
    /// A height of 1920 leaves 320 for the curtain. At 1600 or less it keeps a height of 1 instead
    /// of reaching zero or below.
    /// </summary>
    protected override void OnResized() => curtainTop.Size = new(Screen.Width, MathF.Max(1, Height - SceneTop));
}
