using System.Collections;

namespace Purlpaws;

// From the ready button to the pet in its new garment.
public sealed partial class Knitting
{
    internal const string FinishSound = "FinishKnitting";
    const float NeedlesTime = 1, TagFlight = 300, Beat = 0.1f;

    /// <summary>The currency bar that shows the fashion power, or the coins in the pattern shop.</summary>
    CoinView? _coinView;

    /// <summary>
    /// Yarn or a garment is changing hands: until that is done, no button may start it again or leave the screen.
    /// </summary>
    bool isBusy;

    /// <summary>Raised when a garment that takes no time is in the inventory.</summary>
    public event Action? OnKnittingAnimComplete;

    public Action? onFinishKnittingStart { get; set; }

    bool IsTimed => KnittingItem is { } item && TimeKnittingManager.TakesTime(item);

    /// <summary>The garment has a pattern that doubles its fashion power, and has never had one before.</summary>
    public static bool ItemHasPatternsBonus(InventoryItem? knitted) => knitted != null
        && Core.GetOrDefault<Inventory>()?.WasItemKnittedWithPattern(knitted.item) == false
        && knitted.itemViewParams.partParams.Exists(static part => SpecialCaseSettings.GivesBonus(part.patternGUID));

    /// <summary>Takes a piece off the needles, and gives the fashion power that is due.</summary>
    public static void FireKnitItem(InventoryItem knitted, bool firstTimeKnitting, bool withPattern)
    {
        var (item, bus) = (knitted.item!, Belongings.eventBus);
        TimeKnittingManager.RemoveTimeKnitEntry(knitted.referenceGUID);
        if (firstTimeKnitting)
        {
            Award(withPattern ? 2 * item.FashionPower : item.FashionPower);
            bus.KnitItem(knitted);
            bus.TimeKnitItem(knitted);
        }
        else
        {
            if (Belongings.GetFpEntryForGuid(item.guid) is { patternUsed: false }) Award(item.FashionPower);
            bus.ReKnitItem(knitted);
        }
        Core.GetOrDefault<IEconomyAnalyticsLogger>()?.LogKnittingCompleted(knitted);

        void Award(int counted)
        {
            Belongings.AddFashionPower(item, withPattern);
            AnalyticCurrencyHelper.UpdateCurrency(
                AnalyticUpdateType.Increment, CurrencyType.Award, TargetUpdateType.FashionPower, counted);
        }
    }

    /// <summary>
    /// Starts to knit the garment, if it has all its yarn. It is called again after missing yarn was bought, and checks
    /// everything anew.
    /// </summary>
    public void ReadyButtonOnClick()
    {
        if (!_acceptInput || isBusy || KnittingInventoryItem != null || missingYarnPopup.IsAlive()) return;
        if (_currentMode == EScreenMode.PatternStore || _currentButton != null || !lastTap.IsCompleted) return;
        Onboarding?.TrackStartKnitting(OnboardingAction.End);
        this.WaitForSubsystem<NotificationsController>(static notifications => notifications.RequestPermision());
        if (!IsAllowFinishKnitting(out var missing))
        {
            _knittingUI.BlinkMissingPart(missing?.partRenderer);
            return;
        }

        _currentMode = EScreenMode.FinishKnitting;
        if (!HasCoilsToFinishKnitting(out var missingYarns, out var missingPatterns))
        {
            ShowBuyMissingYarnDialog(missingYarns, missingPatterns);
        }
        else if (IsTimed)
        {
            StartRoutine(TimeFinishSequenceRoutine(initial: false));
            LogStartKnitting();
        }
        else
        {
            StartFinishKnittingSequence();
        }
    }

    /// <summary>Who clicked on while the table was coming hasn't seen the yarn that it takes.</summary>
    void PressReady()
    {
        if (Core.GetOrDefault<UIManager>() is not { IsClickLeftOver: true }) ReadyButtonOnClick();
    }

    void StartFinishKnittingSequence() => StartRoutine(FinishKnittingSequenceRotuine());

    IEnumerator FinishKnittingSequenceRotuine()
    {
        isBusy = true;
        onFinishKnittingStart.SafeInvoke();
        AnalyticHelper.LogFtue(FTUEEventType.tap_finish_knitting_button);
        CountYarnOff();
        PlayKnittingAnimations();
        yield return Wait.Seconds(NeedlesTime);

        _knittingUI.KnittingFinishing(() =>
        {
            _knittingItemView?.SetKnittingState(EKnittingState.FinishKnitting);
            Report.didKnit = true;
            NoteClosingColors();
            var knitted = NewPiece();
            StartRoutine(DressItemSequence(knitted, Belongings.FashionPowerAmount, withFinishCb: true, givesFP: true,
                coinView: null, showDoubleFP: ItemHasPatternsBonus(knitted)));
        }, instant: false);
    }

    void PlayKnittingAnimations()
    {
        _knittingUI.DeactivateEscapeButtons();
        _knittingUI.ParticlePivot.AddElement("Sparkles", default, new Particles(KnittingUI.KnittingParticle));
        KnitLayersIn();
        StartRoutine(FinishKnittingAnimationsRoutine(IsTimed, withSound: true, noAnimation: false));
    }

