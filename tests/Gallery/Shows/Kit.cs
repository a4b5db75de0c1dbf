/*
 * Lays the interface's themed parts out on boards, so that a change to a theme can be checked at a
 * glance. Buttons and Parts only list the parts with their places, and Board puts them on a plain
 * backdrop. Places are measured from the centre of the board with Y upwards, so a board of height
 * 1400 has room from 700 down to -700.
 */
using Gemvault.Interface;

namespace Gemvault.Gallery.Shows;

/// <summary>Every themed part, beside its like.</summary>
public static class Kit
{
    /// <summary>
    /// The rows leave little space: the yellow, red and purple buttons are 280 wide and 300 apart,
    /// which leaves gaps of 20. Badges are placed from the centre of their button, so the one at
    /// 88, 88 on the button at 50, -350 ends up at 138, -262 on the board.
    /// </summary>
    public static Node Buttons() => Board(1400,
        new TextButton(Hue.Green, "Common_Play_Button") { Size = new(560, 190), Position = new(-250, 580) },
        new TextButton(Hue.Blue, "Continue_Button") { Position = new(290, 580) },
        new TextButton(Hue.Green, "Continue_Button") { Size = new(800, 164), Y = 390, Coins = 900 },
        new TextButton(Hue.Blue, "Free") { Size = new(800, 130), Y = 230, Icon = "ui/icon_video" },
        new TextButton(Hue.Yellow) { Text = "Yellow", Position = new(-300, 80), Size = new(280, 130) },
        new TextButton(Hue.Red) { Text = "Red", Y = 80, Size = new(280, 130) },
        new TextButton(Hue.Purple) { Text = "Purple", Position = new(300, 80), Size = new(280, 130) },
        new TextButton(Hue.Grey) { Text = "Privacy", Position = new(-200, -50), Size = new(386, 106) },
        new TextButton(Hue.Green) { Text = "$4.99", Position = new(200, -50), Size = new(258, 106) },
        new TextButton(Hue.Blue) { Text = "A very long text that has to shrink", Size = new(500, 130), Y = -190 },
        new CloseButton { Position = new(-400, -350) },
        new IconButton("ui/icon_settings") { Position = new(-270, -350) },
        new IconButton("ui/icon_info", "ui/round_blue") { Position = new(-140, -350) },
        new IconButton("ui/icon_hammer_build", Hue.Yellow) { Position = new(50, -350), Children = { new Badge(Hue.Red, 2) { Position = new(88, 88) } } },
        new IconButton("powerups/bomb", Hue.Blue) { Position = new(330, -350), Size = new(228, 226), Children = { new Badge(Hue.Green, 3) { Position = new(88, -78) } } });

    /// <summary>
    /// The target cells cover a short count, a three-digit count and none at all.
    /// </summary>
    public static Node Parts() => Board(1000,
        new Ribbon(Hue.Blue, "SettingPopup_Title") { Y = 400 },
        new Ribbon(Hue.Purple) { Title = { Text = "Helping hand" }, Size = new(546, 109), Y = 260 },
        new Counter("ui/coin", true) { Value = 2450, Position = new(-300, 150) },
        new Counter("ui/heart") { Text = { Text = "Full" }, Position = new(0, 150) },
        new Counter("ui/star") { Value = 12, Position = new(280, 150), Width = 180 },
        new TargetCell("obstacles/crate_1", 16) { Position = new(-250, 0) },
        new TargetCell("pieces/blue", 120) { Y = 0 },
        new TargetCell("pieces/red") { Position = new(250, 0) });

    /// <summary>
    /// The backdrop is added before the parts, or it would cover them. It takes the same height as
    /// the board, so a caller who needs another row only has to change one number.
    /// </summary>
    private static Node Board(float height, params Node[] parts) => new()
    {
        Size = new(1080, height),
        Children = { new Sprite("") { Size = new(1080, height), Tint = Color.Hex("#fff3dc") }, parts },
    };
}
