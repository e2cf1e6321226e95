using System.Collections;
using System.Globalization;
using Purlpaws.Abilities;

namespace Purlpaws;

// One ability after the other: the crown climbs to it, then its card and its little play take the bar's place.
public sealed partial class AbilityHintView
{
    /// <summary>The figure is drawn above the view's canvas by the sum of these.</summary>
    const int FigureOrder = 37, PlayingOrder = 50;

    const float CardFlightTime = 0.7f, LeaveTime = 0.5f, HeadingLeaveTime = 0.15f;

    AbilityHintModel? _model;
    PowerupUI? _powerupUi;
    Routine? plateShow;
    bool _playedBefore;

    /// <summary>Raised with one of the <see cref="AbilityEventName"/>s.</summary>
    public event Action<string>? OnAnimationEvent;

    public required TextProxy _fashionPowerTitleWithAbility { get; init; }
    public required Canvas abilityPanelCanvas { get; init; }
    public required CanvasGroup _abilityCanvasGroup { get; init; }
    public required TextProxy _abilityName { get; init; }
    public required TextProxy _abilityDescription { get; init; }
    public required Node _powerupAbilityPivot { get; init; }
    public required Node animationParent { get; init; }
    public required Skeleton _abilityBowl { get; init; }
    public required Node _abilitRewardFx { get; init; }
    public required Node _fxIconTransform { get; init; }

    /// <summary>The figure that plays the ability.</summary>
    public Skeleton? anim { get => field.Alive(); private set; }

    /// <summary>A tap skips what is bound to it; each step of the show takes a new one.</summary>
    public CancellationToken AnimationCt => Node.GetOrAdd<CancelOnClick>().Token;

    public void PlayAbilityAppearSequence(IReadOnlyList<Ability> abilities, int previousFashionPower, Action? cb) =>
        StartRoutine(ShowAbilities(abilities, previousFashionPower, cb));

    public void ShowIconTransformFX() => Restart(_fxIconTransform);

    IEnumerator ShowAbilities(IReadOnlyList<Ability> abilities, int power, Action? cb)
    {
        var tracker = Core.GetOrDefault<IOnboardingAnalyticsTracker>();
        int current = Core.Get<Inventory>()?.FashionPowerAmount ?? 0;
        for (int i = 0; i < abilities.Count; i++)
        {
            var ability = abilities[i];
            // Its own power first: two abilities can open at the same one.
            int reached = FashionPowerAbilityMap.Data.GetAbilityUnlockValue(ability)
                ?? UserStats.GetFirstOpenValue(power, current);
            // With the last ability the pet has all its power.
            reached = Math.Max(i < abilities.Count - 1 ? power : current, reached);
            int stillToShow = abilities.Skip(i).Where(later => later.Type == ability.Type)
                .Sum(static later => later.GetRewardAmount());
            tracker?.TrackKnittingAbilityReward(ability.Type, OnboardingAction.Start);
            yield return ShowAbility(ability, power, reached, stillToShow);
            tracker?.TrackKnittingAbilityReward(ability.Type, OnboardingAction.End);
            power = reached;
        }
        DestroyView();
        cb.SafeInvoke();
    }

    IEnumerator ShowAbility(Ability ability, int power, int reached, int stillToShow)
    {
        var skip = NewSkip();
        Routine? leaving = null;
        if (_playedBefore)
        {
            leaving = StartRoutine(HideAbility(skip));
            yield return new WaitForSecondsCts(0.2f, skip);
        }
        yield return RaiseCrown(ability, power, reached, skip);
        // A tap ends both in the same frame, and the old words would take the new ones with them.
        if (leaving != null) yield return leaving;

        skip = NewSkip();
        StartRoutine(StartEffects(skip));
        Restart(_abilitRewardFx);
        yield return ability.IsBoosterRewardAbility ? ClaimReward(ability, stillToShow, skip) : Present(ability, skip);
        _playedBefore = true;
    }

    IEnumerator RaiseCrown(Ability ability, int power, int reached, CancellationToken skip)
    {
        ShowHeading(ability, skip);
        yield return null;

        var bar = _abilityFashionPowerBar;
        bar.Node.Active = true;
        AudioAssistant.Shot("fp_growing_progress_bar");
        if (bar.IsIdleState)
        {
            bar.SetupFashionPower(power, ability);
            yield return bar.CrownFall(skip);
        }
        else
        {
            // After a booster the bar is still there; after any other ability it comes back.
            float alpha = bar.rootGroup.Alpha;
            bar.SetupFallenState(power, ability);
            bar.rootGroup.Alpha = alpha;
            yield return bar.FadeIn(skip);
        }
        yield return bar.CrownRise(reached, skip);
        yield return new WaitForSecondsCts(0.5f, skip);
    }

    /// <summary>Shows the heading, which grows out of the garment's name.</summary>
    void ShowHeading(Ability ability, CancellationToken skip)
    {
        var heading = _fashionPowerTitleWithAbility;
        if (ability.IsBoosterRewardAbility) heading.Say("ability/hint/present", ability.Title);
        else heading.Say("ability/hint/new");

        var home = heading.Node.Position;
        heading.Node.Active = true;
        (heading.Node.Position, heading.Node.LocalScale, heading.Alpha) = (_caption.Node.Position, new(0.2f), 0.4f);
        Swell(heading.Node, to: 1).WithCancellation(skip);
        heading.Node.MoveTo(home, fadeDuration).WithEase(Ease.InOutSine).WithCancellation(skip);
        heading.Label?.FadeTo(1, fadeDuration).WithEase(Ease.InOutSine).WithCancellation(skip);
    }

