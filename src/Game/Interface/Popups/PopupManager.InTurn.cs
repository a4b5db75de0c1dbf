using Gemvault.Home;

namespace Gemvault.Interface;

// Popups that the game opens by itself, one after the other.
public sealed partial class PopupManager
{
    /// <summary>Completes when no page is opening or closing, so that the next request is not dropped.</summary>
    public static Flow WhenIdle() => Flow.Until(() => !IsBusy);

    /// <summary>Opens a popup in its turn, and passes it to <paramref name="opened"/> only if it did open.</summary>
    public static Flow ShowInTurn(string id, Action<PopupPage>? opened = null) =>
        ShowInTurn(() => Show<PopupPage>(id, page => opened?.Invoke(page)));

    /// <summary>
    /// Waits until no popup is open, calls <paramref name="open"/>, and completes when all popups are closed again. Every
    /// <see cref="TouchLock"/> is lifted meanwhile. Nothing opens once the player has left for a level.
    /// </summary>
    public static Flow ShowInTurn(Action open) =>
        TouchLock.SuspendDuring(async () =>
        {
            await UntilEmpty();
            if (HomeSceneUIManager.Instance is { EventCancellation.IsCancellationRequested: true })
                return;
            open();
            await UntilEmpty();
        });

    /// <summary>Completes when no page is open, opening or closing.</summary>
    public static async Flow UntilEmpty()
    {
        while (IsBusy || IsOpen)
            await Flow.Frame();
    }
}
