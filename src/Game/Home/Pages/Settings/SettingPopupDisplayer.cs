/*
 * Shows the player's settings and the ways to reach support, legal pages and the consent form.
 * UpdateDisplay copies the saved values into the rows on each show, and the rows write changes
 * back through the setters they were given. The consent form runs apart from the page:
 * OnClickCMPBtn raises the loading overlay, and the finish event, heard only between OnShown and
 * OnHidden, lowers it through EndWait. The language label follows the text system's change event
 * in the same period.
 */
using Gemvault.App;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>
/// The settings popup: sound, hints, language, and support and legal links. A link without a configured address is hidden.
/// </summary>
public sealed class SettingPopupDisplayer : PopupPage
{
    private static readonly Vector2 wide = new(800, 130);
    private static readonly Vector2 half = new(388, 106);

    /// <summary>
    /// The setter passed to each row stores the player's choice; the current value comes
    /// separately, through SetValue in UpdateDisplay.
    /// </summary>
    private readonly SettingRow musicSetting = new("music", "SettingPopup_Music_Label", UserDataManager.SetMusic);
    private readonly SettingRow soundSetting = new("sound", "SettingPopup_Sound_Label", UserDataManager.SetSound);
    private readonly SettingRow vibrationSetting = new("vibration", "SettingPopup_Vibration_Label", UserDataManager.SetVibration);
    private readonly SettingRow hintSetting = new("hint", "SettingPopup_Hint_Label", UserDataManager.SetHint, "ui/icon_hint");
    private readonly TextButton languageBtn = new(Hue.Blue) { Icon = "ui/icon_language", Size = wide };
    private readonly TextButton contactBtn = new(Hue.Blue, "SettingPopup_Contact_Button") { Icon = "ui/icon_mail", Size = wide };
    private readonly TextButton privacyBtn = new(Hue.Grey, "SettingPopup_Privacy_Button") { Size = half };
    private readonly TextButton termsBtn = new(Hue.Grey, "SettingPopup_Terms_Button") { Size = half };
    private readonly TextButton cmpBtn = new(Hue.Grey, "SettingPopup_Consent_Button") { Size = half };
    private readonly GridLayout legal;
    private readonly Note version = new();
    /// <summary>
    /// Covers the page and takes touches while active, so the buttons beneath cannot be pressed
    /// during the wait for the consent form.
    /// </summary>
    private readonly Sprite loading = new("")
    {
        Fill = Vector2.Zero,
        Tint = Theme.DarkNavy.WithAlpha(0.6f),
        IsTouchable = true,
        IsActive = false,
    };

    /// <summary>When the consent form was last requested.</summary>
    private long cmpTime;

    public SettingPopupDisplayer()
    {
        Fit = BannerFit.BannerAndEdge;
        languageBtn.clickEvent = OnClickLanguageBtn;
        contactBtn.clickEvent = OnClickContactUsBtn;
        privacyBtn.clickEvent = OnClickPrivacePolicy;
        termsBtn.clickEvent = OnClickTermsOfUse;
        cmpBtn.clickEvent = OnClickCMPBtn;
        legal = new GridLayout
        {
            Columns = 2,
            Spacing = new(24, 18),
            Padding = new(0, 10),
            Children = { privacyBtn, termsBtn, cmpBtn },
        };
        version.SetKey("SettingPopup_Version_Label", Constants.Version);
        loading.Children.Add(new WaitingDog { Y = -120 });
        Children.Add([
            new PopupPanel("SettingPopup_Title")
            {
                Rows = { musicSetting, soundSetting, vibrationSetting, hintSetting, new Node(), languageBtn, contactBtn, legal, version },
            },
            loading,
        ]);
    }

    public override void ShowMe()
    {
        HomeSceneUIManager.ScreenViewLog("screen_settings");
        UpdateDisplay();
        base.ShowMe();
    }

    public override async Flow HideMe()
    {
        HomeSceneUIManager.ScreenViewLog("screen_homePage");
        // The finish event is no longer heard once the page is hidden, so the overlay is cleared
        // here; otherwise it could still cover the page at the next opening.
        loading.IsActive = false;
        await base.HideMe();
    }

