/*
 * Adds a tappable chest to a ranking row and shows its contents in a tip. UpdateDisplay has to
 * fill the row first, since the tip is made from the row's entry. The ranking page also calls
 * OnClickBoxDetail itself, to point out the first prize.
 */
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>A row of the cup ranking. Tapping its chest shows what is in it.</summary>
public sealed class TrophyHuntRankItemDisplayer : RankingRow
{
    private readonly ClosedChest boxImage = new(126) { Height = 118 };

    public TrophyHuntRankItemDisplayer()
        : base("ui/row_cup", "events/token_cup")
    {
        Prize.Children.Add(
            new SimpleButton
            {
                Size = boxImage.Size,
                clickEvent = OnClickBoxDetail,
                Children = { boxImage },
            }
        );
    }

    public override void UpdateDisplay(RankEntry entry)
    {
        base.UpdateDisplay(entry);
        string? chest = TrophyHuntDataMgr.Instance.GetBoxSprite(entry.Place);
        // A place without a chest hides the whole prize, button included, so there is nothing to
        // tap and the old skin stays unseen.
        Prize.IsActive = chest is not null;
        if (chest is not null)
            boxImage.Skin = chest;
    }

    /// <summary>
    /// The rewards are looked up by rank from 0, so the row of place 4 asks for rank 3.
    /// </summary>
    public void OnClickBoxDetail() =>
        PopupManager.ShowBattlePassTip(
            new()
            {
                type = CommonTipType.Reward,
                rewards = TrophyHuntDataMgr.Instance.GetPlayerSuccessRewards(Entry.Place - 1),
                pos = boxImage.WorldPosition,
                clickObj = boxImage,
                offsetY = 60,
                offsetX = 150,
                isBattlePassAdvance = true,
                offsetScreenWidth = 40,
            }
        );
}
