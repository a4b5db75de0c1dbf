namespace Gemvault.Rewards;

/// <summary>A chest from assets/art/chests that drops in, bursts open at the clip event "start", and stays open.</summary>
public class RewardChest : Puppet
{
    /// <summary>The times in its entry clip at which it lands and at which it bursts open.</summary>
    public const float LandTime = 0.26f;
    public const float BurstTime = 0.8f;

    /// <param name="skin">The name of its closed picture.</param>
    public RewardChest(string skin = "chests/chest_royal")
        : base("rewards/chest") => Skin = skin;

    public string Skin
    {
        set
        {
            SetPartPicture("box", value);
            SetPartPicture("lid", $"{value}_lid");
            SetPartPicture("open", $"{value}_open");
        }
    }

    public string EntryClip { get; set; } = "ani_enter";
    public string IdleClip { get; set; } = "ani_idle";

    /// <summary>A clip to play once between the entry and the rest.</summary>
    public string? OpenedClip { get; set; }

    /// <summary>The point where rewards come out.</summary>
    public Node SpawnPoint => Part("mouth");

    /// <summary>Plays the drop. Completes when the chest bursts open, or as soon as it is hidden.</summary>
    public Flow Enter(float start = 0)
    {
        bool isOpen = false;
        Play(EntryClip, start: start).On("start", BurstOpen);
        if (OpenedClip is not null)
            Queue(OpenedClip);
        Queue(IdleClip, loop: true);
        return Flow.Until(() => isOpen || !IsShown);

        void BurstOpen()
        {
            isOpen = true;
            // As a child of the chest, the confetti is drawn behind the rewards.
            SpawnPoint.Children.Add(new Particles("confetti"));
        }
    }
}
