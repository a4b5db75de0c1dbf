namespace Gemvault.Kit;

/// <summary>Carries calls to the kit and delivers its answers. Without one, calls do nothing and getters give a default.</summary>
public static class DeviceBridge
{
    internal const string PlayerClass = "com.gemvault.player.GamePlayer";

    public static IDeviceKit? Kit => Stage.Current.Find<IDeviceKit>();

    /// <summary>True while a screen of the kit covers the game, which then ignores the back key and returns from the background.</summary>
    public static bool IsKitInFront => Kit is { IsInFront: true };

    /// <summary>Attaches the kit for the rest of the run. Do this before the game starts.</summary>
    public static void Attach(IDeviceKit kit)
    {
        Stage.Current.Set(kit);
        Flow.Run(Flow.OnStage(() => DeliverMessages(kit)));
    }

    /// <summary>Runs code that calls the kit, for a caller that must go on if a call fails. The failure is logged.</summary>
    /// <returns>False if a call failed.</returns>
    public static bool Try(Action calls)
    {
        try
        {
            calls();
            return true;
        }
        catch (KitException error)
        {
            Stage.Current.Log.Error(error);
            return false;
        }
    }

    /// <summary>Like <see cref="Try"/>, for a getter: after a failure the result is false or 0.</summary>
    public static T GetOrDefault<T>(Func<T> getter)
        where T : struct
    {
        T result = default;
        Try(() => result = getter());
        return result;
    }

    internal static void Call(string className, string method, params object[] args) => Kit?.Call(className, method, args, typeof(void));

    /// <summary>Calls a module's initialiser, whose first argument is the current activity.</summary>
    internal static void Init(string className, string method, params object[] args)
    {
        if (Kit is { } kit)
            Call(className, method, [kit.GetStatic(PlayerClass, "currentActivity"), .. args]);
    }

    internal static T Get<T>(string className, string method, T withoutKit, params object[] args) =>
        Kit is { } kit ? (T)kit.Call(className, method, args, typeof(T))! : withoutKit;

    /// <summary>Sends a request, or without a kit gives its answer at once.</summary>
    internal static void Request(string className, string method, Action answerWithoutKit, params object[] args)
    {
        if (Kit is null)
            answerWithoutKit();
        else
            Call(className, method, args);
    }

    private static async Flow DeliverMessages(IDeviceKit kit)
    {
        while (true)
        {
            await Flow.Until(() => kit.Outbox.Count > 0);
            // Counted a step ahead, so that no message arrives in the step in which it was sent.
            int count = kit.Outbox.Count;
            await Flow.Frame();
            for (int i = 0; i < count; i++)
            {
                var (method, text) = kit.Outbox.Dequeue();
                Stage.Current.Scenes.InvokeInNewest(() => GameSDKCallbackListener.Instance.Receive(method, text));
            }
        }
    }
}
