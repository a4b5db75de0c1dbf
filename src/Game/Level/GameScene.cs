/*
 * Builds the node tree of a level in its constructor; the board sits in a slide tweener, which is
 * also handed to the HUD so that both can slide in together.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>The scene in which a level is played.</summary>
public sealed class GameScene : Scene
{
    public const string SceneName = "GameScene";

    public GameScene()
    {
        var board = new SimpleSlideTweener
        {
            Y = -40,
            fromPos = new(1100, 0),
            toPos = new(-1100, 0),
            overshoot = 0.6f,
            Children = { new GameBoardManager() },
        };
        var display = new MainGameUIManager();
        display.SlideInWith(board);
        // Elements are constructed in this order, so GameManager registers itself on the stage
        // after the board and the HUD exist.
        Children.Add([
            new GameBgSwitcher(),
            new CanvasInputSystem(),
            board,
            display,
            new GuideManagerInGame(),
            new PopupManager(),
            new MainClock(),
            new GameManager(),
        ]);
    }
}
