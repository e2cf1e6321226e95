namespace Purlpaws;

/// <summary>A button on a <see cref="RadialScroller{T}"/>; on a full wheel it shows one entry after another.</summary>
public interface IRadialButton<in T>
{
    /// <summary>Shows another entry, as selected or not.</summary>
    void Init(T entry, bool isSelected);
}

/// <summary>
/// Turns a wheel of buttons by a drag. A short wheel springs back from its ends. A full one turns for ever: a button
/// that leaves at one end comes back at the other with the next entry.
/// </summary>
public sealed class RadialScroller<T> where T : class
{
    public const float DegreesPerItem = 13.33f;
    public const int MaxItems = 26;

    const float FullArc = 346.67f, Top = 90;

    /// <summary>The speed at which the wheel turns by one degree a step.</summary>
    const float SpeedPerDegree = 1500;
    const float LeastSpeed = 50;
    const float SpringSpeed = 300;
    const float SpringOffset = 15;

    // The buttons stand a little further apart than their own angle.
    const float StepOfButton = DegreesPerItem + 0.52418226f;

    readonly List<T> entries = new();
    IReadOnlyList<IRadialButton<T>> buttons = [];
    ScrollView scroll = null!;   // Both are there once the angles are set.
    RadialLayout layout = null!;
    bool isEndless;
    float rightMaxAngle, leftMaxAngle;
    Ends left, right;
    float scrolledFor;
    bool springLeft, springRight, springToLast;

    /// <summary>The entry and the button at one end of the wheel.</summary>
    readonly record struct Ends(int Entry, int Button);

    /// <summary>Set up: from now on the wheel keeps its buttons and entries.</summary>
    public bool AnglesSet { get; private set; }

    /// <summary>
    /// Sets which entries and buttons are at the two ends of a full wheel. Call it before <see cref="Setup"/>.
    /// </summary>
    public void SetIndexes(int leftEntry, int leftButton, int rightEntry, int rightButton)
    {
        if (!AnglesSet) (left, right) = (new Ends(leftEntry, leftButton), new Ends(rightEntry, rightButton));
    }

    public void Setup(IReadOnlyList<IRadialButton<T>> wheel, IEnumerable<T> all, ScrollView drivenBy, RadialLayout arc)
    {
        if (AnglesSet) return;
        AnglesSet = true;
        entries.AddRange(all);
        (buttons, scroll, layout) = (wheel, drivenBy, arc);

        int count = buttons.Count;
        isEndless = count >= MaxItems;
        layout.MaxAngle = isEndless ? FullArc : count * DegreesPerItem;
        StartAngle = isEndless ? 0 : Top - count * DegreesPerItem / 2;
        float reach = (MathF.Abs(3.375844f - count / 2f) + 1) * DegreesPerItem;
        (rightMaxAngle, leftMaxAngle) = (StartAngle - reach, StartAngle + reach);
    }

    /// <summary>Turns an entry to the top, or as near as a short wheel goes.</summary>
    public void BringUp(T entry)
    {
        int place = entries.IndexOf(entry);
        if (place < 0) return;
        float step = layout.MaxAngle / Math.Max(1, buttons.Count - 1);
        if (!isEndless)
        {
            StartAngle = Math.Clamp(Top - place * step, rightMaxAngle, leftMaxAngle);
            return;
        }
        // A quarter of the wheel further on, its two ends meet out of sight.
        const int quarter = MaxItems / 4;
        while (left.Entry != (place + quarter) % entries.Count)
        {
            Shift(1);
            Rebind(left);
        }
        (StartAngle, scrolledFor) = (Top - (left.Button - quarter) * step, 0);
    }

    public bool EntryExist(T entry) => entries.Contains(entry);

    /// <summary>The angle of the first button.</summary>
    public float StartAngle { get => layout.StartAngle; set => layout.StartAngle = value; }

    /// <summary>A button that comes to show this entry shows it as selected.</summary>
    public T? Selected { get; private set; }

    public void ButtonSelected(T entry) => Selected = entry;

    /// <summary>Turns the wheel further. Call it once every fixed step.</summary>
    public void UpdateScroll()
    {
        if (!AnglesSet) return;
        float speed = scroll.Velocity.X;
        if (MathF.Abs(speed) > LeastSpeed)
        {
            scrolledFor -= speed / SpeedPerDegree;
            StartAngle = (StartAngle - speed / SpeedPerDegree % 360) % 360;
            if (!isEndless) StopAtEnds();
        }
        if (isEndless) MoveButtonsOver();
        else SpringBack();
    }

    void StopAtEnds()
    {
        springToLast |= StartAngle <= leftMaxAngle - SpringOffset || StartAngle >= rightMaxAngle + SpringOffset;
        if (springRight && StartAngle >= rightMaxAngle) RestAt(rightMaxAngle);
        if (springLeft && StartAngle <= leftMaxAngle) RestAt(leftMaxAngle);
    }

    void RestAt(float angle)
    {
        StartAngle = angle;
        springLeft = springRight = springToLast = false;
        scroll.Velocity = Vector2.Zero;
    }

    void SpringBack()
    {
        if (!springToLast || Input.Held) return;
        if (!springRight && StartAngle > leftMaxAngle)
        {
            springLeft = true;
            scroll.Velocity = new Vector2(SpringFor(StartAngle - leftMaxAngle), 0);
        }
        else if (!springLeft && StartAngle < rightMaxAngle)
        {
            springRight = true;
            scroll.Velocity = new Vector2(-SpringFor(StartAngle - rightMaxAngle), 0);
        }
    }

    /// <summary>The further beyond the end, the faster.</summary>
    static float SpringFor(float beyond) => ((180 - MathF.Abs(MathF.Abs(beyond) - 180)) * 0.5f + 1) * SpringSpeed;

    void MoveButtonsOver()
    {
        for (; scrolledFor < -DegreesPerItem; scrolledFor += StepOfButton)
        {
            Shift(1);
            Rebind(left);
        }
        for (; scrolledFor > DegreesPerItem; scrolledFor -= StepOfButton)
        {
            Shift(-1);
            Rebind(right);
        }
    }

    void Shift(int by)
    {
        left = new Ends(Wrap(left.Entry + by, entries.Count), Wrap(left.Button + by, buttons.Count));
        right = new Ends(Wrap(right.Entry + by, entries.Count), Wrap(right.Button + by, buttons.Count));
    }

    void Rebind(Ends end) => buttons[end.Button].Init(entries[end.Entry], entries[end.Entry].Equals(Selected));

    static int Wrap(int index, int count) => index < 0 ? count - 1 : index >= count ? 0 : index;
}
