/*
 * Runs a chip that carries a number of extra moves and sends them off when it is destroyed.
 * OnCreate builds the label once, and OnGet readies the chip for each use: counted, guarded
 * against hits and worth one move. Destroying either leaves the chip in place or scores, starts
 * the flight of the moves, frees the cell and releases the chip, in that order.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>A chip that disappears with a match beside it, and gives the player more moves.</summary>
public sealed class ExtraMoves : Component, IChipLogic, IPoolObject, ICounterResetter, ITappable
{
    const int Score = 500, MostShown = 9;
    const float FreeCellAfter = 0.2f;

    static readonly TextStyle numberStyle = new() { Size = 72, Color = Theme.Colors.Ink, Thickening = 0.04f };
    /// <summary>
    /// Indexed by the number of moves; the empty first entry is never picked, as the index is at
    /// least 1.
    /// </summary>
    static readonly string[] Numbers = ["", "+1", "+2", "+3", "+4", "+5", "+6", "+7", "+8", "+9"];

    HitGuard hits;
    Tally tally;
    Label? number;

    static ExtraMoves() => Statics.OnReset(() => ActiveCount = 0);

    public Chip chip { get; set; } = null!;
    public ChipType GetChipType() => ChipType.ExtraMoves;
    public int GetPotencial() => Match3PotentialsMap.ExtraMoves;

    /// <summary>How many such chips are on the board.</summary>
    public static int ActiveCount { get; set; }

    public int extraMovesAmount { get; private set; } = 1;

    public void SetExtraMovesAmount(int amount)
    {
        extraMovesAmount = amount;
        // Only the label is limited: an amount of 12 shows "+9", but Destroying still hands 12 to
        // the flight. Without a label the amount is kept all the same.
        if (number != null) number.Text = Numbers[Math.Clamp(amount, 1, MostShown)];
    }

    public IEnumerator Destroying(object? sender)
    {
        var slot = chip.slot!;
        // While the guard is closed or a net with levels left covers the cell, the chip stays, and
        // nothing is scored or counted.
        if (hits.IsClosed || slot.block is { type: BlockType.Net, level: > 0 })
        {
            chip.Stay();
            yield break;
        }

        chip.busy = true;
        var above = chip.Node.Position + Vector2.UnitY * ProjectParameters.SlotOffset / 2;
        Slot.SetScore(Score * M3Helper.GetBonusMultiplier(), above);
        float seconds = chip.animator.PlayFor("destroy");
        PoolManager.GetParticles("fx-chip-destroy", chip.Node.Position);
        AudioAssistant.Shot("extra_moves_removed");
        Core.Map<SessionAssistant>(static session => session.totalObstaclesKilled++);
        chip.TellDestroyed(slot.coord, ChipColor.None);

        yield return Wait.Seconds(FreeCellAfter);
        MovesFlight.Start(chip, extraMovesAmount);
        chip.FreeCell();
        // Waits out the clip: if it takes 1 second, the cell is freed after 0.2 and the chip
        // released 0.8 later.
        yield return Wait.Seconds(seconds - FreeCellAfter);
        chip.Release();
    }

    /// <summary>Protects the chip until the next board event.</summary>
    public void ResetCounter() => hits.Close();

    public void Tap() => chip.animator?.Play("tap");

    public void OnGet()
    {
        ActiveCount = tally.Join(ActiveCount);
        ResetCounter();
        // A chip from the pool may still hold the amount of its last use.
        SetExtraMovesAmount(1);
        Core.Map<SessionAssistant>(static session => session.totalObstaclesMade++);
    }

    public void Release()
    {
        ActiveCount = tally.Leave(ActiveCount);
        StopAllRoutines();
    }

    protected override void OnCreate() =>
        number = Node.Find(ChipTemplates.Art) is { } art ? WriteOn(art.Get<Skeleton>()!) : null;

    protected override void OnDestroy() => ActiveCount = tally.Leave(ActiveCount);

    /// <summary>The number on the tag, which moves with it.</summary>
    internal static Label WriteOn(Skeleton tag)
    {
        var number = new Node("Number", tag.Node);
        // The follower sits on the outer node, so the label's own offset on the inner node stays
        // separate from the bone's movement.
        number.Add(new BoneFollower { Skeleton = tag, Bone = "root" });
        return new Node("Text", number) { LocalPosition = new Vector2(0, -14) }.Add(new Label("+1", numberStyle)
        {
            Alignment = new Vector2(0.5f, 0.5f), SortingLayer = tag.SortingLayer, SortingOrder = tag.SortingOrder + 1,
        });
    }
}
