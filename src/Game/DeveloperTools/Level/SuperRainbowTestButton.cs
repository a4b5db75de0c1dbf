/*
 * Flips the static Rainbow.SuperRainbowActive and shows its state by the opacity of the picture.
 * The flag belongs to the class and not to this button, so it does not end with the button.
 */
using Gemvault.Editor;
using Gemvault.Interface;
using Gemvault.Powerups;

namespace Gemvault.DeveloperTools;

/// <summary>Switches whether new rainbows are super rainbows. It works even while the buttons are locked.</summary>
internal sealed class SuperRainbowTestButton : ButtonBase
{
    private readonly Sprite buttonImage = new Sprite("powerups/superrainbow").FitInto(70);

    public SuperRainbowTestButton()
    {
        Name = "Super rainbow";
        Size = new(GameTestButton.Side);
        Children.Add([EditorTheme.Background(EditorTheme.ButtonColor), buttonImage]);
    }

    /// <summary>
    /// The flag may have changed while the button was hidden, so the picture is matched to it
    /// afresh.
    /// </summary>
    protected override void OnShown() => UpdateImage();

    protected override void OnPointerClick(Pointer pointer)
    {
        base.OnPointerClick(pointer);
        Rainbow.SuperRainbowActive = !Rainbow.SuperRainbowActive;
        UpdateImage();
    }

    private void UpdateImage() => buttonImage.Alpha = EditorTheme.AlphaOf(Rainbow.SuperRainbowActive);
}
