/*
 * Holds the fixed GUIDs and answers questions about them: which item is a currency, booster, cat
 * or dog, which cats belong to a dog, and which colours a pattern stands for. The colour questions
 * all go through the table allColorPatterns, and the questions about cats and dogs through the
 * lists below it. GUIDs are compared as exact text, so case and hyphens count. Only the currency
 * look-ups depend on a running service, the inventory; the rest works at any time.
 */
namespace Purlpaws;

/// <summary>Things that the code knows by GUID; content/items/fixed-guids.csv gives them to the tables' rows.</summary>
public static class GuidHelper
{
    public const string CoinsGUID = "5936bacc-2c97-40d1-bc66-72be32ebac86";
    public const string GemsGUID = "45367422-a8e0-4ab7-9712-0b082e64a17c";
    public const string COUPON_GUID = "c38357bf-fd81-494b-9006-f5390bf98a30";

    public const string PinBoosterGUID = "f378d132-872d-4238-b5f6-fd8dd82d7c3f";
    public const string MulticolorBoosterGUID = "5148d2df-85e7-4505-8b76-13c2e156b71a";
    public const string PawBoosterGUID = "eb325a20-4c7a-4487-afe4-85d090fb0bae";

    public const string WingsGuid = "6645442e-edd5-438d-9e53-00ac15ee098b";

    /// <summary>The package whose price is that of one missing coil.</summary>
    public const string YarnRefillPackageId = "652b9c36-e738-4efe-860a-8c116461aa02";

    // What the win and lose screens show of two goals.
    public const string DUCK_ASSET_GUID = "de71ee31-53dd-4643-8129-891a79206c31";
    public const string HIDDEN_OBJECT_ASSET_GUID = "1c0a9481-fda1-4321-992e-f059dfa022db";

    public const string CORGI_DOG_GUID = "d1e52070-971d-462e-9494-8647885737af";
    public const string WHITE_DOG_GUID = "778ddc55-39f7-4529-80e6-b6538befa768";
    public const string SHEPARD_DOG_GUID = "bcf45eff-67a3-47ce-870c-7f29e209e383";
    public const string BLACK_CAT_GUID = "4640cf86-9048-4c95-bccb-1cdfdc4876d5";
    public const string BLACK_WHITE_CAT_GUID = "3cecb611-e827-4aff-9517-4084986ef419";
    public const string BRIT_CAT_GUID = "fc87ad8b-8cef-448a-af77-c794994b039c";
    public const string CAT_RED_GUID = "e85870ac-a8d6-425e-8370-c792d2336be9";
    public const string WHITE_CAT_GUID = "44bcbea2-cb0e-4586-b127-28de495e0e71";
    public const string EXOT_CAT_GUID = "804f94ad-ab1b-48f7-8a0b-da9ea4a45e97";
    public const string REX_CAT_GUID = "3c4348da-caab-4334-8582-e115f5318fd7";
    public const string SYAM_CAT_GUID = "78fa196f-c30a-415d-b90a-097bb01358ab";
    public const string TABBY_CAT_GUID = "ff987ab3-4080-436d-8cc2-fd9c67387e10";
    /// <summary>
    /// The same value under a second name, so either may be used in a comparison.
    /// </summary>
    public const string CatTabbyGuid = TABBY_CAT_GUID;

    // Printed patterns.
    public const string HEART_PATTERN_GUID = "a10e8de2-814e-40da-b5cf-ed28a4a3f26f";
    public const string AQUA_PATTERN_GUID = "ed37abb1-5978-4679-81ef-13e7ca5ca588";
    public const string GREENDOTS_PATTERN_GUID = "92776e4d-6c00-401f-83bd-e3e0e12d321a";

