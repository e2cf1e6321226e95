/*
 * Shows a fashion power score on the track and plays the tab's entrance. OnCreate makes a
 * visibility item for each ability, in order of threshold, and the track to hold them. The grades
 * themselves are spawned only when UpdateVisibility finds their place in the window, and then join
 * _grades. Methods that go through _grades thus reach only grades spawned so far, while those that
 * use GradeDatas know every ability. SetCurrentScore computes Progress and moves ribbon, marker,
 * crown and window to it; AnimatedShow then plays around that state, so the score comes first.
 */
using System.Collections;
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>
/// The track of all abilities: a ribbon that rises with the pet's fashion power, a crown at its end, and a grade for
/// each threshold. Heights are counted from the foot of the track.
/// </summary>
public sealed partial class FashionPowerTab : Component
{
    /// <summary>
    /// Grades stand at equal distances whatever their thresholds. The checked stretch is taller
    /// than the grade's step: a grade counts as in sight from 300 before its middle enters the
    /// window.
    /// </summary>
    public const float GradesDistance = 450, GradesCheckSize = 600;

    /// <summary>How high in the window the crown is held.</summary>
    const float CenterOfTheCrownPx = 900, AlternativeCenterOfTheCrownPx = 1100;

    const float CrownAboveMarker = 38, LowestCrown = 600;
    const int GradeOrder = 21;

    static readonly Vector2 _crownIconAnchoredPosition = new(0, 32);

    /// <summary>The height of a jump and its rebound, in units.</summary>
    static readonly Curve _crownJumpCurve = new(new(0, 0, 0, 500), new(0.35f, 90), new(0.7f, 0, -500, 200),
        new(0.85f, 16), new(1, 0, -200));

    /// <summary>The grades that have been in sight so far, in the order in which they came.</summary>
    readonly List<FashionPowerGrade> _grades = new();

    /// <summary>
    /// Sorted by rising threshold in OnCreate; the places on the track and GetLastItemPosition
    /// depend on this order.
    /// </summary>
    FpGradeVisibilityItem[] _fpVisibilityItems = [];
    PositionVisibilityUpdater _visibilityUpdater = new([]);
    TooltipUI? _tooltip;
    Tween? _crownJumpTween;
    Routine? _crownIdleCoroutine;

    /// <summary>
    /// Read only while SetCurrentScore scrolls, so it has to be set before the score.
    /// </summary>
    public bool UseAlternativeCrownPos { get; set; }

    /// <summary>The track scrolls to the crown when the score is set.</summary>
    public bool MoveScale { get; set; } = true;

    /// <summary>The grades reached, and the share of the way to the next.</summary>
    public float Progress { get; private set; }

    public Node Content => _scrollRect.Content.Node;

    IEnumerable<GradeSpawnData> GradeDatas => _fpVisibilityItems.Select(static item => item.SpawnData);

    /// <summary>
    /// A negative score counts as zero. Grades, ribbon, marker and crown are updated in any case;
    /// only the scrolling at the end depends on MoveScale.
    /// </summary>
    public void SetCurrentScore(int fashionPower)
    {
        int score = Math.Max(0, fashionPower);
        Progress = FashionPowerGrade.GetProgress(score, [.. GradeDatas.Select(static data => data.UnlockValue)]);
        // A threshold equal to the score is reached. The state is kept in the spawn data as well,
        // so a grade that is spawned later starts out right.
        foreach (var item in _fpVisibilityItems) item.SetReached(item.SpawnData.UnlockValue <= score);
        _currentScoreText.text = Kit.Digits(score);
        FillTo(Progress);
        // Must follow FillTo, which has just moved the marker whose position is read here.
        _crownHolder.AnchoredPosition = _topElement.AnchoredPosition + new Vector2(0, CrownAboveMarker);
        if (!MoveScale) return;

        var content = _scrollRect.Content;
        float center = UseAlternativeCrownPos ? AlternativeCenterOfTheCrownPx : CenterOfTheCrownPx;
        // A low window still has to show the whole crown.
        center = Math.Min(center, _scrollRect.Viewport.Height - Headroom);
        // In a window of 1600 over a content of 2210, a marker at 1125 gives 900 - 110 - 1125 =
        // -335, and the lowest offset is -610. A marker at 1800 would give -1010 and is held at
        // -610, one at 0 would give 790 and is held at 0. If the content is shorter than the
        // window, the outer minimum leaves it at 0.
        float y = center - Foot - _topElement.AnchoredPosition.Y, lowest = _scrollRect.Viewport.Height - content.Height;
        content.AnchoredPosition = content.AnchoredPosition with { Y = Math.Min(0, Math.Max(lowest, y)) };
        // Ends any scrolling under way, which could carry the track off the place just set.
        _scrollRect.Stop();
        UpdateVisibility();
    }

