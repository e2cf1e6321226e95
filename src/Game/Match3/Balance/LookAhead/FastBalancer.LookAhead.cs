namespace Purlpaws;

// The fall of a look-ahead: with spare chips, without ways to follow, and less thorough than the real one. It shades
// one row at most, and doesn't look again at columns where nothing was left to do.
public sealed partial class FastBalancer
{
    /// <summary>Lets all chips fall, and answers where its first pass found anything to do.</summary>
    /// <param name="suggestNew">Generators make chips.</param>
    /// <param name="newChips">Gets them.</param>
    /// <param name="bounds">First column, the one after the last, first row, the one after the last; null for
    /// all.</param>
    public int4 CalcGravity(bool suggestNew, List<Chip>? newChips, int4? bounds)
    {
        Duck.FrameSpawnCount = 0;
        heavyChips.Clear();
        toyPlaces.Clear();

        var whole = new int4(0, Slot.AllWidth, 0, Slot.AllHeight);
        var region = bounds ?? whole;
        int4? first = null;
        bool isShaded = false;
        for (int passes = 0; passes < MostSteps; passes++)
        {
            bool hasMoved = PassInThought(ref region, suggestNew, newChips, isFirst: passes == 0);
            first ??= region;
            if (hasMoved) continue;

            HeavyGravity(withPaths: false);
            if (region.x >= region.y || isShaded || !ShadeInThought()) break;
            (region, isShaded) = (whole, true);
        }

        var session = Core.Get<SessionAssistant>()!;
        if (bounds == null && LevelInPlay.Profile is { target: FieldTarget.SugarDrop } level)
            BringToysInThought(level, session);
        foreach (var slot in Slot.allIndexed) slot?.slotGenerator?.lastBonusSpawnEvent = session.swapEvent;
        return first!.Value;
    }

    /// <summary>A spare chip from the balancer's bags; null if the generator makes none.</summary>
    public Chip? GetGeneratorChip(bool canSpwanChips, ChipType bonusType, bool readyToSpawnBonus,
        SlotGenerator generator)
    {
        var level = LevelInPlay.Profile!;
        if (Chip.IsPowerup(bonusType) && readyToSpawnBonus)
        {
            generator.bonusFrameSpawnCount++;
            return MakeSpare(bonusType, Draw(bonusType).color);
        }

        // Asked for a special that isn't due, the bags would hand it out all the same.
        var drawn = Draw(bonusType == ChipType.Duck ? ChipType.Duck : ChipType.None);
        if (drawn.type == ChipType.Duck && !SlotGenerator.CanSpawnDucks(level)) drawn = Draw(ChipType.None);
        if (drawn.type == ChipType.None || drawn.type == ChipType.SimpleChip && !canSpwanChips) return null;
        if (drawn.type == ChipType.Duck)
        {
            Duck.ActiveCount++;
            Duck.FrameSpawnCount++;
        }
        return MakeSpare(drawn.type, drawn.color);

        ChipIdentity Draw(ChipType type) =>
            balancer.smartRandom.Next(type, canSpawnSimpleChips: true, level.smartRandomEnabled, generator.colorFlags);
    }

    /// <summary>Moves each chip by a step; true if any moved.</summary>
    /// <param name="region">Becomes that of the next pass: around the cells that are open or were left.</param>
    bool PassInThought(ref int4 region, bool suggestNew, List<Chip>? made, bool isFirst)
    {
        bool hasMoved = false;
        var next = new int4(Slot.AllWidth, 0, Slot.AllHeight, region.w);
        for (int x = region.x; x < region.y; x++)
        {
            for (int y = region.z; y < region.w; y++)
            {
                if (Slot.all[x, y] is not { } slot) continue;
                if (suggestNew && slot is { hasChip: false, slotGenerator: { } generator } && IsOpen(slot))
                {
                    SpawnInThought(generator, made, isFirst);
                    // Each further try starts from this region, and has to fill the cell again.
                    next = With(next, slot);
                }

                if (slot.chip is not { } chip)
                {
                    if (!slot.isTube && IsOpen(slot)) next = WithGap(next, slot);
                }
                else if (slot.slotGravity.GravityReaction(isHeavy: false))
                {
                    chip.movementID = balancer.IncMovement();
                    (next, hasMoved) = (WithGap(next, slot), true);
                }
                else if (IsHeavy(chip) && !heavyChips.Contains(chip))
                {
                    heavyChips.Add(chip);
                }
            }
        }
        region = next;
        return hasMoved;
    }

