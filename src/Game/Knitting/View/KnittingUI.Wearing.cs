/*
 * Plays the show in which a finished garment lifts off the table and the pet appears in its place.
 * DressItemSequence leads: it clears the table, waits for SetupCat to dress the pet, then runs
 * FlyItem alongside the hint and waits for both the garment's exit and the player's answer. The
 * garment's node is the signal between the two routines: its switching off marks the end of the
 * flight. PlaceSeat positions the pivot under which the pet sits, and FadeOut takes the pet away.
 */
using System.Collections;

namespace Purlpaws;

// The finished garment rises, and the pet appears in it.
public sealed partial class KnittingUI
{
    const int ScreenOrder = -2, PetOrder = UiDressingCatSequenceController.PetOrder;
    const float PetDelay = 1.4f, _wideAspect = 0.6667f, _smallHeight = 1334;

    // Where the garment is held up, below the hint's ribbon, and its scale there.
    const float StageY = -300, StageScale = 0.58f;

    /// <summary>
    /// Tells that the show is running, not that it has ever run: it is lowered again at the end,
    /// also when the pet could not be seated.
    /// </summary>
    public bool DressItemSequenceStarted { get; private set; }

    /// <summary>Ends when the player has seen the fashion power and each ability that it has opened.</summary>
    public IEnumerator DressItemSequence(
        ItemView knitted, int previousFashionPower, bool givesFP, bool showDoubleFP, CoinView? coinView)
    {
        DressItemSequenceStarted = true;
        ClearTable();
        int power = Core.Get<Inventory>()?.FashionPowerAmount ?? 0;
        var opened = UserStats.CheckOpenedAbilities(previousFashionPower, power);

        var seating = SetupCat(knitted);
        // A failure in SetupCat is not thrown here; it stays in the task and leads to the else
        // branch. A cancelled task gets there too, with no exception and so an empty message.
        yield return Wait.For(() => seating.IsCompleted);
        if (seating.IsCompletedSuccessfully && Core.Get<AbilityHintController>() is { } hints)
        {
            var pet = seating.Result;
            (pet.Node.Active, _pillowGroup.Alpha) = (false, 0);
            StartRoutine(FlyItem(knitted, pet));

            bool canContinue = false;
            ShowHint(hints, () => canContinue = true);
            // The pet is still switched off at 1.4 seconds, since FlyItem shows it only after 0.05
            // + 0.8 + 1 + 0.3 = 2.15. So it can be moved onto its seat without a visible jump.
            yield return Wait.Seconds(PetDelay);
            (pet.Node.LocalPosition, pet.Node.LocalScale) = (Vector2.Zero, Vector2.One);
            // A tap during the flight is remembered in canContinue, and the sequence goes on once
            // FlyItem has switched the garment off, about 2.65 seconds in.
            yield return Wait.For(() => canContinue && !knitted.Node.Active);
            HideTable();

            // The flag is used a second time. With no new ability it starts out true, so the last
            // wait ends at once.
            canContinue = opened.Count == 0;
            if (opened.Count > 0) hints.ShowAbility(opened, previousFashionPower, () => canContinue = true);
            hints.HideFashionPowerHint(null, opened.Count > 0);
            yield return Wait.Seconds(0.2f);
            FadeOut(pet);
            yield return Wait.For(() => canContinue);
        }
        else
        {
            // The garment is the player's all the same: only the show is left out.
            EngineLog.Error($"The pet cannot show its new garment: {seating.Exception?.InnerException?.Message}");
        }
        coinView.Alive()?.Destroy();
        DressItemSequenceStarted = false;

        void ShowHint(AbilityHintController hints, Action seen)
        {
            var look = new AbilityViewParams
            {
                animationOrder = 15,
                canvasOrder = ScreenOrder + 1,
                animationLayer = DrawLayers.UI,
                canvasLayer = DrawLayers.UI,
            };
            string name = knitted.Model?.localizedName.value ?? "";
            if (givesFP || showDoubleFP)
            {
                // The hint gets the gain and not the total: from 120 to 150 it is given 30.
                hints.ShowFashionPowerHint(
                    power - previousFashionPower, name, opened.Count > 0, coinView, showDoubleFP, look, seen);
            }
            else
            {
                hints.ShowHintWithoutFashionPowerGain(name, look, seen);
            }
            // The table goes to -2 and the hint's canvas to -1, so the hint is drawn over it.
            Helpers.SetCanvasLayerAndOrder(canvas, DrawLayers.UI, ScreenOrder);
            hints.View?.SetBackFxOrder(-15, delta: true);
        }
    }

