/*
 * Stages the boosters, the plate and the collecting tray in chosen states, one entry for each. An
 * entry names a template and the step that brings it into its state. Steps that need an equipped
 * player begin with Open, which raises the level, hands out boosters and has the row judge its
 * locks again. The rest is done much as in play, by taps on buttons and cells and by fish sent to
 * the bowl.
 */
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>The foot of a level with its boosters and the plate, and the tray that catches new boosters.</summary>
sealed class BoostersSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(GameUI.Template, "boosters-locked", static () => TapLocked(BoosterType.Basket)) { Level = "7" },
        new(GameUI.Template, "boosters-pin", static () => TakeUp(BoosterType.Pin)) { Level = "7" },
        new(GameUI.Template, "boosters-paw", ChooseWithPaw) { Level = "8" },
        new(GameUI.Template, "boosters-free", static () => Open().GetBoosterButton(BoosterType.Pin)!.SetFree())
        {
            Level = "7",
        },
        new(Footprint.PopupBoosters, "in-a-level", static () => TakeUp(BoosterType.Basket)) { Level = "7" },
        new(GameUI.Template, "plate", static () => Serve(7)) { Level = "6" },
        new(GameUI.Template, "plate-with-ability", static () => ServeWithAbility(13)) { Level = "8" },
        new(GameUI.Template, "plate-tail", SweepWithTail) { Level = "8", Seconds = 0.65 },
        new(GameUI.Template, "plate-full", ServePlainPlate) { Level = "8", Seconds = 1.8 },
        new(Footprint.CollectBoosterPopup, "", CollectPin) { Seconds = 0.95 },
    ];

    /// <summary>A player who has come far, and owns some of them.</summary>
    static BoosterButtonManager Open(int level = 30)
    {
        var (profile, inventory) = (Core.Get<ProfileAssistant>()!, Core.Get<Inventory>()!);
        // AddLevel takes the difference, not the goal: a player at level 8 gets 22 more to reach
        // 30.
        profile.AddLevel(level - profile.CurrentLevel);
        // Pins and paws are handed out but no baskets, so with none in stock a tap on the basket
        // asks to buy instead of taking it up.
        inventory.IncCount(inventory.GetBooster(BoosterType.Pin)!, 12);
        inventory.IncCount(inventory.GetBooster(BoosterType.PawBooster)!, 2);
        var row = Core.Get<GameUI>()!.boosterManager;
        row.UnlockBoosters();
        return row;
    }

    /// <summary>
    /// A locked booster's own button is off, so the tap has to go to the cover, whose handler shows
    /// the ribbon.
    /// </summary>
    static void TapLocked(BoosterType booster) => Tap(Open(level: 7).GetBoosterButton(booster)!.disabledButton);

    static void TakeUp(BoosterType booster) => Tap(Open().GetBoosterButton(booster)!);

    static void ChooseWithPaw()
    {
        TakeUp(BoosterType.PawBooster);
        TapAt(PlaceOfCell(new(2, 4)));
    }

    static void Serve(int fish) => Core.Get<FishBowl>()!.CollectFish(fish, animated: true);

    static void ServeWithAbility(int fish)
    {
        Open(level: 13);
        // The ability comes before the fish, so that the bowl already has it while they are
        // collected.
        Core.Get<FishBowl>()!.SetupAbility(new Ability { Type = AbilityType.TailOnBowl, Level = 1 });
        Serve(fish);
    }

    static void SweepWithTail()
    {
        ServeWithAbility(15);
        StepUntil(static () => Nodes.All<CatPaw>().Exists(static paw => paw.artTale.Node.Active));
    }

    static void ServePlainPlate()
    {
        BoosterPlay.LayPlate(isAutomatic: false);
        Serve(15);
    }

    static void CollectPin()
    {
        var profile = Core.Get<ProfileAssistant>()!;
        profile.AddLevel(13 - profile.CurrentLevel);
        var loading = Core.Get<ItemDB>()!.GetItemViewAsync(GuidHelper.PinBoosterGUID);
        // Steps on until the view is loaded, so that GetResult below finds a finished result.
        StepUntil(() => loading.IsCompleted);
        var tray = Create<CollectBoosterUI>(Footprint.CollectBoosterPopup);
        tray.SetupInitialQuantity(GuidHelper.PinBoosterGUID, 0);
        tray.Prepare(DrawLayers.Popup);
        tray.Store(loading.GetAwaiter().GetResult()!.Instantiate(), 3, null, autoDestroy: true);
    }
}
