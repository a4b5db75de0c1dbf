namespace Gemvault.Restoration;

/// <summary>The page of the story chapters.</summary>
public sealed class BuildEventPageManager : Node
{
    public void InitMe() { }
    public void EnterPage() { }
    public void LeavePage() { }
    public void ResizeMask(float width, float height) { }
}
