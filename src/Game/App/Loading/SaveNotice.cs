using Gemvault.Interface;

namespace Gemvault.App;

/// <summary>Tells the player on the splash screen that the save was damaged, and what became of it.</summary>
public sealed class SaveNotice : PopupPanel
{
    public SaveNotice(string textKey)
        : base("SaveNotice_Title")
    {
        Close.IsActive = false;
        Rows.Add([new Note(textKey, 46), new Heading("TapToContinue")]);
    }

    /// <summary>Completes at the next click or key. It has no button, because all buttons are locked during the splash.</summary>
    public Flow Dismissed() => Flow.Until(() => Stage!.Input.AnyDown);
}
