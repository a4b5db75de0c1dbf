namespace Gemvault.Kit;

/// <summary>An answer of the kit: the name of a message of <see cref="GameSDKCallbackListener"/>, and its text.</summary>
public readonly record struct KitMessage(string Method, string Text);

/// <summary>The device side of the SDKs, addressed by class and method names. A failed call throws <see cref="KitException"/>.</summary>
public interface IDeviceKit
{
    /// <summary>The answers that wait for delivery. A kit never answers inside a call.</summary>
    Queue<KitMessage> Outbox { get; }

    /// <summary>True while a screen of the kit covers the game.</summary>
    bool IsInFront { get; }

    object GetStatic(string className, string field);

    /// <summary>Calls a static method. The result kind is <see cref="void"/> for none.</summary>
    object? Call(string className, string method, object[] args, Type resultKind);

    object New(string className, object[] args);

    object? CallOn(object target, string method, object[] args, Type resultKind);
}

/// <summary>A call to the kit failed.</summary>
public sealed class KitException(string message) : Exception(message);
