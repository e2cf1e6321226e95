using System.Collections;

namespace Purlpaws;

/// <summary>A special chip. One made in a board event survives that event.</summary>
public abstract class IBomb : Component, IChipLogic, ICounterResetter, IPoolObject
{
    /// <summary>Most of the light on struck cells: pure red would lie there like a puddle.</summary>
    static readonly Color warmLight = Color.Parse("#FFF6DC");

    /// <summary>The points for the special itself, unless its colour is wanted.</summary>
    const int OwnScore = 20;

    HitGuard birth;

    public Chip chip { get; set; } = null!;

    /// <summary>Heard when one is made in play.</summary>
    protected abstract string CreationSound { get; }

    protected static SessionAssistant Session => Core.Get<SessionAssistant>()!;
    protected static FieldAssistant Board => Core.Get<FieldAssistant>()!;

    public void ResetCounter() => birth.Close();

    public abstract ChipType GetChipType();
    public abstract IEnumerator Destroying(object? sender);
    public abstract int GetPotencial();

    public void GetDangeredChips(HashSet<Chip> stack, Chip chip, Chip? secondary, bool isMix, List<int2>? toCrush)
    {
        if (!stack.Add(chip)) return;
        // A net takes the hit, and the special stays.
        if (chip.slot is { block.type: BlockType.Net } slot)
        {
            AimAt(slot, toCrush);
            return;
        }

        // A shared logic answers for this chip, also when its blast reaches another chip of the same logic.
        var bound = this.chip;
        this.chip = chip;
        AddStruck(stack, secondary, isMix, toCrush);
        this.chip = bound;
    }

    /// <summary>
    /// Adds all chips that the special strikes when it goes off, see <see cref="IChipLogic.GetDangeredChips"/>.
    /// </summary>
    protected abstract void AddStruck(HashSet<Chip> stack, Chip? secondary, bool isMix, List<int2>? toCrush);

    public virtual void OnGet()
    {
        ResetCounter();
        if (Core.GetOrDefault<SessionAssistant>() is { isPlaying: true }) AudioAssistant.Shot(CreationSound);
    }

    public virtual void Release() => chip.CollectTarget(1);

    /// <summary>The special was made in this very board event, and so survives it.</summary>
    protected bool IsNewborn => birth.IsClosed;

    /// <summary>True if the special was made in this board event, and so stays.</summary>
    protected bool Survives()
    {
        if (IsNewborn) chip.Stay();
        return IsNewborn;
    }

    /// <summary>
    /// Goes off at a cell that the special doesn't lie in; without such a cell, it only goes back to its pool.
    /// </summary>
    protected void GoOffAt(int2 coord, Func<Slot, IEnumerator> explode)
    {
        if (Slot.GetSlot(coord) is { } slot) StartRoutine(explode(slot));
        else chip.Release();
    }

    /// <summary>Releases the special when it has gone off, and lets the board look for matches again.</summary>
    protected void Leave()
    {
        chip.Release();
        Session.GetMovementID();
    }

    /// <summary>Logs the player's first use of a special. The feast after the level doesn't count.</summary>
    protected static void LogStep(FTUEEventType step)
    {
        if (Session.currentState != SessionAssistant.State.BonusGame) AnalyticHelper.LogFtue(step);
    }

    /// <summary>The light that runs over the cells: pale, so that they can still be read.</summary>
    /// <param name="delay">From one cell to the next.</param>
    protected SlotHighlightData LightOf(float delay = 0) =>
        new(Color.Lerp(Types.GetChipColorBright(chip.color), warmLight, 0.7f), delay, animTime: 0.08f);

    protected static bool IsWanted(ChipColor color) => LevelInPlay.Profile!.IsTargetColor(color);

    /// <summary>The points for a chip of that colour.</summary>
    protected static int WorthOf(ChipColor color) =>
        IsWanted(color) ? ProjectParameters.ScoreForTargetColor : ProjectParameters.ScoreForSimpleChip;

    /// <summary>The points for a special of that colour itself, where it has any.</summary>
    protected static int WorthOfBomb(ChipColor color) =>
        IsWanted(color) ? ProjectParameters.ScoreForTargetColor : OwnScore;

    /// <summary>Notes that the obstacle of a cell is going to be hit, so that others leave it alone.</summary>
    protected static void AimAt(Slot slot, List<int2>? toCrush)
    {
        if (toCrush == null || toCrush.Contains(slot.coord) || slot.GetBlockLogic() is not { } obstacle) return;
        obstacle.isTakenTarget = true;
        toCrush.Add(slot.coord);
    }
}
