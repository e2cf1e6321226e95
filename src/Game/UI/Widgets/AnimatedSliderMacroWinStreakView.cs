namespace Purlpaws;

public sealed class AnimatedSliderMacroWinStreakData
{
    /// <summary>The marks by their numbers, in the order in which they are laid out; true for a ticked one.</summary>
    public Dictionary<int, bool> points = [];

    public int porgress;
}

/// <summary>A bar with numbered marks, such as the stages of a streak.</summary>
public sealed class AnimatedSliderMacroWinStreakView : Component
{
    int _min, _max;
    bool _animate;

    public Template winStreackPreafab { get; init; } = MacroWinStreakPoint.Template;
    public required Node winStreacksRoot { get; init; }

    /// <summary>Reaches from the least count to the greatest.</summary>
    public required UIRect filed { get; init; }

    public required Slider slider { get; init; }
    public AnimatedSliderMacroWinStreakData data { get; private set; } = new();
    public float sliderAnimationLength { get; init; } = 1;
    public float pointY { get; init; } = 10;
    public Ease sliderEase { get; init; } = Ease.InElastic;
    public MacroWinStreakPoint[] points { get; private set; } = [];

    /// <param name="animate">The bar moves on from the count before.</param>
    public void Init(AnimatedSliderMacroWinStreakData data, int min, int max, bool animate)
    {
        (this.data, _min, _max, _animate) = (data, min, max, animate);
        Sync();
    }

    public void Show()
    {
        Node.Active = true;
        Sync();
    }

    /// <summary>Near a mark, the bar's end keeps half a step further from it, so that it is not hidden.</summary>
    public float ProgressToSliderValue(int porgress, Dictionary<int, bool> points)
    {
        float shift = IsMark(0) || (IsMark(-3) && IsMark(2)) || (IsMark(-2) && IsMark(1)) ? 0
            : IsMark(-1) || IsMark(-2) ? 0.5f
            : IsMark(1) || IsMark(2) ? -0.5f : 0;
        return (porgress + shift) / Math.Max(1, _max);

        bool IsMark(int offset) => points.ContainsKey(porgress + offset);
    }

    void Sync()
    {
        Helpers.DestroyTransformChilds(winStreacksRoot);
        points = [.. data.points.Select(point => CreatePoint(point.Key, point.Value))];
        if (!_animate || points is []) return;

        Tweens.Kill(this);
        slider.Value = ProgressToSliderValue(data.porgress - 1, data.points);
        Tweens.Value(slider.Value, ProgressToSliderValue(data.porgress, data.points), sliderAnimationLength,
            value => slider.Value = value).WithEase(sliderEase).LivingWith(this);
    }

    MacroWinStreakPoint CreatePoint(int pointValue, bool isObtained)
    {
        var point = winStreackPreafab.Create(winStreacksRoot).Get<MacroWinStreakPoint>()!;
        float share = Math.Clamp((float)(pointValue - _min) / Math.Max(1, _max - _min), 0, 1);
        point.Node.LocalPosition = new Vector2(Kit.ReadingWay * (share - filed.Pivot.X) * filed.Width, pointY);
        point.ShowState(pointValue, data.porgress, isObtained);
        return point;
    }
}
