using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The way to the current box: the token, a progress bar and the box, on a wooden frame.</summary>
internal sealed class CollectBar : Sprite
{
    /// <summary>The small bar of the home screen and the invitation.</summary>
    public CollectBar()
        : this("collect/home_bar", new(344, 50), sideX: 241, iconWidth: 96) { }

    public CollectBar(string frame, Vector2 sliderSize, float sideX, float iconWidth)
        : base(frame)
    {
        Token = new CollectToken(iconWidth * 0.9f) { X = -sideX };
        Slider = new SimpleProgressBar { Size = sliderSize, Y = 2 };
        Box = new CollectBoxView(iconWidth);
        BoxSlot = new Node { Position = new(sideX, 3), Children = { Box } };
        Children.Add([Slider, Token, BoxSlot]);
    }

    public CollectToken Token { get; }
    public SimpleProgressBar Slider { get; }
    public CollectBoxView Box { get; }

    /// <summary>The parent of <see cref="Box"/>, at scale 1.</summary>
    public Node BoxSlot { get; }

    public void ShowCurrentBox()
    {
        var model = CollectDataMgr.Instance;
        Slider.Init(Math.Min(model.DisplayProgress, model.NextTargetNum), model.NextTargetNum);
        Box.Show(model.NextRewardIndex);
    }
}
