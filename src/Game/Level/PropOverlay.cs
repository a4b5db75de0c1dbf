/*
 * Lays a pulsing light over the rim of the board while a prop is held, and adds a confirm button
 * for the dice. Show places the overlay on the board and chooses its parts for the prop; Hide
 * fades it out and ends the pulse. The rim is built at its first use and kept for later ones.
 */
using Gemvault.Board;
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>Shown over the board while a prop is selected: a glowing rim, and the confirm button of the dice.</summary>
public sealed class PropOverlay : Node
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

    public PropOverlay()
    {
        Layer = Engine.Layer.PopupUICanvas;
        Order = 200;
        IsActive = false;
        Children.Add([effectArea, shuffleButton]);
    }

    /// <param name="isInTutorial">The prop's tutorial is running.</param>
    public void Show(UsingProp prop, bool isInTutorial)
    {
        var board = GameBoardManager.instance;
        WorldPosition = board.WorldPosition;
        this.FadeIn();
        // Only the hammer's tutorial goes without the rim; other props keep it in theirs.
        effectArea.IsActive = !isInTutorial || prop != UsingProp.Hammer;
        if (effectArea.IsActive)
            PulseRim(board);
        shuffleButton.IsActive = prop == UsingProp.Dice;
    }

    public void Hide()
    {
        this.FadeOut();
        // The pulse repeats, so it has to be stopped explicitly.
        Stage.Current.Tweens.Kill(effectArea);
    }

    /// <summary>Pulses an additive copy of the board's frame.</summary>
    private void PulseRim(GameBoardManager board)
    {
        // An empty rim has not been built yet. Later calls reuse its sprites, which already have
        // their blend and tint.
        if (effectArea.Children.Count == 0)
        {
            effectArea.Build(board);
            foreach (var part in effectArea.SelfAndDescendants().OfType<Sprite>())
            {
                part.Blend = Blend.Add;
                part.Tint = Theme.GlowGold;
            }
        }
        // An earlier pulse would otherwise compete with the new one for the same alpha.
        Stage.Current.Tweens.Kill(effectArea);
        effectArea.Alpha = 0.25f;
        effectArea.FadeTo(0.9f, 0.5f).Oscillate();
    }
}
