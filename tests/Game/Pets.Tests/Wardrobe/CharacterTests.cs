/*
 * Follows the player's pet through choosing, naming and dressing, and compares two states that can
 * differ: what is saved and what the view shows. Dress puts a piece on and waits, while
 * Pet.DressItem only starts the loading, which lets a test act in the middle of it; giving either
 * a piece that is already on takes it off. Several tests start two actions at once and need the
 * later choice to win. Those that restart the stage check what is made of saved entries that no
 * longer fit.
 */
using static Purlpaws.CharacterSlotType;
using static Purlpaws.Tools.Outfitter;

namespace Purlpaws.Tests.Pets;

/// <summary>Choosing, naming and dressing the player's pet.</summary>
public class CharacterTests : PetTest
{
    /// <summary>
    /// Collects the wardrobe events in the order in which they come. The test framework makes a new
    /// instance for each test, so the list starts empty.
    /// </summary>
    readonly List<string> told = new();

    /// <summary>
    /// Single throws unless the head has exactly one saved entry, which also holds for a bare head.
    /// </summary>
    string SavedHat => Saved.GetEquipedItemsForSlot(Head).Single();
    string? ShownHat => View.GetCloth(Head)?.refGuid;

    public CharacterTests()
    {
        var bus = Core.Get<InventoryEventBus>()!;
        bus.onItemWearOn += _ => told.Add("on");
        bus.onNewItemWearOn += _ => told.Add("new");
        bus.onItemWearOff += _ => told.Add("off");
    }

    [Fact]
    public void A_hat_takes_the_place_of_the_last_and_comes_off_when_it_is_chosen_again()
    {
        // Each hat put on tells "on" and then "new". The second one replaces the first without an
        // "off"; only taking it off by choosing it again tells that.
        Dress(Give(Hat));
        var second = Dress(Give(Hat, shade: 1));
        Assert.Equal((second.referenceGUID, second.referenceGUID), (SavedHat, ShownHat));

        Dress(second);
        Assert.Equal(("", null), (SavedHat, ShownHat));
        Assert.Equal(["on", "new", "on", "new", "off"], told);
    }

    [Fact]
    public void What_an_older_version_left_on_the_pet_or_its_list_by_mistake_goes_at_the_start()
    {
        // Made from the kind alone, without any yarn, so it is a hat that nobody has knitted.
        var blank = Core.Get<Inventory>()!.GetOrCreateInventoryItemByGUID(Dresser.Kind(Hat).guid);
        var scarf = Dress(Give(Scarf));
        // Writes into the save directly, as dressing would not lead to such a state. The entry for
        // the head exists although no hat was put on.
        Saved.equippedItems.Find(static entry => entry.slotType == Head)!.guid = blank.referenceGUID;
        Pet.AddItemToEquip(blank.baseGUID, "gone");
        Stage.Restart();
        Stage.SkipToMap();
        Assert.Equal(("", scarf.referenceGUID), (SavedHat, Saved.GetEquipedItemsForSlot(Neck).Single()));
        Assert.Empty(Saved.itemsToEquip);
    }

    [Fact]
    public void A_fake_dressing_never_touches_the_save()
    {
        var (worn, glasses) = (Dress(Give(Hat)), Dress(Give(Glasses)));
        var tried = Dress(Give(Hat, shade: 1), fake: true);
        Assert.Equal((worn.referenceGUID, tried.referenceGUID), (SavedHat, ShownHat));

        // Putting the saved hat on again as a fake ends the trying on. The glasses are already on,
        // so this call would take them off, but the save must keep its one accessory.
        Dress(worn, fake: true);
        Dress(glasses, fake: true);
        Assert.Equal((worn.referenceGUID, worn.referenceGUID), (SavedHat, ShownHat));
        Assert.Single(Saved.equippedAccessories);
    }

    [Theory]
    [InlineData(Hat, Head)]
    [InlineData(Glasses, Accessory)]
    public void What_is_taken_off_while_it_loads_does_not_appear(string name, CharacterSlotType slot)
    {
        var piece = Give(name);
        // Only starts the loading. The next line takes the piece off before it has come, and the
        // finished load must not put it on after all.
        Pet.DressItem(piece);
        Dress(piece);
        Assert.Null(View.GetCloth(slot));
        Assert.False(Pet.IsItemDressedByItemGUID(piece.baseGUID));
    }

