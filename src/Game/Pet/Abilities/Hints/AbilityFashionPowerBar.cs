using System.Collections;
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>
/// The ribbon of an <see cref="AbilityHintView"/>. Its crown stands at the top with the power just gained, falls down
/// the ribbon to the power that the pet had, and climbs to the new ability or past it. It only shows.
/// </summary>
public sealed partial class AbilityFashionPowerBar : Component
{
    const string isAnimationName = "idle", cfScaleAnimationName = "bounce", crAnimationName = "rise";
    const float cfScaleDuration = 0.3f, cfFallDuration = 0.5f, crDuration = 1, foDuration = 0.25f, fiDuration = 0.3f;
    const Ease cfScaleEase = Ease.InOutSine, cfFallEase = Ease.OutCubic, crEase = Ease.InOutSine;
    const Ease foEase = Ease.OutQuad, fiEase = Ease.OutQuad;

    const float FallenCrownScale = 1.7f, BounceHeight = 80;
    const int GradeOrder = 36;

    /// <summary>
    /// The steps that are shown, from the bottom: the last ability that is open, the next one, and the one after it.
    /// </summary>
    readonly FashionPowerGrade?[] _grades = new FashionPowerGrade?[3];

    /// <summary>The power at each of them, without the steps that don't exist.</summary>
    int[] _marks = [];

    /// <summary>The power at which the crown sits once it has fallen.</summary>
    int _power;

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
        _baseOrder = viewParams.canvasOrder;
        rootCanvas.SortingOrder += _baseOrder;
        crownHolderCanvas.SortingOrder += _baseOrder;
        Helpers.ChangeRendererSortOrder(crownHolder.Node, _baseOrder, delta: true);
    }

    /// <summary>The ribbon is rolled up, and nothing is written.</summary>
    public void Reset()
    {
        rootGroup.Alpha = 1;
        backgroundMask.Padding = new Edges { Bottom = MaskHeight };
        crown.ClearAll();
        crown.ToSetupPose();
        crownScaler.Node.LocalScale = Vector2.One;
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
        SetupGrades(current, goal);
        ShowPower(_power = current);
    }

    /// <param name="goal">The ability for the middle grade; without one, the first that is still locked.</param>
    public void SetupGrades(int current, Ability? goal = null)
    {
        var entries = FashionPowerAbilityMap.Data.Collection;
        int next = entries.FindIndex(entry => entry.Ability == goal);
        if (next < 0) next = entries.FirstLockedAbilityIndex(current);
        if (next < 0) next = entries.Count;

        DestroyGrades();
        for (int place = 0; place < _grades.Length; place++)
        {
            if (entries.ElementAtOrDefault(next - 1 + place) is not { } entry) continue;
            var grade = FashionPowerGrade.AddTo(fillBar).At(Anchor.Bottom, 0, fillBar.Height / 2 * place);
            grade.Init(entry.UnlockValue, entry.Ability, current >= entry.UnlockValue, DrawLayers.Popup,
                _baseOrder + GradeOrder);
            // It comes with the ribbon.
            grade.Node.Active = false;
            _grades[place] = grade;
        }
        _marks = [.. _grades.OfType<FashionPowerGrade>().Select(static grade => grade.UnlockValue)];
    }

    public void SetupFallenState(int current, Ability? goal = null)
    {
        IsIdleState = false;
        Reset();
        fpCurrentText.Alpha = 1;
        backgroundMask.Padding = Edges.None;
        ribbonBottom.AnchoredPosition = new Vector2(0, -MaskHeight);
        crownScaler.Node.LocalScale = new Vector2(FallenCrownScale);
        SetupFashionPower(current, goal);
        foreach (var grade in _grades) grade?.Node.Active = true;
        crownHolder.AnchoredPosition = new Vector2(0, CrownY(current));
    }

    /// <summary>A second card for the ability, over that of the middle grade.</summary>
    public PowerupUI GetUnlockedPowerUp(Ability ability)
    {
        var card = PowerupUI.Create(ability);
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
        crown.Play(cfScaleAnimationName)?.TimeScale = crown.DurationOf(cfScaleAnimationName) / cfScaleDuration;
        Bounce(cfScaleDuration, skip);
        foreach (var part in (Node[])[ribbonScaler.Node, ribbonShine.Node])
            new Sequence().Append(part.ScaleTo(1.2f, half)).Append(part.ScaleTo(1, half))
                .WithEase(cfScaleEase).WithCancellation(skip);
        yield return new WaitForSecondsCts(half, skip);

        Tween[] fall =
        [
            Tweens.Value(backgroundMask.Padding.Bottom, 0, cfFallDuration,
                rolledUp => backgroundMask.Padding = new Edges { Bottom = rolledUp }).LivingWith(this),
            crownHolder.SlideYTo(CrownY(_power), cfFallDuration),
            crownScaler.Node.ScaleTo(FallenCrownScale, cfFallDuration),
            ribbonBottom.SlideYTo(-MaskHeight, cfFallDuration),
        ];
        foreach (var tween in fall) tween.WithEase(cfFallEase).WithCancellation(skip);
        foreach (var grade in _grades.OfType<FashionPowerGrade>())
        {
            grade.Node.Active = true;
            grade.Appear();
        }
        fpCurrentText.Label?.FadeTo(1, cfFallDuration);
        yield return new WaitForSecondsCts(cfFallDuration, skip);
    }

    /// <summary>The fallen crown climbs, and the middle grade lights up.</summary>
    public IEnumerator CrownRise(int power, CancellationToken skip = default)
    {
        const float half = crDuration / 2;
        if (Middle is { } goal && ContentAssistant.GetItem("fx-moves-fly", crownHolder.Node.Position) is { } spark)
        {
            // Behind the crown, or it would hide the number.
            spark.SetParent(Node, keepWorld: true);
            Helpers.SetRendererLayerAndOrder(spark, DrawLayers.Popup, crownHolderCanvas.SortingOrder - 1);
            spark.MoveTo(goal.Node.Position, crDuration).WithEase(crEase).WithCancellation(skip);
        }
        Tweens.Value(_power, power, crDuration, climbed =>
        {
            ShowPower(climbed);
            crownHolder.AnchoredPosition = new Vector2(0, CrownY(climbed));
        }).LivingWith(this).WithEase(crEase).WithCancellation(skip);
        yield return new WaitForSecondsCts(half, skip);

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

    void Bounce(float eachWay, CancellationToken skip) => new Sequence()
        .Append(crownScaler.SlideYTo(BounceHeight, eachWay)).Append(crownScaler.SlideYTo(0, eachWay))
        .WithEase(cfScaleEase).WithCancellation(skip);

    /// <summary>Where the crown's number is as high as the grades' numbers say.</summary>
    float CrownY(float power) => ShareOf(power) * fillBar.Height - MaskHeight - fpCurrentText.Node.LocalPosition.Y;

    /// <summary>How much of the ribbon that power fills. Before the first ability, the ribbon begins at 0.</summary>
    float ShareOf(float power)
    {
        float climbed = FashionPowerGrade.GetProgress(power, _marks) - (_grades[0] == null ? 0 : 1);
        return Math.Max(0, climbed) / (_grades.Length - 1);
    }

    void ShowPower(float power)
    {
        fpCurrentText.text = Kit.Digits((int)power);
        float share = ribbonBackground.Fill = ShareOf(power);
        for (int i = 0; i < stars.Length; i++) stars[i].SetFill(share * stars.Length - i);
    }

    void DestroyGrades()
    {
        foreach (var grade in _grades) grade?.Node.Destroy();
        Array.Clear(_grades);
    }
}
