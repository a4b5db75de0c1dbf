namespace Gemvault.Kit;

/// <summary>One device-side class of the <see cref="DesktopKit"/>.</summary>
internal interface IKitModule
{
    /// <summary>Runs a method without a result. False if there is none with this name and these arguments.</summary>
    bool Run(string method, object[] args);

    /// <summary>Answers a getter. Null if there is none with this name and these arguments.</summary>
    object? Get(string method, object[] args) => null;
}
