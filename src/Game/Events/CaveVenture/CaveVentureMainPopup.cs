// Stub: shows nothing yet.

using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The map of the cave.</summary>
public sealed class CaveVentureMainPopup : PopupPage
{
    /// <summary>Shows how the last level changed the run.</summary>
    public void Init(bool winFlag) { }
}
