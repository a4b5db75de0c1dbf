/*
 * Recognises a call by its method name together with the number and types of its arguments, and
 * returns true on a match; everything else gives false, and getters fall to the interface's null
 * default.
 */
using static Gemvault.Kit.DesktopKit;

namespace Gemvault.Kit;

// The modules that accept their calls and do nothing.

internal sealed class BaseModule : IKitModule
{
    public bool Run(string method, object[] args) => (method, args) is ("init", [Activity]);
}

internal sealed class AttributionModule : IKitModule
{
    public bool Run(string method, object[] args) =>
        (method, args) is ("initialize", [Activity, string, string]) or ("trackEvent", [string]);
}

internal sealed class ReminderModule : IKitModule
{
    public bool Run(string method, object[] args) =>
        (method, args) is ("init", [Activity]) or ("sendAlarmRemind", [int[], int, int, int, int, string, string]);
}
