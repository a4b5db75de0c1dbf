using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The three chests of packs that the stars from duplicates buy.</summary>
public sealed class CardCollectStarPopup : PopupPage
{
    private const string StarIcon = "events/token_card_star";

    private readonly PopupPanel panel = new("CardCollectStarPopup_Title") { Size = new(1000, 1420), Y = -20 };
    private readonly Counter starCountText = new(StarIcon) { Position = FromTopLeft.OfScreen(540, 480), Size = new(280, 84) };
    private readonly Heading infoText = new("CardCollectStarPopup_Text", 44)
    {
        Position = FromTopLeft.OfScreen(680, 1506),
        MaxWidth = 540,
        MaxHeight = 190,
    };
    private readonly Stand[] stands = [new(1), new(2), new(3)];

    public CardCollectStarPopup()
    {
        var content = new Node
        {
            Y = -panel.Y,
            Children =
            {
                new Sprite("cards/terrace") { Position = FromTopLeft.OfScreen(540, 870) },
                starCountText,
                stands,
                Parlour.Conjurer(FromTopLeft.OfScreen(230, 1636), 0.74f),
                infoText,
            },
        };
        panel.Rows.Add(new Node { Height = 1226 });
        panel.Children.Insert(panel.Ribbon.Index, content);
        Children.Add(panel);
    }

    /// <summary>The picture of star chest 1, 2 or 3.</summary>
    public static string SkinOf(int chestID) => $"chests/chest_star_{chestID}";

    public static void OpenChest(int chestID)
    {
        if (CardCollectDataMgr.Instance.OpenStarChest(chestID) is { } packs)
            PopupManager.ShowCommonRewardPopup(packs, overlap: true);
    }

    public override void ShowMe()
    {
        base.ShowMe();
        var theme = CardCollectDataMgr.ThemeSO;
        int color = CardCollectDataMgr.CardUIInfoSO.seasonThemeColor;
        panel.Body.Picture = theme.bgSprites[color];
        theme.Paint(panel.Ribbon, color);
        infoText.Style = theme.Ink(color);
        starCountText.Value = CardCollectDataMgr.OwnedStars;
        foreach (var stand in stands)
            stand.UpdateDisplay();
    }

    /// <summary>A chest on its pillar, with its price and its button. It hops while it is within reach.</summary>
    private sealed class Stand : Node
    {
        private readonly int chestID;
        private readonly Puppet chest = new("cards/star_chest") { UniformScale = 0.8f };
        private readonly SimpleButton rewardBox;
        private readonly Counter costText = new(StarIcon) { Position = FromTopLeft.OfScreen(540, 1180), Size = new(210, 62) };
        private readonly TextButton button = new(Hue.Green, "CardCollectStarPopup_Open_Button")
        {
            Position = FromTopLeft.OfScreen(540, 1288),
            Size = new(264, 112),
        };

        public Stand(int chestID)
        {
            this.chestID = chestID;
            X = (chestID - 2) * 300;
            chest.Part("chest").Children.Add(new ClosedChest(300, SkinOf(chestID)));
            rewardBox = new SimpleButton
            {
                Name = $"Chest{chestID}",
                Position = FromTopLeft.OfScreen(540, 1036 - 70 * chestID),
                Size = new(240, 224),
                clickEvent = ShowBoxReward,
                Children = { chest },
            };
            button.Name = $"Open{chestID}";
            button.clickEvent = () => OpenChest(chestID);
            Children.Add([rewardBox, costText, button]);
        }

        public void UpdateDisplay()
        {
            int cost = CardCollectDataMgr.StarChestCost(chestID);
            bool isWithinReach = CardCollectDataMgr.OwnedStars >= cost;
            costText.Value = cost;
            button.Hue = isWithinReach ? Hue.Green : Hue.Grey;
            button.IsTouchable = isWithinReach;
            if (isWithinReach)
                chest.Play("hop", loop: true, start: 0.6f - 0.2f * chestID);
            else
                chest.Stop();
        }

        private void ShowBoxReward() =>
            PopupManager.ShowBattlePassTip(
                CardTips.At(rewardBox, CommonTipDir.Up, new(-150, 70)) with
                {
                    type = CommonTipType.Reward,
                    rewards = CardCollectDataMgr.Instance.StarChestRewards(chestID),
                }
            );
    }
}
