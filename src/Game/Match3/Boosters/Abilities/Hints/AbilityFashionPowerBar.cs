/*
 * Animates the ribbon in two phases. CrownFall starts from the idle state, with the crown at
 * height 0, and needs grades from SetupFashionPower; CrownRise starts from the fallen state, which
 * CrownFall leaves behind or SetupFallenState sets at once. Both phases share _grades, whose
 * middle entry is the goal of the climb, and _fpRange, which the counter runs through. Reset
 * destroys the grades, so they have to be set up after it. The routines start tweens and then wait
 * by the clock, and they hand one token to the tweens and the waits.
 */
using System.Collections;
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>
/// The ribbon of an <see cref="AbilityHintView"/>. Its crown stands at the top with the power just gained, falls down
/// the ribbon to the last ability that was open, and climbs to the new one. It only shows.
/// </summary>
public sealed partial class AbilityFashionPowerBar : Component
{
    const string isAnimationName = "idle", cfScaleAnimationName = "bounce", crAnimationName = "rise";
    const float cfScaleDuration = 0.3f, cfFallDuration = 0.5f, crDuration = 1, foDuration = 0.25f, fiDuration = 0.3f;
    const Ease cfScaleEase = Ease.InOutSine, cfFallEase = Ease.OutCubic, crEase = Ease.InOutSine;
    const Ease foEase = Ease.OutQuad, fiEase = Ease.OutQuad;

    const float FallenCrownScale = 1.7f, BounceHeight = 80;
    const int GradeOrder = 36, SparkOrder = 19;

    /// <summary>
    /// The steps that are shown, from the bottom: the last ability that is open, the next one, and the one after it.
    /// </summary>
    readonly FashionPowerGrade?[] _grades = new FashionPowerGrade?[3];

    /// <summary>The first and the last number that the counter shows while the crown climbs.</summary>
    (int lower, int upper) _fpRange;

    /// <summary>
    /// Added to the sorting order of the bar's own canvases and, with GradeOrder, to that of each
    /// grade.
    /// </summary>
    int _baseOrder;

    public required Canvas rootCanvas { get; init; }
    public required Canvas crownHolderCanvas { get; init; }
    public required CanvasGroup rootGroup { get; init; }
    public required RectMask backgroundMask { get; init; }
    public required UIRect fillBar { get; init; }
    public required Image ribbonBackground { get; init; }
    public required SpriteAlphaTransition[] stars { get; init; }
    public required UIRect crownHolder { get; init; }
    public required UIRect crownScaler { get; init; }
    public required UIRect ribbonShine { get; init; }
    public required UIRect ribbonBottom { get; init; }
    public required UIRect ribbonScaler { get; init; }
    public required Skeleton crown { get; init; }
    public required CanvasGroup textsGroup { get; init; }
    public required TextProxy scoreText { get; init; }
    public required TextProxy fpCurrentText { get; init; }

    /// <summary>The crown stands at the top.</summary>
    public bool IsIdleState { get; set; }

    public Node TextsGroupTransform => textsGroup.Node;

    FashionPowerGrade? Middle => _grades[1];
    float MaskHeight => backgroundMask.Node.Rect!.Height;

    public void SetupViewParams(AbilityViewParams viewParams)
    {
        // Grades read this when they are made, so the call has to come before SetupGrades. The
        // orders below are added to and not set, so each further call would raise them again.
        _baseOrder = viewParams.canvasOrder;
        rootCanvas.SortingOrder += _baseOrder;
        crownHolderCanvas.SortingOrder += _baseOrder;
        Helpers.ChangeRendererSortOrder(crownHolder.Node, _baseOrder, delta: true);
    }

    /// <summary>The ribbon is rolled up, and nothing is written.</summary>
    public void Reset()
    {
        rootGroup.Alpha = 1;
        // Padding as high as the mask itself leaves nothing of the ribbon visible; CrownFall
        // brings it down to 0.
        backgroundMask.Padding = new Edges { Bottom = MaskHeight };
        crown.ClearAll();
        crown.ToSetupPose();
        crownScaler.Node.LocalScale = Vector2.One;
        ShowFill(0);
        crownHolder.AnchoredPosition = ribbonBottom.AnchoredPosition = Vector2.Zero;
        textsGroup.Alpha = fpCurrentText.Alpha = 0;
        DestroyGrades();
    }

