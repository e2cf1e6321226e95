/*
 * Turns the plate's fill into pictures. OnProgressionUpdate gets the value on display, sets the
 * bar and the heap, and calls OnBowlFilled once the display has caught up with a full plate. That
 * starts looping tweens, which StopGlowing kills when the plate is emptied. Shaking goes its own
 * way and follows the real fill through CheckIfNeedShaking.
 */
namespace Purlpaws;

// How it shows what is on it, and that it is full.
public partial class FishBowl
{
    protected const string UseAnimTrigger = "Use";
    const string ShakingAnimParameter = "Jumping", ShakingSound = "BowlShake";

    /// <summary>A plate that isn't full never looks fuller than this.</summary>
    const float NearlyFull = 0.9f;

    Tween? _glowingAnimation, _textAnimation, _scaleAnimation;
    /// <summary>
    /// Keeps a full plate from being reported twice; ResetProgressionValue clears it.
    /// </summary>
    bool hasToldFull;

    public void SetupForGoldenFishes(bool isGoldenFishes)
    {
        if (!isGoldenFishes) return;
        if (goldenFishPieces.Length != fishPieces.Length)
        {
            EngineLog.Error("Fishes pieces don't match! Can't setup for GoldenFishes");
            return;
        }
        // ShowHeap switches only the heaps in fishPieces, so the plain ones must go off before the
        // swap, or one could stay visible.
        foreach (var heap in fishPieces) heap.Active = false;
        fishPieces = goldenFishPieces;
        ShowHeap();
    }

    public virtual void CheckIfNeedShaking() => Shaking(isFull);

    public virtual void StopEffects() => Shaking(false);

    public virtual void OnPlateShakeSoundCallback() => PlaySound(ShakingSound);

    protected void Shaking(bool on)
    {
        animator.Set(ShakingAnimParameter, on);
        BowlShakeFx.Active = on;
        PetView?.LookAtBowl(on);
    }

    protected virtual void OnBowlFilled()
    {
        if (Core.GetOrDefault<SessionAssistant>() is { IsTargetRoutineOver: true }) return;
        fxLoader.currentGO?.Active = true;
        _glowingAnimation ??= new Sequence().Append(glowImage.FadeTo(0.6f, 1.2f)).Append(glowImage.FadeTo(0, 0.8f))
            .Loops(-1).LivingWith(this);
        if (!IsAutoactivated)
        {
            _tapText.Node.Active = true;
            _textAnimation ??= _tapText.FadeTo(1, 1).Loops(-1, yoyo: true);
        }
        if (_isHungryActive) m_scb.StopCoroutine();
        if (!hasToldFull) bus?.FillCatBowl();
        hasToldFull = true;
    }

    void OnProgressionUpdate(float shown)
    {
        float share = shown / Capacity;
        // With a capacity of 15, 14 fish give 0.93, which is cut to 0.9.
        progressionImage.Fill = share < 1 ? Math.Min(share, NearlyFull) : 1;
        ShowHeap();
        // While the plate empties, the display may still stand at Capacity, but Fill is already 0,
        // so isFull prevents a false report.
        if ((int)shown == Capacity && isFull) OnBowlFilled();
    }

    void ShowHeap()
    {
        // Rounding up shows a heap from the first fish on: with 5 heaps, 7 of 15 fish give
        // ceil(2.33) - 1 = 2, the third heap. An empty bar gives -1, so none is shown.
        int heap = (int)MathF.Ceiling(progressionImage.Fill * fishPieces.Length) - 1;
        for (int i = 0; i < fishPieces.Length; i++) fishPieces[i].Active = i == heap;
    }

    void ShowCount(int fish) => (_bowlTextCurrent.text, _bowlTextTotal.text) = (Kit.Digits(fish), Kit.Digits(Capacity));

    void BumpFood()
    {
        Tweens.Kill(fishPiecesParent);
        fishPiecesParent.LocalScale = Vector2.One;
        fishPiecesParent.ScaleTo(1.25f, 0.15f).Loops(2, yoyo: true);
    }

    /// <summary>Lets the plate pulse, once in a level: for the first fish that an ability brings.</summary>
    void PulseOnce()
    {
        if (_scaleAnimation != null) return;
        var pulse = new Sequence();
        foreach (var part in (Node[])[bowlBack.Node, bowlFront.Node, progressionImage.Node.Parent!, .. fishPieces])
            pulse.Insert(0, part.ScaleTo(1.3f, 0.24f));
        _scaleAnimation = pulse.Loops(2, yoyo: true).LivingWith(this);
    }

    void StopGlowing()
    {
        BowlShakeFx.Active = _tapText.Node.Active = false;
        fxLoader.currentGO?.Active = false;
        // Clearing the fields lets OnBowlFilled build new tweens, and AcceptTaps reads
        // _textAnimation to decide whether to show the call to tap.
        _glowingAnimation?.Kill();
        _textAnimation?.Kill();
        (_glowingAnimation, _textAnimation, glowImage.Alpha, _tapText.Alpha) = (null, null, 0, 0.5f);
    }
}
