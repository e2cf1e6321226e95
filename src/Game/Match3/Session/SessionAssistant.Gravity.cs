namespace Purlpaws;

public sealed partial class SessionAssistant
{
    int gravityBlockCounter;
    float gravityDisableTime;

    /// <summary>New chips of the last fall, by the column of their generator.</summary>
    List<Chip>[] generatorChips = [];

    /// <summary>Nobody has called <see cref="BlockGravity"/> without giving it back.</summary>
    public bool m_isGravityAllowed => gravityBlockCounter == 0;

    /// <summary>No pause of <see cref="DisableGravityForSecond"/> is running.</summary>
    public bool isGravityActive => gravityDisableTime <= 0;

    public ChipSpawnMode chipsSpawnType { get; private set; } = ChipSpawnMode.OnUpdate;

    /// <summary>Nothing begins to fall until all who called this have called <see cref="AllowGravity"/>.</summary>
    public void BlockGravity() => gravityBlockCounter++;
    public void AllowGravity() => gravityBlockCounter = Math.Max(0, gravityBlockCounter - 1);

    /// <summary>Lets nothing begin to fall for at least so many seconds.</summary>
    public void DisableGravityForSecond(float seconds) => gravityDisableTime = MathF.Max(gravityDisableTime, seconds);

    /// <summary>Lets the board fall if it may: chips get their new cells and start on their way.</summary>
    /// <returns>True if any did.</returns>
    public bool GravityUpdate()
    {
        if (!Enabled || !canForceGravity || !LetFall(isPlanned: true)) return false;
        PlayerTracker.OnMoveEnd(LevelInPlay.Number);
        foreach (var chips in generatorChips) DoOffsetForNewChips(chips);
        return true;
    }

    /// <summary>
    /// Lets the board fall and puts the new chips in their places at once: for a board that is being built.
    /// </summary>
    /// <returns>The new chips; null if nothing moved.</returns>
    public List<Chip>? ForceGravityUpdate()
    {
        if (!canForceGravity || !LetFall(isPlanned: false)) return null;
        var made = new List<Chip>();
        foreach (var chips in generatorChips)
        {
            made.AddRange(chips);
            chips.Clear();
        }
        foreach (var chip in made) chip.Node.LocalPosition = Vector2.Zero;
        return made;
    }

    /// <summary>Sets what each generator makes next, in order. Generators that aren't named keep their chips.</summary>
    public static void AssignGenerators(ReadOnlySpan<SpawnChipPath?> paths)
    {
        foreach (var path in paths)
            if (path is { chips.Count: > 0 }) Slot.GetSlot(path.x, path.y)?.slotGenerator?.SetSpawnList(path.chips);
    }

    /// <summary>The player has changed the plan: what the generators make next is open again.</summary>
    public static void ClearGenetorsSpawnList() => Slot.ForEach(static slot => slot.slotGenerator?.spawnList.Clear());

    bool LetFall(bool isPlanned)
    {
        var balancer = this.balancer.fastBalancer;
        if (balancer.IsEarlyGravityExit()) return false;

        SlotGenerator.ResetFrameSpawnStatics();
        if (isPlanned) BalanceGravity();
        if (generatorChips.Length != Slot.AllWidth)
            generatorChips = Enumerable.Range(0, Slot.AllWidth).Select(static _ => new List<Chip>(32)).ToArray();
        int movement = lastMovementId;
        bool moved =
            balancer.CalcGravityForSessionAssistant(chipsSpawnType, generatorChips, ref movement, out bool infLoop);
        lastMovementId = movement;
        if (infLoop) infiniteTeleportsCount++;
        if (!moved) return false;
        SlotGravity.Reshading();
        SlotGenerator.OnGravityEnd(swapEvent);
        return true;
    }

    /// <summary>
    /// New chips of one generator wait behind each other, and each starts a little slower than the one before.
    /// </summary>
    static void DoOffsetForNewChips(List<Chip> chips)
    {
        for (int i = chips.Count - 1; i >= 0; i--)
        {
            var chip = chips[i];
            int place = 0;
            for (int earlier = 0; earlier < i; earlier++)
                if (chips[earlier].Node.Position == chip.Node.Position) place++;

            var entry = chip.movePath.Count > 0 ? Slot.GetSlot(chip.movePath[0].coord) : null;
            var down = (entry ?? chip.slot!).slotGravity.gravityDirection.Step();
            chip.Node.Position -= down * (ProjectParameters.ChipFallOffset * place);
            chip.velocity = Match3SettingsProxy.ChipAcceleration - ProjectParameters.ChipFallVelocityDelta * place;
            if (entry is { generator: true }) chip.ComeInBy(entry);
            chip.PrepareToFall();
        }
        chips.Clear();
    }

    void PassGravityPause()
    {
        if (gravityDisableTime > 0) gravityDisableTime -= Time.Delta;
    }

    void ResetGravity()
    {
        gravityBlockCounter = 0;
        gravityDisableTime = 0;
        chipsSpawnType = ChipSpawnMode.OnUpdate;
    }
}