    public void SetupIdleState(int gained)
    {
        Reset();
        scoreText.text = $"+{gained}";
        textsGroup.Alpha = 1;
        AnimateIdleStateCrown();
        IsIdleState = true;
    }

    public void AnimateIdleStateCrown()
    {
        crown.ClearAll();
        crown.Play(isAnimationName);
    }

    public void SetupFashionPower(int current, Ability? goal = null)
    {
        // Grades first: this also sets _fpRange, which CrownRise reads later.
        SetupGrades(current, goal);
        fpCurrentText.text = Kit.Digits(current);
        ShowFill(0);
    }

    /// <param name="goal">The ability for the middle grade; without one, the first that is still locked.</param>
    public void SetupGrades(int current, Ability? goal = null)
    {
        var entries = FashionPowerAbilityMap.Data.Collection;
        // Without a goal no entry matches, which gives -1 and leads to the first locked ability.
        // If that is missing too, next becomes the count: only the bottom grade is filled, and the
        // middle one stays empty.
        int next = entries.FindIndex(entry => entry.Ability == goal);
        if (next < 0) next = entries.FirstLockedAbilityIndex(current);
        if (next < 0) next = entries.Count;
        // With unlock values 100, 250 and 400 and the second ability as the goal, next is 1 and
        // the counter runs from 100 to 250. Where there is no neighbour on one side, current
        // stands in for it.
        _fpRange = (entries.ElementAtOrDefault(next - 1)?.UnlockValue ?? current,
            entries.ElementAtOrDefault(next)?.UnlockValue ?? current);

        DestroyGrades();
        for (int place = 0; place < _grades.Length; place++)
        {
            // An index before the first or after the last entry leaves that place null, so users
            // of _grades have to allow for gaps.
            if (entries.ElementAtOrDefault(next - 1 + place) is not { } entry) continue;
            // Places 0, 1 and 2 stand at the foot, the middle and the top of the fill bar.
            // CrownRise relies on the middle one being at half its height.
            var grade = FashionPowerGrade.AddTo(fillBar).At(Anchor.Bottom, 0, fillBar.Height / 2 * place);
            grade.Init(entry.UnlockValue, entry.Ability, current >= entry.UnlockValue, DrawLayers.Popup,
                _baseOrder + GradeOrder);
            _grades[place] = grade;
        }
    }

    public void SetupFallenState(int current, Ability? goal = null)
    {
        IsIdleState = false;
        // Has to come before the lines below, since it puts the crown back at the top, hides the
        // text and destroys the grades.
        Reset();
        fpCurrentText.Alpha = 1;
        backgroundMask.Padding = Edges.None;
        crownHolder.AnchoredPosition = ribbonBottom.AnchoredPosition = new Vector2(0, -MaskHeight);
        crownScaler.Node.LocalScale = new Vector2(FallenCrownScale);
        SetupFashionPower(current, goal);
    }

    /// <summary>A second card for the ability, over that of the middle grade.</summary>
    public PowerupUI GetUnlockedPowerUp(Ability ability)
    {
        var card = PowerupUI.Create(ability);
        // Without a middle grade the card lies over the fill bar instead.
        card.Node.Position = (Middle?.PowerupPlaceHolder ?? fillBar.Node).Position;
        return card;
    }

    /// <summary>The middle grade's own card.</summary>
    public PowerupUI? GetUnlockedPowerUpTransform() => Middle?.Powerup;

