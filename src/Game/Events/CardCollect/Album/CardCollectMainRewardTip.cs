/*
 * Fills the tip's panel with a row of prizes, the round's frame on the player's avatar first and
 * then one cell for each final reward. The panel's width follows from the number of prizes.
 */
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The bubble with the album's reward: the round's avatar frame and the contents of its chest.</summary>
public sealed class CardCollectMainRewardTip : CollectEventMainTipBase
{
    private const float CellWidth = 190;

    public override void ShowTip(CommonTipParams tipParams)
    {
        var album = CardCollectDataMgr.Instance;
        var rewardAvatar = new AvatarDisplayer();
        rewardAvatar.UpdateDisplay(UserDataManager.UserAvatarID, album.RewardFrameID);
        Node[] prizes = [rewardAvatar, .. album.FinalRewards.Select(reward => new CommonRewardCom(reward))];
        panelRect.Size = new(prizes.Length * CellWidth + 50, 220);
        foreach (var (index, prize) in prizes.Index())
        {
            // Centres the row on the panel: three prizes stand at -190, 0 and 190 in a panel 620
            // wide.
            prize.X = (index - (prizes.Length - 1) / 2f) * CellWidth;
            prize.UniformScale = 0.56f;
            panelRect.Children.Add(prize);
        }
    }
}
