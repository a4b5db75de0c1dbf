using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>How many of a deck's cards are owned, with its reward at the right end; a tick once it is complete.</summary>
public sealed class CardDeckProgressBar : Node
{
    private const float FinishSeconds = 0.3f;

    private readonly SimpleProgressBar bar;
    private readonly Sprite rewardImg = new();
    private readonly LightText rewardCount;
    private readonly Node barRoot;
    private readonly Node finishMark;
    private readonly float rewardSize;

    /// <param name="barSize">The size of the bar, which is centred together with the reward.</param>
    /// <param name="rewardSize">The width of the reward's picture.</param>
    /// <param name="gap">The space between the two.</param>
    public CardDeckProgressBar(Vector2 barSize, float rewardSize, float gap)
    {
        this.rewardSize = rewardSize;
        bar = new SimpleProgressBar { Size = barSize, X = -(gap + rewardSize) / 2 };
        rewardImg.X = (barSize.X + gap) / 2;
        rewardCount = new LightText(rewardSize * 0.38f) { Position = rewardImg.Position + new Vector2(0.14f, -0.32f) * rewardSize };
        barRoot = new Node { Children = { bar, rewardImg, rewardCount } };
        completeImage.Size = new(barSize.Y * 1.4f);
        completeText.FontSize = barSize.Y * 0.82f;
        finishMark = new Row { Spacing = 10, Children = { completeImage, completeText } };
        Children.Add([barRoot, finishMark]);
    }

    public Sprite completeImage { get; } = new("pass/done");

    public Label completeText { get; } = new() { Key = "Common_Done_Label", Style = Theme.Plain(Theme.SuccessGreen) };

    public void Init(int deckID, int collectCount)
    {
        ShowReward(CardCollectDataMgr.Instance.DeckReward(deckID));
        UpdateDisplay(collectCount);
    }

    public void UpdateDisplay(int collectCount)
    {
        bar.Init(collectCount, CardInfo.DeckSize);
        barRoot.IsActive = collectCount < CardInfo.DeckSize;
        finishMark.IsActive = !barRoot.IsActive;
    }

    /// <summary>Fills the bar from empty, while its label counts along.</summary>
    public Flow FinishAnimation() => this.TweenValue(0, CardInfo.DeckSize, FinishSeconds, UpdateProgress).Ease(Ease.Linear);

    private void UpdateProgress(float count)
    {
        bar.ShowFractionalProgress(count);
        bar.progressText.Text = $"{MathF.Round(count)}/{CardInfo.DeckSize}";
    }

    private void ShowReward(CommonReward reward)
    {
        bool isBooster = reward.type is RewardType.rocket or RewardType.bomb or RewardType.lightball;
        if (!isBooster && reward.type is not (RewardType.coin or (>= RewardType.hammer and <= RewardType.dice)))
        {
            Stage.Current.Log.Warning("Unexpected Reward Type");
            return;
        }
        rewardImg.Picture = Configs.Get<PropSpritesConfigSO>().FindHomeSpriteByID(reward.type);
        rewardImg.FitInto(rewardSize);
        rewardCount.Text = reward.type == RewardType.coin ? $"{reward.value}" : $"×{reward.value}";
    }
}
