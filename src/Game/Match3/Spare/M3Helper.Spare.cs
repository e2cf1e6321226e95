/*
 * Prints the board to the log for debugging and converts chip data, numbers and reward lists for
 * other code. PrintSlots walks the grid and has GetPrintValue build the text of each cell, which
 * in turn takes short names from the two print-name methods. The rest are small helpers that keep
 * no state between calls. Several only adapt their arguments and pass them on, such as those that
 * turn a prefab name into a block type first. Methods that fill, sort or merge work on the
 * caller's own list or span, so its former content or order is lost.
 */
using Purlpaws.Match3;
using static Purlpaws.GameScreenEventType;

namespace Purlpaws;

public static partial class M3Helper
{
    const string Absent = "--.--";

    /// <summary>What is printed of each cell.</summary>
    [Flags]
    public enum PrintType
    {
        None = 0,
        /// <summary>
        /// Each value is a bit of its own, so kinds can be combined: ChipType | Jelly is 17, and
        /// GetPrintValue tests each bit separately. A new kind needs the next free bit, 128, and a
        /// Column call there.
        /// </summary>
        ChipType = 1,
        ChipColor = 2,
        Name = 4,
        BlockType = 8,
        Jelly = 16,
        Bubble = 32,
        Sugar = 64,
    }

    /// <summary>A line for each column; as errors, so that no filter hides them.</summary>
    public static void PrintSlots(PrintType printType)
    {
        EngineLog.Error("--- ||| --- ||| ---");
        EngineLog.Error("New slots result:");
        for (int x = 0; x < Slot.AllWidth; x++)
        {
            // Each cell starts with its coordinates, so a hole still takes its place in the line.
            // With ChipType | ChipColor a cell may read "[2,0] CType: SMPL, Color: RED_, ".
            EngineLog.Error(string.Concat(Enumerable.Range(0, Slot.AllHeight)
                .Select(y => $"[{x},{y}] {GetPrintValue(Slot.GetSlot(x, y), printType)}")));
        }
    }

    /// <summary>
    /// The order of the columns is fixed here and doesn't depend on how the flags were combined. A
    /// null slot is allowed, and so is a slot without a chip; what they lack is printed as the
    /// Absent mark.
    /// </summary>
    public static string GetPrintValue(Slot? slot, PrintType printType)
    {
        var chip = slot?.chip;
        string name = !printType.HasFlag(PrintType.Name) ? ""
            : slot == null ? $"CName: {Absent}" : $"CName: {slot.Node.Name}, ";
        // Without a chip the value is null and prints as "--.--", which keeps an empty cell apart
        // from a chip whose type is None, printed as "NoNE".
        return name
            + Column(PrintType.ChipType, "CType", chip == null ? null : GetChipTypePrintName(chip.chipType))
            + Column(PrintType.ChipColor, "Color", chip == null ? null : GetChipColorPrintName(chip.color))
            + Column(PrintType.BlockType, "BType", slot?.block?.type.ToString())
            + Column(PrintType.Jelly, "Jelly", slot?.jelly == null ? null : "yes ")
            + Column(PrintType.Sugar, "Sugar", slot?.sugarDropSlot == true ? "yes " : null)
            + Column(PrintType.Bubble, "Buble", slot?.soapBubble == null ? null : "yes ");

        // A column that wasn't asked for adds nothing, while one that was asked for but has no
        // value still shows its title, so a gap in the data stays visible.
        string Column(PrintType column, string title, string? value) =>
            printType.HasFlag(column) ? $"{title}: {value ?? Absent}, " : "";
    }

