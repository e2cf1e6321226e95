using System.Collections;

namespace Purlpaws;

/// <summary>
/// The goals of the level side by side. The popup before a level has one and the level's screen another; at the start
/// the goals fly from the first to the second.
/// </summary>
public sealed partial class TargetHandler : Component
{
    const float SwollenScale = 1.3f, AppearScale = 1.2f, SwellTime = 0.2f;

    /// <summary>The drawing order of flying icons, above the popup that they leave.</summary>
    const int FlightOrder = 26;

    Routine? _currentRoutine;

    public required TargetUiObject scoreTarget { get; init; }

    /// <summary>The goal of a level that wants neither points nor yarn.</summary>
    public required TargetUiObject objectTarget { get; init; }

    /// <summary>The goal for chips that change colour; no level has it.</summary>
    public required TargetUiObject chameleonTarget_1 { get; init; }

    public required TargetUiObject chameleonTarget_2 { get; init; }

    /// <summary>The goals of a level that wants yarn: one colour, or two side by side.</summary>
    public required TargetUiObject yarnTargetSingle { get; init; }

    public required TargetUiObject yarnTarget_1 { get; init; }
    public required TargetUiObject yarnTarget_2 { get; init; }

    /// <summary>All places for goals. The same index in two handlers is the same goal.</summary>
    public TargetUiObject[] targets => field ??=
        [scoreTarget, objectTarget, chameleonTarget_1, chameleonTarget_2, yarnTargetSingle, yarnTarget_1, yarnTarget_2];

    public float flyTime { get; init; } = 0.5f;

    /// <summary>Seconds between the starts of two flights.</summary>
    public float stepDelay { get; init; } = 0.15f;

    public Ease flyEase { get; init; } = Ease.InOutSine;

    /// <summary>Raised when all goals have arrived.</summary>
    public event Action? onComplete;

    /// <summary>The picture of the goal that wants that colour; if none does, of the first goal shown.</summary>
    public TargetImageLoader? PictureFor(ChipColor color)
    {
        TargetImageLoader? any = null;
        foreach (var target in targets)
        {
            if (!target.Node.ActiveInHierarchy || target.Picture is not { } picture) continue;
            if (picture.chipColor == color) return picture;
            any ??= picture;
        }
        return any;
    }

    /// <summary>Shows a goal that stands alone without its count.</summary>
    public void HideLoneCount() =>
        Array.ForEach([scoreTarget, objectTarget, yarnTargetSingle], static target => target.HideCount());

    public void Enable() => Array.ForEach(targets, static target => target.SetEnabled(true));

    public void Disable()
    {
        foreach (var target in targets)
            if (target.Node.ActiveInHierarchy) target.SetEnabled(false);
    }

    public void DestroyTargets() => Array.ForEach(targets, static target => target.Node.Destroy());

    /// <summary>Lets the goals swell for a moment.</summary>
    public void PlayAppearSequence()
    {
        _currentRoutine?.Stop();
        _currentRoutine = StartRoutine(Appear());
    }

    /// <summary>Carries the goals that are shown here to their places in another handler.</summary>
    public void FlyToTarget(TargetHandler destination, Action? cb = null)
    {
        if (destination == this) throw new ArgumentException("Can't fly to itself");
        _currentRoutine?.Stop();
        Tweens.Kill(this);
        Node.SetParent(destination.Node, keepWorld: true);
        var (from, to) = (targets, destination.targets);
        for (int i = 0; i < from.Length; i++)
        {
            from[i].Node.SetParent(to[i].Node, keepWorld: true);
            if (from[i].imageRoot?.GetBelow<Drawable>() is { } icon)
                (icon.SortingLayer, icon.SortingOrder) = (DrawLayers.Popup, FlightOrder);
        }
        onComplete += cb;
        StartRoutine(Fly(from, to));
    }

    /// <summary>Hides the goal that has flown, and shows the one that stays.</summary>
    public static void OnFlyComplete(TargetUiObject source, TargetUiObject destination)
    {
        source.SetEnabled(false);
        destination.SetEnabled(true);
    }

    IEnumerator Appear()
    {
        // Behind the curtain nobody would see it.
        yield return Wait.While(static () => Core.GetOrDefault<SceneManager>() is { IsSceneFullyLoaded: false });
        Tween? last = null;
        foreach (var target in targets)
        {
            var size = target.Node.LocalScale;
            last = target.Node.ScaleTo(size * AppearScale, SwellTime).WithEase(flyEase).Loops(2, yoyo: true)
                .Id(this);
        }
        yield return last;
    }

    IEnumerator Fly(TargetUiObject[] from, TargetUiObject[] to)
    {
        Tween? last = null;
        for (int i = 0; i < from.Length; i++)
        {
            if (!from[i].Node.ActiveInHierarchy) continue;
            last = Fly(from[i], to[i]);
            yield return Wait.Seconds(stepDelay);
        }
        yield return last;
        onComplete.SafeInvoke();
    }

    Tween Fly(TargetUiObject from, TargetUiObject to)
    {
        from.Node.ScaleTo(from.Node.LocalScale * SwollenScale, SwellTime).WithEase(flyEase);
        from.Node.ScaleTo(1, flyTime).After(SwellTime).WithEase(flyEase);
        Follow(from.imageRoot, to.imageRoot);
        Follow(from.valueRoot, to.valueRoot);
        return from.Node.MoveTo(to.Node.Position, flyTime).After(SwellTime).WithEase(flyEase)
            .Completed(() => OnFlyComplete(from, to));
    }

    /// <summary>Moves a part to where its counterpart lies in its own goal.</summary>
    void Follow(Node? from, Node? to)
    {
        if (from?.Rect is not { } source || to?.Rect is not { } goal) return;
        (source.AnchorMin, source.AnchorMax, source.Pivot) = (goal.AnchorMin, goal.AnchorMax, goal.Pivot);
        source.SlideTo(goal.AnchoredPosition, flyTime).After(SwellTime).WithEase(flyEase);
        from.ScaleTo(to.LocalScale, flyTime).After(SwellTime).WithEase(flyEase);
    }
}
