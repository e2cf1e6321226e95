/*
 * Judges a look against dress codes by tallying what is on it and comparing the tallies with the
 * colour and tag options. The public IsPassed picks the kinds of garment that a code names;
 * ClothPassed or AccessoriesPassed then fills the shared fields for one garment, or for the
 * accessories together, and CountedPassed gives the verdict. Those fields hold one piece at a
 * time, so Clear has to come before the counting and the verdict before the next Clear. For the
 * same reason one instance can't serve two checks at once. FindSuiting takes the same path with
 * looks that wear a single piece.
 */
using Purlpaws.Tags;

namespace Purlpaws;

/// <summary>
/// Tells whether a look meets one of a fashion week's dress codes. A piece may have more colours and patterns than a
/// code asks for, unless the code wants exactly one.
/// </summary>
public sealed class FashionConditionChecker(ItemDB? items = null)
{
    /// <summary>The eighteen single colours, ascending.</summary>
    public static readonly IReadOnlyList<ClothColor> allClothColors =
        [.. Enum.GetValues<ClothColor>().Where(static color => color > ClothColor.None)];

    static readonly LocalizedString brief = new() { localizationKey = "hut/dress_code/brief" };

    /// <summary>
    /// May be null. Then items add no colours or tags, only yarns and patterns of the layers count,
    /// and FindSuiting finds nothing.
    /// </summary>
    readonly ItemDB? _itemDB = items ?? Core.Get<ItemDB>();

    // What was found on the piece that is being checked.
    readonly Dictionary<ClothColor, int> colorsCount = new();
    /// <summary>
    /// Both dictionaries hold only what was met at least once, so Count is the number of different
    /// colours or patterns. IsOneColor and IsOnePattern rely on that; look-ups must not store a
    /// zero.
    /// </summary>
    readonly Dictionary<string, int> patternsCount = new();
    long tags;

    /// <summary>The option also accepts a piece without any of the colour.</summary>
    public static bool IsNoneColorAmount(ClothColorOption option) => option.compareType switch
    {
        CompareType.Greater => option.amount < 0,
        CompareType.Less => option.amount < 2,
        CompareType.Equals => option.amount < 1,
        _ => false,
    };

    /// <summary>The option asks nothing of the colours.</summary>
    public static bool IsSkipColorAmount(ClothColorOption option) =>
        option.color == ClothColor.Everything && IsNoneColorAmount(option);

    public static bool IsSkipTag(ClothTagOption option) =>
        option is { option: CompareOption.Any, tag: ClothTags.Everything };

    /// <summary>
    /// Names the garment by which a look suits the week, or else an example of what the week asks for.
    /// </summary>
    public static string Describe(IFashionWeekData week, CatLook look) =>
        new FashionConditionChecker().FindSuiting(look, week.FashionConditions ?? [])?.localizedName.value
        ?? brief.Format(week.ConditionText.value);

    /// <summary>The first piece that meets a dress code by itself; null if none does, or the look fails.</summary>
    public Item? FindSuiting(CatLook look, IReadOnlyList<FwCondition> conditions)
    {
        // The whole look comes first, so a piece that would do alone isn't named while the look
        // fails.
        if (!IsPassed(look, conditions)) return null;
        (string? Guid, CatLook Alone)[] pieces =
        [
            (look.Hat?.ClothItemGuid, new(isFake: false) { Hat = look.Hat }),
            (look.Scarf?.ClothItemGuid, new(isFake: false) { Scarf = look.Scarf }),
            (look.Sweater?.ClothItemGuid, new(isFake: false) { Sweater = look.Sweater }),
            .. (look.AccessoriesGuid ?? []).Select(static guid =>
                ((string?)guid, new CatLook(isFake: false) { AccessoriesGuid = [guid] })),
        ];
        // The order of the array decides between several pieces: hat, scarf, sweater, then
        // accessories. A code that asks for both a hat and a scarf is met by no piece alone; Find
        // then gives a default tuple, whose Guid is null.
        string? suiting = Array.Find(pieces, piece =>
            !string.IsNullOrEmpty(piece.Guid) && IsPassed(piece.Alone, conditions)).Guid;
        return _itemDB?.GetItemSafe(suiting);
    }

