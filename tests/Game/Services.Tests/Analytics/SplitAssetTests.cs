/*
 * Checks how split tests swap texts, sounds, pictures, popups and pets for other ones. The
 * constructor writes the table of replacements and registers a profile; a test then joins groups,
 * sets the pet or the flags in the saved document, and asks for an asset by its usual name. A rule
 * can need more than a group: some also look at the assigned flag or at the current pet, so the
 * order is to set the state first and ask afterwards.
 */
namespace Purlpaws.Tests.Analytics;

/// <summary>What a player gets in place of the usual texts, sounds, pictures and templates.</summary>
public class SplitAssetTests : AnalyticsTest
{
    /// <summary>
    /// Replacements can form a chain: with a dog, the text cats leads to pets by the first rule and
    /// from there to dogs by the second. Of the two entries for cats the first one wins, so "second
    /// entry" must never be shown.
    /// </summary>
    const string Replacements = """
        { "ruledAssets": [
          { "Rule": "DogsGroupEnabled",
            "Localization": [
              { "assetName": "cats", "splitAsset": { "localizationKey": "pets" } },
              { "assetName": "cats", "splitAsset": { "localizationKey": "second entry" } }
            ],
            "SelectPetPopup": [{ "assetName": "choose", "splitAsset": { "uri": "cat or dog" } }] },
          { "Rule": "DogPetSelected",
            "Localization": [{ "assetName": "pets", "splitAsset": { "localizationKey": "dogs" } }],
            "Sounds": [{ "assetName": "CatMeow", "splitAsset": { "key": "Bark" } }],
            "Sprites": [{ "assetName": "ui/icon_coin", "splitAsset": { "art": "ui/icon_diamond" } }] },
          { "Rule": "ChoosePetFull", "SelectPetPopup": [{ "assetName": "choose", "splitAsset": { "uri": "all" } }] },
          { "Rule": "CatsOnlyGroup", "CatGuidReplacement": [{ "assetName": "a", "splitAsset": { "petGuid": "b" } }] }
        ] }
        """;

    readonly TemporaryContent content = new();
    readonly PersistedData document;

    public SplitAssetTests()
    {
        content.Write("settings/analytics/SplitAssetsSettings.json", Replacements);
        content.Write("texts/English/pets.xml", """
            <phrases>
              <phrase key="cats" text="Meow" /> <phrase key="pets" text="Hi" /> <phrase key="dogs" text="Woof" />
            </phrases>
            """);
        var profile = new ProfileAssistant();
        Core.Register(profile);
        Core.Register(new InventoryEventBus());
        Core.Register<IPet>(new Character());
        // This is the live data of the registered profile, not a copy, so what a test changes in
        // it is what the rules see.
        document = profile.userProfile.persistedData;
        document.importantData.dogsAssigned = true;
    }

    public override void Dispose()
    {
        base.Dispose();
        content.Dispose();
    }

    /// <summary>
    /// The group and the assigned flag are both needed before anything changes. With a cat, only
    /// the text moves one step, to Hi, and the sound stays; with a dog, the text goes one step
    /// further to Woof and the sound becomes Bark.
    /// </summary>
    [Theory]
    [InlineData(false, true, true, "Meow", "CatMeow")]
    [InlineData(true, false, true, "Meow", "CatMeow")]
    [InlineData(true, true, false, "Hi", "CatMeow")]
    [InlineData(true, true, true, "Woof", "Bark")]
    public void Texts_and_sounds_follow_the_group_and_the_pet(
        bool isInGroup, bool isAssigned, bool hasDog, string text, string sound)
    {
        Join(isInGroup ? ["Dogs"] : []);
        document.importantData.dogsAssigned = isAssigned;
        document.characterData.currentCatGUID = hasDog ? GuidHelper.CORGI_DOG_GUID : GuidHelper.TABBY_CAT_GUID;

        // The assistant is created only now, after the group and the pet are set, so its texts are
        // loaded under the state of this row.
        Assert.Equal(text, new Node("Texts").Add<LocalizationAssistant>()["cats"]);
        Assert.Equal(sound, ABHelper.GetSplitSoundForRule(AbRule.DogPetSelected, "CatMeow"));
    }