    /// <summary>The crown leaps, and unrolls the ribbon as it falls. The grades have to be set up.</summary>
    public IEnumerator CrownFall(CancellationToken skip = default)
    {
        const float half = cfScaleDuration / 2;
        IsIdleState = false;
        crown.ClearAll();
        textsGroup.FadeTo(0, half).WithEase(cfScaleEase).WithCancellation(skip);
        // Speeds the animation up or down to last just cfScaleDuration: one of 0.6 seconds plays
        // at double speed.
        crown.Play(cfScaleAnimationName)?.TimeScale = crown.DurationOf(cfScaleAnimationName) / cfScaleDuration;
        // The leap takes 0.3 seconds each way, but the fall starts after 0.15, so the two overlap.
        // The leap moves crownScaler and the fall moves crownHolder, so neither overwrites the
        // other's position. It is over after 0.6 seconds, just before the fall ends at 0.65.
        Bounce(cfScaleDuration, skip);
        foreach (var part in (Node[])[ribbonScaler.Node, ribbonShine.Node])
            new Sequence().Append(part.ScaleTo(1.2f, half)).Append(part.ScaleTo(1, half))
                .WithEase(cfScaleEase).WithCancellation(skip);
        yield return new WaitForSecondsCts(half, skip);

        Tween[] fall =
        [
            Tweens.Value(backgroundMask.Padding.Bottom, 0, cfFallDuration,
                rolledUp => backgroundMask.Padding = new Edges { Bottom = rolledUp }).LivingWith(this),
            crownHolder.SlideYTo(-MaskHeight, cfFallDuration),
            crownScaler.Node.ScaleTo(FallenCrownScale, cfFallDuration),
            ribbonBottom.SlideYTo(-MaskHeight, cfFallDuration),
        ];
        // Mask, crown and ribbon end share one duration and one ease, so the edge of the ribbon
        // stays with the crown all the way down.
        foreach (var tween in fall) tween.WithEase(cfFallEase).WithCancellation(skip);
        foreach (var grade in _grades) grade?.Appear();
        fpCurrentText.Label?.FadeTo(1, cfFallDuration);
        yield return new WaitForSecondsCts(cfFallDuration, skip);
    }

    /// <summary>The fallen crown climbs to the middle grade, which lights up.</summary>
    public IEnumerator CrownRise(CancellationToken skip = default)
    {
        const float half = crDuration / 2;
        // The spark is decoration: without a middle grade or an item to show, the crown climbs
        // alone.
        if (Middle is { } goal && ContentAssistant.GetItem("fx-moves-fly", crownHolder.Node.Position) is { } spark)
        {
            Helpers.SetRendererLayerAndOrder(spark, DrawLayers.Popup, SparkOrder);
            spark.MoveTo(goal.Node.Position, crDuration).WithEase(crEase).WithCancellation(skip);
        }
        // Measured from the top, the foot is at -MaskHeight, and the middle grade is half a fill
        // bar above it. With both heights at 600 the crown stops at -300.
        crownHolder.SlideYTo(fillBar.Height / 2 - MaskHeight, crDuration).WithEase(crEase).WithCancellation(skip);
        Tweens.Value(0, 1, crDuration, share =>
        {
            var (lower, upper) = _fpRange;
            // The clamp keeps the number within the range, and the cast drops the fraction: from
            // 100 to 250, a share of 0.5 shows 175.
            fpCurrentText.text = Kit.Digits((int)(lower + Math.Clamp(share, 0, 1) * (upper - lower)));
            ShowFill(share);
        }).LivingWith(this).WithEase(crEase).WithCancellation(skip);
        yield return new WaitForSecondsCts(half, skip);

        // Halfway through the climb the crown changes its animation and the goal lights up, while
        // the slide and the counter run on for the other half.
        crown.Play(crAnimationName);
        Middle?.Enable();
        Middle?.AbilityGetting();
        Bounce(half, skip);
        yield return new WaitForSecondsCts(half, skip);
    }

    // The crown is a part of the group, and fades with it.
    public IEnumerator FadeIn(CancellationToken skip = default) => Fade(1, fiDuration, fiEase, skip);
    public IEnumerator FadeOut(CancellationToken skip = default) => Fade(0, foDuration, foEase, skip);

    IEnumerator Fade(float alpha, float seconds, Ease ease, CancellationToken skip)
    {
        rootGroup.FadeTo(alpha, seconds).WithEase(ease).WithCancellation(skip);
        yield return new WaitForSecondsCts(seconds, skip);
    }

    /// <summary>
    /// The time is for one direction, so the whole bounce lasts twice as long.
    /// </summary>
    void Bounce(float eachWay, CancellationToken skip) => new Sequence()
        .Append(crownScaler.SlideYTo(BounceHeight, eachWay)).Append(crownScaler.SlideYTo(0, eachWay))
        .WithEase(cfScaleEase).WithCancellation(skip);

    void ShowFill(float share)
    {
        ribbonBackground.Fill = share;
        // Spreads one share over the stars in turn: with three stars, 0.5 gives 1.5, 0.5 and -0.5,
        // so the first is past full, the second half full and the third not begun.
        for (int i = 0; i < stars.Length; i++) stars[i].SetFill(share * stars.Length - i);
    }

    void DestroyGrades()
    {
        foreach (var grade in _grades) grade?.Node.Destroy();
        // Later calls test the places for null, so no destroyed grade may stay in them.
        Array.Clear(_grades);
    }
}