    /// <summary>The hint goes before the curtain falls. Without this, an empty table would show for a moment.</summary>
    void HideTable()
    {
        Node.AddCover("Backdrop").Color = PrizeBackdrop.Plum;
        Node.AddPrizeLight().At(0, 200);
    }

    void ClearTable()
    {
        _knittingTitle.Node.Active = false;
        FadeCanvasGroup(_knittingField, false, Theme.Motion.Slow);
        UpdateDoubleFp(false);
        DisableColoriseText();
        _shakeTween?.Kill();
        // The killed shake may stop at any angle, so the garment is turned back upright.
        itemRoot.TurnLocalTo(0, Theme.Motion.Quick);
        _coinView.Alive()?.Destroy();
    }

    async Task<CatView> SetupCat(ItemView knitted)
    {
        var pet = CatView.Get();
        pet.Node.SetParent(_tutorialPivot, keepWorld: false);
        pet.Node.Position = _catStartPivot.Position;
        pet.CanMoveEyes(false);
        pet.EnableCatColliders(false);
        await Core.Get<Character>()!.ShowPet(pet, AccessorySortMask.All, DestroyToken);
        pet.SkipFade();
        pet.Unveil(knitted.Model);
        pet.Node.SetLayerRecursively("UI");
        Helpers.SetRendererLayerAndOrder(pet.Node, DrawLayers.UI, PetOrder);
        return pet;
    }

    void PlaceSeat()
    {
        // 1080 by 1920 gives 0.5625 and is tall enough, so it takes _catEndPivot; 750 by 1334
        // takes the wide pivot by its height alone.
        bool isLow = Screen.Width / Screen.Height > _wideAspect || Screen.Height <= _smallHeight;
        var pivot = isLow ? _catEndWidePivot : _catEndPivot;
        _tutorialPivot.Position = _pillowGroup.Node.Position = pivot.Position;
        _tutorialPivot.LocalScale = _pillowGroup.Node.LocalScale = pivot.LocalScale;
    }

    IEnumerator FlyItem(ItemView knitted, CatView pet)
    {
        const float rise = 100, swellTime = 0.8f, settleTime = 1, beat = 0.3f;
        var (garment, scale) = (knitted.Node, knitted.Node.LocalScale);
        Helpers.SetRendererLayerAndOrder(garment, DrawLayers.UI, PetOrder + 3, delta: true);
        itemRoot.MoveLocalYTo(StageY, swellTime).WithEase(Ease.OutQuart);
        itemRoot.ScaleTo(StageScale, swellTime).WithEase(Ease.OutQuart);
        yield return Wait.Seconds(0.05f);

        garment.ScaleTo(scale * 1.4f, swellTime).WithEase(Ease.InOutSine);
        // The garment hangs below itemRoot, which shrinks to 0.58. Dividing makes the climb 100 as
        // seen from outside: 100 / 0.58 is about 172 local units.
        garment.MoveLocalYTo(garment.LocalPosition.Y + rise / StageScale, swellTime).WithEase(Ease.OutQuart);
        yield return Wait.Seconds(swellTime);
        garment.ScaleTo(scale with { X = scale.X * 1.1f }, settleTime).WithEase(Ease.InOutSine);
        yield return Wait.Seconds(settleTime);
        garment.ScaleTo(scale * 1.4f, beat).WithEase(Ease.InOutSine);
        yield return Wait.Seconds(beat);

        pet.Node.Active = true;
        pet.catSpineView?.anim.Play("CLOTHES_WEAR_IDLE", loop: true);
        pet.Fader?.FadeIn();
        _pillowGroup.FadeTo(1, CGFadeTime);
        _abilityCatGlow.FadeTo(1, CGFadeTime);
        garment.ScaleTo(0, beat).WithEase(Ease.InOutSine);
        // The white blanks beneath the wool would show through as it fades.
        foreach (var part in knitted.parts) part.IsOnNeedles = false;
        knitted.FadePart(0, beat);
        AudioAssistant.Shot("ClothPut");
        // An early tap waits for this: the pet cannot fade out while it fades in.
        yield return Wait.Seconds(CGFadeTime);
        garment.Active = false;
    }

    void FadeOut(CatView pet)
    {
        _abilityCatGlow.FadeTo(0, CGFadeTime);
        // Only a pet that still sits under _tutorialPivot is switched off. If it has been moved
        // elsewhere during the fade, its state stays as it is.
        pet.Fader?.FadeOut(() => pet.Node.Active &= pet.Node.Parent != _tutorialPivot);
        _pillowGroup.FadeTo(0, CGFadeTime);
    }
}
