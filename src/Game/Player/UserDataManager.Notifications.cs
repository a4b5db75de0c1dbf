using Gemvault.Foundation;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    /// <summary>A notification handler, also used by the events.</summary>
    public delegate void NoneParamVoidCallback();

    /// <summary>Hears that the player's profile has changed.</summary>
    public delegate void UserAvatarInfoChangeDelegate();

    /// <summary>Hears that the double-token time has changed.</summary>
    public delegate void UserDoubleTimeChangeDelegate();

    private NoneParamVoidCallback? levelFirstSuccess;
    private NoneParamVoidCallback? levelFailed;
    private NoneParamVoidCallback? closeSuccessPopup;
    private NoneParamVoidCallback? lifeFull;
    private NoneParamVoidCallback? coinRefresh;
    private NoneParamVoidCallback? buySuccess;
    private UserAvatarInfoChangeDelegate? avatarInfoChange;
    private UserDoubleTimeChangeDelegate? doubleTimeChange;

    /// <summary>A level was won; its number has already moved on.</summary>
    public static event NoneParamVoidCallback? onLevelFirstSuccess
    {
        add => Instance.levelFirstSuccess += value;
        remove => Instance.levelFirstSuccess -= value;
    }

    public static event NoneParamVoidCallback? onLevelFailed
    {
        add => Instance.levelFailed += value;
        remove => Instance.levelFailed -= value;
    }

    public static event NoneParamVoidCallback? onCloseSuccessPopup
    {
        add => Instance.closeSuccessPopup += value;
        remove => Instance.closeSuccessPopup -= value;
    }

    public static event NoneParamVoidCallback? onLifeFull
    {
        add => Instance.lifeFull += value;
        remove => Instance.lifeFull -= value;
    }

    /// <summary>Something was bought with coins.</summary>
    public static event NoneParamVoidCallback? onCoinRefresh
    {
        add => Instance.coinRefresh += value;
        remove => Instance.coinRefresh -= value;
    }

    /// <summary>Something was bought in the store.</summary>
    public static event NoneParamVoidCallback? onBuySuccess
    {
        add => Instance.buySuccess += value;
        remove => Instance.buySuccess -= value;
    }

    /// <summary>The player's picture, frame or theme has changed.</summary>
    public static event UserAvatarInfoChangeDelegate? userAvatarInfoChange
    {
        add => Instance.avatarInfoChange += value;
        remove => Instance.avatarInfoChange -= value;
    }

    public static event UserDoubleTimeChangeDelegate? userDoubleTimeChange
    {
        add => Instance.doubleTimeChange += value;
        remove => Instance.doubleTimeChange -= value;
    }

    public static void CloseSuccessPopup() => InvokeSafely(Instance.closeSuccessPopup);

    /// <summary>Calls each handler and logs its exceptions, so that one cannot stop the others or keep a win from being saved.</summary>
    private static void InvokeSafely(NoneParamVoidCallback? listeners) => InvokeSafely(listeners, listener => listener());

    private static void InvokeSafely<T>(T? listeners, Action<T> invoke)
        where T : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            Safely.Run(() => invoke(listener));
    }
}
