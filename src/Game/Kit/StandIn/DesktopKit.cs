/*
 * Plays the part of the phone kit by finding a module for the Java class named in a call. Void
 * calls go to the module's Run and calls with a result to its Get; a false, null or wrongly typed
 * answer raises a KitException. Java objects that the game creates become a Bundle or a sorted
 * dictionary, which CallOn fills. Messages to the game go through Send into Outbox, and State
 * holds what the modules have to remember.
 */
using Gemvault.Foundation;

namespace Gemvault.Kit;

/// <summary>
/// The desktop's stand-in for the phone kit. It answers the calls that the game makes from local files, never uses the network, and
/// fails on every other call.
/// </summary>
public sealed class DesktopKit : IDeviceKit
{
    private readonly Activity activity = new();
    /// <summary>
    /// The keys are the androidClassPath constants of the Sdk classes, so a call finds its module
    /// by the same string it was made with.
    /// </summary>
    private readonly Dictionary<string, IKitModule> modules;

    public DesktopKit()
    {
        // Property initializers run before this body, so State and Outbox exist when the modules
        // receive the kit.
        modules = new()
        {
            [BaseSdk.androidClassPath] = new BaseModule(),
            [AttrSdk.androidClassPath] = new AttributionModule(),
            [NotificationSdk.androidClassPath] = new ReminderModule(),
            [FirebaseSdk.androidClassPath] = new AnalyticsModule(this),
            [PADSdk.androidClassPath] = new PackModule(this),
            [AdSdk.androidClassPath] = new AdModule(this),
            [CMPSdk.androidClassPath] = new ConsentModule(this),
            [RemoteDataSdk.androidClassPath] = new RemoteDataModule(this),
            [BillingSdk.androidClassPath] = new StoreModule(this),
        };
    }

    public Queue<KitMessage> Outbox { get; } = new();
    /// <summary>
    /// Stays true while an answered card fades out, until it leaves the root.
    /// </summary>
    public bool IsInFront => Stage.Current.Root.Children.OfType<KitCard>().Any();

    internal static DesktopKitConfig Config => Configs.Get<DesktopKitConfig>();
    internal KitState State { get; } = KitState.Load();

    /// <summary>Attaches the stand-in and its vibrator to the current stage.</summary>
    public static void Attach()
    {
        DeviceBridge.Attach(new DesktopKit());
        Stage.Current.Set<IVibrator>(new SilentVibrator());
    }

    public object GetStatic(string className, string field) =>
        (className, field) is (DeviceBridge.PlayerClass, "currentActivity") ? activity : throw Unknown($"{className}.{field}", []);

    public object? Call(string className, string method, object[] args, Type resultKind)
    {
        if (!modules.TryGetValue(className, out var module))
            throw Unknown(className, []);
        if (resultKind == typeof(void))
            return module.Run(method, args) ? null : throw Unknown($"{className}.{method}", args);
        // The type must match exactly: a boxed int is refused where a long is asked for, and null
        // counts as no answer.
        return module.Get(method, args) is { } result && result.GetType() == resultKind
            ? result
            : throw Unknown($"{className}.{method}", args);
    }

    public object New(string className, object[] args) =>
        (className, args) switch
        {
            ("android.os.Bundle", []) => new Bundle(),
            ("java.util.TreeMap", []) => new SortedDictionary<string, string>(StringComparer.Ordinal),
            _ => throw Unknown(className, args),
        };

    public object? CallOn(object target, string method, object[] args, Type resultKind)
    {
        switch (target, method, args)
        {
            // The value's type has to fit the method's name. Case labels that share a body cannot
            // bind variables for it, hence the casts.
            case (Bundle, "putString", [string, string]):
            case (Bundle, "putInt", [string, int]):
            case (Bundle, "putDouble", [string, double]):
            case (Bundle, "putBoolean", [string, bool]):
                ((Bundle)target).Add(new((string)args[0], args[1]));
                return null;
            case (SortedDictionary<string, string> map, "put", [string key, string value]):
                // A second put of a key replaces its value, while a Bundle is a list and keeps
                // both entries in order.
                map[key] = value;
                return null;
            default:
                throw Unknown(method, args);
        }
    }

    /// <summary>Queues a message whose text is these fields.</summary>
    internal void Send(string method, params object[] fields) => Outbox.Enqueue(new(method, string.Join('|', fields)));

    /// <summary>Names only the types of the arguments, because one of them may be a secret.</summary>
    private static KitException Unknown(string member, object?[] args) =>
        new($"The desktop kit has no {member}({string.Join(", ", args.Select(arg => arg?.GetType().Name))}).");

    /// <summary>
    /// An empty marker for currentActivity, which init patterns such as AdModule's recognise by its
    /// type.
    /// </summary>
    internal sealed class Activity;

    internal sealed class Bundle : List<KeyValuePair<string, object>>;
}
