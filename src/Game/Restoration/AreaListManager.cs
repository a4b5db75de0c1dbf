namespace Gemvault.Restoration;

/// <summary>The page with the list of all areas.</summary>
public sealed class AreaListManager : Node
{
    public void InitScrollView() { }
    public void GoTop() { }
    public void GoToCurrent() { }
}