    public void HideGrades() => _grades.ForEach(static grade => grade.Hide());

    /// <summary>The grades in sight appear one after the other, the ribbon bobs and the crown jumps.</summary>
    public void AnimatedShow()
    {
        const float firstDelay = 0.2f, nextDelay = 0.1f, bob = 0.1f, bobTime = 0.15f;
        int shown = 0;
        // One visibility update spawns grades from the foot upwards, so going backwards lets the
        // highest of them appear first.
        foreach (var grade in Enumerable.Reverse(_grades))
        {
            // Only grades within the lower nine tenths of the view are delayed, by 0.2, 0.3, 0.4
            // seconds and so on. Others are shown at once and take no turn; so are all of them if
            // no camera shows the tab.
            if (Camera.Showing(Node)?.WorldToViewport(grade.Node.Position).Y is > 0 and < 0.9f)
                Tweens.After(firstDelay + nextDelay * shown++, grade.Appear).LivingWith(grade);
            else
                grade.Show();
        }
        // The two yoyo loops bring the ribbon back to where it began. FillTo moves the marker
        // along but leaves Progress and the crown's holder alone.
        if (Progress > 0 && Progress < _grades.Count)
            Tweens.Value(Progress, Progress + bob, bobTime, FillTo).Loops(2, yoyo: true).LivingWith(this);
        CrownJump();
    }

    /// <summary>
    /// The place of the highest threshold, in the grade root's coordinates, whether or not that
    /// grade has been spawned.
    /// </summary>
    public Vector2 GetLastItemPosition() => GradeDatas.LastOrDefault()?.spawnPosition ?? Vector2.Zero;

    public void HideTooltip() => _tooltip.Alive()?.HideAndDestroy();

    public void MaskPowerups(int target) => _grades.ForEach(grade => grade.CheckMask(target));

    /// <summary>
    /// Finds spawned grades only: false can also mean that the grade has not been in sight yet.
    /// </summary>
    public bool CheckGrade(int value, out FashionPowerGrade? grade) =>
        (grade = _grades.Find(one => one.UnlockValue == value)) != null;

    /// <summary>A new card of that ability, at its grade's place; null if the track has none.</summary>
    public PowerupUI? GetUnclockedPowerUp(Ability ability)
    {
        // Searches the spawn data, so the ability is found even if its grade was never in sight.
        // Type and level must both match.
        var data = GradeDatas.FirstOrDefault(one =>
            one.abilityData.Ability.Type == ability.Type && one.abilityData.Ability.Level == ability.Level);
        if (data == null || Helpers.CreateInstance<PowerupUI>(Footprint.PowerupUI) is not { } card) return null;
        card.Setup(ability, false);
        // The spawn position is local to the grade root and has to be converted for a card that
        // lives elsewhere.
        card.Node.Position = data.parent.FromLocal(data.spawnPosition);
        return card;
    }

    public void RemovePowerUpListeners() => _grades.ForEach(static grade => grade.Powerup.RemoveTooltipListener());

    public void RemoveCanvasesFromPowerUps() => _grades.ForEach(static grade => grade.Powerup.DestroyCanvas());

    public Tween CrownFade(float endAlpha, float seconds) => _spineAnimation.FadeTo(endAlpha, seconds);

    /// <summary>Lifts the whole track if the crown stands low on it.</summary>
    public void BtmScaleFix()
    {
        // Depends on the crown's place, so the score must be set before. At score zero the crown
        // is at 38, the lack is 562 and the window moves up by 487. From 600 upwards nothing is
        // changed.
        float lack = LowestCrown - _crownHolder.AnchoredPosition.Y;
        if (lack > 0) _scrollRect.Viewport.AnchoredPosition = new Vector2(0, lack - 75);
    }

