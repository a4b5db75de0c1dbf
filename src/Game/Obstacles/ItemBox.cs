using Gemvault.Board;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>A large obstacle that holds one item for each hit. Every item that it loses counts for its goal.</summary>
/// <typeparam name="TItem">The view of an item. Item n is attached to the part "item_n" of the piece's animation file.</typeparam>
public abstract class ItemBox<TItem> : Obstacle
    where TItem : Puppet
{
    protected const int NoItem = -1;

    /// <summary>Every item that the picture has room for, whether it is shown or not.</summary>
    protected TItem[] Items { get; private set; } = [];

    protected abstract int ItemCount { get; }
    protected override bool IsWorthFinishing => true;

    protected abstract TItem MakeItem(int index);

    internal override void Create(GameBoardManager board, int id, RegisteredPiece kind)
    {
        base.Create(board, id, kind);
        Items = [.. Enumerable.Range(0, ItemCount).Select(MakeItem)];
        for (int i = 0; i < Items.Length; i++)
            Visual.Part($"item_{i}").Children.Add(Items[i]);
    }

    /// <summary>Whether an item can still be taken.</summary>
    protected virtual bool IsLeft(int index) => Items[index].IsActive;

    /// <summary>Whether a match of this colour beside the box takes an item.</summary>
    public virtual bool Wants(PieceColors color) => FirstOf(color) != NoItem;

    /// <summary>
    /// The item that a damage takes: the first of a splash's colour, else a random one. A splash that finds none is not recorded.
    /// </summary>
    protected int ChooseItem(GridDamage damage)
    {
        if (damage.type == GridDamageType.Adjacnet)
            return Wants(damage.color) && AcceptsDamage(damage) ? FirstOf(damage.color) : NoItem;
        return AcceptsDamage(damage) ? ItemsLeft.Skip(Stage.Current.Random.Int(ClearNum)).FirstOrDefault(NoItem) : NoItem;
    }

    protected IEnumerable<int> ItemsLeft => Enumerable.Range(0, Items.Length).Where(IsLeft);

    private int FirstOf(PieceColors color) => ItemsLeft.FirstOrDefault(index => ColorFlag(index) == color, NoItem);

    /// <summary>An entry of <see cref="Piece.pieceColorsList"/> as a flag.</summary>
    protected PieceColors ColorFlag(int index) => (PieceColors)(1 << pieceColorsList[index]);

    /// <summary>An entry of <see cref="Piece.pieceColorsList"/> as it is written in the names of pictures and particle styles.</summary>
    protected string ColorName(int index) => $"{ColorFlag(index)}".ToLowerInvariant();

    protected void ShowItems(int count)
    {
        for (int i = 0; i < Items.Length; i++)
        {
            Items[i].IsActive = i < count;
            Items[i].Play("idle", loop: true, start: i * 0.35f);
        }
    }

    /// <summary>Plays a clip on all items that are shown.</summary>
    protected void PlayOnItems(string clip)
    {
        foreach (var item in Items.Where(item => item.IsActive))
        {
            item.Play(clip);
            item.Queue("idle", loop: true);
        }
    }

    protected void CollectItem()
    {
        ClearNum--;
        boardManager.CollectPiece(id, WorldPosition, 0);
    }

    /// <summary>Hides an item in a flash and a burst of debris.</summary>
    protected void BreakItem(int index, string debris)
    {
        var item = Items[index];
        item.IsActive = false;
        boardManager.damageVFXPool.Play(item.WorldPosition, $"{item.Picture}:{Motion.Break}");
        boardManager.damageVFXPool.Burst(item.WorldPosition, debris, order: VFXPool.DebrisOrder);
    }

    /// <summary>Breaks the empty box and frees its cells.</summary>
    protected void BreakBox(GridDamage damage, bool protectsBottom = true)
    {
        DamageView.Hit(0, damage);
        boardManager.ReleaseLargePiece(this, protectsBottom ? damage : null);
    }

    protected override void PlayTapFeedback()
    {
        base.PlayTapFeedback();
        PlayOnItems("click");
    }
}
