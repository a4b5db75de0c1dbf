/*
 * Runs in two phases: while Undamaged is true, a hit of whatever kind opens the door and leaves
 * ClearNum alone; after that each accepted hit collects one popsicle, and the box breaks when
 * ClearNum reaches 0. OpenDoor remembers which damage broke the door, and AcceptsDamage uses that
 * to keep the same blast or match from also taking a popsicle. Annihilated skips the phases and
 * empties the box in one go.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Pieces;

namespace Gemvault.Obstacles;

/// <summary>A refrigerator of two by two cells. The first damage breaks its door; each later one takes a popsicle.</summary>
public sealed class Refrigerator : ItemBox<Puppet>
{
    public const int Capacity = 6;
    private const int DebrisVariants = 3;
    private const int AnnihilatedDoorOrder = 70;

    private int doorBreakerID;
    private int doorBreakderMajorID;
    private int randomAnimationIndex;

    /// <summary>True while the door is closed.</summary>
    public bool Undamaged { get; private set; }

    /// <summary>The closed door counts as one more hit.</summary>
    protected override int HitsToClear => Undamaged ? ClearNum + 1 : ClearNum;
    protected override int ItemCount => Capacity;
    protected override string VisualFile => "obstacles/fridge";

    protected override DamageView MakeDamageView() => new(Visual, "obstacles/fridge", "fridge");

    protected override Puppet MakeItem(int index) =>
        new("obstacles/fridge_popsicle") { Picture = $"obstacles/fridge_popsicle_{index + 1}" };

    /// <summary>
    /// Open, it sounds different with 1 to 3 popsicles left than with 4 to 6.
    /// </summary>
    protected override string ClickSound =>
        Undamaged ? "b_FRIDGE_click3"
        : ClearNum < 4 ? "b_FRIDGE_click1"
        : "b_FRIDGE_click2";

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        Undamaged = true;
        doorBreakerID = -1;
        doorBreakderMajorID = -1;
        randomAnimationIndex = Stage.Current.VisualRandom.Int(DebrisVariants);
        // The editor shows what is inside.
        if (spawn.Reason == SpawnTypeEnum.LevelEditorSpawn)
            ShowDoor(isClosed: false);
        else
            SetIdleAnimation();
    }

    public void SetIdleAnimation() => ShowDoor(Undamaged);

    /// <summary>
    /// A closed door hides the popsicles by showing 0 of them. The parameter is separate from
    /// Undamaged so that the editor can show an open box whose door still counts.
    /// </summary>
    private void ShowDoor(bool isClosed)
    {
        Visual.Picture = isClosed ? "obstacles/fridge_closed" : "obstacles/fridge_open";
        Visual.SetPartPicture("door", isClosed ? "obstacles/fridge_door" : null);
        ShowItems(isClosed ? 0 : ClearNum);
    }

    public override bool Wants(PieceColors color) => true;

    /// <summary>
    /// One blast or match can reach the box more than once. A blast is recognised by its id, a
    /// match beside it by its majorID; other types are not compared.
    /// </summary>
    protected override bool AcceptsDamage(GridDamage damage) =>
        Undamaged
        || damage.type switch
        {
            GridDamageType.Powerup => damage.id != doorBreakerID,
            GridDamageType.Adjacnet => damage.majorID != doorBreakderMajorID,
            _ => true,
        };

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (!AcceptsDamage(damage))
            return false;
        // The sound is chosen before the count falls, so ClearNum > 1 means that popsicles remain
        // after this one.
        if (Undamaged)
            OpenDoor(damage);
        else
            TakePopsicle(ClearNum > 1 ? "b_FRIDGE_break2" : "b_FRIDGE_break1");
        ScoreHit();
        boardManager.OverrideSimpleMatch();
        if (ClearNum == 0)
            BreakBox(damage);
        else
            DamageView.Shake(ClearNum);
        return false;
    }

    public override bool Annihilated(GridDamage damage, Action? pieceDestroyCallback)
    {
        if (Undamaged)
            ThrowDoor(AnnihilatedDoorOrder);
        // Ends because CollectItem lowers ClearNum. Each popsicle scores, the door does not, and
        // the box breaks once, after the loop.
        while (ClearNum > 0)
        {
            TakePopsicle("b_FRIDGE_break1");
            ScoreHit();
        }
        boardManager.OverrideSimpleMatch();
        BreakBox(damage);
        return false;
    }

    private void OpenDoor(GridDamage damage)
    {
        doorBreakerID = damage.id;
        doorBreakderMajorID = damage.majorID;
        // Must be cleared before SetIdleAnimation, which reads it to show the open box and its
        // popsicles.
        Undamaged = false;
        SetIdleAnimation();
        PlayOnItems(Motion.Hit);
        ThrowDoor(VFXPool.DebrisOrder);
        AudioManager.PlayAudio("b_FRIDGE_break3");
    }

    private void ThrowDoor(int order) => boardManager.damageVFXPool.Play(WorldPosition, "fx/fridge_door", order);

    private void TakePopsicle(string sound)
    {
        CollectItem();
        // Uses the lowered count as the index, so popsicles go from the last to the first: the
        // first of 6 to go has index 5.
        BreakItem(ClearNum, $"popsicle{randomAnimationIndex}");
        // A step of 1 or 2 modulo 3 never repeats the last variant: after 2 comes 0 or 1.
        randomAnimationIndex = (randomAnimationIndex + Stage.Current.VisualRandom.IntInclusive(1, 2)) % DebrisVariants;
        PlayOnItems(Motion.Hit);
        AudioManager.PlayAudio(sound);
    }
}
