/*
 * Lists ready-made views of the abilities' cards, guides, hints and level effects, each as a
 * template name, a variant and an action that brings it up. The card samples lay PowerupUI objects
 * out on a fresh sheet. The hint samples add power to the Inventory and then drive the
 * AbilityHintController, with Open going on through a tap to the ability itself. The level samples
 * name a level and let it play on through Cells before they pick slots.
 */
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>The abilities on their cards, in their guides, as they open, and in a level.</summary>
sealed class AbilitiesSamples : SampleSet
{
    const string Hint = AbilityHintView.Template;

    /// <summary>One of each kind of play; the tests open all of them.</summary>
    static readonly AbilityType[] shown =
        [AbilityType.TailOnBowl, AbilityType.ExtraBirdOnStart, AbilityType.ExtraYarnDaily, AbilityType.PinsDiscount];

    /// <summary>
    /// Looked up at each use rather than kept. AbilitiesSetup adds the controller in the Profile
    /// stage, so the hint samples need that stage to have been built.
    /// </summary>
    static AbilityHintController Hints => Core.Get<AbilityHintController>()!;
    static GameUI Hud => Core.Get<GameUI>()!;

    /// <summary>
    /// Reading this builds the list anew, but the work sits in the lambdas, so nothing opens until
    /// a sample's action is run.
    /// </summary>
    protected override Sample[] Samples =>
    [
        new(Footprint.PowerupUI, "", ShowAllCards),
        new(Footprint.PowerupUI, "choice", ShowChoice),
        new(Footprint.Tooltip, "ability", ShowTooltip),
        new(Footprint.AbilitiesGuideUi, "", () => FpGuideUI.Open(Footprint.AbilitiesGuideUi).Forget()),
        new(Footprint.FPGuideUi, "", () => FpGuideUI.Open(Footprint.FPGuideUi).Forget()),
        new(Hint, "gain", () => GainByClothes(24)) { Seconds = 4 },
        new(Hint, "double", () => GainByClothes(48, isDouble: true)) { Seconds = 4 },
        new(Hint, "climb", () => Open(AbilityType.BirdOnBowl)) { Seconds = 1.7 },
        new(Hint, "booster", static () =>
        {
            Core.Get<ProfileAssistant>()!.AddLevel(12);
            Open(AbilityType.PinBoosterReward);
        }) { Seconds = 2.9 },
        .. shown.Select(static type => new Sample(Hint, $"{type}", () => Open(type)) { Seconds = 5 }),
        new(Footprint.PowerupAppearAnimation, "start",
            () => Hud.StartRoutine(Hud.PlayNotFirstTimeAbbilities(Birds(), BonusGenerator.Generate, null)))
        { Level = "1", Seconds = 0.75 },
        new(Footprint.PowerupAppearAnimation, "first",
            () => Hud.StartRoutine(Hud.AbilityActivationSequence(Birds(), BonusGenerator.Generate)))
        { Level = "1", Seconds = 2.4 },
        new(Footprint.FxBoosterHintSlot, "", () => Cells()[12].BoosterFlash()) { Level = "1", Seconds = 0.45 },
    ];

    /// <summary>
    /// Takes the first entry of the map with this type. The type must have an entry, as Of and Open
    /// use the result without a check.
    /// </summary>
    static FashionPowerAbilityMap.AbilityData EntryOf(AbilityType type) =>
        FashionPowerAbilityMap.Data.Collection.Find(entry => entry.Ability.Type == type)!;

    static Ability Of(AbilityType type) => EntryOf(type).Ability;

    /// <summary>The level's cells, once the board has slid into its place.</summary>
    static List<Slot> Cells()
    {
        Play(1.5);
        return Slot.GetAll();
    }

    /// <summary>
    /// The numbers are positions in the list from Cells, not coordinates, so a level with fewer
    /// than 24 cells gives fewer birds. Cells plays the level on first, and as this is an argument,
    /// that happens before the routine starts.
    /// </summary>
    static List<Game.AbilityToPlay> Birds() => [.. Cells().Where(static (_, index) => index is 8 or 23)
        .Select(static cell => new Game.AbilityToPlay(Of(AbilityType.ExtraBirdOnStart), cell, ChipType.Bird))];