    protected override void OnCreate()
    {
        _fpVisibilityItems =
        [
            .. FashionPowerAbilityMap.Data.Collection.OrderBy(static entry => entry.UnlockValue).Select((entry, i) =>
                new FpGradeVisibilityItem(new GradeSpawnData(_gradeRoot, new(0, GradesDistance * (i + 1)), entry)
                {
                    order = GradeOrder, onClickAction = ShowTooltip, onSpawn = _grades.Add,
                })),
        ];
        _visibilityUpdater = new PositionVisibilityUpdater(_fpVisibilityItems);
        BuildTrack(_fpVisibilityItems.Length * GradesDistance);
        _scrollRect.Scrolled += _ => UpdateVisibility();
        // A change in the window's height alters what is in sight just as scrolling does.
        _scrollRect.Viewport.Resized += UpdateVisibility;
    }

    protected override void OnDestroy()
    {
        HideTooltip();
        foreach (var item in _fpVisibilityItems) item.Dispose();
    }

    /// <summary>
    /// Turns the scroll offset into heights on the track: an offset of -335 puts the window's
    /// bottom at 335 - 110 = 225.
    /// </summary>
    void UpdateVisibility() => _visibilityUpdater.Update(
        bottom: -_scrollRect.Content.AnchoredPosition.Y - Foot, _scrollRect.Viewport.Height);

    /// <summary>
    /// Draws a progress without storing it, which lets the bob pass in values of its own. A
    /// progress of 2.5 is a height of 1125; with strips of 500 that is 2.25 strips, so two are
    /// full, the third has a quarter and the rest are empty.
    /// </summary>
    void FillTo(float grades)
    {
        float height = grades * GradesDistance;
        _topElement.AnchoredPosition = new Vector2(0, height);
        for (int i = 0; i < _fillBars.Count; i++) _fillBars[i].Fill = ShareOf(_fillBars[i], i);
        for (int i = 0; i < _fillStarBars.Count; i++)
        {
            float share = ShareOf(_fillStarBars[i], i);
            _fillStarBars[i].SetFill(share);
            if (share >= 1) _fillStarBars[i].Animate();
        }

        float ShareOf(IHasNode strip, int index) => Math.Clamp(height / strip.Node.Rect!.Height - index, 0, 1);
    }

    void ShowTooltip(PowerupUI card)
    {
        // Closes the previous tooltip first, so that no more than one is open and the field refers
        // to the newest.
        HideTooltip();
        if ((_tooltip = Core.Get<UIManager>()?.InstantiateTooltip(withAnim: true)) == null) return;
        _tooltip.AddPowerup(card);
        _tooltip.BindToolTip(new BindParams().Add("txt-text", card.Description));
        _tooltip.PointAt(card);
    }

    void CrownJump()
    {
        // A jump cut short leaves the crown in mid-air, and an idle loop would switch clips during
        // the new jump. Both are stopped, and the figure is put back to rest before it starts
        // again.
        _crownJumpTween?.Kill();
        _crownIdleCoroutine?.Stop();
        var crown = _spineAnimation.Node.Rect!;
        crown.AnchoredPosition = _crownIconAnchoredPosition;
        _spineAnimation.Initialize();
        PlayCrown("update", timeScale: 1.7f);
        // Time runs evenly because the curve already shapes the motion: its key of 90 units at
        // 0.35 comes after 0.21 seconds, the rebound's 16 at 0.85 after 0.51.
        _crownJumpTween = Tweens.Value(0, 1, 0.6f,
                way => crown.AnchoredPosition = _crownIconAnchoredPosition + new Vector2(0, _crownJumpCurve.At(way)))
            .WithEase(Ease.Linear).LivingWith(this).Completed(() =>
            {
                PlayCrown("static");
                // The idle loop starts only if the tab is still active when the jump ends.
                if (IsActive) _crownIdleCoroutine = StartRoutine(CrownIdle());
            });
    }

    IEnumerator CrownIdle()
    {
        // Has no end of its own; CrownJump stops the routine through _crownIdleCoroutine.
        while (true)
        {
            yield return Wait.Seconds(2 + 2 * RandomSource.Shared.Next());
            PlayCrown("idle");
            yield return Wait.Seconds(2);
            PlayCrown("static");
        }
    }

    void PlayCrown(string clip, float timeScale = 1)
    {
        // Set on each call, so the next clip returns to normal speed after the faster one of the
        // jump.
        _spineAnimation.TimeScale = timeScale;
        _spineAnimation.Play(clip);
    }
}
