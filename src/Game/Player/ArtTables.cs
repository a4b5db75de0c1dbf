using Gemvault.Home;

namespace Gemvault.Player;

/// <summary>Picture names by index: avatars and profile themes.</summary>
public sealed class UISpriteList : List<string>
{
    public IReadOnlyList<string> sprites => this;

    public string? FindSpriteByID(int id) => id >= 0 && id < Count ? this[id] : null;
}

/// <summary>Picture names by id: static avatar frames.</summary>
public sealed class UISpriteDict : Dictionary<int, string>
{
    public IReadOnlyDictionary<int, string> SpriteDictionary => this;

    public string? FindSpriteByID(int id) => this.GetValueOrDefault(id);
}

/// <summary>Animation names by id: animated avatar frames.</summary>
public sealed class UISpineDict : Dictionary<int, string>
{
    public IReadOnlyDictionary<int, string> SpineDictionary => this;

    public string? FindSpineByID(int id) => this.GetValueOrDefault(id);
}

/// <summary>The avatars, frames and themes that a profile can use.</summary>
public sealed class ProfileLook
{
    public UISpriteList avatarList = [];
    public UISpriteDict staticFrameDict = [];
    public UISpineDict dynamicFrameDict = [];
    public UISpriteList themeList = [];

    /// <summary>The plate behind the texts that stand on each theme.</summary>
    public UISpriteList themeList_label = [];

    /// <summary>The selectable frames; each one's index is its id.</summary>
    public ProfileFrame[] frameButtons = [];
}

/// <summary>A selectable avatar frame and its unlock condition.</summary>
/// <param name="frameSeason">The season of the card album in which it can be won.</param>
/// <param name="round2Frame">Whether it requires the second round of that album.</param>
/// <param name="textString">The key of the text that explains how to unlock it.</param>
public sealed record ProfileFrame(int frameID, ProfileEditFrameButton.FrameType type, int frameSeason, bool round2Frame, string textString);

/// <summary>The pictures of rewards as the home screen shows them.</summary>
public sealed class PropSpritesConfigSO
{
    public Dictionary<RewardType, CollectPropIcon> propIcons = [];

    public string? FindHomeSpriteByID(RewardType id) => propIcons.GetValueOrDefault(id).homeIcon;

    /// <summary>The picture of one kind of reward.</summary>
    public record struct CollectPropIcon(string? homeIcon);
}

/// <summary>The pictures of rewards with their coloured bars.</summary>
public sealed class PropBaseConfigSO
{
    public Dictionary<RewardType, PropIcon> propIcons = [];

    public string? FindSpriteByID(RewardType id) => propIcons.GetValueOrDefault(id).icon;

    public string? FindColorbarIconByID(RewardType id)
    {
        string? icon = propIcons.GetValueOrDefault(id).colorbarIcon;
        if (icon is null)
            Stage.Current.Log.Error("Can't Find Sprite!");
        return icon;
    }

    /// <summary>The picture of one kind of reward, and that of its coloured bar.</summary>
    public record struct PropIcon(string? icon, string? colorbarIcon);
}
