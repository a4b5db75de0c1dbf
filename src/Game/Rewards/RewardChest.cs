namespace Gemvault.Rewards;

/// <summary>A chest of assets/art/chests that falls, bursts open at its event "start", and stands open.</summary>
public class RewardChest : Puppet
{
    /// <param name="look">The name of its closed picture.</param>
    public RewardChest(string look = "chests/chest_royal")
        : base("rewards/chest") => Look = look;

    public string Look
    {
        set
        {
            Dress("box", value);
            Dress("lid", $"{value}_lid");
            Dress("open", $"{value}_open");
        }
    }

    /// <summary>Where things come out of it.</summary>
    public Node Mouth => Part("mouth");

    /// <summary>Falls into its place. Ends when it bursts open; at once when nobody sees it.</summary>
    public Flow Enter()
    {
        bool isOpen = false;
        Play("ani_enter")
            .On(
                "start",
                () =>
                {
                    isOpen = true;
                    // It flies behind whatever stands before the chest.
                    Mouth.Children.Add(new Particles("confetti"));
                }
            );
        Queue("ani_idle", loop: true);
        return Flow.Until(() => isOpen || !IsShown);
    }
}
