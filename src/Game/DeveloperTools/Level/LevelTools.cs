/*
 * Builds the developer's controls for a running level and wires them to the board, the game
 * manager and the player's lives. The left switch shows or hides the fly bomb scores, and the
 * right one opens the bar of pieces and actions. The piece buttons share one drag picture, which
 * belongs to this node and not to the bar, so it can travel over the board.
 */
using Gemvault.Board;
using Gemvault.Editor;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.DeveloperTools;

/// <summary>The tools of a level: two switches below the top bar, and the buttons that the right one lays over the props.</summary>
internal sealed class LevelTools : Node
{
    private static readonly int[] testPieceIds =
    [
        .. Constants.BasicPieceIds,
        Constants.PieceFlyBombId,
        Constants.PieceBombId,
        Constants.PieceHRocketId,
        Constants.PieceVRocketId,
        Constants.PieceRainbowId,
    ];

    private readonly LifeDisplayer lifeDisplayer;
    private readonly ToolBar testButtonArea;
    /// <summary>
    /// Remembers what the last click asked for; the board is not asked whether it shows the scores.
    /// </summary>
    private bool showFlyBombScore;

    public LevelTools(LifeDisplayer lifeDisplayer)
    {
        this.lifeDisplayer = lifeDisplayer;
        Fill = Vector2.Zero;
        var testItem = new PieceIcon(GameBoardManager.CellSide) { IsActive = false };
        var testTimer = new TestTimer();
        var pieces = new Row
        {
            Spacing = 8,
            Children = { testPieceIds.Select(id => new GameTestButton(id, testItem)), new SuperRainbowTestButton() },
        };
        // GameManager.instance is read at the click, so these buttons act on the manager of that
        // moment.
        var actions = new Row
        {
            Spacing = 8,
            Children =
            {
                new TestButton("Win", () => GameManager.instance.ForceCompleteLevel()),
                new TestButton("Lose", () => GameManager.instance.ForceFailLevel()),
                LifeButton("+1 life", LifePlusOne),
                LifeButton("-1 life", UseLife),
                LifeButton("+1 min", Add1MinLife),
                LifeButton("End time", ClearInfLife),
            },
        };
        testButtonArea = new ToolBar(new Column { Spacing = 12, Children = { pieces, actions } })
        {
            Anchor = new(0.5f, 0),
            Pivot = new(0.5f, 0),
            Padding = new(20),
            IsActive = false,
        };
        // A standard button is 164 wide, so a centre 94 from the side leaves a margin of 94 - 82 =
        // 12. The drag picture comes last, to lie over the other controls.
        Children.Add([
            new TestButton("Scores", TestButtonL).CenterAt(94, 300),
            new TestButton("Tools", TestButtonR).CenterAt(Screen.Width - 94, 300),
            testButtonArea,
            testTimer,
            testItem,
        ]);
        testTimer.Init();
    }

    private static void LifePlusOne() => UserDataManager.AddLife(1, false, true);

    private static void UseLife() => UserDataManager.UseLife_Test();

    private static void Add1MinLife() => UserDataManager.AddLifeTime(1, true);

    private static void ClearInfLife() => UserDataManager.ClearLifeTime_Test();

    /// <summary>
    /// The joined delegate runs its parts in order: first the change, then the display, which
    /// therefore shows the new number of lives.
    /// </summary>
    private TestButton LifeButton(string text, Action change) => new(text, change + lifeDisplayer.UpdateLifeDisplay);

    private void TestButtonL()
    {
        showFlyBombScore = !showFlyBombScore;
        if (showFlyBombScore)
            GameBoardManager.instance.ShowFlyBombScore();
        else
            GameBoardManager.instance.HideFlyBombScore();
    }

    private void TestButtonR() => testButtonArea.IsActive = !testButtonArea.IsActive;
}