    // Patterns of one colour.
    public const string BlackPatternGuid = "ee0ee3a8-0229-471d-b8d0-41e9e97068ca";
    public const string WhitePatternGuid = "49c4ec73-5311-41c1-84fb-be31f44fd4d7";
    public const string SunsetPatternGuid = "b255c6fd-6639-453f-b517-ba6002e64107";
    public const string GreyPatternGuid = "d703c067-76ab-4cda-9f88-30afa48a40a7";
    public const string CyanPatternGuid = "6fd42bcb-8adf-490a-828a-c57343788d41";
    public const string LightPinkPatternGuid = "ef2d847d-1bd7-48a7-a0b8-f8592b3be78b";
    public const string BrownPatternGuid = "a22ff8bb-f292-42a3-ae1b-f3cb673d9f1b";
    public const string FuchsiaPatternGuid = "cdbab115-44cc-470e-b67e-8ac399f81386";
    public const string ShamrockPatternGuid = "0fcbbb8b-bc5d-4bd3-9c4b-38ac9f5ff402";
    public const string LightCyanPatternGuid = "f4af687f-4214-406b-9e15-949db0a49566";
    public const string BordeauxPatternGuid = "ecec5347-6cab-4ac8-a5a9-8f20265c9cae";
    public const string MilitaryPatternGuid = "9cb0dbfa-c15a-4665-a150-7d38304f62c9";
    public const string LavenderPatternGuid = "cf5efbbb-40ce-4603-a3b0-4483d7aad2d4";
    public const string CoralPatternGuid = "8c495e8d-f620-450f-8244-cb6edc1c10d2";
    public const string UltramarinePatternGuid = "58b260c3-8d33-4dfb-8565-d6c0d077f82a";
    public const string SkyBluePatternGuid = "57d13724-ecce-400f-b914-29f36985b37d";
    public const string IndigoPatternGuid = "14682adb-2522-4773-bb78-e417152c7ef4";
    public const string PeachPatternGuid = "b68c3ecb-42a4-4a53-8a45-b0f2c5c45aca";
    public const string TerracottaPatternGuid = "5df7d929-cc68-4fd7-a1db-5beffef82ed0";
    public const string RichMaroonPatternGuid = "b675a745-98c3-48af-8342-fda7423f0b24";
    public const string CharcoalBlackPatternGuid = "45dd346b-27e4-444c-90a2-9d82e35d96fb";
    public const string GoldenOchrePatternGuid = "66555f75-1d1d-4a02-b882-2651ed732107";

    /// <summary>
    /// The order of rows matters, because GetGuidFromClothColor takes the first row that shares a
    /// colour. Green gives the Shamrock pattern, which lists Green second, and not the later
    /// Military one; Blue gives LightCyan and not SkyBlue. Each row needs at least one colour, and
    /// None must not come first, or IsColorPattern would fail or deny the row. The printed patterns
    /// are left out on purpose of that test: FashionConditionChecker counts what is missing here as
    /// a pattern.
    /// </summary>
    public static readonly IReadOnlyList<(string Guid, ClothColor[] Colors)> allColorPatterns =
    [
        (BlackPatternGuid, [ClothColor.Black]),
        (WhitePatternGuid, [ClothColor.White]),
        (SunsetPatternGuid, [ClothColor.Sunset]),
        (GreyPatternGuid, [ClothColor.Grey]),
        (CyanPatternGuid, [ClothColor.Cyan]),
        (LightPinkPatternGuid, [ClothColor.LightPink]),
        (BrownPatternGuid, [ClothColor.Brown]),
        (FuchsiaPatternGuid, [ClothColor.Fuchsia]),
        (ShamrockPatternGuid, [ClothColor.Shamrock, ClothColor.Green]),
        (LightCyanPatternGuid, [ClothColor.Blue, ClothColor.Green]),
        (BordeauxPatternGuid, [ClothColor.Red]),
        (MilitaryPatternGuid, [ClothColor.Green]),
        (LavenderPatternGuid, [ClothColor.Purple]),
        (CoralPatternGuid, [ClothColor.Sunset]),
        (UltramarinePatternGuid, [ClothColor.DarkBlue]),
        (SkyBluePatternGuid, [ClothColor.Blue]),
        (IndigoPatternGuid, [ClothColor.Purple]),
        (PeachPatternGuid, [ClothColor.Pink]),
        (TerracottaPatternGuid, [ClothColor.Brown]),
        (RichMaroonPatternGuid, [ClothColor.Pink, ClothColor.Purple]),
        (CharcoalBlackPatternGuid, [ClothColor.Black]),
        (GoldenOchrePatternGuid, [ClothColor.Yellow, ClothColor.Brown]),
    ];

    /// <summary>
    /// The answer for a GUID that isn't in the table. One shared array serves all callers, so none
    /// may write to it.
    /// </summary>
    public static readonly ClothColor[] noneColorArray = [ClothColor.None];

    /// <summary>
    /// IsDog and GetDogForCat use this list. A new dog also needs a case in GetCatGroupForDog, or
    /// no cat would lead to it.
    /// </summary>
    public static readonly IReadOnlyList<string> DOGS_GUIDS = [CORGI_DOG_GUID, WHITE_DOG_GUID, SHEPARD_DOG_GUID];