    /// <summary>The look meets at least one of the dress codes.</summary>
    public bool IsPassed(CatLook look, IEnumerable<FwCondition> conditions) =>
        conditions.Any(code => IsPassed(look, code.mainCondition, code.andConditions));

    /// <summary>
    /// The kinds named by the type option are joined by "or" for CompareOption.Any, and by "and"
    /// for other options. If none of the four kinds is named, All over an empty array is true, so
    /// only the additional conditions can fail the look; the length test keeps Any from turning
    /// that into false.
    /// </summary>
    public bool IsPassed(CatLook look, FashionConditionData condition, FashionConditionData[]? andConditions)
    {
        if (!AndConditionsPassed(look, andConditions)) return false;
        FashionClothesType[] kinds =
        [
            FashionClothesType.Hat, FashionClothesType.Scarf, FashionClothesType.Sweater, FashionClothesType.Accessory,
        ];
        var named = Array.FindAll(kinds, kind => condition.typeOption.type.HasFlag(kind));
        return named.Length > 0 && condition.typeOption.option == CompareOption.Any
            ? named.Any(Passes) : named.All(Passes);

        bool Passes(FashionClothesType kind) => kind switch
        {
            FashionClothesType.Hat => ClothPassed(look.Hat, condition),
            FashionClothesType.Scarf => ClothPassed(look.Scarf, condition),
            FashionClothesType.Sweater => ClothPassed(look.Sweater, condition),
            _ => AccessoriesPassed(look.AccessoriesGuid ?? [], condition),
        };
    }

    /// <summary>
    /// Each condition must hold for the same look; null or an empty array passes. Handing on null
    /// ends the recursion after one level.
    /// </summary>
    public bool AndConditionsPassed(CatLook look, FashionConditionData[]? andConditions) =>
        (andConditions ?? []).All(condition => IsPassed(look, condition, null));

    bool ClothPassed(CatCloth? cloth, FashionConditionData condition)
    {
        // A missing garment fails even where the colour option would accept none of the colour.
        if (cloth == null) return false;
        Clear();
        CountItem(cloth.ClothItemGuid);
        // Counts add up over the item and its layers: a red item with one layer of two yarns that
        // map to red gives red a count of 3.
        foreach (var layer in cloth.Layers)
        {
            if (!string.IsNullOrEmpty(layer.PatternGuid)) CountPattern(layer.PatternGuid);
            foreach (var yarn in layer.Colors) CountColors(Types.ToClothColor(yarn));
        }
        return CountedPassed(condition);
    }

    bool AccessoriesPassed(string[] accessories, FashionConditionData condition)
    {
        // Without accessories, a tag option of Any passes only if a particular colour is named,
        // its amount allows none, and no tag is asked for. With other tag options the empty
        // tallies are judged as usual.
        var (colors, tag) = (condition.colorOption, condition.tagOption);
        if (accessories.Length == 0 && tag.option == CompareOption.Any)
            return colors.color != ClothColor.Everything && IsNoneColorAmount(colors) && IsSkipTag(tag);
        Clear();
        // The accessories share one tally, so a red one and a blue one make two colours and fail a
        // code that wants exactly one.
        foreach (string guid in accessories) CountItem(guid);
        return CountedPassed(condition);
    }

    void Clear()
    {
        tags = 0;
        colorsCount.Clear();
        patternsCount.Clear();
    }

    void CountItem(string? guid)
    {
        // An empty GUID or an unknown item adds nothing and isn't an error.
        if (string.IsNullOrEmpty(guid) || _itemDB?.GetItem(guid) is not { } item) return;
        tags |= item.longClothTag;
        CountColors(item.clothColor);
    }

    /// <summary>A yarn of a rare colour counts as that colour, a print as a pattern.</summary>
    void CountPattern(string guid)
    {
        if (!GuidHelper.IsColorPattern(guid)) patternsCount[guid] = patternsCount.GetValueOrDefault(guid) + 1;
        else foreach (var color in GuidHelper.GetClothColorsFromGuid(guid)) CountColors(color);
    }

    /// <summary>
    /// A value may combine several colours, and each of them gains one: Pink with Purple raises
    /// both counts. None raises nothing.
    /// </summary>
    void CountColors(ClothColor colors)
    {
        foreach (var color in allClothColors)
            if ((colors & color) != 0) colorsCount[color] = colorsCount.GetValueOrDefault(color) + 1;
    }

