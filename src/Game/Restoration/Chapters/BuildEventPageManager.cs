// Stub: shows a placeholder page.

using Gemvault.Home;

namespace Gemvault.Restoration;

/// <summary>The page of the story chapters.</summary>
public sealed class BuildEventPageManager : Node
{
    public BuildEventPageManager() =>
        Children.Add(
            new PlaceholderPage(
                "BuildEventPopup_Title",
                Enumerable.Range(1, 3).Select(chapter => ($"stories/chapter_{chapter}_card", $"Chapter_{chapter}_Name", false))
            )
        );

    public void UpdateList() { }

    public void InitMe() { }

    public void EnterPage() { }

    public void LeavePage() { }

    public void ResizeMask(float width, float height) { }
}
