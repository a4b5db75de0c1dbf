using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The collect event's trail: all its boxes, climbing to the temple.</summary>
public sealed class CollectEventMainPopup : PopupPage
{
    private const float ListTop = 700;
    private const int DoubleTimes = 2;

    private readonly CollectDataMgr model = CollectDataMgr.Instance;
    private readonly CollectBar bar = new("collect/beam", new(590, 60), sideX: 374, iconWidth: 116) { Position = At(540, 672) };
    private readonly ListView rewardScroll = new()
    {
        Anchor = new(0.5f, 0),
        Pivot = new(0.5f, 0),
        Direction = ScrollDirection.Up,
        EstimatedItemLength = CollectRewardItem.RowHeight,
    };

    public CollectEventMainPopup()
    {
        var screen = Stage.Current.Screen.Size;
        Fit = screen.X * 2 == screen.Y ? BannerFit.Banner : BannerFit.None;
        var top = new Node
        {
            Anchor = new(0.5f, 1),
            Children =
            {
                new Sprite("collect/header") { Position = At(540, 330) },
                CollectToken.Treasure(At(620, 258)),
                new Sprite("collect/dog_explorer") { Position = At(290, 440) }.Breathing(new(180, 352)),
                bar,
                new TimeLeft(model.GetLeftTimeStr) { Position = At(620, 572) },
            },
        };
        Children.Add([
            // The jungle's green shows where the list is pulled past its ends.
            new Sprite("") { Fill = Vector2.Zero, Tint = Color.Hex("#2f8f3e") },
            rewardScroll,
            top,
            new EventPageHeader(Hue.Green, "CollectEventMainPopup_Title", OnClickInfoBtn),
        ]);
        WhileShown(() => model.onCollectEventChange += ShowRun, () => model.onCollectEventChange -= ShowRun);
    }

    public override void ShowMe()
    {
        base.ShowMe();
        ShowRun(CollectDataMgr.CurTargetIdIndex);
    }

    /// <summary>How far the list is scrolled with a box in its middle: 0 at the foot of the trail, 1 at its top.</summary>
    public float GetItemNormalizedPos(int index)
    {
        // The foot of the trail is one row higher than the others.
        float middle = (index + 1.5f) * CollectRewardItem.RowHeight;
        return Math.Clamp((middle - rewardScroll.Height / 2) / rewardScroll.MaxOffset, 0, 1);
    }

    protected override void OnResized() => rewardScroll.Size = new(Width, Math.Max(0, Height - ListTop));

    /// <summary>A place measured from the top left of the screen.</summary>
    private static Vector2 At(float x, float y) => new(x - Screen.Width / 2, -y);

    private static void OnClickInfoBtn() => PopupManager.Show(CollectPages.Invitation);

    private static void ShowLockTip(int index, CollectRewardItem item)
    {
        var box = CollectDataMgr.GetCollectEventRewardByIndex(index);
        var tip = new CommonTipParams
        {
            pos = item.GetTipPos(),
            offsetY = 70,
            clickObj = item,
        };
        if (box.IsChest)
        {
            tip.type = CommonTipType.Reward;
            tip.rewards = box.Rewards;
        }
        else if (box.Rewards[0].type == RewardType.doubleTokenTime)
        {
            tip.type = CommonTipType.Double;
            tip.context = LocalizationUtil.GetTextTableString("RewardDouble_TipLimitTime", DoubleTimes);
            tip.doubleTimes = DoubleTimes;
        }
        else
        {
            string key = CollectDataMgr.CurTargetIdIndex == 0 ? "Collect_Hat_UnlockTip" : "Collect_Flybomb_Unlock_Tip";
            tip.context = LocalizationUtil.GetTextTableString(key);
        }
        PopupManager.ShowTip(tip);
    }

    private void ShowRun(int targetIndex)
    {
        bar.ShowCurrentBox();
        InitAllRewardItems();
    }

    private void InitAllRewardItems()
    {
        rewardScroll.Init(CollectDataMgr.BoxCount, OnGetItemByIndex);
        Stage!.Log.Info($"================================     {model.NextRewardIndex}");
        rewardScroll.JumpToItem(model.NextRewardIndex, (rewardScroll.Height - CollectRewardItem.RowHeight) / 2);
    }

    private CollectRewardItem OnGetItemByIndex(int index)
    {
        var item = rewardScroll.GetOrCreateItem(nameof(CollectRewardItem), () => new CollectRewardItem(ShowLockTip));
        item.SetData(index);
        // The light of the current box reaches into the row above it.
        var rows = rewardScroll.Content!.Children;
        if (item.Parent is null)
            rows.Add(item);
        item.Index = index == model.NextRewardIndex ? rows.Count - 1 : 0;
        return item;
    }
}
