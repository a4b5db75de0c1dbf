using Gemvault.Player;

namespace Gemvault.Interface;

/// <summary>A container that moves down when the top edge of the screen is outside the safe area.</summary>
public class TopAreaMarginer : Node
{
    public float deltaPos { get; set; } = 84;

    /// <summary>How much the things below it move.</summary>
    public float deltaValue => UserDataManager.TopMargin ? -deltaPos / 2 : 0;

    public void Resize() => Position = new(0, UserDataManager.TopMargin ? -deltaPos : 0);
}
