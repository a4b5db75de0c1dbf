namespace Gemvault.Kit;

/// <summary>The values that the SDK stubs return. Tests change them to reach code that only runs with ads or a consent dialog.</summary>
public sealed class AbsentKit
{
    public static AbsentKit Answers => Stage.Current.Get<AbsentKit>();

    public bool HasAds { get; set; }
    public bool IsConsentCountry { get; set; }
    public int ConsentLevel { get; set; } = -1;
}
