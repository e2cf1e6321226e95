/*
 * Lists sample states of toasts, dialogs, the mail box and the chest, each with a template, a
 * variant name and an action that brings it about. Simple samples call the same entry points as
 * the game; the chest and the mail box need several steps, with StepUntil and Play moving things
 * on in between.
 */
namespace Purlpaws;

/// <summary>Toasts, notes and the popups that hand over things.</summary>
sealed class OverlaySamples : SampleSet
{
    static string Long => LocalizedString.Of("ui/photo/save_photo_permission_android");

    const string Event = """
        typeName: level
        action: start
        levelData: {"number":7, "moves":24, "target":"Color", "stars":[1200, 2400, 3600], "attempts":2}
        """;

    static UIManager Popups => Core.Get<UIManager>()!;

    protected override Sample[] Samples =>
    [
        new(Footprint.InfoPopup, "", () => MessagePool.ShowMessage(LocalizedString.Of("home/link_copied"))),
        new(Footprint.InfoPopup, "bare", () => MessagePool.ShowMessage(Long, false, allowCloseButton: false)),
        new(Footprint.InfoDialogPopup, "", () => Popups.ShowInfoPopup(
            Long, LocalizedString.Of("ui/photo/open_settings_button_text"), true, null)),
        new(Footprint.Tooltip, "", () => Popups.InstantiateTooltip()!
            .BindToolTip(new BindParams().Add("txt-text", LocalizedString.Of("toys/text")))),
        new(Footprint.LogEventUI, "", () => Popups.ShowLogEventUI(
            new BindParams().Add("txt-eventName", "level_start").Add("txt-eventData", Event))),
        new(Footprint.MailBox, "empty", () => OpenMailBox()),
        new(Footprint.MailBox, "collected", CollectLetter) { Seconds = 2 },
        new(ChestPopupUI.Template, "arriving", StoreHat) { Seconds = 0.9 },
        new(ChestPopupUI.Template, "stored", StoreHat) { Seconds = 2 },
    ];

    /// <summary>
    /// Makes two berets: a purple one goes through the inventory, and a red one exists only for the
    /// view that flies to the chest. "arriving" and "stored" share this method and differ only in
    /// their Seconds, 0.9 against 2.
    /// </summary>
    static void StoreHat()
    {
        var beret = Core.Get<ItemDB>()!.GetItemByName("hat_beret")!;
        Knit(Core.Get<Inventory>()!.CreateNewInventoryItem(beret), ChipColor.Purple);
        var loading = Popups.GetChestView(Knit(new InventoryItem(beret), ChipColor.Red), 1, false, default,
            setSortingLayer: true, DrawLayers.Popup);
        // Once the task is complete, GetResult below returns at once instead of waiting.
        StepUntil(() => loading.IsCompleted);

        var chest = Create<ChestPopupUI>(ChestPopupUI.Template);
        chest.Show();
        // Not awaited, since the storing has to run on while the next line steps until the chest
        // animates.
        chest.Store(loading.GetAwaiter().GetResult().itemView!, CharacterSlotType.Head, null).Forget();
        StepUntil(() => chest.chestAnimator.isAnimating);
    }

    /// <summary>
    /// Changes the garment it is given, replacing its part parameters, and returns the same object.
    /// </summary>
    static InventoryItem Knit(InventoryItem garment, ChipColor color)
    {
        garment.itemViewParams.partParams = [new ItemPartParams { itemPartName = "layer_0", color = color }];
        return garment;
    }

    /// <summary>
    /// Without arguments the list is empty, which gives the "empty" sample.
    /// </summary>
    static void OpenMailBox(params string[] things)
    {
        var mail = Create<MailBoxUI>(Footprint.MailBox);
        mail.Show();
        mail.Fill(things.Select(static thing => new Letter(thing)));
    }

    static void CollectLetter()
    {
        OpenMailBox("neck_sunday_best", "hat_egg_timer", "accessory_daisy", "top_rainy_tuesday");
        Play(0.5);
        Tap("Collect");
    }

    /// <summary>
    /// A stand-alone letter whose collecting does nothing. Its name must exist in the ItemDB, or
    /// GetDescription throws.
    /// </summary>
    sealed record Letter(string Name) : IMailBoxItem
    {
        public string GetDescription() => Core.Get<ItemDB>()!.GetItemByName(Name)!.localizedName.value;
        public string GetName() => Name;
        public void CollectMailBoxItem() { }
    }
}
