using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>A player's picture in its frame. It is 240 x 240 large; bring it to the size of its place with Zoom.</summary>
public class AvatarDisplayer : Node
{
    private readonly Sprite avatarImage = new() { Size = new(190, 190) },
        frameImage = new();
    private readonly Puppet dynamicFrame = new() { IsActive = false };
    private bool bIsSelf;

    public AvatarDisplayer()
    {
        Size = new(240, 240);
        Children.Add([avatarImage, frameImage, dynamicFrame]);
    }

    /// <summary>Shows the player, and follows what he changes.</summary>
    public void UpdateDisplay()
    {
        bIsSelf = true;
        UpdateDisplay(UserDataManager.UserAvatarID, UserDataManager.UserAvatarFrameID);
    }

    /// <summary>Shows a picture in a frame. A frame that nobody knows leaves the one before.</summary>
    public void UpdateDisplay(int avatarID, int frameID)
    {
        var look = Configs.Get<ProfileLook>();
        avatarImage.Picture = look.avatarList.FindSpriteByID(avatarID);
        string? still = look.staticFrameDict.FindSpriteByID(frameID),
            moving = look.dynamicFrameDict.FindSpineByID(frameID);
        if (still is null && moving is null)
            return;
        frameImage.Picture = still;
        (frameImage.IsActive, dynamicFrame.IsActive) = (still is not null, still is null);
        if (still is not null)
            return;
        dynamicFrame.File = moving;
        dynamicFrame.Play("ani_unlock_loop", loop: true);
    }

    protected override void OnShown() => UserDataManager.userAvatarInfoChange += OnAvatarInfoChange;

    protected override void OnHidden() => UserDataManager.userAvatarInfoChange -= OnAvatarInfoChange;

    private void OnAvatarInfoChange()
    {
        if (bIsSelf)
            UpdateDisplay();
    }
}