    /// <summary>
    /// The region, extended by an empty cell and the cell that feeds it. That one can lie far away, behind a portal.
    /// </summary>
    static int4 WithGap(int4 region, Slot gap) =>
        With(With(region, gap), (gap.isFarExit ? gap.farEnterSlot : gap.slotGravity.opposGravSlot) ?? gap);

    static int4 With(int4 region, Slot slot) =>
        new(Math.Min(region.x, slot.coord.x), Math.Max(region.y, slot.coord.x + 1),
            Math.Min(region.z, slot.coord.y), region.w);

    void SpawnInThought(SlotGenerator generator, List<Chip>? made, bool isFirstPass)
    {
        if (isFirstPass) generator.bonusFrameSpawnCount = 0;
        if (MakeInThought(generator) is not { } chip) return;

        generator.slot.chip = chip;
        if (generator.canSpawnToys) toyPlaces.Add((chip, generator));
        balancer.AddGenerated(generator.slot.coord, chip);
        made?.Add(chip);
    }

    Chip? MakeInThought(SlotGenerator generator)
    {
        var session = Core.Get<SessionAssistant>()!;
        if (generator.canSpawnThimbles && SlotGenerator.ReadyToSpawnThimble(session, LevelInPlay.Profile!))
        {
            Thimble.ActiveCount++;
            return MakeSpare(ChipType.Thimble, ChipColor.Random);
        }

        // The move that is being thought of is not counted yet.
        bool isBonusDue = generator.ReadyToSpawnBonus(session.swapEvent + 1);
        if (generator.bonusSpawnType != ChipType.MultiColorBomb || !isBonusDue)
            return GetGeneratorChip(generator.canSpawnChips, generator.bonusSpawnType, isBonusDue, generator);
        generator.bonusFrameSpawnCount++;
        return MakeSpare(ChipType.MultiColorBomb, ChipColor.Universal);
    }

    /// <summary>
    /// Chips may slide into the highest cells that nothing has filled from above; false if there are none.
    /// </summary>
    static bool ShadeInThought()
    {
        for (int y = Slot.AllHeight - 1; y >= 0; y--)
        {
            if (!HasUnshadedHole(y)) continue;
            for (int x = 0; x < Slot.AllWidth; x++)
                if (Slot.all[x, y] is { hasChip: false, isTube: false } slot && IsOpen(slot))
                    slot.slotGravity.shadow = true;
            return true;
        }
        return false;
    }

    /// <summary>Adds toys as <see cref="BringToys"/> does, but the session still has to bring them.</summary>
    void BringToysInThought(LevelProfile level, SessionAssistant session)
    {
        int due = CountToysDue(level, session), made = 0;
        for (int i = toyPlaces.Count - 1; i >= 0 && i >= toyPlaces.Count - due; i--)
            if (toyPlaces[i].Chip.slot is { } slot && PutToy(slot)) made++;

        foreach (var slot in Slot.allIndexed)
            if (made < due && slot is { hasChip: false, slotGenerator.canSpawnToys: true } && IsOpen(slot)
                && PutToy(slot)) made++;

        bool PutToy(Slot slot)
        {
            if (!SlotGenerator.ReadyToSpawnSugar(session, level)) return false;
            var logic = Core.Get<LogicPool>()!.sugarLogic;
            slot.chip = balancer.GetSimpleChip(ChipColor.Uncolored);
            slot.chip.SetLogic(logic);
            SugarChip.LastSwapEvent = session.swapEvent;
            SugarChip.ActiveCount++;
            SugarChip.all.Add(logic);
            return true;
        }
    }

    static Chip MakeSpare(ChipType type, ChipColor color)
    {
        var pool = Core.Get<LogicPool>()!;
        var chip = pool.GetSimpleChip(color);
        chip.SetLogic(pool.GetLogic(type));
        return chip;
    }
}