    IEnumerator Present(Ability ability, CancellationToken skip)
    {
        var controller = Core.Get<AbilityHintController>();
        StartRoutine(_abilityFashionPowerBar.FadeOut(skip));
        _model = controller?.GetAbilityModel(ability);
        (_abilityName.text, _abilityDescription.text) = (ability.Title, ability.Description);
        (_abilityCanvasGroup.Node.Active, _abilityCanvasGroup.Alpha) = (true, 0);
        _abilityCanvasGroup.FadeTo(1, FadeTime).WithCancellation(skip);
        _tapToContinue.FadeTo(1, FadeTime);
        background.FadeTo(_bgStartAlpha, FadeTime).WithCancellation(skip);

        _powerupUi = _abilityFashionPowerBar.GetUnlockedPowerUp(ability);
        _powerupUi.Node.SetParent(_powerupAbilityPivot, keepWorld: true);
        _powerupUi.Node.MoveLocalTo(Vector2.Zero, CardFlightTime).WithEase(Ease.InOutBack).WithCancellation(skip);
        _powerupUi.Node.ScaleTo(1, CardFlightTime).WithCancellation(skip);

        _abilityBowl.Node.Active = _model is { shouldShowPlate: true };
        if (_abilityBowl.Node.Active)
        {
            _abilityBowl.Alpha = 0;
            _abilityBowl.FadeTo(1, FadeTime).WithCancellation(skip);
            plateShow = StartRoutine(PlayPlate());
        }

        // Without its play, the card and the words still tell of the ability.
        if (_model is { } model && CreateFigure(model) is { } figure)
        {
            controller?.OnAbilityAnimationCreated(ability);
            yield return Play(figure, model, ability.Level, skip);
        }
        else GameLogger.Error("Unable to load animation prefab {0}", _model?.animationPrefab ?? $"of {ability}");

        yield return new WaitForSecondsCts(0.4f, skip);
        yield return Wait.Seconds(0.1f);
        yield return WaitForTapOrEscape();
    }

    Skeleton? CreateFigure(AbilityHintModel model)
    {
        anim?.Node.Destroy();
        anim = Helpers.CreateInstance<Skeleton>(model.animationPrefab, animationParent);
        if (anim is not { } figure) return null;
        figure.SortingLayer = DrawLayers.Popup;
        figure.SortingOrder = _viewParams.canvasOrder + FigureOrder + PlayingOrder;
        // It reaches across the screen for a moment as it comes.
        figure.EndsWithPlayArea = true;
        // Where no bowl stands, the play takes its room.
        if (model.shouldShowPlate) figure.Node.LocalScale = new Vector2(1.1f);
        else (figure.Node.LocalScale, figure.Node.LocalPosition) = (new(1.35f), new(0, -100));
        figure.EventReached += (_, moment) => OnAnimationEvent.SafeInvoke(moment.Name);
        return figure;
    }

    static IEnumerator Play(Skeleton figure, AbilityHintModel model, int tier, CancellationToken skip)
    {
        foreach (string clip in model.startAnimations)
            if (figure.Play(clip) is { } entry)
                yield return Wait.For(() => entry.IsDone || skip.IsCancellationRequested);
        figure.Play(Loop(figure.HasClip(Loop(tier)) ? tier : 1), model.isTierAnimationLooped);

        string Loop(int level) => string.Format(CultureInfo.InvariantCulture, model.animationTierKey, level);
    }

    IEnumerator PlayPlate()
    {
        const string clip = "tier1_loop";
        const float pause = 2;
        while (true)
        {
            _abilityBowl.Play(clip);
            yield return Wait.Seconds(_abilityBowl.DurationOf(clip) + pause);
        }
    }

    IEnumerator HideAbility(CancellationToken skip)
    {
        var figure = anim;
        // The heading is gone when it grows anew, and so is the card below it.
        _fashionPowerTitleWithAbility.Label?.FadeTo(0, HeadingLeaveTime).WithCancellation(skip);
        _powerupUi.Alive()?.mainGroup.FadeTo(0, HeadingLeaveTime).WithCancellation(skip);
        figure?.FadeTo(0, LeaveTime).Completed(() => figure.TimeScale = 0).WithCancellation(skip);
        // The figure sets its number's own size and alpha in each frame.
        figure?.Node.GetBelow<TextProxy>()?.Node.GetOrAdd<CanvasGroup>().FadeTo(0, LeaveTime).WithCancellation(skip);
        _abilityCanvasGroup.FadeTo(0, LeaveTime).WithCancellation(skip);
        if (_model is { shouldShowPlate: true })
        {
            _abilityBowl.FadeTo(0, FadeTime).WithCancellation(skip);
            _abilityBowl.ClearAll();
            plateShow?.Stop();
        }
        yield return new WaitForSecondsCts(LeaveTime, skip);
        _abilityCanvasGroup.Node.Active = false;
        figure.Alive()?.Node.Destroy();
        _powerupUi.Alive()?.Node.Destroy();
    }

    CancellationToken NewSkip()
    {
        Node.GetOrAdd<CancelOnClick>().Reset();
        return AnimationCt;
    }

    static void Restart(Node effect)
    {
        effect.Active = false;
        effect.Active = true;
    }
}
