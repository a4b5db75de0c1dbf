using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>The gear in the bar below the board: it makes a pause, and ends it again.</summary>
public sealed class Game_SettingButton : IconButton
{
    public Game_SettingButton() : base("ui/icon_settings") => (Size, IconPart, clickEvent) = (new(128, 128), 0.67f, OnClickSetBtn);

    /// <summary>The page that it opens; it stands in the scene already.</summary>
    public GameSettingPopupDisplayer? targetPage { get; set; }

    public void OnClickSetBtn()
    {
        if (targetPage is { IsActive: true }) Flow.Run(PopupManager.CloseCurrentPageAsync());
        else if (targetPage is not null) Flow.Run(PopupManager.ShowPageAsync(targetPage));
    }
}
