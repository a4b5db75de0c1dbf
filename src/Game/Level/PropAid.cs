using Gemvault.Board;
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>What surrounds the board while the player holds a prop: its rim shines, a line says what to touch, and the dice wait for a yes.</summary>
public sealed class PropAid : Node
{
    private readonly BoardFrame effectArea = new() { Layer = Engine.Layer.PopupUICanvas, Order = 100 };
    private readonly TextButton shuffleButton = new(Hue.Green, "Prop_Dice_Button")
    {
        Name = "Shuffle",
        Size = new(480, 164),
        Icon = "props/dice",
        Layer = Engine.Layer.GuideLayer,
        Order = 250,
        clickEvent = MainGameUIManager.OnShuffleButtonClick,
    };

    public PropAid()
    {
        (Layer, Order, IsActive) = (Engine.Layer.PopupUICanvas, 200, false);
        Children.Add([effectArea, shuffleButton]);
    }

    /// <param name="isTaught">A lesson says already what to do.</param>
    public void Show(UsingProp prop, bool isTaught)
    {
        var board = GameBoardManager.instance;
        WorldPosition = board.WorldPosition;
        this.Appear();
        effectArea.IsActive = !isTaught || prop != UsingProp.Hammer;
        if (effectArea.IsActive)
            Shine(board);
        shuffleButton.IsActive = prop == UsingProp.Dice;
    }

    public void Hide()
    {
        this.Vanish();
        Stage.Current.Tweens.Kill(effectArea);
    }

    /// <summary>A second rim of light lies over that of the board.</summary>
    private void Shine(GameBoardManager board)
    {
        if (effectArea.Children.Count == 0)
        {
            effectArea.Build(board);
            foreach (var part in effectArea.Tree().OfType<Sprite>())
                (part.Blend, part.Tint) = (Blend.Add, Theme.Glow);
        }
        Stage.Current.Tweens.Kill(effectArea);
        effectArea.Alpha = 0.25f;
        effectArea.FadeTo(0.9f, 0.5f).Ease(Ease.InOutSine).Loop(-1, backAndForth: true);
    }
}
