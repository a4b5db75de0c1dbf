/*
 * Shows the interface parts in two ways. Buttons and Small lay parts out on a plain panel made by
 * Board and return the tree, with nothing to run. The other shows need live managers: they hand an
 * action to Open, which loads a small scene with a PopupManager and a MainClock, runs the action
 * and then steps the driver. The number of steps decides how far a popup has come when the show
 * returns.
 */
using Gemvault.App;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Gallery.Shows;

/// <summary>All themed interface parts.</summary>
public static class Parts
{
    /// <summary>
    /// Covers the hues, sizes and extras of the buttons: coins, an icon, badges, and a text too
    /// long for its width. Positions count from the centre of the panel, so with a height of 1240 a
    /// part has to stay within 620 of it in either direction. The badges are children of their
    /// buttons and are placed from the button's centre.
    /// </summary>
    public static Node Buttons() =>
        Board(
            1240,
            new TextButton(Hue.Green, "Common_Play_Button") { Size = new(560, 190), Position = new(-210, 500) },
            new TextButton(Hue.Blue, "Continue_Button") { Position = new(310, 500) },
            new TextButton(Hue.Green, "Continue_Button")
            {
                Size = new(800, 164),
                Y = 310,
                Coins = 900,
            },
            new TextButton(Hue.Blue, "Free")
            {
                Size = new(800, 130),
                Y = 150,
                Icon = "ui/icon_video",
            },
            new TextButton(Hue.Yellow)
            {
                Text = "Yellow",
                Position = new(-300, 0),
                Size = new(280, 130),
            },
            new TextButton(Hue.Red)
            {
                Text = "Red",
                Y = 0,
                Size = new(280, 130),
            },
            new TextButton(Hue.Purple)
            {
                Text = "Purple",
                Position = new(300, 0),
                Size = new(280, 130),
            },
            new TextButton(Hue.Grey)
            {
                Text = "Privacy",
                Position = new(-200, -130),
                Size = new(386, 106),
            },
            new TextButton(Hue.Green)
            {
                Text = "$4.99",
                Position = new(200, -130),
                Size = new(258, 106),
            },
            new TextButton(Hue.Blue)
            {
                Text = "A very long text that has to shrink",
                Size = new(500, 130),
                Y = -260,
            },
            new CloseButton { Position = new(-410, -460) },
            new IconButton("ui/icon_settings") { Position = new(-280, -460) },
            new IconButton("ui/icon_info", "ui/round_blue") { Position = new(-150, -460) },
            new IconButton("ui/icon_hammer_build", Hue.Yellow)
            {
                Position = new(50, -460),
                Children = { new Badge(Hue.Red, 2) { Position = new(88, 88) } },
            },
            new IconButton("powerups/bomb", Hue.Blue)
            {
                Position = new(330, -460),
                Size = new(228, 226),
                Children = { new Badge(Hue.Green, 3) { Position = new(88, -78) } },
            }
        );

    /// <summary>
    /// Gathers the smaller parts, often in two states: a counter with a number or a word, a target
    /// with or without a count, a row for the player or for someone else, and a bar that is nearly
    /// full or nearly empty. The rewards at the end each sit in a node of 120, so that the row
    /// spaces them by that size and not by their scaled content. Seven of them take 7 * 120 + 6 *
    /// 20 = 960 of the panel's 1080.
    /// </summary>
    public static Node Small() =>
        Board(
            1500,
            new Ribbon(Hue.Blue, "SettingPopup_Title") { Y = 650 },
            new Ribbon(Hue.Purple)
            {
                Title = { Text = "Helping hand" },
                Size = new(546, 109),
                Position = new(-240, 500),
            },
            new Ribbon(Hue.Yellow)
            {
                Title = { Text = "Well done" },
                Size = new(480, 109),
                Position = new(280, 500),
            },
            new Counter("ui/coin", true)
            {
                Value = 2450,
                Position = new(-330, 380),
                Width = 290,
            },
            new Counter("ui/heart") { Text = { Text = "Full" }, Position = new(0, 380) },
            new Counter("ui/star")
            {
                Value = 12,
                Position = new(280, 380),
                Width = 180,
            },
            new TargetCell("obstacles/crate_1", 16) { Position = new(-250, 220) },
            new TargetCell("pieces/blue", 120) { Y = 220 },
            new TargetCell("pieces/red") { Position = new(250, 220) },
            new TabBar("SettingPopup_Music_Label", "SettingPopup_Sound_Label") { Y = 60 },
            new ListRow("ui/icon_person")
            {
                Text = { Text = "Amara" },
                Right = new Counter("ui/icon_flag") { Value = 2310 },
                Y = -80,
            },
            new ListRow
            {
                Text = { Text = "You" },
                IsPlayer = true,
                Right = new TextButton(Hue.Green, "Common_Claim_Button") { Size = new(240, 90) },
                Y = -220,
            },
            Filled(new SimpleProgressBar { Position = new(-250, -350) }, 7, 9),
            Filled(new SimpleProgressBar(Hue.Yellow) { Position = new(250, -350) }, 1, 135),
            new SettingSlider { Position = new(100, -440) },
            new PageDots(3) { Current = 1, Position = new(430, -440) },
            new InputField("SettingPopup_Music_Label") { Position = new(-200, -560) },
            new InputField
            {
                Text = "Linnea",
                Position = new(320, -560),
                Width = 320,
            },
            new Row
            {
                Spacing = 20,
                Y = -670,
                Children =
                {
                    Rewards()
                        .Select(reward => new Node
                        {
                            Size = new(120, 120),
                            Children = { new CommonRewardCom(reward) { UniformScale = 0.42f } },
                        }),
                },
            }
        );

