/*
 * Checks the maker of random looks and the checker that tells whether a look meets a dress code.
 * Wish builds one condition, and Code joins a main one with further ones. The maker's looks are
 * handed to FashionConditionChecker, so the first test relies on the checker, which is tested on
 * fixed looks further down. As the maker works by chance, most of its tests make twenty or thirty
 * looks and leave room for luck.
 */
using Purlpaws.Tags;
using static Purlpaws.ClothColor;
using static Purlpaws.FashionClothesType;

namespace Purlpaws.Tests.Meta;

public sealed class CatLookMakerTests : GarmentTest
{
    /// <summary>
    /// The codes are functions, so each is built inside its test, where Wish looks up pattern items
    /// by name; the theory itself needs the keys alone.
    /// </summary>
    static readonly Dictionary<string, Func<FwCondition>> codes = new()
    {
        ["a red hat"] = static () => Code(Wish(Hat, Red)),
        ["two layers of blue"] = static () => Code(Wish(Sweater | Scarf, Blue, amount: 1)),
        ["red and yellow"] = static () => Code(Wish(Sweater, Red | Yellow, colors: CompareOption.All)),
        ["one colour only"] = static () => Code(Wish(Sweater, Purple, CompareType.All, 3)),
        ["no green"] = static () => Code(Wish(Scarf, Green, CompareType.Equals, colors: CompareOption.All)),
        ["a rare yarn"] = static () => Code(Wish(Scarf, Black)),
        ["hearts"] = static () => Code(Wish(Hat, ClothColor.None, pattern: "pattern_hearts")),
        ["any print"] = static () => Code(Wish(Sweater, Everything, amount: -1, tag: ClothTags.Patterned)),
        ["glasses"] = static () => Code(Wish(Accessory, Everything, amount: -1, tag: ClothTags.Glasses)),
        ["pink hat, cosy scarf"] = static () =>
            Code(Wish(Hat, Pink), Wish(Scarf, Everything, amount: -1, tag: ClothTags.Cozy)),
    };

    public static TheoryData<string> Codes => [.. codes.Keys];

    [Theory]
    [MemberData(nameof(Codes))]
    public void Made_up_looks_meet_their_dress_code_are_valid_and_differ(string code)
    {
        FwCondition[] week = [codes[code]()];
        // A copy of what is held before the making; the last check demands that the same is held
        // afterwards, so the maker must release what it loads.
        string[] held = [.. Assets.Held];
        var looks = Helpers.RandomList(20, () => Done(CatLookMaker.Create(week, "their text", default, isDog: false))!);

        Assert.All(looks, look =>
        {
            Assert.True(new FashionConditionChecker().IsPassed(look, week));
            // ToString of a made-up look gives the text passed to Create. Its real content comes
            // from ToStringIgnoringFake, and that is what must parse and validate.
            Assert.True(CatLook.ParseFrom(look.ToStringIgnoringFake()).Validate());
            Assert.True(GuidHelper.IsCat(look.CatGuid!));
            Assert.Matches("^[1-9a-f]{12}$", look.UserId);
            Assert.Equal("their text", look.ToString());
        });
        // A few of the twenty may turn out alike by chance, but at least 15 must differ.
        Assert.InRange(looks.Select(static look => look.ToJsonDto(Items)).Distinct().Count(), 15, 20);
        Assert.Equal(held, Assets.Held);
    }

    [Fact]
    public void Where_any_colour_will_do_a_look_keeps_to_three()
    {
        FwCondition[] week = [Code(Wish(Sweater, Everything, amount: -1, tag: ClothTags.Cozy))];
        var looks = Helpers.RandomList(20, () => Done(CatLookMaker.Create(week, default, isDog: false))!);
        // Layers count as the same if pattern and first colour agree. At most three such pairs may
        // occur over hat, scarf and sweater together.
        Assert.All(looks, static look => Assert.InRange(new[] { look.Hat!, look.Scarf!, look.Sweater! }
            .SelectMany(static cloth => cloth.Layers).DistinctBy(static layer => (layer.PatternGuid, layer.Colors[0]))
            .Count(), 0, 3));
    }

    [Fact]
    public void Where_no_print_is_asked_for_most_looks_have_something_bought_or_plain()
    {
        FwCondition[] week = [Code(Wish(Sweater, Red))];
        var looks = Helpers.RandomList(30, () => Done(CatLookMaker.Create(week, default, isDog: false))!);
        // One look in thirty whose layers all lack a pattern is enough here.
        Assert.Contains(looks, static look => new[] { look.Hat!, look.Scarf!, look.Sweater! }
            .All(static cloth => cloth.Layers.All(static layer => string.IsNullOrEmpty(layer.PatternGuid))));
    }

