/*
 * Represents one palette tool by its id, icon, outline and count badge. SetPieceID assigns the
 * tool and clears the count; a recount calls ReSetPieceCount and then AddPieceCount once per piece
 * found. A click passes the id to the editor and leaves the outline alone, which is switched
 * through IsSelected.
 */
using Gemvault.Interface;
using static Gemvault.Editor.EditorTheme;

namespace Gemvault.Editor;

/// <summary>A palette button. It selects its tool, and shows how many such pieces the last saved level has.</summary>
public sealed class PieceSelectButton : SimpleButton
{
    private const float IconSide = 82;
    private const float FullHeight = 100;

    private readonly PieceIcon pieceIcon = new(IconSide);
    private readonly Label pieceCountText = Text("", 24);
    private readonly Sprite selection = Outline(ToolColor);
    private readonly Row countBadge = new()
    {
        Anchor = new(1, 0),
        Pivot = new(1, 0),
        Padding = new(10, 2),
    };

    public PieceSelectButton()
    {
        IsSelected = false;
        countBadge.Children.Add([Background(FieldColor), pieceCountText]);
        Children.Add([Background(PaletteColor), pieceIcon, countBadge, selection]);
    }

    public int pieceID { get; private set; }
    public int pieceCount { get; private set; }

    /// <summary>
    /// The outline's visibility is the only store of this state.
    /// </summary>
    public bool IsSelected
    {
        get => selection.IsActive;
        set => selection.IsActive = value;
    }

    public void SetPieceID(int id)
    {
        pieceID = id;
        Name = $"Tool {id}";
        pieceIcon.Show(id);
        // A missing picture is only logged; the button stays usable.
        if (pieceIcon.Picture is null)
            Stage.Current.Log.Warning($"Singular piece:{id}");
        ReSetPieceCount();
    }

    public void ReSetPieceCount()
    {
        pieceCount = 0;
        // Hides the badge, so a tool with no pieces shows no number rather than 0.
        countBadge.IsActive = false;
    }

    public void AddPieceCount()
    {
        pieceCount++;
        pieceCountText.Text = $"{pieceCount}";
        countBadge.IsActive = true;
    }

    protected override void OnPointerClick(Pointer pointer)
    {
        base.OnPointerClick(pointer);
        LevelEditorManager.instance.SelectTool(pieceID);
    }

    protected override void OnResized()
    {
        // Scales relative to the full height of 100. At the compact height of 62 the icon shrinks
        // to 0.62, while the badge stops at 0.8 to keep its number readable.
        pieceIcon.UniformScale = Height / FullHeight;
        countBadge.UniformScale = MathF.Max(0.8f, Height / FullHeight);
    }
}
