namespace Gemvault.Board;

// What the tutorial and the tools for developers show on a cell.
public partial class Slot
{
    private const int LowestShownScore = -9999;

    private GuideFloor? guideFloor;
    private Label? scoreDisplayer;

    /// <summary>The label shows what the level editor has written, and the scores leave it alone.</summary>
    public bool TestDisplay { get; private set; }

    /// <summary>Lifts the cell's tile over the dark.</summary>
    public void SetGuideMode() => floor!.Layer = Layer.GuideLayer;

    /// <summary>Shows the cell as part of a bright field; the codes tell how its corners join the neighbours.</summary>
    public void SetGuideMode(int cornerCode1, int cornerCode2)
    {
        if (guideFloor is null)
            Put(guideFloor = new GuideFloor());
        guideFloor.SetGuideMode(cornerCode1, cornerCode2);
    }

    public void LeaveGuideMode()
    {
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
        UpdateScoreDisplay();
        ScoreDisplayer.Style = new TextStyle(
            priority switch
            {
                SlotFlyBombPriority.Low => new Color(0.5f, 0.5f, 0.5f),
                SlotFlyBombPriority.High => new Color(1, 0, 0),
                _ => Color.White,
            }
        );
    }

    public void UpdateScoreDisplayTest(object value)
    {
        ScoreDisplayer.Text = $"{value}";
        TestDisplay = true;
    }

    public void SetScoreDisplayerActive(bool on) => ScoreDisplayer.IsActive = on;

    private Label ScoreDisplayer
    {
        get
        {
            if (scoreDisplayer is null)
                Put(scoreDisplayer = new Label { Layer = Layer.VFX, FontSize = 36 });
            return scoreDisplayer;
        }
    }

    private void Put(Node node)
    {
        node.Position = board!.GetGridPositionLocalPosition(GridPosition);
        board.Children.Add(node);
    }
}
