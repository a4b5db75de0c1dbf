/*
 * Shows three pictured rules in a RulesPanel: a won level gives a point, the player competes with
 * rivals, and the first three places win prizes. The pictures are built once, in the constructor,
 * from fixed samples and not from the running week. Only the player's own avatar is refreshed,
 * whenever ShowMe runs.
 */
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The rules of the weekly league.</summary>
public sealed class WeeklyLeaderDetailInfoPopup : PopupPage
{
    private readonly AvatarDisplayer player = new() { Y = -40, UniformScale = 0.68f };

    public WeeklyLeaderDetailInfoPopup()
    {
        Shade = RulesPanel.Shade;
        Children.Add(
            new RulesPanel(
                Hue.Green,
                "ui/strip_weekly",
                new("WeeklyLeaderDetailInfoPopup_Rule_1", Win()),
                new("WeeklyLeaderDetailInfoPopup_Rule_2", Rivals()),
                new("WeeklyLeaderDetailInfoPopup_Rule_3", Prizes())
            )
        );
    }

    public override void ShowMe()
    {
        // Done before the base shows the page, so that the avatar is already current when it
        // appears.
        player.UpdateDisplay();
        base.ShowMe();
    }

    private static Node Win() =>
        new()
        {
            Children =
            {
                new Sprite("character/helper_cheer") { X = -25 }.FitInto(310),
                new Sprite("ui/icon_flag") { Position = new(140, 100), Rotation = -10 }.FitInto(130),
                new LightText(68, null, Hue.Green) { Text = "+1", Position = new(128, -16) },
            },
        };

    private Node Rivals() =>
        new()
        {
            Children =
            {
                Rival(3, new(0, 105)),
                Rival(9, new(-112, 55)),
                Rival(5, new(112, 55)),
                player,
                new Sprite("ui/icon_calendar") { Position = new(125, -95), Rotation = -8 }.FitInto(120),
            },
        };

    private static AvatarDisplayer Rival(int avatarID, Vector2 position)
    {
        var avatar = new AvatarDisplayer { Position = position, UniformScale = 0.46f };
        // The frame follows from the avatar: 3 gives frame 3, while 9 and 5 both give 1.
        avatar.UpdateDisplay(avatarID, avatarID % 4);
        return avatar;
    }

    /// <summary>
    /// The first place comes last so that it is drawn in front where its larger gift meets its
    /// neighbours.
    /// </summary>
    private static Node Prizes() =>
        new()
        {
            Children =
            {
                Stand(2, -124, "ui/icon_gift", 100),
                Stand(3, 124, "ui/icon_gift", 90),
                Stand(1, 0, "rewards/reward_bundle", 190),
            },
        };

    private static Node Stand(int place, float x, string gift, float giftSize)
    {
        // Pivoted at its foot, so heights count up from the ground. The gift's centre lies 0.36 of
        // its size above the stand's top, which lets it sink in a little: for a size of 100, the
        // centre is 36 above and the lower edge about 14 below.
        var stand = new Sprite($"weekly/podium_{place}") { Pivot = new(0.5f, 0) }.FitInto(130, 150);
        return new()
        {
            Position = new(x, -150),
            Children =
            {
                stand,
                new Sprite($"ranks/medal_{place}") { Y = stand.Height * 0.42f }.FitInto(60),
                new Sprite(gift) { Y = stand.Height + giftSize * 0.36f }.FitInto(giftSize),
            },
        };
    }
}
