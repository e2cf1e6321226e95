using Purlpaws.Tags;

namespace Purlpaws;

/// <summary>
/// Dresses the local backend's made-up entrants, and judges every look. It knows clothes from the tables alone, as the
/// backend touches nothing of the running game. The game's own made-up looks come from <see cref="CatLookMaker"/>,
/// which has other chances for colours and prints.
/// </summary>
sealed class ContestTailor
{
    const int Tries = 40, UserIdLength = 12;
    const float PrintChance = 0.1f;

    static readonly CharacterSlotType[] places =
        [CharacterSlotType.Head, CharacterSlotType.Neck, CharacterSlotType.Chest, CharacterSlotType.Accessory];

    readonly ILookup<CharacterSlotType, Item> garments;
    readonly string[] pets, prints;
    readonly CatLookItemsMap numbers;
    readonly FashionConditionChecker checker;
    readonly IFashionWeekData? week;
    readonly IReadOnlyList<FwCondition> codes;

    /// <param name="week">Null for one that the designers don't know: there anything goes.</param>
    public ContestTailor(IFashionWeekData? week)
    {
        this.week = week;
        codes = week?.FashionConditions ?? [];
        var tables = new Tables();
        var items = new ItemDB();
        items.Load(ItemTables.Read(tables).ConvertAll(static entry => new ItemAsset { item = entry.Item }));
        checker = new FashionConditionChecker(items);
        numbers = new CatLookItemsMap(LookNumbers.Read(tables));

        var allowed = tables.Read(CatLookMakerWhitelist.File, static file =>
        {
            file.Has("_blackList");
            return file.Rows("_whiteList", static row => row.GuidOf("name", "item"));
        }).SelectMany(static guids => guids).Select(items.GetItemSafe).OfType<Item>().ToList();
        garments = allowed.Where(item => places.Contains(item.charSlotType)).ToLookup(static item => item.charSlotType);
        pets = GuidsOf(ItemTag.CatItem);
        prints = Array.FindAll(GuidsOf(ItemTag.PatternItem), static guid => !GuidHelper.IsColorPattern(guid));

        string[] GuidsOf(ItemTag tag) =>
            [.. allowed.Where(item => item.itemTag == tag).Select(static item => item.guid)];
    }

    /// <summary>
    /// How well a look is liked, from 0 to 1: half for the dress codes that it meets, half for a pet that is dressed
    /// from head to toe.
    /// </summary>
    /// <exception cref="FormatException">The text is no look.</exception>
    public (string Owner, float Appeal) Judge(string look)
    {
        var read = CatLook.Parse(look, numbers);
        return (read.UserId ?? "", Judge(read));
    }

    /// <summary>
    /// Makes up a look, for a pet without a name yet. The same state of the random source gives the same look.
    /// </summary>
    public (CatLook Look, float Appeal) MakeUp(RandomSource luck)
    {
        // Some come as they are, others have stood before the mirror for hours.
        float care = luck.Range(0.3f, 1);
        var look = Dress(luck, care);
        for (int i = 0; i < Tries && codes.Count > 0 && !checker.IsPassed(look, codes); i++) look = Dress(luck, care);
        if (codes.Count > 0 && !checker.IsPassed(look, codes)) WearTheWeeksGarment(look);
        return (look, Judge(look));
    }

    public string Write(CatLook look)
    {
        look.FillDto(numbers);
        return look.ToStringIgnoringFake();
    }

    float Judge(CatLook look)
    {
        bool[] worn =
        [
            look.Hat is { IsEmpty: false }, look.Scarf is { IsEmpty: false }, look.Sweater is { IsEmpty: false },
            look.AccessoriesGuid is { Length: > 0 },
        ];
        float met = codes.Count == 0 ? 1 : (float)codes.Count(code => checker.IsPassed(look, [code])) / codes.Count;
        return (met + (float)worn.Count(static isWorn => isWorn) / worn.Length) / 2;
    }

    /// <summary>Dresses a made-up pet for one of the week's dress codes, and leaves the rest to chance.</summary>
    CatLook Dress(RandomSource luck, float care)
    {
        var scheme = CatLookMaker.SplitColors(Pick(CatLookMaker.Taste.schemes, luck));
        var code = codes.Count == 0 ? new() : Pick(codes, luck);
        var wish = code.mainCondition;
        // A code for several colours has a condition for each, and any shade of it will do.
        var asked = wish.colorOption.color == ClothColor.Everything ? [] : code.andConditions.Prepend(wish)
            .Select(static one => CatLookMaker.SplitColors(one.colorOption.color))
            .Where(static shades => shades.Count > 0).Select(shades => Pick(shades, luck)).ToList();
        return new CatLook(isFake: false)
        {
            UserId = string.Concat(Enumerable.Range(0, UserIdLength).Select(_ => $"{luck.Range(1, 16):x}")),
            CatGuid = Pick(pets, luck),
            Hat = Garment(CharacterSlotType.Head, FashionClothesType.Hat),
            Scarf = Garment(CharacterSlotType.Neck, FashionClothesType.Scarf),
            Sweater = Garment(CharacterSlotType.Chest, FashionClothesType.Sweater),
            AccessoriesGuid = Garment(CharacterSlotType.Accessory, FashionClothesType.Accessory) is { } trinket
                ? [trinket.ClothItemGuid!] : [],
        };

        CatCloth? Garment(CharacterSlotType place, FashionClothesType kind)
        {
            if (luck.Next() > care) return null;
            var item = Pick([.. garments[place]], luck);
            bool isWished = wish.typeOption.type.HasFlag(kind);
            int first = luck.Range(0, asked.Count + 1);
            return new CatCloth
            {
                ClothItemGuid = item.guid,
                Patterns = item.itemTag != ItemTag.KnittingItem ? null
                    : [.. item.knittingSettings.values.Select((_, layer) => Layer(layer, isWished, first))],
            };
        }

        CatClothPattern Layer(int layer, bool isWished, int first)
        {
            if (isWished && layer < asked.Count) return Dyed(asked[(first + layer) % asked.Count]);
            bool isPrinted = isWished && layer == 0 && wish.tagOption.tag == ClothTags.Patterned;
            return isPrinted || luck.Next() < PrintChance ? new() { PatternGuid = Pick(prints, luck) }
                : Dyed(Pick(scheme, luck));
        }
    }

    /// <summary>A garment's yarn of that colour. A colour that no chip has comes as a pattern.</summary>
    static CatClothPattern Dyed(ClothColor color) => Types.ToChipColor(color) is not ChipColor.None and var yarn
        ? new() { Colors = [yarn] } : new() { PatternGuid = GuidHelper.GetGuidFromClothColor(color) };

    /// <summary>Puts on the garment that meets the week's dress code by itself.</summary>
    void WearTheWeeksGarment(CatLook look)
    {
        var cloth = week!.ConditionCloth!;
        bool Is(CharacterSlotType place) => garments[place].Any(item => item.guid == cloth.ClothItemGuid);
        if (Is(CharacterSlotType.Head)) look.Hat = cloth;
        else if (Is(CharacterSlotType.Neck)) look.Scarf = cloth;
        else look.Sweater = cloth;
    }

    static T Pick<T>(IReadOnlyList<T> all, RandomSource luck) => all[luck.Range(0, all.Count)];
}
