using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The start of a run: the hundred gather before the lava.</summary>
public sealed class CaveVentureStartDetailPopup : PopupPage
{
    private const float CountSeconds = 1.5f;

    /// <summary>From back to front. The last row leaves its middle to the player.</summary>
    private static readonly (int Count, float Size, float Y)[] Rows =
    [
        (9, 74, 978),
        (10, 82, 1040),
        (11, 90, 1110),
        (10, 99, 1188),
        (9, 110, 1276),
        (6, 124, 1378),
    ];

    private readonly Node avatarRoot = new();
    private readonly AvatarDisplayer playerAvatar = CaveVentureScenery.Avatar(default, 220);
    private readonly LightText playerNumTex = new(80, null, Hue.Purple) { X = 55 };
    private readonly Puppet highlight = new("cave/highlight") { UniformScale = 1.8f };
    private readonly TapHint tapToContinue = CaveVentureScenery.Hint("TapToContinue", 110);
    private readonly Node[] showTween;

    public CaveVentureStartDetailPopup()
    {
        enterType = EnterType.None;
        var title = CaveVentureScenery.Title(Hue.Purple, "CaveVentureStartDetailPopup_Title");
        var counter = new Sprite("ui/panel_cave")
        {
            Anchor = new(0.5f, 1),
            Y = -385,
            Size = new(560, 180),
            CornerScale = 0.8f,
            Children = { highlight, new Sprite("ui/icon_person") { X = -185 }.FitInto(96), playerNumTex },
        };
        var player = new Node { Position = FromTopLeft.OfScreen(540, 1455), Children = { playerAvatar } };
        var text = new LightText(46, "CaveVentureStartDetailPopup_Text", Hue.Purple)
        {
            Anchor = new(0.5f, 0),
            Y = 260,
            Wraps = true,
            MaxWidth = 700,
            MaxHeight = 150,
        };
        var hall = new Backdrop("cave/hall_back")
        {
            Children =
            {
                CaveVentureScenery.Chest(FromTopLeft.OfScreen(540, 725), 104),
                CaveVentureScenery.Embers(new(0, 80)),
                avatarRoot,
                player,
            },
        };
        showTween = [title, counter, player];
        Children.Add([hall, title, counter, text, tapToContinue, new TapArea(OnClickTapBtn)]);
    }

    public override void ShowMe()
    {
        CaveVentureScenery.Collapse([.. showTween, tapToContinue]);
        playerNumTex.Text = Count(0);
        playerAvatar.UpdateDisplay();
        avatarRoot.Children.Clear();
        base.ShowMe();
        Flow.Run(Gather());
    }

    private static string Count(int players) => $"{players}/{CaveVentureDataMgr.Players}";

    private static void OnClickTapBtn() => CaveVenturePages.ShowTrack(winFlag: true, jumpTo: true);

    private static void PlayJumpAudio()
    {
        AudioManager.PlayAudio("c_progress_plus");
        Vibration.SimpleVibrate(false);
    }

    private static IEnumerable<(Vector2 Position, float Size)> Places() =>
        from row in Rows
        from column in Enumerable.Range(0, row.Count)
        let offset = column - (row.Count - 1) / 2f
        let gap = row == Rows[^1] ? MathF.Sign(offset) * 96 : 0
        select (FromTopLeft.OfScreen(540 + offset * Math.Min(row.Size * 1.02f, 910f / row.Count + 8) + gap, row.Y), row.Size);

    private async Flow Gather()
    {
        using var touchLock = new TouchLock();
        await CaveVentureScenery.PopIn(showTween);
        InitAllAvatar();
        await playerNumTex.CountTo(0, CaveVentureDataMgr.Players, CountSeconds, Count).Ease(Ease.InExpo);
        AudioManager.PlayAudio("e_lava_numLight");
        _ = highlight.Play("animation2");
        tapToContinue.PopIn();
        await Flow.Delay(0.3f);
    }

    /// <summary>The robots hop in from back to front while the counter runs.</summary>
    private void InitAllAvatar()
    {
        var crowd = Places().Zip(CaveVentureDataMgr.Instance.GetRobotIcons()).ToArray();
        var random = Stage!.VisualRandom;
        foreach (var (index, (place, robot)) in crowd.Index())
        {
            var avatar = CaveVentureScenery.Avatar(default, place.Size);
            avatar.UpdateDisplay(robot.icon, robot.frame);
            var hopper = new Puppet("cave/crowd")
            {
                Position = place.Position,
                Rotation = random.Float(-6, 6),
                IsActive = false,
            };
            hopper.Part("slot").Children.Add(avatar);
            avatarRoot.Children.Add(hopper);
            new Sequence(hopper).Wait((CountSeconds - 0.3f) * index / crowd.Length).Call(() => Hop(hopper, isHeard: index % 4 == 0));
        }
    }

    private void Hop(Puppet hopper, bool isHeard)
    {
        hopper.IsActive = true;
        var jump = hopper.Play("AvatarJump");
        if (isHeard)
            jump.On("land", PlayJumpAudio);
        hopper.Queue("idle", loop: true, delay: Stage!.VisualRandom.Float(0.6f, 3));
    }
}