    [Fact]
    public void The_level_shows_the_saved_pet_in_its_clothes_after_a_restart_and_skips_what_is_lost()
    {
        var dog = Adopt("dog_corgi");
        DressUp();
        // The scarf's entry now leads nowhere. That is reported as an error, but the dog and its
        // other clothes must still appear.
        Saved.equippedItems.Find(static entry => entry.slotType == Neck)!.guid = "lost";
        Play(1);
        Stage.Restart();
        Stage.SkipAchievements();
        Stage.SkipToMap();
        ExpectError("No item with guid lost");
        Tap("Tab play");
        AwaitTurn();
        Play(0.5);

        var view = Core.Get<GameUI>()!.catView!;
        Assert.Equal(dog.baseGUID, view.currentCatModelGuid);
        Assert.All([Head, Chest, Accessory], slot => Assert.NotNull(view.GetCloth(slot)));
    }

    [Fact]
    public void For_a_pet_that_only_newer_content_knows_another_stands_in_and_can_be_named()
    {
        AdoptBramble();
        Saved.currentCatGUID = "of newer content";
        Stage.Restart();
        Stage.SkipToMap();
        Assert.Equal("Bramble", Pet.GetCurrentCatName());
        // Gifts and quests show this one.
        Assert.Equal(Pet.CurrentCatGuid, ProfileHelpers.GetCurrentPetGuidSafely());
        Pet.SetCurrentCatName("Tom");
        // The new name goes to the pet that stands in, while the saved choice is kept, so the
        // chosen pet can return once its content is known.
        Assert.Equal(("Tom", "of newer content"), (Pet.GetCurrentCatName(), Saved.currentCatGUID));
        var entry = new CatLook(Saved, Core.Get<Inventory>()!);
        Assert.Equal(("Tom", Pet.CurrentCatGuid), (entry.CatName, entry.CatGuid));
    }

    [Fact]
    public void A_mask_leaves_accessories_of_other_kinds_off()
    {
        Dress(Give(Glasses));
        // The glasses stay saved but are not of the kind that the mask lets through, so no view is
        // made for them.
        Await(Pet.ShowPet(View, AccessorySortMask.Neck));
        Assert.Null(View.GetCloth(Accessory));
        Assert.Empty(Pet.charEquippedViews);
    }

    [Fact]
    public void Pets_are_chosen_in_a_circle_and_one_body_is_left()
    {
        string[] pets = [Pet.CurrentCatGuid, Give("cat_red").baseGUID, Give("dog_white").baseGUID];
        // Going back from the first pet leads to the last one.
        Pet.SetPreviousCat();
        Play(1);
        Assert.Equal((pets[2], pets[2]), (Saved.currentCatGUID, View.currentCatModelGuid));

        // The second comes while the first still fades.
        Pet.SetNextCat();
        // Waits for the moment when two bodies may exist at once. The count at the end shows that
        // the interrupted change left none behind.
        StepUntil(() => View.IsFading);
        Pet.SetCat(pets[1], default);
        Play(1.5);
        Assert.Equal((pets[1], pets[1]), (Saved.currentCatGUID, View.currentCatModelGuid));
        Assert.Single(View.artHolder.Children);
    }

    [Fact]
    public void The_pet_that_was_chosen_last_is_shown_though_the_other_takes_longer_to_load()
    {
        string tabby = Pet.CurrentCatGuid;
        // Both calls come in the same frame. When the dog has finished loading it is out of date
        // and must not replace the tabby.
        Pet.SetCat(Give("dog_white").baseGUID, default);
        Pet.SetCat(tabby, default);
        Play(2);
        Assert.Equal(tabby, View.currentCatModelGuid);
    }

    [Fact]
    public void A_dressing_that_was_given_up_leaves_the_next_one_alone()
    {
        var hat = Give(Hat);
        Pet.DressItem(hat);
        // This dressing is cancelled before it begins. It must not cancel or clear the load of the
        // hat that is already under way.
        Pet.DoPutOnDress(View, new CancellationToken(canceled: true)).Forget();
        Play(0.5);
        Assert.Equal(hat.referenceGUID, ShownHat);
    }