    /// <summary>
    /// Each of these cats stands in exactly one of the three groups below, so GetDogForCat finds
    /// one dog for each. A cat that is added here without a group would get null there.
    /// </summary>
    public static readonly IReadOnlyList<string> CATS_GUIDS =
    [
        BLACK_CAT_GUID, BLACK_WHITE_CAT_GUID, BRIT_CAT_GUID, CAT_RED_GUID, WHITE_CAT_GUID,
        EXOT_CAT_GUID, REX_CAT_GUID, SYAM_CAT_GUID, TABBY_CAT_GUID,
    ];

    // Each dog stands for three cats.
    public static readonly IReadOnlyList<string>
        CORGI_GROUP_CATS = [TABBY_CAT_GUID, BRIT_CAT_GUID, CAT_RED_GUID],
        WHITE_DOG_GROUP_CATS = [BLACK_WHITE_CAT_GUID, WHITE_CAT_GUID, EXOT_CAT_GUID],
        SHEPARD_GROUP_CATS = [BLACK_CAT_GUID, REX_CAT_GUID, SYAM_CAT_GUID];

    /// <summary>Items of offers that have ended; so far there are none.</summary>
    public static readonly IReadOnlyList<string> OutDateOfferItems = [];

    // What the inventory pays with; null until it is initialized.
    public static string? GetGemsGuid => Core.Get<Inventory>()?.GetCurrencyItem(PriceType.Diamonds)?.baseGUID;
    /// <summary>
    /// Asked anew at each call and not kept, so the answer appears as soon as the inventory can
    /// give it.
    /// </summary>
    public static string? GetCoinsGuid => Core.Get<Inventory>()?.GetCurrencyItem(PriceType.Coins)?.baseGUID;

    /// <summary>
    /// Coins and gems are recognised by what the inventory pays with, not by the constants above.
    /// While the inventory gives null for them, only the coupon matches.
    /// </summary>
    public static bool IsCurrency(string guid) => guid == GetGemsGuid || guid == GetCoinsGuid || guid == COUPON_GUID;
    /// <summary>
    /// Null is simply no booster; IsDog and IsCat treat it alike.
    /// </summary>
    public static bool IsBooster(string? guid) => guid is MulticolorBoosterGUID or PawBoosterGUID or PinBoosterGUID;
    public static bool IsDog(string? guid) => DOGS_GUIDS.Contains(guid);
    public static bool IsCat(string? guid) => CATS_GUIDS.Contains(guid);

    /// <summary>
    /// Null for anything but the three dogs, cats included. The patterns of the switch have to be
    /// constants, which is why the GUIDs can't become readonly fields.
    /// </summary>
    public static IReadOnlyList<string>? GetCatGroupForDog(string? dogGuid) => dogGuid switch
    {
        CORGI_DOG_GUID => CORGI_GROUP_CATS,
        WHITE_DOG_GUID => WHITE_DOG_GROUP_CATS,
        SHEPARD_DOG_GUID => SHEPARD_GROUP_CATS,
        _ => null,
    };

    /// <summary>
    /// Searches the groups in the order of DOGS_GUIDS: the Rex cat is in neither of the first two,
    /// so the answer is the shepherd. Null for an unknown GUID or null.
    /// </summary>
    public static string? GetDogForCat(string? catGuid) =>
        DOGS_GUIDS.FirstOrDefault(dog => GetCatGroupForDog(dog)?.Contains(catGuid) == true);

    /// <summary>
    /// Without a match FirstOrDefault gives a default tuple, whose Colors is null, and the shared
    /// None array steps in. So the result is never null or empty. For a match it is the table's own
    /// array, which callers must leave unchanged: RichMaroon gives Pink and Purple.
    /// </summary>
    public static ClothColor[] GetClothColorsFromGuid(string? guid) =>
        allColorPatterns.FirstOrDefault(pattern => pattern.Guid == guid).Colors ?? noneColorArray;

    /// <summary>
    /// Reading the first element needs no check, as there is always one. The heart pattern isn't in
    /// the table, gets None and is therefore no colour pattern.
    /// </summary>
    public static bool IsColorPattern(string? guid) => GetClothColorsFromGuid(guid)[0] != ClothColor.None;

    /// <summary>The first pattern that has one of those colours; empty if none has.</summary>
    public static string GetGuidFromClothColor(ClothColor colors) =>
        allColorPatterns.FirstOrDefault(pattern => pattern.Colors.Any(color => (color & colors) != 0)).Guid ?? "";
}
