/*
 * Runs the consent question and keeps its result in the kit's state. A start with a saved level
 * finishes at once; any other start, and each update, opens a ConsentCard, whose answer is saved
 * before the finish is reported. Run does not look at the country, which the caller can learn from
 * isGDPRCountry.
 */
namespace Gemvault.Kit;

/// <summary>Asks for advertising consent, where <see cref="DesktopKitConfig.isConsentCountry"/> says so.</summary>
internal sealed class ConsentModule(DesktopKit kit) : IKitModule
{
    private const int Declined = 0;

    public bool Run(string method, object[] args)
    {
        switch (method, args)
        {
            case ("init", [DesktopKit.Activity, string, bool]):
                break;
            case ("startGDPR", []) when kit.State.consentLevel is not null:
                SendFinished();
                break;
            case ("startGDPR" or "updateGDPR", []):
                new ConsentCard().Open(SaveChoice);
                break;
            default:
                return false;
        }
        return true;
    }

    /// <summary>
    /// In a consent country without a saved choice, getAdLevels gives 0, the declined level;
    /// elsewhere it gives full consent whatever was saved.
    /// </summary>
    public object? Get(string method, object[] args) =>
        (method, args) switch
        {
            ("isGDPRCountry", []) => DesktopKit.Config.isConsentCountry,
            ("getAdLevels", []) => DesktopKit.Config.isConsentCountry ? kit.State.consentLevel ?? Declined : CMPSdk.FullConsent,
            _ => null,
        };

    private void SaveChoice(bool isAccepted)
    {
        kit.State.consentLevel = isAccepted ? CMPSdk.FullConsent : Declined;
        kit.State.Save();
        SendFinished();
    }

    /// <summary>
    /// The message reads True|0 for yes and no alike; the choice itself is read through
    /// getAdLevels.
    /// </summary>
    private void SendFinished() => kit.Send("OnCMPFinished", true, 0);
}
