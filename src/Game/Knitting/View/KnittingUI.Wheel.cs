using System.Collections;

namespace Purlpaws;

// The wheel of yarns: filling it, lifting a spool off it, and turning it away.
public sealed partial class KnittingUI
{
    const float wheelFinishMoveTime = 0.8f, ButtonAppearTime = 0.4f, ButtonDisappearTime = 0.4f;
    const float ItemAngleOffset = 15, WheelStartMinAngle = 120, Upright = 90;
    const float SelfTapDelay = 0.65f, PassPause = 0.01f;
    const int MaxItems = RadialScroller<KnittingButtonEntry>.MaxItems;

    /// <summary>The spool hangs beside the pointer, so that the player sees what they point at.</summary>
    static readonly Vector2 brushOffset = new(90, -100);

    readonly List<KnittingButton> _knittingButtons = new();
    readonly RadialScroller<KnittingButtonEntry> _wheelScroller = new();
    Tween? selfTap;

    /// <summary>The wheel takes input; not while a spool is dragged.</summary>
    bool _acceptInput = true;

    /// <summary>The spools are going or coming one by one.</summary>
    bool _isHiding;

    /// <summary>What one button shows. Two entries of the same yarn are equal.</summary>
    public sealed record KnittingButtonEntry
    {
        public int count { get; set; }
        public Color particleColor { get; set; } = Color.White;

        /// <summary>The yarn's colour; None for a pattern.</summary>
        public ChipColor color { get; set; } = ChipColor.None;

        public string patternGUID { get; set; } = "";
        public Material? patternMaterial { get; set; }
        public IKnittingCommand? knittingCommand { get; set; }

        public bool Equals(KnittingButtonEntry? other) => color == other?.color && patternGUID == other.patternGUID;
        public override int GetHashCode() => HashCode.Combine(color, patternGUID);
    }

    public void FillKnittingButtons(IReadOnlyList<KnittingButtonEntry> entries, bool updateCounters)
    {
        // A full wheel starts with both ends of the list; what lies between them comes as it turns.
        const int half = MaxItems / 2;
        var shown = entries.Count <= MaxItems || _wheelScroller.AnglesSet ? entries
            : [.. entries.Take(half), .. entries.TakeLast(half)];
        if (entries.Count >= MaxItems) _wheelScroller.SetIndexes(half - 1, half - 1, entries.Count - half, half);
        for (int place = 0; place < shown.Count; place++) SetupButton(shown[place], place, updateCounters);
        if (_acceptInput) _knittingButtons.Sort(static (a, b) => a.Node.SiblingIndex - b.Node.SiblingIndex);

        if (_wheelScroller.AnglesSet) return;
        _wheelScroller.Setup(_knittingButtons, entries, scrollRect, radialLayout);
        // Many spools may be empty: the fullest one has to be in sight.
        if (entries.MaxBy(static entry => entry.count) is { } fullest) _wheelScroller.BringUp(fullest);
    }

    public KnittingButton? GetKnittingButton(string patternGuid) =>
        _knittingButtons.Find(button => button.View.patternGUID == patternGuid);

    public void DeactivateButtons() => _knittingButtons.ForEach(static button => button.Deactivate());

    /// <summary>Changes nothing: the wheel stays where the player has turned it.</summary>
    public void SetFocusOn(KnittingButton button) { }

    /// <summary>Chooses a yarn after a moment, as if it had been clicked.</summary>
    public void SelectKnittingButton(ChipColor color, string patternGuid)
    {
        // On a full wheel it would hardly ever be in sight, and might not even have a button.
        if (_knittingButtons.Count >= MaxItems)
            _wheelScroller.BringUp(new() { color = color, patternGUID = patternGuid });
        var chosen = patternGuid != "" ? GetKnittingButton(patternGuid)
            : color == ChipColor.None ? null : _knittingButtons.Find(button => button.View.KnittingColor == color);
        if (chosen == null) return;
        Core.GetOrDefault<Knitting>()?.ResetKnitting();
        foreach (var other in _knittingButtons)
        {
            if (other.View.KnittingColor != chosen.View.KnittingColor
                && other.View.patternGUID != chosen.View.patternGUID) other.Blink();
        }
        selfTap?.Kill();
        selfTap = Tweens.After(SelfTapDelay, () => chosen.OnPointerClick(null)).LivingWith(this);
    }

    public void HideWheel(bool instant)
    {
        if (instant) wheelAnimator.Node.Active = false;
        else wheelAnimator.SlideTo(wheelFinishTarget, wheelFinishMoveTime).WithEase(Ease.InOutSine);
    }

    /// <summary>Turns the spools out of sight.</summary>
    public void HideThreads()
    {
        scrollRect.Stop();
        scrollRect.Enabled = false;
        // From wherever the player has left it: any other start would be a jump.
        Turn(radialLayout, radialLayout.StartAngle, AngleBeyond(3)).WithEase(Ease.InOutSine);
        StartRoutine(PassOver([.. knittingTopButtonsRoot.Children], scale: 0));
    }

