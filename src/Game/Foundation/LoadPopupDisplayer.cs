using Gemvault.Interface;

namespace Gemvault.Foundation;

/// <summary>Covers the screen while one scene takes the place of another.</summary>
public partial class LoadPopupDisplayer : PopupPage
{
    private const float fadeTime = 0.2f;

    public LoadPopupDisplayer() => Children.Add(new Sprite("levels/loading"));

    public virtual async Flow FadeMe()
    {
        await this.FadeTo(0, fadeTime);
        Destroy();
    }
}
