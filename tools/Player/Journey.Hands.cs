using Shell;

namespace Purlpaws.Tools;

// What the traveller does next. They read the game's state as a player reads the screen, and change none of it. Only
// their errands take shorter ways than a player's.
public sealed partial class Journey
{
    /// <summary>Buttons that lead on, by name; the first ones first.</summary>
    static readonly string[] onward =
    [
        "cat_red", "cat_tabby", "btn-purchase", "Confirm", "Approve", "Start", "Next", "Continue", "Finish Knitting",
        "Collect", "Claim", "Go", "Keep Playing", "Play On",
    ];

    /// <summary>
    /// Beats without anything to do, after which the player taps the screen, and then presses back: twice, as the first
    /// time may only put back a card that a tap has picked up.
    /// </summary>
    const int TapAfter = 4, BackAfter = 25;

    int idle;

    void Act()
    {
        if (Core.GetOrDefault<SceneManager>() is not { IsSceneFullyLoaded: true } || !UIEvents.Enabled) return;
        if (FollowLesson() || MakeMove() || PressOnward() || Knit() || RunErrand() || OpenNextLevel()) idle = 0;
        else if (++idle >= BackAfter && idle % BackAfter is 0 or 1) PressBack();
        else if (idle % TapAfter == 0) TapAt(new Vector2(40, Screen.Height / 2));
    }

    /// <summary>A lesson that only tells something leaves the next move to the player.</summary>
    static bool FollowLesson()
    {
        if (Pupil.Overlay is not { } overlay || Nodes.First<HighlightLesson>() != null || Place is Knitting)
            return false;
        if (overlay.WhiteCircle.Node.Active) Pupil.FollowPointer();
        else if (overlay._maskRect.Node.Active) TapAt(ScreenAreaOf(overlay._maskRect.Node).Center);
        else return false;
        return true;
    }

    bool MakeMove()
    {
        if (Place is not Game { IsUnderWay: true } || Core.GetOrDefault<SessionAssistant>() is not { } session
            || !session.isPlaying || session.IsLevelReachedLimit() || UIEvents.ElementAt(Screen.Size / 2) != null)
            return false;
        if (!IsPlayersTurn || session.currentState != SessionAssistant.State.Field) return PutBoosterBack();
        if (ChooseSpeed()) return true;
        if (FishBowl.InPlay is { IsAllowed: true, IsAutoactivated: false } plate && CanTap(plate.Node)
            && chance.Range(0, 2) == 0)
        {
            Tap(plate);
            return true;
        }
        var move = session.FindMoves().MaxBy(static move => move.potential)!;
        if (Slot.GetSlot(move.from)!.chip != null) Swipe(move.from, move.to);
        else Swipe(move.to, move.from);
        return true;
    }

    /// <summary>The fastest: the journey is long enough.</summary>
    static bool ChooseSpeed()
    {
        if (Game.TimeScaleService is not { } speeds || speeds.CurrentM3SettingIndex == M3TimeScaleConfig.Data.Count - 1
            || Nodes.First<M3TimeScaleButton>() is not { } speed || !CanTap(speed.Node)) return false;
        Tap(speed);
        return true;
    }

    /// <summary>
    /// Puts a booster back that a stray tap has taken up. Without this, the player would wait for the board.
    /// </summary>
    static bool PutBoosterBack()
    {
        if (Core.GetOrDefault<IBoosterLogic>() is { boosterButton: { } button } && CanTap(button.Node)) Tap(button);
        return true;
    }

