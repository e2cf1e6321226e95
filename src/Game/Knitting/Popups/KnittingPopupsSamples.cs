/*
 * Opens the popups about yarn and needles in chosen states, to be looked at. Samples pairs each
 * template with a method that prepares the player's purse where it matters, creates the popup,
 * fills it and shows it. The purse comes first because a popup such as BuyYarnPopUp checks what
 * the player can pay while it is being shown. Where a picture loads in the background, the method
 * steps on until the task is done.
 */
using static Purlpaws.Tools.Shopper;

namespace Purlpaws;

/// <summary>The popups about yarn and needles.</summary>
sealed class KnittingPopupsSamples : SampleSet
{
    /// <summary>
    /// Entries with the same template are told apart by the second argument. The last one is a
    /// delegate, so reading the list opens nothing.
    /// </summary>
    protected override Sample[] Samples =>
    [
        new(Footprint.TimeKnittingPopup, "", () => OpenTimed(minutes: 47)),
        new(Footprint.TimeKnittingPopup, "too-dear", () => OpenTimed(minutes: 200)),
        new(Footprint.TimeKnittingPopup, "ready", () => OpenTimed(minutes: -1)),
        new(Footprint.PopupReturnKnitYarns, "", OpenReturn),
        new(Footprint.PopupBuyMissingYarn, "affordable", () => OpenMissing(900)),
        new(Footprint.PopupBuyMissingYarn, "too-dear", () => OpenMissing(40)),
        new(Footprint.PopupBuyMissingYarn, "with-ability", () => WithAbilities(() => OpenMissing(900))),
        new(Footprint.PopupPattern, "", OpenPattern),
        new(Footprint.BuyYarnPopup, "", () => OpenYarn("coil_blue")),
        new(Footprint.BuyYarnPopup, "pattern", () => OpenYarn("pattern_hearts")),
        new(Footprint.BuyYarnPopup, "with-ability", () => WithAbilities(() => OpenYarn("coil_blue"))),
        new(Footprint.PopupBuyYarnPackage, "yarn", OpenYarnPack),
        new(Footprint.PopupBuyYarnPackage, "limited", OpenPurse),
        new(FinishKnittingUI.TemplatePath, "", OpenFinish) { Seconds = 0.7 },
        new(Footprint.HalfPattern, "", OpenHalf),
        new(Footprint.UpdateYarnRewardPopup, "few", () => OpenGivenBack(colors: 1)),
        new(Footprint.UpdateYarnRewardPopup, "many", () => OpenGivenBack(colors: 7)),
    ];

    /// <summary>
    /// Needs an inventory to be there already; the item is found, or made, by the GUID of its kind.
    /// </summary>
    static InventoryItem Yarn(string name) =>
        Core.Get<Inventory>()!.GetOrCreateInventoryItemByGUID(Dresser.Kind(name).guid);

    /// <summary>
    /// The minutes go to the garment on the needles, and -1 serves the sample that is ready. Setup
    /// has to name the garment before Show.
    /// </summary>
    static void OpenTimed(int minutes)
    {
        Become(25, coins: 900, gems: 20);
        var popup = Create<TimeKnittingPopup>(Footprint.TimeKnittingPopup);
        popup.Setup(Outfitter.PutOnNeedles("jumper_digging", minutes).referenceGUID, "");
        popup.Show();
    }

    /// <summary>
    /// The plain coil is keyed by its referenceGUID, but the pattern by its baseGUID.
    /// </summary>
    static void OpenReturn() => Create<ReturnKnitYarns>(Footprint.PopupReturnKnitYarns).Show(null,
        new Dictionary<string, int> { [Yarn("coil_green").referenceGUID] = 8, [Yarn("pattern_hearts").baseGUID] = 4 });

    /// <summary>
    /// Plain yarns and patterns go in separate dictionaries, just as MissingYarnBill takes them;
    /// there the 3 red and 2 blue coils would make one line of 5.
    /// </summary>
    static void OpenMissing(int coins)
    {
        Become(25, coins);
        Create<BuyMissingYarnPopUp>(Footprint.PopupBuyMissingYarn).Show(null, 130,
            new Dictionary<InventoryItem, int> { [Yarn("coil_red")] = 3, [Yarn("coil_blue")] = 2 },
            new Dictionary<InventoryItem, int> { [Yarn("pattern_hearts")] = 2 });
    }