    /// <summary>
    /// Being in ChoosePetFull alone changes nothing. It overrules the popup of the Dogs group only
    /// when the player is in both.
    /// </summary>
    [Theory]
    [InlineData("choose", "ChoosePetFull")]
    [InlineData("cat or dog", "Dogs")]
    [InlineData("all", "Dogs", "ChoosePetFull")]
    public void The_full_choice_of_pets_is_for_those_who_have_dogs(string popup, params string[] tests)
    {
        Join(tests);
        Assert.Equal(popup, ABHelper.GetSplitSelectPetPopupUri(AbRule.DogsGroupEnabled, "choose"));
    }

    [Fact]
    public void A_picture_follows_the_pet_and_an_object_its_rule()
    {
        Join("Dogs");
        var image = new Node("Icon").Add(new Image { Sprite = Art.Get("ui/icon_coin") });
        image.Node.Add(new AbImage { Rule = AbRule.DogPetSelected, SplitAsset = "ui/icon_coin" });
        Assert.Equal(["ui/icon_diamond", "ui/icon_coin"],
            new[] { GuidHelper.CORGI_DOG_GUID, GuidHelper.TABBY_CAT_GUID }.Select(pet =>
            {
                // The argument is an assignment, so the saved pet is already the new one when the
                // bus announces it. The cat comes second to show that the usual picture returns.
                Core.Get<InventoryEventBus>()!.PetChange(document.characterData.currentCatGUID = pet);
                return image.Sprite!.Name;
            }));

        // The player is in the Dogs group, so the rule for cats only does not hold and the node is
        // switched off as soon as the component is added.
        Assert.False(new Node("Cats only").Add(new AbVisibilitySwitcher { Rule = AbRule.CatsOnlyGroup }).Node.Active);
    }

    /// <summary>
    /// The last two characters are read as a hexadecimal number and compared with the rate of 16:
    /// 0f is 15 and below it, so the pet is replaced; 10 is 16 and is not. An id that ends in other
    /// letters or has fewer than two characters leaves the pet as it is.
    /// </summary>
    [Theory]
    [InlineData("player0f", "b")]
    [InlineData("player10", "a")]
    [InlineData("player", "a")]
    [InlineData("0", "a")]
    public void The_end_of_an_owners_id_decides_whether_the_pet_is_replaced(string owner, string pet)
    {
        Configuration.LoadFromJson(
            """{ "Params": [{ "Key": "CatsFwTransformRate", "Type": "Int32", "IntValue": 16 }] }""");
        Join();
        Assert.Equal(pet, ABHelper.GetSplitPetGuidReplacement(AbRule.CatsOnlyGroup, "a", owner));
    }

    /// <summary>
    /// A pet of the kind that is not liked is swapped for one of the other kind, and the owner's id
    /// picks which: 04 and 4 give different cats. A pet of the liked kind stays, and so does any
    /// pet when neither kind is preferred.
    /// </summary>
    [Theory]
    [InlineData(GuidHelper.CORGI_DOG_GUID, "04", true, false, GuidHelper.BRIT_CAT_GUID)]
    [InlineData(GuidHelper.CORGI_DOG_GUID, "4", true, false, GuidHelper.TABBY_CAT_GUID)]
    [InlineData(GuidHelper.REX_CAT_GUID, "04", false, true, GuidHelper.SHEPARD_DOG_GUID)]
    [InlineData(GuidHelper.REX_CAT_GUID, "04", true, false, GuidHelper.REX_CAT_GUID)]
    [InlineData(GuidHelper.REX_CAT_GUID, "04", false, false, GuidHelper.REX_CAT_GUID)]
    public void Others_pets_are_shown_as_the_kind_that_the_player_likes(
        string pet, string owner, bool cats, bool dogs, string shown) =>
        Assert.Equal(shown, PetPreferenceHelper.ApplyPetPreference(pet, owner, cats, dogs));

    /// <summary>The player is in the case "Enabled" of these tests, and of no other.</summary>
    void Join(params string[] tests)
    {
        // The rule of the case and the group name saved below are both 7; this match is what puts
        // the player in the case. Init comes last, when both are in place.
        Configuration.SplitData = new SplitConfig.SplitsData
        {
            Splits = [.. tests.Select(static test =>
                new Split { Name = test, Cases = [new() { Name = "Enabled", Rule = "7" }] })],
        };
        document.importantData.AbGroupName = "7";
        ABGroup.Init();
    }
}