    IEnumerator FinishKnittingAnimationsRoutine(bool isTimedKnitting, bool withSound, bool noAnimation)
    {
        var ui = _knittingUI;
        ui.FinishKnittingFadeOut();
        ui.SetupAndPlayThreadFlyAnimations(GetThreadEntries(), isTimedKnitting);
        ui.PlaySpikesAnimation(isTimedKnitting);
        if (_knittingItemView is { } view) KnittingUI.ScaleUpDown(view.Node, 1, 0.3f, 0.2f);
        ui.PrepareForTimedFadeIn();
        StartRoutine(PriceTagsFlyAway(noAnimation));
        yield return Wait.Seconds(0.8f);
        if (withSound) AudioAssistant.Shot(FinishSound);
        yield return Wait.Seconds(0.25f);

        // A new player has to see the first knitting through.
        bool canLeave = isTimedKnitting && PlayerSave.Quests.FTUECompleted;
        if (!canLeave)
        {
            ui.HideRemindText();
            ui.MoveAccelerateDown();
        }
        ui.ShowTimedTimer();
        yield return Wait.Seconds(Beat);
        ui.ShowTimedFinishNowButton();
        if (!canLeave) yield break;
        yield return Wait.Seconds(Beat);
        ui.ShowTimedNextButton();
        ui.ShowStopTimedButton();
    }

    IEnumerator PriceTagsFlyAway(bool instant)
    {
        foreach (var tag in PriceTags)
        {
            if (instant)
            {
                tag.Node.Active = false;
                continue;
            }
            tag.FlyAway(TagFlight);
            yield return Wait.Seconds(Beat);
        }
    }

    List<KnittingUI.ThreadAnimationEntry> GetThreadEntries() =>
        [.. Layers.Select(static layer => new KnittingUI.ThreadAnimationEntry(layer.finishParticleColor))];

    void PrepareFinishParticles() => _knittingUI.PlayFinishKnittingParticle(new()
    {
        entries = [.. Layers.Select(static layer => new FinishKnittingParticleController.ParticleParamEntry(
            layer.currentColorType, layer.finishParticleColor))],
    });

    /// <summary>The garment as it lies on the table, as a new piece for the inventory.</summary>
    InventoryItem NewPiece() =>
        new(KnittingItem!) { quantity = 1, itemViewParams = _knittingItemView!.GetViewParams() };

    void NoteClosingColors() => Report.closeColors ??= GetKnittingItemColors();

    /// <param name="count">0 for a piece that is no news to the quests.</param>
    static void AddInventoryItem(InventoryItem knitted, int count = 1) =>
        Belongings.AddInventoryItem(knitted, count, forceSave: true, new Payload { ["is_skip"] = true });

    void FinishKnittingCallback(InventoryItem knitted, bool firstTime)
    {
        DecCoils();
        AddInventoryItem(knitted);
        FireKnitItem(knitted, firstTime, ItemHasPatternsBonus(knitted));
        // A garment that takes no time has been counted as new, even if it isn't.
        if (!_firstTimeKnitting) Belongings.eventBus.ReKnitItem(knitted);
        _knittingUI.HideFinishKnitting(null, restore: false);
        OnKnittingAnimComplete.SafeInvoke();
    }

    /// <param name="withFinishCb">True if the garment is not paid for yet.</param>
    IEnumerator DressItemSequence(InventoryItem knitted, int previousFashionPower, bool withFinishCb, bool givesFP,
        CoinView? coinView, bool showDoubleFP)
    {
        if (PlayerSave.Quests.currentFTUEStep == FTUEStepType.Knitting)
            Core.Get<ProfileAssistant>()?.SetFtueType(FTUEStepType.Level);
        if (withFinishCb)
        {
            FinishKnittingCallback(knitted, givesFP);
            PutOn(knitted);
        }

        // In a routine of its own: if the show fails, the player still gets away.
        yield return StartRoutine(
            _knittingUI.DressItemSequence(_knittingItemView!, previousFashionPower, givesFP, showDoubleFP, coinView));
        if (Core.GetOrDefault<RateUsService>() is { } rating) yield return rating.RequestRateUsCor();
        OnFinishKnittingGoPrevScene(knitted.item!);
        Core.Get<ExternalEventBus>()?.OnTimeKnittingComplete();
    }

    /// <summary>
    /// Dresses the pet in the new garment. This comes before the show, which the player may cut short.
    /// </summary>
    static void PutOn(InventoryItem knitted)
    {
        // Dressing takes off what is worn already.
        if (!PlayerSave.Character.IsItemEquipped(knitted.referenceGUID))
            Core.Get<Character>()?.DressItem(knitted, withSound: false);
        SaveGameAssistant.Save(ESaveCaterogy.Character, force: true);
    }

    void CreateCoinView()
    {
        _coinView = CoinView.Prefab.Instantiate(_knittingUI.Node);
        _coinView.SetFashionPowerLiveLabel(false);
        _coinView.ForceUpdateFashionPowerValue(Belongings.FashionPowerAmount);
        _coinView.ApplySetupFlags(CoinView.Setups.FashionPower);
        // Until the gain flies into it.
        _coinView.Node.Active = false;
    }
}