    /// <param name="done">Only called with <paramref name="restore"/>.</param>
    /// <param name="restore">The controls come back too.</param>
    public void HideFinishKnitting(Action? done, bool restore)
    {
        const float pause = 0.2f;
        wheelAnimator.SlideTo(wheelOriginTarget, wheelFinishMoveTime).WithEase(Ease.OutSine);
        FadeCanvasGroup(finishControlGroup, false, pause, () =>
        {
            if (restore) FadeCanvasGroup(addPatternControlGroup, true, CGFadeTime);
        });
        Turn(finishRadialLayout, finishRadialLayout.StartAngle, 0).WithEase(Ease.OutSine);
        StartRoutine(PassOver([.. knittingTopButtonsRoot.Children.Reverse()], scale: 1));
        if (!restore) return;

        FadeCanvasGroup(mainControlGroup, true, CGFadeTime);
        FadeCanvasGroup(readyControlGroup, true, CGFadeTime);
        Turn(radialLayout, AngleBeyond(1), WheelStartMinAngle).WithEase(Ease.OutSine).After(pause)
            .Completed(() => done?.Invoke());
        (scrollRect.Enabled, scrollRect.NormalizedPosition) = (true, Vector2.Zero);
    }

    protected override void OnFixedStep()
    {
        if (scrollRect.Enabled && _acceptInput) _wheelScroller.UpdateScroll();
        radialLayout.Node.Position = finishRadialLayout.Node.Position = wheelAnimator.Node.Position;
        UILayout.RunNow(radialLayout.Node.Rect!);

        // Each spool stands on the rim.
        var spools = knittingTopButtonsRoot.Children;
        for (int i = 0; i < spools.Count; i++)
        {
            var place = spools[i].LocalPosition;
            spools[i].LocalRotation = float.RadiansToDegrees(MathF.Atan2(place.Y, place.X)) - Upright;
        }
    }

    void SetupButton(KnittingButtonEntry entry, int place, bool updateCounters)
    {
        bool isKnown = _wheelScroller.EntryExist(entry);
        if (isKnown && !updateCounters) return;
        if (_knittingButtons.Find(button => button.Shows(entry)) is { } existing)
        {
            existing.Init(entry, updateCounters, silent: false);
            if (isKnown || existing.interactable) return;
            Tweens.Kill(existing.View.viewRoot);
            existing.View.viewRoot.ScaleTo(1, Theme.Motion.Slow).WithEase(Ease.OutCirc);
            existing.interactable = true;
        }
        else if (!isKnown)
        {
            var added = KnittingButton.AddTo(knittingTopButtonsRoot);
            added.Node.SiblingIndex = place;
            added.Init(entry, updateCounters: true, silent: false);
            (added.onStartDrag, added.onReturnButton, added.viewOffset) = (Lift, PutBack, brushOffset);
            _knittingButtons.Add(added);
        }
    }

    void RememberChoice(KnittingButton button)
    {
        selfTap?.Kill();
        _wheelScroller.ButtonSelected(
            new() { color = button.View.KnittingColor, patternGUID = button.View.patternGUID });
    }

    /// <summary>A placeholder keeps the button's place on the wheel.</summary>
    void Lift(KnittingButton button)
    {
        _acceptInput = false;
        RememberChoice(button);
        var (node, placeholder) = (button.Node, button.View.fakeButton);
        placeholder.SetParent(node.Parent, keepWorld: false);
        (placeholder.LocalPosition, placeholder.LocalRotation) = (node.LocalPosition, node.LocalRotation);
        (placeholder.SiblingIndex, placeholder.Active) = (node.SiblingIndex, true);
        node.SetParent(movingButtonRoot);
        Tweens.Kill(node);
        (node.LocalScale, node.LocalRotation) = (Vector2.One, 0);
        button.View.countValue.Node.Active = button.View.KnittingShadow.Active = false;
    }

    void PutBack(KnittingButton button)
    {
        var (node, placeholder, spool) = (button.Node, button.View.fakeButton, button.View.viewRoot);
        node.SetParent(placeholder.Parent);
        (node.LocalPosition, node.LocalRotation) = (placeholder.LocalPosition, placeholder.LocalRotation);
        node.SiblingIndex = placeholder.SiblingIndex;
        placeholder.Active = false;
        placeholder.SetParent(node, keepWorld: false);
        button.View.countValue.Node.Active = button.View.KnittingShadow.Active = true;

        Tweens.Kill(spool);
        spool.LocalPosition = Vector2.Zero;
        if (button.interactable)
        {
            spool.LocalScale = Vector2.Zero;
            spool.ScaleTo(1, ButtonAppearTime).WithEase(Ease.OutExpo);
        }
        else
        {
            spool.ScaleTo(0, ButtonDisappearTime);
        }
        _acceptInput = true;
    }

    /// <summary>The resting angle, turned on by all spools and that many places more.</summary>
    float AngleBeyond(int places) =>
        WheelStartMinAngle + ItemAngleOffset * (knittingTopButtonsRoot.Children.Count + places);

    static Tween Turn(RadialLayout wheel, float from, float to) =>
        Tweens.Value(from, to, wheelFinishMoveTime, angle => wheel.StartAngle = angle).LivingWith(wheel);

    /// <summary>
    /// Hides or shows spools by their size. If one were switched off, the others would close the gap.
    /// </summary>
    IEnumerator PassOver(Node[] spools, float scale)
    {
        while (_isHiding) yield return null;
        _isHiding = true;
        foreach (var spool in spools)
        {
            spool.ScaleTo(scale, Theme.Motion.Slow);
            yield return Wait.Seconds(PassPause);
        }
        _isHiding = false;
    }
}