    /// <summary>The common confirmation popup.</summary>
    public static void Question(Driver driver) =>
        Open(
            driver,
            () => PopupManager.ShowConfirmPopup(new() { content = LocalizationUtil.GetTextTableString("Profile_Quit_Edit_Text") })
        );

    /// <summary>
    /// Asks through the clock's own handler for the return button. The instance is read inside the
    /// action, because the MainClock is created only when Open loads the scene.
    /// </summary>
    public static void Quit(Driver driver) => Open(driver, () => MainClock.Instance!.OnClickReturnBtn());

    /// <summary>
    /// Flow.Run starts the asynchronous popup without waiting for it here, and the forty steps in
    /// Open then carry it on.
    /// </summary>
    public static void Offline(Driver driver) => Open(driver, () => Flow.Run(PopupManager.ShowPopPageAsync("NoNetConnectionPopup")));

    /// <summary>The band for an advertising banner, below a popup.</summary>
    public static void BannerBand(Driver driver)
    {
        // The popup has to come first: this call loads the scene with the PopupManager that the
        // next line uses, and takes its forty steps before the band is requested.
        Offline(driver);
        PopupManager.ShowBannerADPopup();
    }

    /// <summary>
    /// A tip with text, left of the centre. The text is looked up inside the action, after Open has
    /// registered everything.
    /// </summary>
    public static void Tip(Driver driver) =>
        Open(
            driver,
            () =>
                PopupManager.ShowTip(
                    new()
                    {
                        context = LocalizationUtil.GetTextTableString("NoADPopup_Text"),
                        pos = new(-400, 300),
                        offsetY = 60,
                    }
                )
        );

    /// <summary>
    /// The same call as in Tip, but the type makes it list rewards instead of a text. Its position
    /// lies on the other side of the centre, so the two shows cover both sides.
    /// </summary>
    public static void RewardTip(Driver driver) =>
        Open(
            driver,
            () =>
                PopupManager.ShowTip(
                    new()
                    {
                        type = CommonTipType.Reward,
                        rewards = Rewards(),
                        pos = new(300, -400),
                        offsetY = 60,
                    }
                )
        );

    /// <summary>
    /// Three steps instead of forty, so that the film begins while the message is still new.
    /// </summary>
    [Film(8, 5)]
    public static void Toast(Driver driver) =>
        Open(driver, () => PopupManager.PopupText(LocalizationUtil.GetTextTableString("ComingSoon")), 3);

    /// <summary>A popup's opening animation.</summary>
    [Film(8, 2)]
    public static void Coming(Driver driver) => Open(driver, () => Flow.Run(PopupManager.ShowPopPageAsync("NoADPopup")), 2);

    /// <summary>
    /// Prepares the scene, runs the action in it and lets it develop. The order matters: the scene
    /// is registered before it is loaded by the same name, and the action comes after both because
    /// it relies on the managers that the scene creates. A show that films an opening passes a
    /// small number of steps, as the default of forty would run past its beginning.
    /// </summary>
    private static void Open(Driver driver, Action open, int steps = 40)
    {
        Boot.RegisterAll();
        driver.Stage.Scenes.Register(
            "Parts",
            () => new Scene { Children = { new Backdrop("areas/area_01_back"), new PopupManager(), new MainClock() } }
        );
        driver.Stage.Scenes.Load("Parts");
        // One step between loading and the action gives the new scene a frame of its own before a
        // popup is requested.
        driver.Step();
        open();
        driver.Step(steps);
    }

    /// <summary>
    /// Used by Small and RewardTip. Each call makes a new array, so neither show can change what
    /// the other gets. It mixes coins, timed rewards, counted ones and a card pack, to show the
    /// different ways of writing an amount.
    /// </summary>
    private static CommonReward[] Rewards() =>
        [
            new(RewardType.coin, 5000),
            new(RewardType.lifeTime, 90),
            new(RewardType.rocket, 3),
            new(RewardType.bombTime, 15),
            new(RewardType.lightball, 2),
            new(RewardType.hammer, 2),
            new(RewardType.cardPack_3star, 1),
        ];

    /// <summary>
    /// Init is a method and cannot stand in an object initializer. Returning the bar lets Small set
    /// it up in the middle of its list of parts.
    /// </summary>
    private static SimpleProgressBar Filled(SimpleProgressBar bar, int progress, int of)
    {
        bar.Init(progress, of);
        return bar;
    }

    /// <summary>
    /// The coloured panel comes first and the parts after it, so they lie on top. Only the height
    /// varies, and it has to leave room for the outermost parts: Small needs 1500, as its last row
    /// is centred at -670 and reaches 60 further, to -730 of the possible -750.
    /// </summary>
    private static Node Board(float height, params Node[] parts) =>
        new()
        {
            Size = new(1080, height),
            Children =
            {
                new Sprite("") { Size = new(1080, height), Tint = Color.Hex("#fff3dc") },
                parts,
            },
        };
}
