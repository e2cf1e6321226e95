using Entry = Purlpaws.KnittingUI.KnittingButtonEntry;

namespace Purlpaws;

/// <summary>
/// The yarns in which a garment is laid on the table: the most plentiful for the dearest layer, and so on. At most one
/// is a pattern.
/// </summary>
sealed class SuggestedColoring
{
    /// <summary>In the order of the wheel.</summary>
    readonly List<Entry> yarns;

    readonly Queue<Entry> unused;
    bool hasPattern;

    /// <param name="layers">The dearest first.</param>
    /// <param name="copies">The player's copies of the garment.</param>
    public SuggestedColoring(List<Entry> yarns, List<KnittingSettings.Entry> layers, List<InventoryItem> copies)
    {
        this.yarns = yarns;
        // Among equal amounts the plain yarns come first: they cost less.
        var order = yarns.OrderByDescending(static yarn => yarn.count)
            .ThenBy(static yarn => yarn.color == ChipColor.None).ToList();
        // In colours that it has already, a garment would cost its yarn for nothing.
        var main = order.Find(yarn => yarn.count >= layers.FirstOrDefault()?.layerCost && !HasAlready(BeginWith(yarn)));
        unused = new Queue<Entry>(main == null ? order : BeginWith(main));

        // By colour: that leaves one pattern, too.
        IEnumerable<Entry> BeginWith(Entry yarn) => order.Prepend(yarn).DistinctBy(static entry => entry.color);

        bool HasAlready(IEnumerable<Entry> colors) => copies.Exists(copy => layers.Zip(colors).All(pair =>
            copy.itemViewParams.partParams.Exists(part => part.ItemPartNameTrimmed == pair.First.LayerNameTrimmed
                && (part.color, part.patternGUID) == (pair.Second.color, pair.Second.patternGUID))));
    }

    /// <summary>The yarn of the next layer.</summary>
    public Entry Next()
    {
        var yarn = Choose();
        hasPattern |= yarn.color == ChipColor.None;
        return yarn;
    }

    Entry Choose()
    {
        while (unused.TryDequeue(out var next))
            if (IsAllowed(next)) return next;
        // The wheel's last yarn is drawn only if no other will do.
        List<Entry>[] choices = [yarns[..^1].FindAll(IsAllowed), yarns.FindAll(IsAllowed), yarns];
        var choice = choices.First(static some => some.Count > 0);
        return choice[RandomSource.Shared.Range(0, choice.Count)];
    }

    bool IsAllowed(Entry yarn) => yarn.color != ChipColor.None || !hasPattern;
}
