namespace Gemvault.Foundation;

public sealed partial class UserDataManager
{
    private Action? levelFirstSuccess, levelFailed, closeSuccessPopup, lifeFull;
    private Action? coinRefresh, buySuccess, avatarInfoChange, doubleTimeChange;

    /// <summary>A level was won; its number has already moved on.</summary>
    public static event Action? onLevelFirstSuccess
    {
        add => Instance.levelFirstSuccess += value;
        remove => Instance.levelFirstSuccess -= value;
    }

    public static event Action? onLevelFailed
    {
        add => Instance.levelFailed += value;
        remove => Instance.levelFailed -= value;
    }

    public static event Action? onCloseSuccessPopup
    {
        add => Instance.closeSuccessPopup += value;
        remove => Instance.closeSuccessPopup -= value;
    }

    public static event Action? onLifeFull
    {
        add => Instance.lifeFull += value;
        remove => Instance.lifeFull -= value;
    }

    /// <summary>Something was bought with coins.</summary>
    public static event Action? onCoinRefresh
    {
        add => Instance.coinRefresh += value;
        remove => Instance.coinRefresh -= value;
    }

    /// <summary>Something was bought in the store.</summary>
    public static event Action? onBuySuccess
    {
        add => Instance.buySuccess += value;
        remove => Instance.buySuccess -= value;
    }

    /// <summary>The player's picture, frame or theme has changed.</summary>
    public static event Action? userAvatarInfoChange
    {
        add => Instance.avatarInfoChange += value;
        remove => Instance.avatarInfoChange -= value;
    }

    public static event Action? userDoubleTimeChange
    {
        add => Instance.doubleTimeChange += value;
        remove => Instance.doubleTimeChange -= value;
    }

    public static void CloseSuccessPopup() => Tell(Instance.closeSuccessPopup);

    /// <summary>Tells everybody: one who fails must not keep the others from hearing it, nor a win from being saved.</summary>
    private static void Tell(Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener();
            }
            catch (Exception error)
            {
                Stage.Current.Log.Error(error);
            }
        }
    }
}
