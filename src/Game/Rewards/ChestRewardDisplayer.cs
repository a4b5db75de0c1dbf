using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;

namespace Gemvault.Rewards;

/// <summary>The base of the templates in which a chest bursts open and the rewards jump out of it onto an arch above.</summary>
public abstract class ChestRewardDisplayer : CommonRewardDisplayer
{
    protected ChestRewardDisplayer()
    {
        celebration.Position = FromTopLeft.OfScreen(540, 1190);
        rewardTitle.Position = FromTopLeft.OfScreen(540, 262);
        rewardGroup.Children.Add(Chest);
    }

    protected RewardChest Chest { get; } = new() { Position = FromTopLeft.OfScreen(540, 1466), UniformScale = 2.07f };

    /// <summary>Brings the chest in with <see cref="EnterChest"/>, and completes when the rewards are to come out.</summary>
    protected abstract Flow OpenChest();

    /// <summary>Plays the chest's entry from a time in its clip, and completes when it has burst open.</summary>
    protected async Flow EnterChest(float start = 0)
    {
        await Chest.Enter(start);
        if (!IsDestroyed)
            OnStartEvent();
    }

    /// <summary>The chest bursts open.</summary>
    private void OnStartEvent()
    {
        AudioManager.PlayAudio("g_chest_open");
        Vibration.SimpleVibrate(false);
        Celebrate();
    }

    protected override async Flow ShowAll()
    {
        await OpenChest();
        if (!IsDestroyed)
            await ShowUnitsAndHint(AddLayout(), Chest.SpawnPoint.WorldPosition);
    }

    protected override PositionSet AddLayout()
    {
        int count = commonRewardParams.rewards.Length;
        var layout = RewardLayout.Arch(count, count <= 4 ? 264 : 520);
        layout.Position = FromTopLeft.OfScreen(540, 620);
        Children.Add(layout);
        return layout;
    }
}