    public void UpdateDisplay()
    {
        musicSetting.SetValue(UserDataManager.MusicOn);
        soundSetting.SetValue(UserDataManager.SoundOn);
        vibrationSetting.SetValue(UserDataManager.VibrationOn);
        hintSetting.SetValue(UserDataManager.HintOn);
        ShowLanguage();
        contactBtn.IsActive = Constants.SupportEmail.Length > 0;
        privacyBtn.IsActive = Constants.PrivacyPolicyUrl.Length > 0;
        termsBtn.IsActive = Constants.TermsOfUseUrl.Length > 0;
        cmpBtn.IsActive = DeviceBridge.GetOrDefault(CMPSdk.IsGDPRCountry);
        // Has to come after the three buttons are set. When none of them is active the grid is
        // hidden as well, so its padding leaves no gap.
        legal.IsActive = legal.Children.Any(button => button.IsActive);
    }

    /// <summary>
    /// Opens above this popup, which stays beneath it; the label is therefore updated by the
    /// Changed event and not by a new ShowMe.
    /// </summary>
    public void OnClickLanguageBtn() => PopupManager.Show("LanguageChangePopup", overlap: true);

    public void OnClickPrivacePolicy() => Open(Constants.PrivacyPolicyUrl);

    public void OnClickTermsOfUse() => Open(Constants.TermsOfUseUrl);

    public void OnClickContactUsBtn() => OpenEmail();

    /// <summary>Opens a support email with the device and version information filled in.</summary>
    public void OpenEmail()
    {
        string information = GetAppEnvInfo();
        Stage!.Log.Info(information);
        // Subject and body are escaped separately, so that a character such as "&" in a device
        // name becomes "%26" and does not end the body early.
        Open($"mailto:{Constants.SupportEmail}?subject={MyEscapeURL("Match3 Feedback")}&body={MyEscapeURL(information)}");
    }

    /// <summary>Writes a space as "%20": mail programs would show a "+".</summary>
    public static string MyEscapeURL(string text) => Uri.EscapeDataString(text);

    public static string GetAppEnvInfo()
    {
        var device = Stage.Current.Platform.Device;
        // An empty string stands in when the device reports no language.
        string language = device.Languages.FirstOrDefault("");
        // The code is replaced by the language's name only if a text exists for it: "de" is looked
        // up as "Language_de", and without such a text the report keeps "de".
        if (Stage.Current.Texts.Has(LanguageItemToggle.KeyOf(language)))
            language = LocalizationUtil.GetTextTableString(LanguageItemToggle.KeyOf(language));
        string uid = FirebaseSdk.GetUserPseudoId();
        return $"({device.Name} {device.Model}, Android:{device.System}, Version:{Constants.Version}, Language:{language}, Uid:{uid})";
    }

    /// <summary>Reopens the consent form, and shows the loading overlay until it closes.</summary>
    public void OnClickCMPBtn()
    {
        loading.IsActive = true;
        // Stored before the form is requested, because the finish event may arrive during the
        // request and EndWait compares against this time.
        cmpTime = Stage!.Clock.Now;
        // If the request fails, no finish event can be counted on, so the overlay is removed at
        // once.
        if (!DeviceBridge.Try(() => CMPSdk.UpdateCMP()))
            loading.IsActive = false;
    }

    /// <summary>
    /// Hides the loading overlay when the form closes; after a delay if it closed at once, so that the overlay does not flash.
    /// </summary>
    public void UpdateCMPCallback(bool canSet, int errorCode) => Flow.Run(EndWait());

    protected override void OnShown()
    {
        // Paired with the removal in OnHidden. The first event is reached through a type, not an
        // instance, so a handler left behind would keep this page referenced and be called while
        // it is hidden.
        GameSDKCallbackListener.OnCMPFinishedEvent += UpdateCMPCallback;
        Stage!.Texts.Changed += ShowLanguage;
    }

    protected override void OnHidden()
    {
        GameSDKCallbackListener.OnCMPFinishedEvent -= UpdateCMPCallback;
        Stage!.Texts.Changed -= ShowLanguage;
    }

    private static void Open(string address) => Stage.Current.Platform.Device.OpenUrl(address);

    private void ShowLanguage() => languageBtn.Key = LanguageItemToggle.KeyOf(Stage!.Texts.Language);

    private async Flow EndWait()
    {
        // True when the clock has not advanced since the request: with cmpTime 100, a callback at
        // 100 waits first and one at 101 hides the overlay directly.
        if (Stage!.Clock.Now <= cmpTime)
            await Flow.Delay(1);
        loading.IsActive = false;
    }
}
