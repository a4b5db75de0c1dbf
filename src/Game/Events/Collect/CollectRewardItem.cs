using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>One row of the trail: a numbered stone on the path, and beside it the box on its plinth.</summary>
public sealed class CollectRewardItem : Node
{
    public const float RowHeight = 270;

    private const float BoxWidth = 156;
    private const float LastBoxWidth = 240;

    private readonly Action<int, CollectRewardItem> showTip;
    private readonly Sprite ground = new();
    private readonly Sprite stone = new();
    private readonly LightText levelText = new(52) { Y = 8, MaxWidth = 70 };
    private readonly Sprite plinth = new("collect/plinth") { Y = -94 };
    private readonly CollectBoxView rewardInfoCom = new(BoxWidth);
    private readonly Sprite finishTran = new Sprite("pass/done") { Y = -26 }.FitInto(124);
    private readonly Sprite lockTran = new Sprite("ui/lock") { Position = new(128, -72) }.FitInto(76);
    private readonly Sprite ring = new Sprite("fx/ring") { Blend = Blend.Screen }
        .FitInto(184)
        .Pulsing(1.14f);
    private readonly Sprite light = new Sprite("collect/light") { Y = 24, Children = { new Particles("twinkle") } }.Pulsing(1.06f);
    private readonly SimpleButton bgClickBtn = new() { Fill = Vector2.Zero, SimpleZoomIn = false };
    private readonly Node rewardRoot = new();
    private int rewardIndex;
    private bool bIsClicking;

    /// <param name="showTip">Called when a locked row is clicked.</param>
    public CollectRewardItem(Action<int, CollectRewardItem> showTip)
    {
        this.showTip = showTip;
        bgClickBtn.clickEvent = OnClickReward;
        stone.Children.Add([ring, levelText]);
        rewardRoot.Children.Add([plinth, light, rewardInfoCom, finishTran, lockTran]);
        Children.Add([ground, stone, rewardRoot, bgClickBtn]);
    }

    public void SetData(int index)
    {
        int current = CollectDataMgr.Instance.NextRewardIndex;
        bool isPassed = index < current;
        rewardIndex = index;
        Arrange();
        rewardInfoCom.Show(index);
        rewardInfoCom.IsActive = !isPassed;
        stone.Picture = isPassed ? "collect/stone_green" : "collect/stone_blue";
        levelText.Text = $"{index + 1}";
        levelText.Style = Theme.Light(isPassed ? Hue.Green : Hue.Blue);
        finishTran.IsActive = isPassed;
        lockTran.IsActive = index > current;
        bgClickBtn.IsActive = index > current;
        ring.IsActive = index == current;
        light.IsActive = index == current;
    }

    public Vector2 GetTipPos() => rewardRoot.WorldPosition;

    /// <summary>The path winds from side to side. The first and the last row are twice as high as the others.</summary>
    private void Arrange()
    {
        bool isFirst = rewardIndex == 0;
        bool isLast = rewardIndex == CollectDataMgr.BoxCount - 1;
        float side = rewardIndex % 2 == 0 ? 1 : -1;
        float y = isFirst ? RowHeight / 2 : 0;
        Size = new(Screen.Width, isFirst || isLast ? 2 * RowHeight : RowHeight);
        ground.Picture =
            isFirst ? "collect/trail_foot"
            : isLast ? "collect/trail_top"
            : $"collect/trail_{(rewardIndex - 1) % 4 + 1}";
        // Neighbours overlap a little, so that no seam shows.
        ground.Size = Size + new Vector2(0, 3);
        stone.Position = isLast ? new(40, -210) : new(135 * side, y - 6);
        rewardRoot.Position = isLast ? new(0, 98) : new(-200 * side, y + 22);
        rewardInfoCom.UniformScale = (isLast ? LastBoxWidth : BoxWidth) / rewardInfoCom.Width;
        plinth.IsActive = !isLast;
    }

    private void OnClickReward()
    {
        if (bIsClicking)
            return;
        bIsClicking = true;
        AudioManager.PlayAudio("c_lock_shake");
        lockTran.PunchRotation(30, 0.5f, 15).OnEnd(ResetClickState);
        showTip(rewardIndex, this);
    }

    private void ResetClickState() => bIsClicking = false;
}
