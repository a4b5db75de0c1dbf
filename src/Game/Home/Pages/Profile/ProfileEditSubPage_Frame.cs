using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>The frames tab of the profile editor. Frames that can't be obtained now are hidden.</summary>
public sealed class ProfileEditSubPage_Frame()
    : ProfileEditSubPage(3, Configs.Get<ProfileLook>().frameButtons.Select(frame => new ProfileEditFrameButton(frame)))
{
    /// <summary>The avatar that the frames are previewed with.</summary>
    public int AvatarID { get; set; }

    public override void Init()
    {
        int position = 0;
        foreach (var button in Frames)
        {
            button.Init(this, position);
            if (button.IsActive)
                position++;
        }
        HideMe();
    }

    public override void ShowMe()
    {
        foreach (var button in Frames)
            button.ShowAround(AvatarID);
        base.ShowMe();
    }

    private IEnumerable<ProfileEditFrameButton> Frames => buttons.Cast<ProfileEditFrameButton>();
}