    [Fact]
    public void An_accessory_that_is_taken_off_while_the_saved_clothes_load_stays_off()
    {
        var glasses = Dress(Give(Glasses));
        // Undresses the view but not the save, so that the next dressing has the glasses to load.
        View.UnWearAllClothes();
        Play(0.1);
        var dressing = Pet.DoPutOnDress(View);
        // Takes the glasses out of the save while they load; the running dressing has to notice
        // this when it is done.
        Pet.DressItem(glasses);
        Await(dressing);
        Assert.Null(View.GetCloth(Accessory));
    }

    [Fact]
    public void The_first_dressing_shows_all_that_is_saved_and_calls_back_once()
    {
        DressUp();
        Dress(Give("wings"));
        // Without a view the dressing cannot finish: it stays pending, with no callback, until
        // CatView.Get makes a new one.
        CatView.Release();
        int calls = 0;
        Pet.PutOnDressOnGameStart(() => calls++);
        Play(0.5);
        Assert.Equal((0, true), (calls, Pet.CatIsDressing));

        CatView.Get();
        Play(1);
        Assert.Equal((1, false), (calls, Pet.CatIsDressing));
        Assert.All([Head, Neck, Chest, Accessory, Wings], slot => Assert.NotNull(View.GetCloth(slot)));
        Assert.True(View.GetCloth(Wings)!.Node.ActiveInHierarchy);
    }

    [Fact]
    public void A_booster_that_the_pet_brings_lies_on_the_board()
    {
        // Hides the pet, so the boosters must reach the board without a visible view.
        View.Node.Parent!.Active = false;
        Tap("Tab play");
        AwaitTurn();
        Pet.SetPreBoosterStats(StatType.ExtraChips, ChipType.SimpleBomb, 2);
        // The board may hold bombs of its own, so the difference is what counts.
        int before = Bombs();
        Pet.AddPreBoosters();
        Assert.Equal(before + 2, Bombs());

        static int Bombs() => Chip.GetAll(static chip => chip.chipType == ChipType.SimpleBomb).Count;
    }

    [Fact]
    public void A_name_outlasts_being_chosen_again_and_is_neither_markup_nor_format()
    {
        Assert.Equal("Bramble", Pet.GetCurrentCatName());
        Pet.SetCurrentCatName("<size=900>{0}{");
        // Choosing the current pet again must not give it its first name back.
        Pet.SetCat(Pet.CurrentCatGuid, default);
        // The name is put in before Format runs, so a brace left in it would be read as a
        // placeholder or throw. "<size=900>{0}{" becomes "‹size=900›(0)(", and only the {0} of the
        // text itself takes the 3.
        string text = string.Format(null, Pet.FormatStringWithCurrentCatName("%CAT_NAME% has {0}"), 3);
        Assert.Equal("‹size=900›(0)( has 3", text);
    }

    [Fact]
    public void Trying_on_one_knitted_copy_leaves_the_other_new()
    {
        InventoryItem[] copies = [Give(Hat), Give(Hat, shade: 1)];
        // Each copy is reported twice, yet the count is 2: a copy is listed once, by its own
        // reference and not by its kind.
        foreach (var copy in copies.Concat(copies)) Core.Get<InventoryEventBus>()!.KnitItem(copy);
        Assert.Equal((2, 0), (Pet.ReturnCountBySlot(Head), Pet.ReturnCountBySlot(Neck)));
        Dress(copies[1]);
        Assert.Equal(copies[0].referenceGUID, Saved.itemsToEquip.Single().refGuid);
    }

    [Fact]
    public void A_released_view_holds_no_assets()
    {
        // Not the beret, which the map behind holds too.
        Dress(Give("hat_puddle"));
        // The second puddle hat replaces the first one of the same kind. If the replaced hat or
        // the glasses kept a hold on their assets, these would still be found after the release.
        string[] used = [Dress(Give("hat_puddle", shade: 1)).baseGUID, Dress(Give(Glasses)).baseGUID];
        CatView.Release();
        Play(0.1);
        Assert.All(used, guid => Assert.False(Core.Get<ItemDB>()!.TryGetObject<Template>(guid, out _)));
        Assert.False(Core.Exists<CatView>());
        Assert.Same(View, CatView.Get());
    }
}