    /// <summary>Tries the yarns on the layers until the garment can be knitted.</summary>
    bool Knit()
    {
        if (Place is not Knitting || Nodes.First<KnittingUI>() is not { DressItemSequenceStarted: false } table
            || table.itemRoot.GetBelow<ItemView>() == null || table.timeKnittingPanel.Node.Active
            || Core.Get<UIManager>()!.IsShowingPopup && Nodes.First<TutorialUI>() == null) return false;
        if (table.readyButton is { Enabled: true, Interactable: true } ready && CanTap(ready.Node)
            && Knitter.Table.HasCoilsToFinishKnitting(out _, out _))
        {
            Tap(ready);
            return true;
        }
        // A full wheel has no spool for some yarns until it is turned.
        var yarns = Inventory.GetAvailableColorCoils().Where(static coil => Knitter.Spool(coil.Key) is not null)
            .OrderByDescending(static coil => coil.Value.quantity).ToList();
        int layers = Enumerable.Range(1, 3).Count(static number => Knitter.Layer(number) is { priceTag: not null });
        if (layers == 0) return false;
        if (!HasYarnFor(Knitter.Table.KnittingItem!))
        {
            // The player comes back when there is more.
            PressBack();
            return true;
        }
        var spool = Knitter.Spool(yarns[chance.Range(0, Math.Min(layers + 1, yarns.Count))].Key);
        var place = ScreenAreaOf(spool).Center;
        if (CanTap(spool))
        {
            Swipe(place, Knitter.PlaceOf(chance.Range(1, layers + 1)));
        }
        else
        {
            // One notch at a time: the wheel leaves the screen when the needles begin.
            Input.FeedMove(new Vector2(Screen.Width / 2, 60));
            Input.FeedWheel(new Vector2(0, Math.Sign(Screen.Width / 2 - place.X)));
        }
        Play(1);
        return true;
    }

    static bool PressOnward()
    {
        // More moves cost diamonds; this player would rather try again.
        var names = Nodes.First<NoMoreMovesUI>() != null ? ["Close"]
            : Nodes.First<GameLostUI>() != null ? ["Replay"] : onward;
        var controls = InReach();
        foreach (string name in names)
        {
            if (controls.Find(control => control.Node.Name == name) is not { } found) continue;
            Tap(found);
            return true;
        }
        return false;
    }

    static void KnitWhatWaits()
    {
        if (!TimeKnittingManager.IsKnittingNow() && Ledger.Unknitted.Find(HasYarnFor) is { } garment)
            Knitter.Open(new KnittingSceneContext { PatternItem = garment, PreviousScene = SceneName.Map });
    }

    /// <summary>There is yarn to knit each layer in a colour of its own.</summary>
    static bool HasYarnFor(Item garment)
    {
        var yarns = Inventory.GetAvailableColorCoils().Values.Select(static coil => coil.quantity).OrderDescending();
        return Ledger.YarnFor(garment).OrderDescending().Zip(yarns).All(static it => it.First <= it.Second);
    }

    bool RunErrand()
    {
        // A calendar that is still loading would open over wherever the errand leads.
        if (Errand is not { } errand || !Monkey.IsMapAtRest || Place is Map { IsOpeningSomething: true }) return false;
        Errand = null;
        errand();
        return true;
    }

    /// <summary>The dearest that the player can pay.</summary>
    internal static void BuyGarment()
    {
        var (items, purse) = (Core.Get<ItemDB>()!, Core.Get<Inventory>()!);
        var wish = Core.Get<StoreDB>()!.AllPackages
            .Where(package => package.itemType == ItemTag.ShopItem && package.Price.type == PriceType.Coins
                && package.Price.amount <= purse.CoinsItem.quantity && package.IsPackageAvailable(items)
                && !Inventory.AlreadyContains(package.GetFirstEntry()!.itemGUID))
            .MaxBy(static package => package.Price.amount);
        if (wish == null) return;
        Shopper.Enter();
        Shopper.Open(wish);
        Tap("Buy");
    }

    static bool OpenNextLevel()
    {
        if (Place is Game || Core.Get<UIManager>()!.IsShowingPopup) return false;
        var tab = InReach().Find(static control => control.Node.Parent?.Name is "Tab play" or "Tab endless");
        if (tab == null) return false;
        Tap(tab);
        return true;
    }

    internal static List<Control> InReach() => Nodes.All<Control>()
        .FindAll(static control => control is { Enabled: true, Interactable: true } && CanTap(control.Node));
}
