namespace Purlpaws;

public sealed partial class FastBalancer
{
    /// <summary>Chips that generators of toys have made in this fall, and these generators.</summary>
    readonly List<(Chip Chip, SlotGenerator Generator)> toyPlaces = new(32);

    /// <summary>
    /// Toys that are due take the place of the chips made last. If that isn't enough, they come where a generator of
    /// toys has made nothing.
    /// </summary>
    /// <returns>How many came.</returns>
    int BringToys()
    {
        if (LevelInPlay.Profile is not { target: FieldTarget.SugarDrop } level) return 0;
        if (Core.GetOrDefault<SessionAssistant>() is not { } session) return 0;

        int due = CountToysDue(level, session), made = 0;
        for (int i = toyPlaces.Count - 1; i >= 0 && i >= toyPlaces.Count - due; i--)
            if (ReplaceByToy(toyPlaces[i].Chip, toyPlaces[i].Generator)) made++;

        foreach (var slot in Slot.allIndexed)
        {
            if (made >= due || !SlotGenerator.ReadyToSpawnSugar(session, level)) break;
            if (slot is not { hasChip: false, slotGenerator: { canSpawnToys: true } generator }) continue;
            if (IsOpen(slot) && MakeToy(slot, generator)) made++;
        }
        return made;
    }

    static int CountToysDue(LevelProfile level, SessionAssistant session)
    {
        if (level.sugarMaxCount < 1) return 0;
        int room = Math.Clamp(level.sugarMaxCount - SugarChip.all.Count, 1, level.sugarMaxCount);
        return Math.Min(room, session.creatingSugarDropsCount);
    }

    bool ReplaceByToy(Chip chip, SlotGenerator generator)
    {
        if (chip.slot is not { } slot) return false;
        var column = newChips[generator.slot.coord.x];
        int place = column.IndexOf(chip);
        if (!generator.OnSugarUpdate(slot.coord)) return false;
        column[place] = slot.chip!;
        return true;
    }

    bool MakeToy(Slot slot, SlotGenerator generator)
    {
        if (!generator.OnSugarUpdate(slot.coord)) return false;
        StartPath(slot.chip!, slot);
        return true;
    }
}