    /// <summary>
    /// The power goes into the Inventory before the hint is shown, so whatever reads the total from
    /// there finds the gain included. The tapped action is handed on to the hint; GainByClothes
    /// passes null, as its samples end with the hint.
    /// </summary>
    static void Gain(int power, Action? tapped, bool isDouble = false)
    {
        Core.Get<Inventory>()!.AddExtraFashionPower(power);
        string garment = LocalizedString.Of("item/jumper_sunday_stripes/name");
        Hints.ShowFashionPowerHint(power, garment, false, CoinView.Current!, isDouble, null, tapped);
    }

    /// <summary>The screen below seats the pet in front, in what it has just put on.</summary>
    static void GainByClothes(int power, bool isDouble = false)
    {
        Gain(power, null, isDouble);
        var seat = Kit.NewScreen("Pet", DrawLayers.Popup, sortingOrder: 30).AddRect("Seat").At(0, -700).Scaled(1.3f);
        seat.AddOrnament("Pouf", "wardrobe/pouf", new(410, 220)).At(0, -42);
        seat.SeatPet(PetMood.Happy);
    }

    static void Open(AbilityType type)
    {
        const int gain = 10;
        // Stops 10 short of the unlock value so that the gain shown is the one that reaches it.
        // For an ability that unlocks at 500, 490 is added silently here and Gain adds the last 10
        // with its hint.
        int before = EntryOf(type).UnlockValue - gain;
        Core.Get<Inventory>()!.AddExtraFashionPower(before);
        // Runs from the hint, not here: it closes the hint and then shows the ability, with the
        // power from before the gain as the starting point.
        Gain(gain, () =>
        {
            Hints.HideFashionPowerHint(null, hasAbility: true);
            Hints.ShowAbility([Of(type)], before, null);
        });
        // The hint needs time to come up before the tap in the middle of the screen, which is
        // there to set off the action above. Without the tap the sample would stay at the hint.
        Play(4);
        TapAt(Screen.Size / 2);
    }

    static UIRect NewSheet()
    {
        var screen = Kit.NewScreen("Cards");
        screen.AddBackdrop();
        return screen;
    }

    static void ShowAllCards()
    {
        var grid = NewSheet().AddGrid("Grid", new(1480, 1780), PowerupUI.Size, new(20));
        // After one card for each type in the list come four more that show special states:
        // recommended, stroked, locked with a required power of 2100, and locked without a number.
        foreach (var type in AbilityTypes.All) Add(type);
        Add(AbilityType.TailOnBowl).ShowRecommended();
        Add(AbilityType.FlowerOnBowl).ShowStroke(true);
        Add(AbilityType.LuckyOnBowl).ShowLocked(2100);
        Add(AbilityType.PawOnBowl).ShowLocked();

        PowerupUI Add(AbilityType type) => PowerupUI.Create(Of(type), grid.Node);
    }

    static void ShowChoice()
    {
        var paper = NewSheet().AddPaper("Paper", new(1400, 1000));
        // The window is as large as a single card, while the content inside it holds a slot for
        // each ability and hangs from its left edge, so that it can slide past.
        var window = paper.AddElement("Row", PowerupUI.Size, new TouchArea()).At(0, 200);
        var content = window.AddRect("Content").WithPivot(Anchor.Left).At(Anchor.Left);
        Ability[] abilities = [.. Ability.BowlActivateAbilities.Select(Of)];
        foreach (var ability in abilities)
            PowerupUI.Create(ability, content.AddElement("Slot", PowerupUI.Size, new AbilityPopupItem()).Node);
        // Comes after the slots are filled, and Init gets the same array that filled them, so
        // index 2 means the third card and the third ability alike. Without smoothing the row
        // jumps there at once.
        var row = window.Node.Add(new AbilityFixedPositionScrollRect { Content = content });
        row.Init(abilities);
        row.SelectItemByIndex(2, smooth: false);

        LevelInPlay.Number = 5;
        paper.AddStartUpBooster(SUBooster.Ladybird, "pets/props/ladybird").At(0, -220);
    }

    static void ShowTooltip()
    {
        // AddPowerup creates a second card from this one's ability for the tooltip, so the card on
        // the sheet stays where it is. The text and the card are both in place before the tooltip
        // shows.
        var card = PowerupUI.Create(Of(AbilityType.ThreadDiscount), NewSheet().Node).At(0, -400);
        var tooltip = Create<TooltipUI>(Footprint.Tooltip);
        tooltip.BindToolTip(new BindParams().Add("txt-text", card.Description));
        tooltip.AddPowerup(card);
        tooltip.Show();
    }
}