    [Fact]
    public void A_dress_code_that_nothing_meets_still_gives_a_look()
    {
        // The code asks for more than seven red layers on a hat. The maker reports the error and
        // still returns a look, valid and with a dog as asked.
        ExpectError("Failed to find CatLook that fits all conditions");
        var look = Done(CatLookMaker.Create([Code(Wish(Hat, Red, amount: 7))], default, isDog: true))!;
        Assert.True(look.Validate() && GuidHelper.IsDog(look.CatGuid!));
    }

    [Fact]
    public void The_checker_counts_layers_tags_and_prints()
    {
        // The cases below fix the rules. Greater is strict: the red jumper passes with amount 1
        // and fails with 2. Without a hat, Hat | Scarf passes if any piece will do and fails if
        // all must match. Less than 1 red layer means none. The jumper's pattern does not count as
        // Patterned, the scarf's does. With type None the condition passes even for a colour the
        // look lacks.
        var look = new CatLook("", Named("cat_red").guid, "", [], null,
            Knitted("jumper_sunday_stripes", ChipColor.Red, "pattern_bordeaux"),
            Knitted("scarf_opinions", ChipColor.Blue, "pattern_hearts"));
        (FashionConditionData Wish, bool Passes)[] cases =
        [
            (Wish(Sweater, Red, amount: 1), true),
            (Wish(Sweater, Red, amount: 2), false),
            (Wish(Hat | Scarf, Blue), true),
            (Wish(Hat | Scarf, Blue, pieces: CompareOption.All), false),
            (Wish(Sweater, Red, CompareType.All), true),
            (Wish(Scarf, Blue | Red, colors: CompareOption.All), false),
            (Wish(Scarf, Blue, tag: ClothTags.Patterned), true),
            (Wish(Sweater, Red, tag: ClothTags.Patterned), false),
            (Wish(Scarf, ClothColor.None, pattern: "pattern_aqua"), false),
            (Wish(Accessory, Red, CompareType.Less, 1), true),
            (Wish(Accessory, Everything, CompareType.Less, 1), false),
            (Wish(FashionClothesType.None, Green), true),
            (Wish(Sweater, Red, CompareType.Less, 1), false),
            (Wish(Sweater, Blue, CompareType.Less, 1), true),
            (Wish(Sweater, Blue, CompareType.All), false),
            (Wish(Sweater, Red, CompareType.All, colors: CompareOption.All), true),
            (Wish(Scarf, ClothColor.None, CompareType.All, pattern: "pattern_hearts"), true),
            (Wish(Scarf, ClothColor.None, CompareType.All, pattern: "pattern_aqua"), false),
        ];
        Assert.Equal(cases.Select(static it => it.Passes),
            cases.Select(it => new FashionConditionChecker().IsPassed(look, [Code(it.Wish)])));
    }

    [Fact]
    public void The_garment_that_suits_a_week_is_found()
    {
        var look = new CatLook("", Named("cat_red").guid, "", [], Knitted("hat_beret", ChipColor.Red),
            Knitted("jumper_sunday_stripes", ChipColor.Red, "pattern_hearts"), null);
        // The red hat fails the first code and the jumper's hearts meet the second, so the jumper
        // is found only while that second code is in the list.
        var (blueHat, anyPrint) = (Code(Wish(Hat, Blue)),
            Code(Wish(Hat | Sweater, Everything, amount: -1, tag: ClothTags.Patterned)));
        var checker = new FashionConditionChecker();
        Assert.Equal("jumper_sunday_stripes", checker.FindSuiting(look, [blueHat, anyPrint])?.name);
        Assert.Null(checker.FindSuiting(look, [blueHat]));

        // The hat alone would do, but the pet has a rose on.
        look.AccessoriesGuid = [Named("accessory_rose").guid];
        Assert.Null(checker.FindSuiting(look, [Code(Wish(Accessory, Red, CompareType.Less, 1))]));
    }

    static FwCondition Code(FashionConditionData main, params FashionConditionData[] further) =>
        new() { mainCondition = main, andConditions = further };

    /// <summary>
    /// By default one matching layer is enough, as the count must be greater than 0. With amount -1
    /// even a count of 0 passes, which leaves the tag to decide.
    /// </summary>
    static FashionConditionData Wish(FashionClothesType type, ClothColor color,
        CompareType compare = CompareType.Greater, int amount = 0, long tag = ClothTags.Everything,
        string? pattern = null, CompareOption colors = CompareOption.Any,
        CompareOption pieces = CompareOption.Any) => new()
        {
            typeOption = new() { type = type, option = pieces },
            tagOption = new() { tag = tag },
            colorOption = new()
            {
                color = color,
                compareType = compare,
                amount = amount,
                option = colors,
                patterns = pattern == null ? [] : [Named(pattern).guid],
            },
        };
}
