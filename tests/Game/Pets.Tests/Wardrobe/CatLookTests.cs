/*
 * Pins down the compact form of a pet's look: 88 bytes, or 80 with a shorter owner id, written as
 * Base64 text without padding. Most tests build a look through Dressed or the constructor, send it
 * through GetBytes, ToString and ParseFrom, and compare what comes back. Others check Validate,
 * the look made from saved data, and the number table behind the bytes, since a thing without a
 * number could not be told from an empty place. The last tests turn to what uses looks and
 * colours: the leader report, contest conditions and tag names.
 */
using System.Text;
using Purlpaws.Tags;

namespace Purlpaws.Tests.Meta;

public sealed class CatLookTests : GarmentTest
{
    /// <summary>
    /// Fills each part of a look, so that a shifted or lost field shows up in the comparisons. The
    /// arguments run owner, cat, name, accessories, hat, jumper, neck; two of the five accessory
    /// places are taken.
    /// </summary>
    static CatLook Dressed(string name = "Tom", string owner = "abc123") => new(owner, Named("cat_brit").guid, name,
        [Named("accessory_monocle").guid, Named("accessory_daisy").guid], Knitted("hat_beret", ChipColor.Purple),
        Knitted("jumper_sunday_stripes", "pattern_hearts", ChipColor.Blue), new InventoryItem(Named("neck_picnic")));

    /// <summary>
    /// The numbers are two bytes each, low byte first. A garment takes 14 bytes: its number, then
    /// three yarn places of four bytes, with the pattern in the first byte and the plain colour in
    /// the second. So the jumper 15 has pattern 1 in its first place and colour 3 in its second.
    /// Five accessories of two bytes, ten bytes of name and 24 of owner make 2 + 3 * 14 + 10 + 10 +
    /// 24 = 88.
    /// </summary>
    [Fact]
    public void A_look_has_the_bytes_that_other_games_read()
    {
        // Numbers of look-numbers.csv: if this fails after a change there, stored looks have changed their meaning.
        byte[] expected =
        [
            2, 0,
            13, 0, 0, 5, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,
            15, 0, 1, 0, 0, 0, 0, 3, 0, 0, 0, 0, 0, 0,
            25, 0, .. new byte[12],
            32, 0, 29, 0, .. new byte[6],
            .. "Tom"u8, .. new byte[7], .. "abc123"u8, .. new byte[18],
        ];
        Assert.Equal(expected, Dressed().GetBytes());
        // A look of nulls is 88 zero bytes, and 88 bytes take 118 Base64 letters once the two
        // padding signs are dropped.
        Assert.Equal(new string('A', 118), new CatLook(null, null, null, null, null, null, null).ToString());
    }

    [Theory]
    [InlineData(88, 118)]
    [InlineData(80, 107)]
    public void A_look_comes_back_from_its_bytes_and_its_text_unchanged(int size, int letters)
    {
        // Cutting to 80 bytes takes eight from the end of the owner's 24, so "abc123" still fits.
        // GetBytes has to give back the length that was read, not fill it up to 88.
        byte[] bytes = Dressed().GetBytes()[..size];
        string text = new CatLook(bytes).ToString()!;
        var read = CatLook.ParseFrom(text);

        Assert.Equal(letters, text.Length);
        Assert.Equal(bytes, read.GetBytes());
        Assert.Equal(("Tom", "abc123", Named("cat_brit").guid), (read.CatName, read.UserId, read.CatGuid));
        Assert.Equal(Dressed().AccessoriesGuid, read.AccessoriesGuid);
        Assert.Equal(Dressed().ToJsonDto(Items), read.ToJsonDto(Items));
        Assert.True(read.Validate());
    }

    /// <summary>
    /// Each character that is no plain letter, digit or space becomes one space, and spaces at the
    /// end are lost in reading while those at the start stay. In the third case ü and { give the
    /// two spaces before the 0.
    /// </summary>
    [Theory]
    [InlineData("Tom-Cat!", "Tom Cat")]
    [InlineData("Whiskerstonia", "Whiskersto")]
    [InlineData(" Mü{0}<b>", " M  0  b")]
    public void A_name_travels_as_ten_letters_digits_and_spaces(string given, string read)
    {
        Assert.Equal(read, CatLook.ParseFrom(Dressed(given).ToString()).CatName);
        // Just the start is compared, because the processed name may still carry the closing
        // spaces that reading drops.
        Assert.StartsWith(read, CatLook.ProcessCatNameChars(given));
        Assert.True(Dressed(given, "other").EqualsIgnoreNames(Dressed()));
    }

