namespace Gemvault.Kit;

/// <summary>What the kit would say if this machine had one. Checks change it to walk the ways that only a phone has.</summary>
public sealed class AbsentKit
{
    public static AbsentKit Answers => Stage.Current.Get<AbsentKit>();

    public bool HasAds { get; set; }
    public bool IsConsentCountry { get; set; }
    public int ConsentLevel { get; set; } = -1;
}
