/*
 * Shows one QuietPage, added at construction; the public methods have empty bodies, so calling
 * them in any order changes nothing.
 */
using Gemvault.Home;

namespace Gemvault.Restoration;

/// <summary>The page of the story chapters.</summary>
public sealed class BuildEventPageManager : Node
{
    public BuildEventPageManager() => Children.Add(new QuietPage("Home_Story_Tab", "ui/icon_chapters"));

    public void UpdateList() { }
    public void InitMe() { }
    public void EnterPage() { }
    public void LeavePage() { }
    public void ResizeMask(float width, float height) { }
}