    /// <summary>
    /// The single &amp; evaluates both sides, so an unsupported colour option throws even when the
    /// tags have failed already. The skip arm stands first, so an option that asks nothing passes
    /// whatever its compare option is.
    /// </summary>
    bool CountedPassed(FashionConditionData condition) => TagsPassed(condition.tagOption) & condition.colorOption switch
    {
        var nothing when IsSkipColorAmount(nothing) => true,
        { option: CompareOption.All } all => AllColorsPassed(all) && AllPatternsPassed(all),
        { option: CompareOption.Any } any => AnyColorPassed(any) || AnyPatternPassed(any),
        var other => throw Unsupported(other.option),
    };

    bool TagsPassed(ClothTagOption wanted)
    {
        // Any needs one tag in common, or a counted pattern if Patterned is wanted. All refuses
        // tags outside the wanted ones, but leaves Patterned out of that test and takes it from
        // the counted patterns.
        bool wantsPattern = (wanted.tag & ClothTags.Patterned) != 0, hasPattern = patternsCount.Count > 0;
        return wanted.option switch
        {
            CompareOption.Any => IsSkipTag(wanted) || (wanted.tag & tags) != 0 || (wantsPattern && hasPattern),
            CompareOption.All => (tags & ~ClothTags.Patterned & ~wanted.tag) == 0 && (hasPattern || !wantsPattern),
            _ => throw Unsupported(wanted.option),
        };
    }

    bool AnyColorPassed(ClothColorOption wanted) => wanted.compareType == CompareType.All
        ? IsOneColor(wanted)
        : Asked(wanted).Any(color => IsCountPassed(colorsCount.GetValueOrDefault(color), wanted));

    bool AnyPatternPassed(ClothColorOption wanted) => wanted.compareType == CompareType.All
        ? IsOnePattern(wanted)
        : (wanted.patterns ?? []).Any(pattern => IsCountPassed(patternsCount.GetValueOrDefault(pattern), wanted));

    bool AllColorsPassed(ClothColorOption wanted)
    {
        // With no colour named, the decision is left to AllPatternsPassed; without patterns
        // either, the code fails.
        if (wanted.color == ClothColor.None) return wanted.patterns is { Length: > 0 };
        if (wanted.compareType == CompareType.All) return IsOneColor(wanted);
        // Nothing has every colour that there is.
        return wanted.color != ClothColor.Everything
            && Asked(wanted).All(color => Compare(colorsCount.GetValueOrDefault(color), wanted));
    }

    bool AllPatternsPassed(ClothColorOption wanted) =>
        wanted.patterns is null or [] ? wanted.color != ClothColor.None
        : wanted.compareType == CompareType.All ? IsOnePattern(wanted)
        : wanted.patterns.All(pattern => IsCountPassed(patternsCount.GetValueOrDefault(pattern), wanted));

    static IEnumerable<ClothColor> Asked(ClothColorOption wanted) =>
        allClothColors.Where(color => (wanted.color & color) != 0);

    /// <summary>
    /// Wanting red or blue accepts a piece that is only red, but not one with both. The count is
    /// tested first, so First never meets an empty dictionary.
    /// </summary>
    bool IsOneColor(ClothColorOption wanted) =>
        colorsCount.Count == 1 && (colorsCount.Keys.First() & wanted.color) != 0;

    bool IsOnePattern(ClothColorOption wanted) =>
        patternsCount.Count == 1 && wanted.patterns?.Contains(patternsCount.Keys.First()) == true;

    /// <summary>
    /// Zero is judged by IsNoneColorAmount instead of by comparison: Less with an amount of 3
    /// accepts counts of 1 and 2, but not 0.
    /// </summary>
    static bool IsCountPassed(int count, ClothColorOption wanted) =>
        count > 0 ? Compare(count, wanted) : IsNoneColorAmount(wanted);

    /// <summary>
    /// CompareType.All never arrives here, since the callers handle it before; what remains besides
    /// Greater and Less means equality.
    /// </summary>
    static bool Compare(int count, ClothColorOption wanted) => wanted.compareType switch
    {
        CompareType.Greater => count > wanted.amount,
        CompareType.Less => count < wanted.amount,
        _ => count == wanted.amount,
    };

    static NotSupportedException Unsupported(CompareOption option) =>
        new($"{nameof(CompareOption)} {option} is not supported yet.");
}
