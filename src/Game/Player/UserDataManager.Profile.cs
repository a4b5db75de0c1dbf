/*
 * Exposes the player's name, picture, language and sound settings from the loaded save, and
 * changes them. Setters edit userData in memory and call SaveMe, which only schedules a write, so
 * changes made in one step reach the disk together. The music and sound setters also pass the
 * value on to AudioManager, as CatchUp does when a save is loaded.
 */
using Gemvault.Foundation;

namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    /// <summary>
    /// Saves store this number, and ResetBattlePassAvatarFrame compares against it, so changing it
    /// would leave the old frame on players who wear it.
    /// </summary>
    public const int BattlePassFrame = 5;

    public static string Uid => Instance.userData.uid ?? "";
    public static string UserName => Instance.userData.userName ?? "";

    /// <summary>The player has never chosen a name.</summary>
    public static bool DefaultUserName => Instance.userData.defaultName;
    public static int UserAvatarID => Instance.userData.avatarID;
    public static int UserAvatarFrameID => Instance.userData.frameID;
    public static int UserThemeID => Instance.userData.themeID;

    public static bool MusicOn => Instance.userData.musicOn;
    public static bool SoundOn => Instance.userData.soundOn;
    public static bool VibrationOn => Instance.userData.vibrationOn;
    public static bool HintOn => Instance.userData.hintOn;

    public static string LanguageName
    {
        get => Instance.userData.languageName ?? "";
        set
        {
            Instance.userData.languageName = value;
            Instance.SaveMe();
        }
    }

    public static void SetUserName(string newname)
    {
        // Any call counts as choosing a name, even one that passes the "Player" given by
        // NewUserData.
        Instance.userData.userName = newname;
        Instance.userData.defaultName = false;
        Instance.SaveMe();
    }

    public static void SetUId(string uid)
    {
        Instance.userData.uid = uid;
        Instance.SaveMe();
    }

    public static void SaveProfile(int avatar, int frame, int theme)
    {
        var data = Instance.userData;
        data.avatarID = avatar;
        data.frameID = frame;
        data.themeID = theme;
        Instance.SaveMe();
        // Listeners run at once, before the scheduled write, and already read the new values.
        RefreshAvatarInfo();
    }

    public static void SetBattlePassAvatarFrame(bool isOver)
    {
        Instance.userData.frameID = BattlePassFrame;
        Instance.SaveMe();
    }

    public static void ResetBattlePassAvatarFrame()
    {
        // A frame chosen since then stays: 3 remains 3, and only 5 falls back to 0.
        if (UserAvatarFrameID == BattlePassFrame)
            Instance.userData.frameID = 0;
        Instance.SaveMe();
    }

    public static void RefreshAvatarInfo() => InvokeSafely(Instance.avatarInfoChange, listener => listener());

    public static void SetMusic(bool value)
    {
        Instance.userData.musicOn = value;
        AudioManager.MuteBGM = !value;
        if (value)
            AudioManager.UnPauseBGM();
        else
            AudioManager.PauseBGM();
        Instance.SaveMe();
    }

    public static void SetSound(bool value)
    {
        Instance.userData.soundOn = value;
        AudioManager.MuteSE = !value;
        Instance.SaveMe();
    }

    public static void SetVibration(bool value)
    {
        Instance.userData.vibrationOn = value;
        Instance.SaveMe();
    }

    public static void SetHint(bool value)
    {
        Instance.userData.hintOn = value;
        Instance.SaveMe();
    }
}
