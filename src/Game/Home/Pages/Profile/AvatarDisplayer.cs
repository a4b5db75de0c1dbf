using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>An avatar in its frame, 240 x 240. Resize it with <see cref="Node.UniformScale"/>.</summary>
public class AvatarDisplayer : Node
{
    private readonly Sprite avatarImage = new() { Size = new(190, 190) };
    private readonly Sprite frameImage = new();
    private readonly Puppet dynamicFrame = new() { IsActive = false };
    private bool bIsSelf;

    public AvatarDisplayer()
    {
        Size = new(240, 240);
        Children.Add([avatarImage, frameImage, dynamicFrame]);
    }

    /// <summary>An animated frame that is locked only glimmers. Set it before <see cref="UpdateDisplay(int, int)"/>.</summary>
    public bool IsFrameLocked { get; set; }

    /// <summary>Shows the player's own avatar and keeps it up to date.</summary>
    public void UpdateDisplay()
    {
        UpdateDisplay(UserDataManager.UserAvatarID, UserDataManager.UserAvatarFrameID);
        bIsSelf = true;
    }

    /// <summary>Shows an avatar in a frame. An unknown frame ID keeps the previous frame.</summary>
    public void UpdateDisplay(int avatarID, int frameID)
    {
        bIsSelf = false;
        var config = Configs.Get<ProfileLook>();
        avatarImage.Picture = config.avatarList.FindSpriteByID(avatarID);
        string? still = config.staticFrameDict.FindSpriteByID(frameID);
        string? moving = config.dynamicFrameDict.FindSpineByID(frameID);
        if (still is null && moving is null)
            return;
        frameImage.Picture = still;
        frameImage.IsActive = still is not null;
        dynamicFrame.IsActive = still is null;
        if (still is not null)
            return;
        dynamicFrame.File = moving;
        dynamicFrame.Play(IsFrameLocked ? "ani_lock" : "ani_unlock_loop", loop: true);
    }

    protected override void OnShown() => UserDataManager.userAvatarInfoChange += OnAvatarInfoChange;

    protected override void OnHidden() => UserDataManager.userAvatarInfoChange -= OnAvatarInfoChange;

    private void OnAvatarInfoChange()
    {
        if (bIsSelf)
            UpdateDisplay();
    }
}
