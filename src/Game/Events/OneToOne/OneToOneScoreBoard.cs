/*
 * Draws the standing of the duel from OneToOneDataMgr and the user data. Nothing here follows the
 * model by itself: the owner calls Refresh after a change, and that sets the avatars, names,
 * crowns and bars together. The left and right parts come from shared helpers that take a side of
 * -1 or 1 and mirror their positions.
 */
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The player on the left and the rival on the right, with the bars between them and a crown on whoever leads.</summary>
public sealed class OneToOneScoreBoard : Node
{
    public const int RobotFrame = 5;
    public const float SideX = 410;

    private const float AvatarScale = 0.75f;

    private readonly OneToOneDataMgr model = OneToOneDataMgr.Instance;
    private readonly OneToOneSlider slider = new();
    private readonly AvatarDisplayer playerAvatar = new() { X = -SideX, UniformScale = AvatarScale };
    private readonly AvatarDisplayer robotAvatar = new() { X = SideX, UniformScale = AvatarScale };
    private readonly Node placeholder = UnknownRival(SideX);
    private readonly LightText leftName = NameText(-1, Hue.Blue);
    private readonly LightText rightName = NameText(1, Hue.Red);
    private readonly Sprite blueCrown = Crown(-1);
    private readonly Sprite redCrown = Crown(1);

    public OneToOneScoreBoard() => Children.Add([slider, playerAvatar, robotAvatar, placeholder, leftName, rightName, blueCrown, redCrown]);

    /// <summary>The avatar of a rival who is not drawn yet.</summary>
    public static Node UnknownRival(float x) =>
        new()
        {
            X = x,
            UniformScale = AvatarScale,
            Children = { new Sprite("duel/rival_unknown"), new Sprite("frames/frame_0") },
        };

    /// <param name="gain">The lightning that the player has just won, to be animated.</param>
    public void Refresh(int gain = 0)
    {
        // At 0 to 0 nobody wears a crown. From the first lightning on exactly one side does, and
        // IsAhead decides which, even at a tie.
        bool hasLeader = model.LightNum > 0 || model.RedLightNum > 0;
        playerAvatar.UpdateDisplay();
        leftName.Text = UserDataManager.UserName;
        blueCrown.IsActive = hasLeader && model.IsAhead;
        redCrown.IsActive = hasLeader && !model.IsAhead;
        // The placeholder and the rival's avatar share one place, so just one of them may be
        // active.
        placeholder.IsActive = !model.HasStarted;
        robotAvatar.IsActive = model.HasStarted;
        robotAvatar.UpdateDisplay(model.RobotIcon, RobotFrame);
        rightName.Text = model.HasStarted ? model.RobotName : "";
        // The total already includes the gain. With 30 against 20 and a gain of 10, the blue bar
        // grows from 240 to 360 of its 600 while the number counts from 20 to 30.
        slider.RefreshSlider(model.LightNum, model.RedLightNum, gain);
    }

    private static LightText NameText(float side, Hue hue) =>
        new(32, null, hue)
        {
            Position = new(side * SideX, -130),
            Wraps = true,
            MaxWidth = 168,
            MaxHeight = 76,
        };

    private static Sprite Crown(float side)
    {
        var crown = new Sprite("ranks/crown") { Position = new(side * (SideX + 14), 112), Rotation = -14 * side }.FitInto(124);
        // The right crown swings between -14 and -6, the left one between 14 and 6, so both lean
        // outwards in mirror image.
        crown.RotateTo(-6 * side, 0.9f).Oscillate();
        return crown;
    }
}
