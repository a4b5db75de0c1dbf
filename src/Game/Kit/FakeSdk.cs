namespace Gemvault.Kit;

/// <summary>The values that the SDK stubs return. Tests change them to reach code that only runs with ads or a consent dialog.</summary>
public sealed class FakeSdk
{
    public static FakeSdk Instance => Stage.Current.Get<FakeSdk>();

    public bool HasAds { get; set; }
    public bool IsConsentCountry { get; set; }
    public int ConsentLevel { get; set; } = -1;
}
