/*
 * Creates the cell's highlight and score label on first use and adds them to the board, not to the
 * slot, at the cell's position. Both are kept and only switched on or off afterwards. The label
 * shows FlyBombScore until a test value takes it over.
 */
namespace Gemvault.Board;

// A cell's tutorial highlight and debug label.
public partial class Slot
{
    /// <summary>
    /// Scores below this show as "/": -9999 is still printed, -10000 is not.
    /// </summary>
    private const int LowestShownScore = -9999;

    private GuideFloor? guideFloor;
    private Label? scoreDisplayer;

    /// <summary>True once <see cref="UpdateScoreDisplayTest"/> has set the label; scores no longer overwrite it.</summary>
    public bool TestDisplay { get; private set; }

    /// <summary>Draws the cell's floor above the tutorial's shade.</summary>
    public void SetGuideMode() => floor!.Layer = Layer.GuideLayer;

    /// <summary>Highlights the cell; see <see cref="GuideFloor.SetGuideMode"/> for the corner codes.</summary>
    public void SetGuideMode(int cornerCode1, int cornerCode2)
    {
        if (guideFloor is null)
        {
            guideFloor = new GuideFloor();
            AddToBoard(guideFloor);
        }
        guideFloor.SetGuideMode(cornerCode1, cornerCode2);
    }

    public void LeaveGuideMode()
    {
        // Clears the layer that SetGuideMode set. Leaving is also allowed for a cell that has no
        // floor or was never highlighted.
        if (floor is not null)
            floor.Layer = null;
        if (guideFloor is not null)
            guideFloor.IsActive = false;
    }

    public void UpdateScoreDisplay()
    {
        if (!TestDisplay)
            ScoreDisplayer.Text = FlyBombScore < LowestShownScore ? "/" : $"{FlyBombScore}";
    }

    public void UpdateScoreDisplay(SlotFlyBombPriority priority)
    {
        // This keeps a test value's text, but the colour below changes even then.
        UpdateScoreDisplay();
        ScoreDisplayer.Style = new TextStyle(
            priority switch
            {
                SlotFlyBombPriority.Low => new Color(0.5f, 0.5f, 0.5f),
                SlotFlyBombPriority.High => new Color(1, 0, 0),
                _ => Color.White,
            }
        )
        {
            Outline = Color.Black,
        };
    }

    public void UpdateScoreDisplayTest(object value)
    {
        ScoreDisplayer.Text = $"{value}";
        TestDisplay = true;
    }

    /// <summary>
    /// Reads the field, not the property, so that asking does not create a label.
    /// </summary>
    public bool ShowsScore => scoreDisplayer is { IsActive: true };

    /// <summary>
    /// Goes through the property, so even switching off creates the label if there is none.
    /// </summary>
    public void SetScoreDisplayerActive(bool on) => ScoreDisplayer.IsActive = on;

    private Label ScoreDisplayer
    {
        get
        {
            if (scoreDisplayer is null)
            {
                scoreDisplayer = new Label { Layer = Layer.VFX, FontSize = 36 };
                AddToBoard(scoreDisplayer);
            }
            return scoreDisplayer;
        }
    }

    private void AddToBoard(Node node)
    {
        // Needs a slot that was built with a board and already has its GridPosition, since the
        // position is taken only once.
        node.Position = board!.GetGridPositionLocalPosition(GridPosition);
        board.Children.Add(node);
    }
}
