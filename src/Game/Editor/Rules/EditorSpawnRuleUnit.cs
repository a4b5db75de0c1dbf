using static Gemvault.Editor.EditorTheme;

namespace Gemvault.Editor;

/// <summary>An entry of a spawn rule: a piece and its weight.</summary>
public sealed class EditorSpawnRuleUnit : Node, IStep
{
    public const int NoPiece = -1;

    private readonly EditorSpawnRule belongTo;
    private readonly PieceIcon pieceImage = new(48);
    private readonly Sprite placeholder = new Sprite("editor/goal_empty").FitInto(48);
    private readonly NumberInput pieceWeight = new("Weight", 0);

    /// <param name="fixedPieceID">The colour of one of the five entries that every rule has.</param>
    public EditorSpawnRuleUnit(EditorSpawnRule belongTo, int? fixedPieceID = null)
    {
        this.belongTo = belongTo;
        Size = new(148, 56);
        pieceWeight.EditEnded = () => pieceWeight.ReadOr(0);
        Node picture = fixedPieceID is null ? new EditorButton("Rule piece", TrySetPiece) : new Node();
        picture.Children.Add([placeholder, pieceImage]);
        Children.Add([picture.At(0, 0, 56, 56), pieceWeight.At(60, 1, 88, 54)]);
        if (fixedPieceID is { } id)
            SetPieceID(id);
    }

    public int PieceID { get; private set; } = NoPiece;
    public int PieceWeight => GetWeight();

    /// <summary>Whether <see cref="PieceClearNum"/> and <see cref="PieceColor"/> replace the piece's defaults.</summary>
    public bool PieceConfigOverride { get; private set; }
    public int PieceClearNum { get; private set; }

    /// <summary>Colour indices, from 0.</summary>
    public IReadOnlyList<int> PieceColor { get; private set; } = [];

    public void Step()
    {
        pieceImage.Alpha = AlphaOf(PieceWeight != 0);
        pieceWeight.Label.Alpha = AlphaOf(PieceWeight != 0 || pieceWeight.IsFocused);
    }

    /// <summary>0 for a text that is no whole number.</summary>
    public int GetWeight() => pieceWeight.Number ?? 0;

    public void SetWeight(int weight) => pieceWeight.Number = weight;

    public void SetPieceID(int id)
    {
        PieceID = id;
        PieceConfigOverride = false;
        pieceImage.Show(id);
        placeholder.IsActive = false;
    }

    public void SetCustomInfo(int clearNum, IEnumerable<int> colors)
    {
        PieceConfigOverride = true;
        PieceClearNum = clearNum;
        PieceColor = [.. colors];
    }

    /// <summary>Applies the selected tool to the entry.</summary>
    public void TrySetPiece()
    {
        var editor = LevelEditorManager.instance;
        if (editor.currentPieceID is not { } id || !belongTo.SetPieceCheck(id, this))
            return;
        if (!ToolIds.IsPiece(id) || !editor.ToolPiece.Kind.pieceInsArgs.pieceCanMove)
        {
            EditorMessage.Warn("Only a piece that falls can be spawned.");
            return;
        }
        SetPieceID(id);
        if (editor.pieceInfoChanged)
            SetCustomInfo(editor.previewPieceClearNum, editor.previewPieceColor);
    }
}
