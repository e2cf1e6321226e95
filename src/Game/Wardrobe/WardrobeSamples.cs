/*
 * Lists the states in which the wardrobe, the garment popup, a purchase and the chest are shown,
 * each as a name with an action that brings it about. Most actions start with Visit, which fills
 * the player's inventory, enters the game and opens one tab, and then tap on from there.
 * ComeFromContest and OpenChest go without Visit and take their own way to the screen. The order
 * within an action matters, since a tap needs what the step before it has put on the screen.
 */
using static Purlpaws.WardrobeScreen;

namespace Purlpaws;

/// <summary>The wardrobe's tabs without the pins, the popup about a garment, and a whole purchase.</summary>
sealed class WardrobeSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(Footprint.Wardrobe, "first-visit", static () => Dresser.Enter(level: 7)),
        Room("power", static () => Visit(WardrobeTabType.FashionPower)),
        Room("power-tooltip", static () =>
        {
            Visit(WardrobeTabType.FashionPower);
            // Takes the first card that can be tapped at that moment, so the tab has to be open;
            // with none, First throws.
            Tap(Nodes.All<PowerupUI>().First(static card => CanTap(card.background.Node)).background);
        }),
        Room("hats", static () => Visit(WardrobeTabType.Head)),
        Room("under-the-pointer", static () =>
        {
            Visit(WardrobeTabType.Head);
            // Only moves the pointer and taps nothing. The hat has its node because Visit gives it
            // to the player.
            Input.FeedMove(ScreenAreaOf(Nodes.Named("hat_egg_timer")!).Center);
        }),
        Room("with-ability", static () => Shopper.WithAbilities(static () => Visit(WardrobeTabType.Head))),
        Room("scarves", static () => Visit(WardrobeTabType.Neck)),
        Room("jumpers", static () => Visit(WardrobeTabType.Chest)),
        Room("accessories", static () => Visit(WardrobeTabType.Accessory)),
        Room("yarn", static () => Visit(WardrobeTabType.Coils)),
        Room("after-a-purchase", static () =>
        {
            Buy();
            // The celebration follows the purchase and has to be tapped away before another tab
            // can be opened. The wings are then chosen, and the hats opened again.
            Dresser.TapThroughCelebration();
            Dresser.Open(WardrobeTabType.Accessory);
            Dresser.Choose("wings");
            Dresser.Open(WardrobeTabType.Head);
        }),
        Room("from-the-contest", ComeFromContest),
        Room("for-the-contest", static () =>
        {
            HutVisit.AwaitWeek();
            ComeFromContest();
        }),
        Room("for-the-contest-details", static () =>
        {
            // The pet stays undressed for the week, so that there is a "Not Met" mark to tap.
            HutVisit.AwaitWeek(isDressed: false);
            ComeFromContest();
            Tap("Dress Code/Not Met");
        }),
        Room("needles-busy", static () =>
        {
            Visit(WardrobeTabType.Head);
            Dresser.Choose("hat_teapot_cosy");
            // Visit has left jumper_digging on the needles for nine minutes, so this request to
            // knit finds them taken.
            Tap("Knit");
        }),
        Room("buying-yarn", static () =>
        {
            Visit(WardrobeTabType.Coils);
            Tap(Nodes.First<WardrobeCoilsShelf>()!.CoilPivots[0]);
        }),
        Popup("for-sale", "hat_cabbage_inspector"),
        Popup("pattern", "hat_teapot_cosy"),
        new(Footprint.PopupCloth, "pattern-missing", static () =>
        {
            // Enters by itself, because Visit would give the player the cosy whose pattern is to
            // be missing here.
            Dresser.Enter(level: 18);
            Dresser.Open(WardrobeTabType.Head);
            Nodes.First<CollectionUI>()!.GetWardrobeItemViewByBaseGuid(Dresser.Kind("hat_teapot_cosy").guid)!
                .WardrobeView.itemButton.Click();
        }),
        Popup("knitted", $"{Outfitter.Hat}/Garment/Data/Marks/Foot/Needles"),
        new(Footprint.PopupCloth, "patterned", static () =>
        {
            Visit(WardrobeTabType.Neck);
            // The pattern is set on the scarf's first part before the popup opens, so the popup is
            // built from the changed piece.
            Core.Get<Inventory>()!.GetInventoryItemByBaseGUID(Dresser.Kind(Outfitter.Scarf).guid)!
                .itemViewParams.partParams[0].patternGUID = Dresser.Kind("pattern_hearts").guid;
            Dresser.Choose("Needles");
        }),
        Popup("bought", "hat_egg_timer/Garment/Data/Marks/Info"),
        new(Footprint.PopupCloth, "won", static () =>
        {
            Visit(WardrobeTabType.Accessory);
            Dresser.Choose("wings/Garment/Data/Marks/Info");
        }),
        new(Footprint.PopupCloth, "too-dear", static () =>
        {
            // Names no coins, whereas Visit asks for 900.
            Dresser.Enter(level: 25);
            Dresser.Open(WardrobeTabType.Head);
            Dresser.Choose("hat_paper_boat");
            Tap("Buy");
        }),
        new(Footprint.CatDressingController, "rising", Buy),
        new(Footprint.CatDressingController, "worn", Buy) { Seconds = 5.5 },
        new(ChestUI.Template, "", OpenChest) { Seconds = 2 },
    ];

    static Sample Room(string state, Action open) => new(SceneName.Wardrobe, state, open);

    /// <summary>
    /// Serves the garments on the tab for the head only; popups from other tabs spell out their
    /// steps. The tapped text may be a garment's name or a path down to one of its marks.
    /// </summary>
    static Sample Popup(string state, string tapped) => new(Footprint.PopupCloth, state, () =>
    {
        Visit(WardrobeTabType.Head);
        Dresser.Choose(tapped);
    });

    /// <summary>A player of level 25, with a bit of everything.</summary>
    static void Visit(WardrobeTabType tab)
    {
        // All that the player owns is put in place before Dresser.Enter, and the tab is opened
        // last.
        var inventory = Core.Get<Inventory>()!;
        Outfitter.Adopt("cat_red");
        Outfitter.DressUp();
        foreach (string name in (string[])["hat_egg_timer", "neck_sunday_best", "accessory_daisy", "wings"])
            Outfitter.Give(name);
        // Runs before neck_sunday_best is equipped below, so a slot that this fills is not yet
        // counted here.
        foreach (var piece in inventory.GetItemWithCharSlotFilled()) inventory.AddFashionPower(piece.item);
        Core.Get<Character>()!.AddItemToEquip(Dresser.Kind("neck_sunday_best").guid);
        // Owned but not knitted yet, which makes it a pattern: the "pattern" and "needles-busy"
        // samples need it so.
        inventory.CreateNewInventoryItem(Dresser.Kind("hat_teapot_cosy"));
        Outfitter.PutOnNeedles("jumper_digging", minutes: 9);
        foreach (string name in (string[])["pattern_hearts", "pattern_green_dots"])
            inventory.IncCount(inventory.GetOrCreateInventoryItemByGUID(Dresser.Kind(name).guid), 12);
        Dresser.Enter(level: 25, coins: 900);
        Dresser.Open(tab);
    }

    /// <summary>
    /// Arrives with the contest's hut as the scene to return to. Waits for the screen at the end,
    /// because a caller may tap on it at once.
    /// </summary>
    static void ComeFromContest()
    {
        Core.Get<UIBottomPanelManager>()!.DestroyUi();
        Core.Get<SceneManager>()!.LoadScene(SceneName.Wardrobe,
            new WardrobeSceneContext { returnScene = SceneName.FashionHut, TabType = WardrobeTabType.Head });
        AwaitScreen(SceneName.Wardrobe);
    }

    /// <summary>
    /// Relies on the level and coins that Visit sets. Stops right after the tap, so "rising" and
    /// "worn" differ only in the seconds they allow.
    /// </summary>
    static void Buy()
    {
        Visit(WardrobeTabType.Head);
        Dresser.Choose("hat_cabbage_inspector");
        Tap("Buy");
    }

    static void OpenChest()
    {
        Dresser.Enter(level: 7);
        var chest = Create<ChestUI>(ChestUI.Template);
        Helpers.SetCanvasLayerAndOrder(chest.canvas, DrawLayers.Popup, 0);
        // Moved to the front of its siblings, the backdrop is drawn behind the rest of the chest.
        chest.AddBackdrop().Node.MoveFirst();
        chest.Show();
        var page = chest.GetPageBySlot(CharacterSlotType.Head)!;
        foreach (string name in (string[])["hat_egg_timer", "hat_paper_boat"])
        {
            var hat = Dresser.Picture(name);
            hat.SetScaleOffset(0.7f);
            // The picture needs the layer that the chest's canvas was given above, or it would be
            // sorted apart from it.
            Helpers.SetRendererSortingLayer(hat.Node, DrawLayers.Popup);
            // Just one of the two hats gets a badge, so the page shows both looks.
            chest.Fill(new ChestView(null, hat), page.content.Node, needBadge: name == "hat_egg_timer");
        }
        chest.ChangeToggleActiveStatus(page.toggle, true);
        chest.ShowToggle(CharacterSlotType.Head);
        chest.OpenChest(null);
    }
}
