/*
 * Invites the player to a race and doubles as its rules page. Each ShowMe asks the model whether a
 * race can start and shows either the start button or the play button with the time left. Starting
 * goes through KartRacePages.StartRace, so this page changes no race data by itself.
 */
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The invitation to a race, which also explains the rules during one.</summary>
public sealed class KartRaceNewEventPopup : PopupPage
{
    private readonly KartRaceDataMgr model = KartRaceDataMgr.Instance;
    /// <summary>
    /// A field initializer cannot read another instance field, so this one goes through Instance
    /// rather than model.
    /// </summary>
    private readonly TimeLeft time = new(KartRaceDataMgr.Instance.GetLeftTimeStr) { Y = -250 };
    private readonly TextButton startButton = new(Hue.Green, "OneToOne_Start") { Size = TextButton.MainSize, clickEvent = OnClickStartBtn };
    private readonly TextButton playButton = new(Hue.Green, "Common_Play_Button")
    {
        Size = TextButton.MainSize,
        clickEvent = OnClickPlayBtn,
    };

    /// <summary>
    /// Both buttons are rows of the panel, and ShowMe leaves one of them active.
    /// </summary>
    public KartRaceNewEventPopup() =>
        Children.Add(
            new PopupPanel("KartRaceNewEventPopup_Title", Hue.Red)
            {
                Y = -25,
                Rows =
                {
                    Picture(),
                    new Heading("KartRaceNewEventPopup_Text", 40) { MaxHeight = 156 },
                    Prizes(),
                    startButton,
                    playButton,
                },
            }
        );

    public override void ShowMe()
    {
        // CanStart is true only in the UnStart state, so a race that waits to be settled shows the
        // play button as well.
        startButton.IsActive = model.CanStart;
        playButton.IsActive = !model.CanStart;
        // Hidden before a race, when GetLeftTimeStr returns the same "OneToOne_Start" text that
        // the button carries.
        time.IsActive = !model.CanStart;
        base.ShowMe();
        model.OpenPopup();
    }

    /// <summary>
    /// Static because the button's field initializer refers to it, and an initializer cannot use an
    /// instance method.
    /// </summary>
    private static void OnClickStartBtn() => Flow.Run(KartRacePages.StartRace(jumpTo: true));

    private static void OnClickPlayBtn() => ChampionsLeagueDataMgr.Instance.OnClickPlayBtnEvent(true);

    /// <summary>
    /// The number given to each chest is its place: the first stands larger in the middle, the
    /// second on the left and the third on the right.
    /// </summary>
    private static Node Prizes() =>
        new()
        {
            Size = new(800, 250),
            Children =
            {
                new Sprite("ui/panel_inner") { Size = new(800, 196) },
                KartRaceScenery.Chest(2, new(-240, 0), 180),
                KartRaceScenery.Chest(1, new(0, 14), 230),
                KartRaceScenery.Chest(3, new(240, 0), 180),
            },
        };

    /// <summary>The picture reaches up behind the title.</summary>
    private Node Picture() =>
        new()
        {
            Size = new(800, 570),
            Children =
            {
                new Sprite("race/invitation") { Y = 67 },
                KartRaceScenery.FrontKart("race/kart_blue", new(-270, -5), 220),
                KartRaceScenery.FrontKart("race/kart_green", new(272, -1), 200),
                new Particles("tyreSmoke") { Position = new(-280, -190) },
                new Particles("tyreSmoke") { Position = new(280, -190) },
                KartRaceScenery.FrontKart("race/kart_dog", new(0, -27), 570),
                time,
            },
        };
}
