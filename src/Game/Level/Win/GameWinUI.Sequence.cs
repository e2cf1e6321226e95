using System.Collections;

namespace Purlpaws;

// The show: the stars land, and events in the clip of the back art cue the remark, the buttons and the progress bar.
// A tap skips to its end.
public sealed partial class GameWinUI
{
    public enum ArtType { Front = 0, Back = 1 }

    public sealed record ArtEntry(ArtType type, Skeleton anim);

    const float FadeInTime = 0.3f, ScoreFadeTime = 0.5f;

    /// <summary>A pet that takes longer to load joins in when it comes.</summary>
    const float PetPatience = 0.5f;

    static readonly string[] cues = ["winner_reward_fade", "button_appear", "progress_appear", "progress_update"];

    readonly HashSet<string> cuesRun = [];

    /// <summary>The back one first.</summary>
    public required IReadOnlyList<ArtEntry> arts { get; init; }

    /// <summary>All that comes with the stars; it is off until they do.</summary>
    public required Node stage { get; init; }

    public required PanelPet _cat { get; init; }
    public required Skeleton envelope { get; init; }
    public required CanvasGroup score { get; init; }
    public required TextProxy scoreText { get; init; }

    // What the stars have brought: one of these four is shown.
    public required TextProxy _rewardTitleText { get; init; }
    public required TextProxy _rewardMaxYarn { get; init; }
    public required TextProxy _rewardNoProgress { get; init; }
    public required TextProxy _rewardMaxYarnNoProgress { get; init; }

    public required IReadOnlyList<CanvasGroup> _buttonsGraphics { get; init; }

    /// <summary>The ways out; during a streak they come only after its own button.</summary>
    public required CanvasGroup backReplayCanvasGroup { get; init; }

    public required CancelOnClick CancelOnClick { get; init; }

    CancellationToken AnimationCt => CancelOnClick.Token;
    Skeleton BackArt => arts[0].anim;

    public void FillStars() => StartRoutine(StarRoutine());

    /// <param name="extraScore">What abilities have added: it is counted on after a breath.</param>
    public void SetScoreText(bool hasToy, int baseScore, int extraScore)
    {
        (score.Alpha, score.Node.Active) = (0, true);
        score.FadeTo(1, ScoreFadeTime);

        // As wide as the total and set from the left, the number stands still while it runs.
        Write(baseScore + extraScore);
        var label = scoreText.Node.Get<Label>()!;
        (label.Node.Rect!.Width, label.Alignment, label.Wraps) = (label.PreferredWidth, Anchor.Left, false);
        Write(0);
        var counting = new Sequence().Append(Tweens.Count(0, baseScore, 1, Write)).LivingWith(this);
        if (extraScore != 0)
            counting.AppendPause(0.75f).Append(Tweens.Count(baseScore, baseScore + extraScore, 0.5f, Write));

        void Write(int points) => scoreText.Say("win/points", Kit.Grouped(points));
    }

    IEnumerator StarRoutine()
    {
        SetupPopup();
        (stage.Active, mainGroup.Alpha) = (true, 0);
        var patience = Wait.RealSeconds(PetPatience);
        while (_cat.View.catSpineView == null && !patience.IsDone) yield return null;

        mainGroup.FadeTo(1, Theme.Motion.Quick);
        StartRoutine(PlayStarSound());
        if (_isRewardPresent) Tweens.After(0.7f, ShowEnvelope, Clock.Unscaled).LivingWith(this);
        BindCoils();
        StartRoutine(CoinAndYarnRewardSequence());
        if (_starsEarned is >= 1 and <= MaxStarsCount)
            yield return PlayStartAnim($"appear_win_{_starsEarned}_stars", $"idle_win_{_starsEarned}_stars");
    }

    void SetupPopup()
    {
        if ((_isGoldenFishes ? WinPopupBase.GoldenFish : WinPopupBase.For(Game.CurrentLevel?.target))
            is not var (back, front)) return;
        foreach (var (type, anim) in arts)
        {
            (anim.Data, anim.StartSkin) = (type == ArtType.Back ? back : front, null);
            anim.Initialize();
        }
    }

