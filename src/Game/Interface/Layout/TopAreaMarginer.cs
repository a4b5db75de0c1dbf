using Gemvault.Player;

namespace Gemvault.Interface;

/// <summary>What stands at the top of the screen, and keeps away from its edge where that is covered.</summary>
public class TopAreaMarginer : Node
{
    public float deltaPos { get; set; } = 84;

    /// <summary>How much the things below it move.</summary>
    public float deltaValue => UserDataManager.TopMargin ? -deltaPos / 2 : 0;

    public void Resize() => Position = new(0, UserDataManager.TopMargin ? -deltaPos : 0);
}
