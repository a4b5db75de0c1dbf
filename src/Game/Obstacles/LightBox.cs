/*
 * Runs a box of bulbs that share one current colour, held as colorIndex into pieceColorsList.
 * SetColors starts the list, and MoveCompleteCheck steps it on and repaints the bulbs still lit.
 * TakeDamage compares a splash with that colour and puts out the last bulb, until BreakBox frees
 * the cells. In the level editor no bulbs are shown and the box does not follow moves; it displays
 * its colour list instead.
 */
using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Obstacles;

/// <summary>
/// A box of three by three cells whose bulbs change colour after every move. A match of that colour, or a blast, puts one out.
/// </summary>
public sealed class LightBox : ItemBox<Puppet>
{
    public const int Capacity = 8;
    private const int EditorColumns = 3;

    /// <summary>Shows the list of colours in place of the bulbs, in the level editor.</summary>
    private readonly Node editorColorArea = new();
    /// <summary>
    /// Stays within pieceColorsList; SetColors returns it to 0, so a new, shorter list cannot leave
    /// it out of range.
    /// </summary>
    private int colorIndex;
    private bool editorMode;

    protected override HitRule HitRule => HitRule.OncePerDamage;
    protected override int ItemCount => Capacity;
    protected override string VisualFile => "obstacles/lightbox";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/lightbox", "lightbox");

    protected override Puppet MakeItem(int index) => new("obstacles/bulb");

    protected override string ClickSound => ClearNum == 1 ? "b_light_click1" : "b_light_click2";

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        editorMode = spawn.Reason == SpawnTypeEnum.LevelEditorSpawn;
        editorColorArea.IsActive = false;
        ShowItems(editorMode ? 0 : ClearNum);
        if (!editorMode)
            boardManager.MoveCompleteCheck += MoveCompleteCheck;
    }

    public override void Dispose()
    {
        if (!editorMode)
            boardManager.MoveCompleteCheck -= MoveCompleteCheck;
        base.Dispose();
    }

    public override void SetColors(IEnumerable<int> colors)
    {
        base.SetColors(colors);
        colorIndex = 0;
        if (editorMode)
            ShowColorList();
        else
            SetBulbColor();
    }

    private void ShowColorList()
    {
        if (editorColorArea.Parent is null)
            Children.Add(editorColorArea);
        editorColorArea.IsActive = true;
        editorColorArea.Children.Clear();
        // Fills rows of three around the centre: entry 0 lands at (-100, 100) and entry 4 at (0,
        // 0).
        for (int i = 0; i < pieceColorsList.Count; i++)
            editorColorArea.Children.Add(
                new Sprite($"pieces/{ColorName(i)}")
                {
                    Position = 100 * new Vector2(i % EditorColumns - 1, 1 - i / EditorColumns),
                    UniformScale = 0.75f,
                }
            );
    }

    private void MoveCompleteCheck()
    {
        // Three colours give 0, 1, 2, 0. The list must not be empty, or the remainder throws.
        colorIndex = (colorIndex + 1) % pieceColorsList.Count;
        SetBulbColor();
        foreach (int bulb in ItemsLeft)
            Items[bulb].Play("switch", track: 1);
    }

    private void SetBulbColor()
    {
        foreach (int bulb in ItemsLeft)
            Items[bulb].Picture = $"obstacles/bulb_{ColorName(colorIndex)}";
    }

    public override bool Wants(PieceColors color) => color == ColorFlag(colorIndex);

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        // Colour is tested first, so a splash of the wrong colour never gets as far as
        // AcceptsDamage.
        if (damage.type == GridDamageType.Adjacnet && !Wants(damage.color) || !AcceptsDamage(damage))
            return false;
        CollectItem();
        // CollectItem has just lowered ClearNum, which makes it the index of the last lit bulb:
        // from 8 it drops to 7, Items[7] breaks, and 0 to 6 stay lit.
        BreakItem(ClearNum, $"{ColorName(colorIndex)}Glass");
        ScoreHit();
        AudioManager.PlayAudio(ClearNum > 0 ? "b_light_break2" : "b_light_break1");
        boardManager.OverrideSimpleMatch();
        if (ClearNum > 0)
            DamageView.Shake(ClearNum);
        else
            BreakBox(damage);
        return false;
    }

    public override bool Annihilated(GridDamage damage, Action? pieceDestroyCallback)
    {
        // Counts all bulbs but one for the goal, and leaves that one to TakeDamage, which then
        // reaches 0 and breaks the box.
        while (ClearNum > 1)
            CollectItem();
        return TakeDamage(damage, pieceDestroyCallback);
    }
}