    /// <summary>
    /// These fail for different reasons: the first has signs outside Base64, five letters are a
    /// length that Base64 cannot have, and four letters hold three bytes, far fewer than a look
    /// needs.
    /// </summary>
    [Theory]
    [InlineData("not a look!")]
    [InlineData("AAAAA")]
    [InlineData("AAAA")]
    [InlineData("AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA"
        + "AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA")]
    public void A_text_that_is_no_look_gives_an_empty_one_that_keeps_the_text(string text)
    {
        ExpectError("A look cannot be read");
        var look = CatLook.ParseFrom(text);
        Assert.Equal((true, true, false, text), (look.IsFake, look.IsNaked, look.Validate(), look.ToString()));
        Assert.Equal("empty", CatLook.ParseFrom(null).ToString());
    }

    [Fact]
    public void No_bytes_and_no_text_make_a_look_throw()
    {
        AllowError("A look cannot be read", "Can't find item");
        // The fixed seed makes a failing round repeatable.
        var chance = new Random(5);
        for (int i = 0; i < 3000; i++)
        {
            // Small numbers name real things, in the wrong places.
            byte[] bytes =
                [.. Enumerable.Range(0, chance.Next(70, 100)).Select(_ => (byte)chance.Next(i % 2 == 0 ? 256 : 3))];
            // Looks come in by three ways: raw bytes, Base64 text, and text that is mostly not
            // Base64 at all.
            var look = i % 5 == 0 ? new CatLook(bytes)
                : CatLook.ParseFrom(i % 7 == 0 ? Encoding.Latin1.GetString(bytes) : Convert.ToBase64String(bytes));
            _ = (look.Validate(), look.IsNaked, look.ToLookString(), look.ToJsonDto(Items).ToPayload());
            Assert.True(look.EqualsIgnoreNames(look.AbSplitIfNecessary(showCats: false, showDogs: true)));
            // Bytes beyond the 88th are ignored, so a longer input that is accepted gives back
            // just its first 88.
            if (!look.IsFake) Assert.Equal(bytes.Take(88), look.GetBytes());
        }
    }

    [Fact]
    public void A_look_is_invalid_with_a_thing_in_the_wrong_place_or_a_garment_without_yarn()
    {
        string cat = Named("cat_red").guid;
        var beret = Knitted("hat_beret", ChipColor.Red);
        // In order: a hat as the cat, a hat at the neck, a hat as an accessory, a hat without
        // yarn, and a hat whose yarn is an item that is no yarn.
        CatLook[] wrong =
        [
            new("", beret.baseGUID, "", [], null, null, null),
            new("", cat, "", [], null, null, beret),
            new("", cat, "", [beret.baseGUID], null, null, null),
            new("", cat, "", [], Knitted("hat_beret"), null, null),
            new("", cat, "", [], Knitted("hat_beret", "coins"), null, null),
        ];
        Assert.All(wrong, static look => Assert.False(look.Validate()));
        // Wings go in the jumper's place and need no yarn, so the yarn rule does not hold for each
        // thing worn there.
        Assert.True(new CatLook("", cat, "", [""], beret, new InventoryItem(Named("wings")), null).Validate());
    }

    [Fact]
    public void The_players_look_is_what_the_pet_wears_and_analytics_gets_it_by_names()
    {
        var (inventory, saved) = (Core.Get<Inventory>()!, new CharacterData { currentCatGUID = Named("cat_red").guid });
        var jumper = Knitted("jumper_sunday_stripes", "pattern_hearts", ChipColor.DarkBlue);
        inventory.AddInventoryItem(jumper, 1, forceSave: false, null);
        inventory.GetOrCreateInventoryItemByGUID(saved.currentCatGUID)!.SetCustomData("CatName", "Kit");
        // Neither "sold" nor "lost" is in the inventory. Such entries must leave their place empty
        // without making the whole look a fake.
        saved.equippedItems = [new(CharacterSlotType.Head, "sold"), new(CharacterSlotType.Chest, jumper.referenceGUID)];
        saved.equippedAccessories = [new(CharacterSlotType.Accessory, "lost")];

        var look = new CatLook(saved, inventory);
        var named = look.ToJsonDto(Items);

        Assert.Equal(("Kit", false), (look.CatName, look.IsFake));
        Assert.Equal(new CatClothJsonDto("jumper_sunday_stripes", ["pattern_hearts", "DarkBlue", null]), named.sweater);
        Assert.Equal(new CatClothJsonDto(null, null), named.hat);
        Assert.Equal(new string?[5], named.accessories);
    }

