using System.Collections;
using Purlpaws.Abilities;

namespace Purlpaws;

// The offer of more moves when they have run out. The session waits in PopupNoMoreMoves until it is answered.
public sealed partial class Game
{
    /// <summary>The board has been at rest for a while when the moves count as used up; so the pet ducks at once, and
    /// the offer comes.</summary>
    const float OfferDelay = 0, CatMoveTime = 0.3f;

    /// <summary>The shortest time in seconds from the purchase to the next move.</summary>
    const float ResumeDelay = 1.3f;

    NoMoreMovesUI? _noMoreMovesUI;

    public event Action<NoMoreMovesUI>? onNoMoreMovesAboutToActivate;

    MovesPurchase? NextPurchase => MovesPurchase.Find(Session.extraMovesBought, _maxPlayedLevel);

    void GameOnNoMoreMoves()
    {
        _acceptInput = false;
        EndPause();
        Bus.GameScreenEvent(GameScreenEventType.Lose);
        StartRoutine(MoveCatDownAndShowNoMoreMoves(OfferDelay, CatMoveTime));
    }

    IEnumerator MoveCatDownAndShowNoMoreMoves(float delayBeforeAnimation, float downAnimationTime)
    {
        yield return Wait.Seconds(delayBeforeAnimation);
        _ui?.MoveCatDown(downAnimationTime);
        yield return Wait.Seconds(downAnimationTime);
        if (Session.IsTargetRoutineOver) yield break;

        if (NextPurchase is not { } purchase
            || (_noMoreMovesUI = Helpers.CreateInstance<NoMoreMovesUI>(NoMoreMovesUI.Template)) is not { } offer)
        {
            Session.GameLose();
            yield break;
        }
        (offer.onCrossPress, offer.onAddMovesPress) = (OnNoMoreMovesCrossClick, GameOnNoMoreMovesAddMoves);
        offer.onKeepPlayingPress += offer.HideKeepPlaying;
        _curtainMenuUI?.Disable();
        CreateCoinView(offer, offer.coinsParent, CoinView.Anchor.NoMoreMoves, showCurrency: true);
        offer.OnBeforeHide += () => _coinIcon.Alive()?.Node.GetOrAdd<CanvasGroup>().FadeTo(0, PauseTime);

        if (StreakAtStake > 0) offer.SetupForStreak();
        offer.Fill(purchase.Package.GetPriceWithExternalDiscount(0), purchase.Reward, StreakAtStake);
        offer.SetBg(fadeIn: true);
        // First the price: a button that is shut for a moment, as this one is at the start, keeps the look it has.
        if (!purchase.CanPay) HelpersUI.SetPurchasable(offer.buyButton, false);
        onNoMoreMovesAboutToActivate.SafeInvoke(offer);
        offer.Activate();
        Core.GetOrDefault<FishBowl>()?.StopEffects();
    }

    void GameOnNoMoreMovesAddMoves()
    {
        if (_noMoreMovesUI is not { } offer || NextPurchase is not { } purchase) return;
        if (!purchase.CanPay)
        {
            OfferCurrency(purchase.Package, purchase.Discount, AnalyticsIapReasons.Init_BuyMoves);
            return;
        }

        _noMoreMovesUI = null;
        purchase.Pay();
        NotePurchase(purchase.Undo);
        offer.HideAndDestroy(null, true);
        Session.OnNoMoreMovesAddMoves(purchase.Reward.moves);
        Core.GetOrDefault<FishBowl>()?.CheckIfNeedShaking();
        AnalyticHelper.LogFtue(FTUEEventType.tap_five_moves_button);
        StartRoutine(PostBuyMoreMoves(offer, purchase.Reward));
    }

    /// <summary>The board comes back to the player only when the specials lie on it.</summary>
    IEnumerator PostBuyMoreMoves(NoMoreMovesUI offer, ExtraMovesReward reward)
    {
        var pause = Wait.Seconds(ResumeDelay);
        while (offer.IsAlive()) yield return null;
        _ui?.MoveCatUp(CatMoveTime);
        yield return Wait.Seconds(CatMoveTime);
        _curtainMenuUI?.Enable();
        foreach (var booster in reward.boosters ?? [])
            GetBoosterManager()?.GetBoosterButton(booster.boosterType)?.PlayAddingBooster();
        if (_ui != null && Session.currentState == SessionAssistant.State.PopupNoMoreMoves)
            yield return DeliverChips(_ui, reward.chips ?? []);

        yield return pause;
        if (Session.currentState != SessionAssistant.State.PopupNoMoreMoves) yield break;
        _acceptInput = true;
        Session.ChangeState(SessionAssistant.State.Field);
    }

    /// <summary>A special that finds no free cell is left out; the others still come.</summary>
    IEnumerator DeliverChips(GameUI hud, List<ExtraMoveChip> chips)
    {
        var taken = new List<int2>();
        int onTheirWay = 0;
        foreach (var type in chips.SelectMany(static chip => Enumerable.Repeat(chip.chipType, chip.count)))
        {
            if (TakeSlot(type) is not { } slot) continue;
            onTheirWay++;
            StartRoutine(hud.PlayExtraChipWithoutMove(slot.Node.Position, slot.coord, type, (cell, chip) =>
            {
                onTheirWay--;
                BonusGenerator.Generate(cell, chip);
            }));
        }
        if (UserStats.Current is { ExtraMovesBonusEnabled: true, SelectedActiveAbility: { } ability }
            && TakeSlot(ChipType.SimpleBomb) is { } best)
            yield return hud.PlayNotFirstTimeAbbilities(
                [new AbilityToPlay(ability, best, ChipType.SimpleBomb)], BonusGenerator.Generate, null);
        while (onTheirWay > 0) yield return null;

        Slot? TakeSlot(ChipType type)
        {
            if (BonusGenerator.GetBestSlotForChipType(type, taken) is not { } slot || taken.Contains(slot.coord))
                return null;
            taken.Add(slot.coord);
            return slot;
        }
    }

    void OnNoMoreMovesCrossClick()
    {
        if (_noMoreMovesUI is not { } offer || Session.IsTargetRoutineOver) return;
        if ((StreakAtStake > 0 || offer._isGoldenFishes) && !offer.IsInKeepPlaying)
        {
            offer.ShowKeepPlaying();
            return;
        }
        Session.GameLose();
        AnalyticHelper.LogFtue(FTUEEventType.close_five_moves_popup);
    }

    /// <summary>The last cascade can still reach the goal while the offer opens.</summary>
    void TryCancelNoMoreMoves()
    {
        _noMoreMovesUI.Alive()?.HideAndDestroy(null, false);
        _noMoreMovesUI = null;
    }
}