    static void OpenPattern()
    {
        var package = Sold("pattern_hearts");
        Create<BuyPatternUI>(Footprint.PopupPattern).Show(null, new BindParams()
            .Add("txt-title", package.localizedName.value)
            .Add("txt-description", package.localizedDescription.value)
            .Add("txt-count", 1)
            .Add("obj-priceTag", package.Price)
            .Add("img-preview", Dresser.Picture("pattern_hearts").GetPartSprite(EItemPartViewMode.ChestView)));
    }

    /// <summary>
    /// Serves plain yarn and patterns alike, since BuyYarnPopUp finds out by itself which it has
    /// been given.
    /// </summary>
    static void OpenYarn(string name)
    {
        Become(25, 900);
        Create<BuyYarnPopUp>(Footprint.BuyYarnPopup).Show(null, Yarn(name));
    }

    static void OpenYarnPack()
    {
        Become(25, 900);
        var popup = Create<BuyYarnPackagePopup>(Footprint.PopupBuyYarnPackage);
        popup.Setup(Stock(ItemTag.YarnPack, "coil_blue", new Price(200, PriceType.Coins), 25, ("coil_blue", 20)));
        popup.Show();
    }

    /// <summary>
    /// Leaves the purse as it is. The end lies three days after the current time, so the offer is
    /// still running whenever the sample is opened.
    /// </summary>
    static void OpenPurse()
    {
        var popup = Create<BuyYarnPackagePopup>(Footprint.PopupBuyYarnPackage);
        popup.Setup(Stock(ItemTag.CurrencyPack, "coins", new Price(15, PriceType.Coupons), 0, ("coins", 200)),
            (1, 3), UnbiasedTime.Now.AddDays(3), BaseTimer.TimerTimeType.Now);
        popup.Show();
    }

    static void OpenFinish()
    {
        var overlay = Create<FinishKnittingUI>(FinishKnittingUI.TemplatePath);
        // The backdrop is moved to the front of the list after the light, so it ends up first:
        // backdrop, light, then the ribbon.
        overlay.AddPrizeLight().Node.MoveFirst();
        overlay.AddPrizeBackdrop().Node.MoveFirst();
        var garment = Outfitter.Make(Outfitter.Jumper);
        var loading = overlay.ShowItem(
            garment.item!, overlay.AddRect("Garment").Scaled(1.9f).Node, above: 1, garment.itemViewParams);
        // The picture loads asynchronously; without this the popup could be shown with no garment
        // in it.
        StepUntil(() => loading.IsCompleted);
        overlay.Show();
        Play(1);
        // Shows both kinds of entry: Blue is looked up and its default colour ignored, while None
        // makes the controller use the colour given beside it.
        overlay.AddRect("Snippets").Node.Add(new FinishKnittingParticleController())
            .Init(new() { entries = [new(ChipColor.Blue, default), new(ChipColor.None, Theme.Colors.Reward)] });
        overlay.AddRibbon("Name", "knitting/finished", 1000).At(0, -470)
            .Part<TextProxy>("Words").text = garment.item!.localizedName.value;
        var spool = ThreadView.AddTo(overlay).At(0, -760);
        spool.SetColor(ChipColor.Green);
        // Winds from 0 to 2, which takes 6 seconds at 3 seconds a spool.
        spool.SetNextValue(2);
    }

    /// <summary>
    /// Takes the first few colours, with 3 plus the colour's number as the amount, and adds one
    /// pattern. One colour thus gives 2 spools, which fit; seven give 8, of which 3 are out of
    /// sight, so the wheel can be turned.
    /// </summary>
    static void OpenGivenBack(int colors)
    {
        var popup = Create<YarnUpdateRewardUI>(Footprint.UpdateYarnRewardPopup);
        var filling = popup.FillButtons(
            Types.chipColors.Take(colors).ToDictionary(static color => color, static color => 3 + (int)color),
            new() { [Yarn("pattern_hearts").baseGUID] = 5 });
        // FillButtons awaits the pattern's entry before it adds any spool, so the popup would be
        // empty if shown earlier.
        StepUntil(() => filling.IsCompleted);
        popup.Show();
    }

    /// <summary>
    /// The contour needs its sprite first. animTime is left at 0, so the entrance starts without a
    /// set wait.
    /// </summary>
    static void OpenHalf()
    {
        var half = Create<HalfPattern>(Footprint.HalfPattern);
        half.SetContour(Art.Get("wardrobe/icon_jumper"));
        half.StartRoutine(half.TurnAnims());
    }
}