    /// <summary>
    /// Each name has four characters, so the entries of a line keep the same width; a new name
    /// should too. A type without an entry prints as "NuLL".
    /// </summary>
    public static string GetChipTypePrintName(ChipType type) => type switch
    {
        ChipType.None => "NoNE",
        ChipType.Random => "RND_",
        ChipType.SimpleChip => "SMPL",
        ChipType.SimpleBomb => "BoMb",
        ChipType.CrossBomb => "CROS",
        ChipType.MultiColorBomb => "MULT",
        ChipType.Sugar => "TOY_",
        ChipType.Bird => "BURD",
        ChipType.Duck => "DucK",
        ChipType.Thimble => "THIM",
        ChipType.ExtraMoves => "EXMV",
        ChipType.HorBomb => "HBOM",
        ChipType.VertBomb => "VBOM",
        ChipType.Stone => "STON",
        _ => "NuLL",
    };

    /// <summary>
    /// Four characters each, as with the chip types, and "NuLL" for a colour that isn't listed.
    /// </summary>
    public static string GetChipColorPrintName(ChipColor color) => color switch
    {
        ChipColor.None => "NoNE",
        ChipColor.Random => "RND_",
        ChipColor.Red => "RED_",
        ChipColor.Green => "gREN",
        ChipColor.Blue => "BLUE",
        ChipColor.Yellow => "YEL_",
        ChipColor.Purple => "PURP",
        ChipColor.Pink => "PINK",
        ChipColor.Lemon => "LEMN",
        ChipColor.DarkBlue => "DBLU",
        ChipColor.DarkGreen => "DgRN",
        ChipColor.Fish => "FISH",
        ChipColor.Universal => "UNIV",
        ChipColor.Uncolored => "UNCL",
        _ => "NuLL",
    };

    public static void ClearColorizers() => Slot.ForEach(static slot => ClearColorizer(slot.coord));

    public static void ClearColorizer(int x, int y) => ClearColorizer(new int2(x, y));

    /// <summary>Fills the list with the colours of a set.</summary>
    public static void ToChipColorsNonAlloc(ChipColorFlags colorFlags, List<ChipColor> colorList)
    {
        colorList.Clear();
        // The list follows the order of genColors, not that of the bits, and a colour in the set
        // that genColors lacks is left out.
        foreach (var color in Types.genColors)
            if ((colorFlags & ToColorFlags(color)) != 0) colorList.Add(color);
    }

    /// <summary>
    /// Duplicates do no harm, since setting a bit twice changes nothing; an empty sequence gives
    /// None.
    /// </summary>
    public static ChipTypeFlags TypeListToTypeFlags(IEnumerable<ChipType> types) =>
        types.Aggregate(ChipTypeFlags.None, static (flags, type) => flags | ChipTypeToFlag(type));

    public static bool CanBlockContainChip(string prefabName) =>
        BlockHelper.CanContainChip(GetBlockTypeValue(prefabName));

    /// <summary>A colour in the names of skins: "dark_green".</summary>
    public static string ChipColorToSpineName(ChipColor color) => ColorName(color, '_');

    public static ChipBlockBase? MakeChipBlock(string prefabName) => MakeChipBlock(GetBlockTypeValue(prefabName));

    /// <summary>The first chip would match with the second.</summary>
    public static bool Matchable(Chip a, Chip b, bool checkPos) =>
        (a.color == b.color || Chip.IsUniversalColor(a.color)) && a.IsMatcheble(checkPos);

    /// <summary>A face for a moment of play.</summary>
    public static CatEmoji ToCatEmoji(GameScreenEventType moment) => moment switch
    {
        BirdCreate or FlowerCreate or ButtonCreate or UseBoosterPin or UseBoosterHorn or UseBoosterCross =>
            Either(CatEmoji.EMOTION_4_PLEASED, CatEmoji.EMOTION_6_HAPPY),
        Victory => CatEmoji.EMOTION_6_HAPPY,
        MulticolorCreate or UseSpecialChip => Either(CatEmoji.EMOTION_1_OOOH, CatEmoji.EMOTION_1_OOOH_SMALL),
        UseBoosterBasket or MultiMatch or ChainReaction or MixUse => CatEmoji.EMOTION_5_EXPLODE,
        TargetUpdate => CatEmoji.EMOTION_3_RIGHT_EYE,
        Idle => Either(CatEmoji.EMOTION_2_GRUMPY, CatEmoji.EMOTION_3_LEFT_RIGHT_EYE),
        EmptyMove => CatEmoji.EMOTION_2_GRUMPY,
        GotStar => CatEmoji.EMOTION_3_LEFT_EYE,
        _ => throw new NotSupportedException($"Event type {moment} is not supported yet."),
    };