    [Fact]
    public void Everything_that_can_be_in_a_look_has_a_number()
    {
        var map = CatLookItemsMap.Map;
        // A number of 0 means that the table has no entry. Patterns are looked up apart from cats
        // and wearable things, and other items are passed over. The names of the missing ones
        // appear in the failure message.
        Assert.Empty(Items.allItems.Where(item => item switch
        {
            { itemTag: ItemTag.PatternItem } => map.TransferPattern(item.guid) == 0,
            { itemTag: ItemTag.CatItem } or { charSlotType: not CharacterSlotType.None } =>
                map.TransferItem(item.guid) == 0,
            _ => false,
        }).Select(static item => $"items/look-numbers.csv lacks item/{item.name}"));
        Assert.All(Types.chipColors, yarn => Assert.Equal(yarn, map.TransferColor(map.TransferColor(yarn))));
    }

    [Fact]
    public void The_report_has_the_last_leader()
    {
        // The leader is kept in static state, so this line needs that none has been set before it.
        Assert.EndsWith("voting cat 3: \nlast leader cat: ", CatLookMemorizer.GetStrings());
        CatLookMemorizer.SetLastLeaderCat(Dressed());
        Assert.EndsWith($"last leader cat: {Dressed()}", CatLookMemorizer.GetStrings());
    }

    [Theory]
    [InlineData("tea_at_four", "hat_beret", "pattern_light_pink")]
    [InlineData("tea_at_four", "hat_beret", "pattern_fuchsia")]
    [InlineData("moonlight_walk", "hat_beret", "pattern_ultramarine")]
    [InlineData("stripes_only", "jumper_sunday_stripes", "pattern_cyan", "pattern_bordeaux")]
    [InlineData("stripes_only", "jumper_sunday_stripes", "pattern_cyan", "pattern_ultramarine", false)]
    public void A_contest_accepts_all_shades_of_a_colour_that_its_sign_names(
        string theme, string garment, string yarn, string? second = null, bool isAccepted = true)
    {
        // Reads three dates 70 days apart to gather enough weeks; First throws if none of them has
        // the theme.
        var week = Enumerable.Range(0, 3)
            .SelectMany(static part => ContestRounds.Read(new DateTime(2026, 3, 1).AddDays(70 * part))!.fashionWeeks!)
            .First(week => week.id.StartsWith(theme, StringComparison.Ordinal));
        var piece = second == null ? Knitted(garment, yarn) : Knitted(garment, yarn, second);
        bool isHat = garment.StartsWith("hat", StringComparison.Ordinal);
        var look = new CatLook(null, null, null, null, isHat ? piece : null, isHat ? null : piece, null);
        Assert.Equal(isAccepted, new FashionConditionChecker().IsPassed(look, week.fashionConditions!));
    }

    [Fact]
    public void Every_tag_has_a_name_and_a_text_and_every_colour_a_dot()
    {
        // The names come in an order of their own, not that of the arguments, and bit 33, which
        // has no name, is left out without an error.
        Assert.Equal("Cool, Hat, Pin", ClothTags.GetTagName(ClothTags.Pin | ClothTags.Hat | ClothTags.Cool | 1L << 33));
        Assert.All(ClothTags.All, static tag => Assert.Matches("^[A-Z][a-z-]+$", ClothTagSettings.GetTagKey(tag)));
        Assert.DoesNotContain(Color.Black,
            FashionConditionChecker.allClothColors.Select(ClothTagSettings.GetCustomColor));
        Assert.All(Types.chipColors, static yarn => Assert.True(ColorViewSettings.TryGetColor(yarn, out _)));
    }
}
