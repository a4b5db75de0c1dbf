using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>The frames to choose from. Those that can't be had now are not there at all.</summary>
public sealed class ProfileEditSubPage_Frame()
    : ProfileEditSubPage(3, Configs.Get<ProfileLook>().frameButtons.Select(frame => new ProfileEditFrameButton(frame)))
{
    /// <summary>The picture that they are shown around.</summary>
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
