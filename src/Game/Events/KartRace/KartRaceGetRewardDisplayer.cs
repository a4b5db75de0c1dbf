/*
 * Plays the prize scene after KartRaceDataMgr has already granted the prize. OpenChest sets the
 * title and skin from kartRaceParams and starts the chest's jump, and ClaimReward later flies the
 * rewards off.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The reward template of the race: the podium chest jumps from the list to the middle and opens.</summary>
public sealed class KartRaceGetRewardDisplayer : ChestRewardDisplayer
{
    private const float JumpSeconds = 0.5f;
    private const float ScaleInList = 0.67f;

    public KartRaceGetRewardDisplayer() => tapButton.IsActive = false;

    public override async Flow ClaimReward()
    {
        using var hold = ButtonBase.Hold();
        _ = Chest.Play("ani_finish");
        tapToClaim.PopOut(0.1f, 0.2f);
        await Flow.Delay(0.1f);
        _ = rewardGroup.FadeTo(0, 0.2f);
        List<Flow> items = [];
        foreach (var unit in rewardUnits)
        {
            unit.SetDelayTime(0);
            // The coins fly on in the scene when the template is gone.
            if (unit.IsCoin())
                Flow.Run(unit.Animation_Claim());
            else
                items.Add(unit.Animation_Claim());
        }
        // Waits only for the rewards that are not coins; with coins alone the list is empty.
        await Flow.All(items);
        await Flow.Delay(0.2f);
    }

    protected override async Flow OpenChest()
    {
        var race = commonRewardParams.kartRaceParams ?? new();
        AudioManager.PlayAudio("e_speed_win");
        AudioManager.PlayAudio("g_chest_anime");
        Vibration.SimpleVibrate(false);
        rewardTitle.Hue = Hue.Red;
        rewardTitle.Title.Text = race.winDes;
        // A rank without an entry in boxDataAssets gives null, and the chest turns transparent.
        if (KartRaceDataMgr.Instance.GetBoxAssetByRank(race.rank) is { } skin)
            Chest.Skin = skin;
        else
            Chest.Alpha = 0;
        // Not awaited: the one-second delay below runs beside the half-second jump.
        Flow.Run(JumpIn(race.startPos));
        await Flow.Delay(1);
        await Flow.Frame();
    }

    private async Flow JumpIn(Vector2 from)
    {
        // Read before the chest is moved and shrunk, since these are the values the jump returns
        // to.
        var rest = Chest.Position;
        var fullScale = Chest.Scale;
        Chest.WorldPosition = from;
        Chest.UniformScale = ScaleInList;
        _ = Chest.ScaleTo(fullScale, JumpSeconds);
        await Chest.JumpTo(rest, 600, 1, JumpSeconds);
        // The page can be gone by now, as nothing waits for this flow.
        if (!IsDestroyed)
            await EnterChest(RewardChest.LandTime);
    }
}