    /// <summary>The digits of a number from the left; of a negative one, all are negative.</summary>
    public static int[] SplitInts(int value) => SplitInts(value, $"{Math.Abs((long)value)}".Length);

    /// <summary>
    /// The last digits of a number, <paramref name="length"/> in all; the first entry holds whatever is left over.
    /// </summary>
    public static int[] SplitInts(int value, int length)
    {
        // At least one entry is needed, because the first takes the remainder below.
        if (length < 1) throw new ArgumentException("Length can't be zero or negative");
        int[] digits = new int[length];
        // Fills from the right and stops before the first entry. 1234 with length 3 gives 4, then
        // 3, and leaves 12, so the result is [12, 3, 4]. A short number is padded with zeros: 7
        // gives [0, 0, 7]. Division keeps the sign, so -45 with length 2 becomes [-4, -5].
        for (int i = length - 1; i > 0; i--) (value, digits[i]) = Math.DivRem(value, 10);
        digits[0] = value;
        return digits;
    }

    static CatEmoji Either(CatEmoji first, CatEmoji second) => RandomSource.Shared.Next() > 0.5f ? first : second;

    /// <summary>Sorts the first <paramref name="length"/> items, smallest value first.</summary>
    public static void QuickSortAscending(Span<ColorValue> colorValues, int length) =>
        Sort(colorValues[..length], [], static color => color.value, static (key, pivot) => key <= pivot);

    /// <summary>Sorts the first <paramref name="length"/> chips by their keys, largest first.</summary>
    public static void SortChips(Span<int> chips, int length, Span<int> compareData)
    {
        // Key i belongs to chip i. Fewer than two chips are in order already, so the call ends
        // before the keys are sliced; a length beyond the keys makes the slice throw.
        if (length > 1) Sort(compareData[..length], chips, static key => key, static (key, pivot) => key >= pivot);
    }

    /// <summary>One of the colours that fall in, but not food; None without a level or without such colours.</summary>
    public static ChipColor GetRandomOnUpdateNonFoodColor() =>
        (LevelInPlay.Profile?.GetOnUpdateColors().FindAll(static color => !Chip.IsFoodColor(color)) ?? [])
            .GetRandomElement(ChipColor.None);

    /// <summary>Adds the rewards of the second list to the first, each to that of its own kind.</summary>
    public static void Merge(List<LevelReward> rewards, List<LevelReward>? target)
    {
        // A missing second list counts as an empty one.
        foreach (var reward in target ?? [])
        {
            // Amounts of 5 and 3 of one kind become 8. An unknown kind is added as a copy, because
            // a later reward of that kind raises the amount of the entry in place, which would
            // otherwise change the second list's own reward.
            if (rewards.Find(known => known.rewardType == reward.rewardType) is { } same) same.amount += reward.amount;
            else rewards.Add(reward.Copy());
        }
    }

    /// <summary>
    /// Reads the first entry of the kind only, which is enough for a list with one entry per kind,
    /// as Merge keeps it. Without an entry the amount is 0.
    /// </summary>
    public static int GetAmount(List<LevelReward> rewards, LevelRewardType type) =>
        rewards.Find(reward => reward.rewardType == type)?.amount ?? 0;

    /// <summary>
    /// Tells an entry with amount 0 from no entry at all, which GetAmount can't.
    /// </summary>
    public static bool ContainsType(List<LevelReward> rewards, LevelRewardType type) =>
        rewards.Exists(reward => reward.rewardType == type);
}