    IEnumerator PlayStartAnim(string animName, string animIdleName)
    {
        BackArt.EventReached += (_, moment) => StarSpawnEvent(moment.Name);
        var tracks = arts.Select(art => art.anim.Play(animName)).ToList();
        _cat.Play(animName, loop: false);
        yield return Wait.For(() =>
            AnimationCt.IsCancellationRequested || tracks.TrueForAll(static track => track?.IsDone ?? true));

        // The same tap may have led away from the screen.
        if (!this.IsAlive() || !Node.Active) yield break;

        // A tap skips the waiting, not the buttons and the bar.
        foreach (string cue in cues) StarSpawnEvent(cue);
        foreach (var art in arts) art.anim.Play(animIdleName, loop: true);
        if (!_hidingStars) _cat.Play(animIdleName, loop: true);
    }

    IEnumerator PlayStarSound()
    {
        yield return Wait.Seconds(1 / 3f);
        for (int star = 1; star <= _starsEarned && !AnimationCt.IsCancellationRequested; star++)
        {
            AudioAssistant.Shot("CatsWinPaw");
            yield return Wait.Seconds(0.1f);
            if (AnimationCt.IsCancellationRequested) yield break;
            AudioAssistant.Shot($"Star{star}");
            if (BackArt.Bone($"star_{star}") is { } landing) Sparkle(stage).Position = landing.Position;
            yield return Wait.Seconds(0.5f);
        }
    }

    void ShowEnvelope()
    {
        (envelope.Node.LocalScale, envelope.Node.Active) = (Vector2.Zero, true);
        envelope.Play("still", loop: true);
        envelope.Node.ScaleTo(1, 1).WithEase(Ease.OutBack);
    }

    void BindCoils()
    {
        for (int star = 0; star < MaxStarsCount; star++)
        {
            if (_coils[star] is not { } coil) continue;
            string dummy = $"bobbin_{star + 1}_dummy";
            coil.Node.Active = true;
            coil.Node.Add(new BoneFollower { Skeleton = BackArt, Bone = dummy, AlphaSlot = dummy }).Follow();
        }
    }

    void StarSpawnEvent(string cue)
    {
        if (!cuesRun.Add(cue)) return;
        switch (cue)
        {
            case "progress_appear":
                if (_winScreenProgressUI.isInitialiized) HideScore();
                _winScreenProgressUI.ProgressShow();
                break;
            case "progress_update": StartRoutine(_winScreenProgressUI.ProgressActivation()); break;
            case "winner_reward_fade": CrossFadeTitles(); break;
            case "button_appear": FadeButtons(); break;
        }
    }

    void HideScore()
    {
        Tweens.Kill(score);
        score.FadeTo(0, ScoreFadeTime).Completed(() => scoreText.Node.Active = false);
    }

    void CrossFadeTitles()
    {
        if (_coils.Any(static coil => coil != null))
        {
            var title = _rewardTitleText.Node;
            (title.LocalScale, title.Active) = (Vector2.Zero, true);
            new Sequence().Append(title.ScaleTo(1.5f, 0.5f)).Append(title.ScaleTo(1, 0.2f)).WithEase(Ease.OutSine)
                .LivingWith(title);
            return;
        }
        var remark = _starsEarned == MaxStarsCount ? _rewardMaxYarn
            : _allYarnsClaimed ? _rewardMaxYarnNoProgress : _rewardNoProgress;
        var label = remark.Node.Get<Label>()!;
        (label.Alpha, label.Node.Active) = (0, true);
        label.FadeTo(1, FadeInTime);
    }

    void FadeButtons()
    {
        foreach (var group in _buttonsGraphics) FadeIn(group);
        bool isStreak = winStreakNext.IsActive;
        if (!isStreak) FadeIn(backReplayCanvasGroup);

        // The pulse is its holder's, since the button's own scale answers the pointer.
        var pulsing = (isStreak ? winStreakNext : nextButton).Node.Parent!;
        new Sequence().AppendPause(2)
            .Append(pulsing.ScaleTo(1.1f, 0.3f).WithEase(Ease.OutQuad))
            .Append(pulsing.ScaleTo(1, 0.3f).WithEase(Ease.InQuad))
            .Loops(-1).LivingWith(pulsing);

        static void FadeIn(CanvasGroup group) =>
            group.FadeTo(1, FadeInTime).Completed(() => group.CatchesTouches = true);
    }
}
