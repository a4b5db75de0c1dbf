using Gemvault.Player;

namespace Gemvault.Interface;

/// <summary>The strips on both sides of a page where the screen is wider than the game.</summary>
public class PadMask : Node
{
    private readonly Sprite LMask = Strip(0);
    private readonly Sprite RMask = Strip(1);

    public PadMask()
    {
        Fill = Vector2.Zero;
        Children.Add([LMask, RMask]);
    }

    /// <summary>Layers that are laid out for the reference height and must follow a wide screen's height.</summary>
    public Node[] scalers { get; init; } = [];

    public void PadCheck()
    {
        if (!UserDataManager.PadMode || UserDataManager.PadModeFlag != 1)
            return;
        foreach (var layer in scalers)
            layer.UniformScale = Stage.Current.Screen.Size.Y / Screen.ReferenceHeight;
    }

    public void MaskResize()
    {
        if (!UserDataManager.PadMode)
            return;
        foreach (var mask in new[] { LMask, RMask })
        {
            mask.IsActive = true;
            mask.Size = new(UserDataManager.MaskWidth, Height);
        }
    }

    private static Sprite Strip(float side) =>
        new("")
        {
            Anchor = new(side, 0.5f),
            Pivot = new(1 - side, 0.5f),
            Tint = Theme.DarkNavy,
            IsActive = false,
        };
}
