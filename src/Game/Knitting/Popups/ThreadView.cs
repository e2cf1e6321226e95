/*
 * Shows an amount of yarn as a spool: the whole part of the value is the number beside it, the
 * fraction is how far it is wound. AddTo builds the pictures and the component. SetNextValue
 * starts a tween from currentValue to the new target, and each step of it calls Show, which
 * updates the number, the thread, the sparkles and the wiggling loose end.
 */
namespace Purlpaws;

/// <summary>
/// A spool that fills with one yarn, and counts how often it has been full. No screen shows it yet.
/// </summary>
public sealed class ThreadView : Component
{
    const float FillFxPercent = 0.8f;

    /// <summary>Seconds for one whole spool.</summary>
    const float ThreadFillTime = 3;

    const string ThreadAnimationName = "threads";
    const float ThreadAnimationTime = 0.5f, CountSwell = 1.5f, CountSwellTime = 0.3f;

    /// <summary>
    /// What is running now, so that the steps of the tween neither restart the sparkles nor the
    /// wiggle.
    /// </summary>
    bool _highlightFxOn, _threadAnimationPlaying;

    public required TextProxy countText { get; init; }
    public required Image fillImage { get; init; }
    public required Image downPartImage { get; init; }
    public required Animator threadAnimation { get; init; }

    /// <summary>Sparkles while the spool is nearly full.</summary>
    public required Particles highlightFx { get; init; }

    public ChipColor chipColor { get; private set; } = ChipColor.Purple;
    /// <summary>
    /// Follows the tween step by step, while nextValue holds the target from the start.
    /// </summary>
    public float currentValue { get; private set; }
    public float nextValue { get; private set; }

    public static ThreadView AddTo(IHasNode parent)
    {
        var spool = parent.AddOrnament("Spool", "wardrobe/coil_spool", UiBaseCoil.Size);
        var thread = spool.AddOrnament("Thread", "wardrobe/coil_thread").Fill();
        thread.FillShape = FillShape.FromBottom;
        var end = spool.AddOrnament("Loose End", "board/fx/thread", new(90)).At(Anchor.BottomRight, -16, 50);
        spool.AddOrnament("Cap", "wardrobe/coil_cap").Fill();
        // Ends at the scale it began with, so repeated plays join without a jump.
        var wiggle = new Clip(ThreadAnimationName, ThreadAnimationTime)
            .Scale(end.Node, (0, 1), (0.25f, 1.3f), (0.5f, 1));
        return spool.Node.Add(new ThreadView
        {
            fillImage = thread,
            downPartImage = end,
            countText = spool.AddText("Count", "", Theme.Number, new(UiBaseCoil.Size.X, 84)).At(Anchor.Bottom),
            threadAnimation = end.Node.Add(new Animator { Clips = { wiggle } }),
            highlightFx = spool.AddRect("Sparkle").Node.Add(new Particles(new()
            {
                Loops = true,
                Rate = 10,
                Speed = (120, 220),
                Lifetime = 0.6f,
                Size = (40, 60),
            })
            { PlaysByItself = false }),
        });
    }

    public void SetColor(ChipColor color)
    {
        chipColor = color;
        fillImage.Color = downPartImage.Color = ColorViewSettings.GetColor(color);
        // Seven tenths of the way to white, so the number keeps a hint of the yarn but stands out
        // from it.
        countText.color = Color.Lerp(fillImage.Color, Color.White, 0.7f);
    }

    /// <summary>Winds on to that many spools; a lower value is shown at once.</summary>
    public void SetNextValue(float value)
    {
        nextValue = value;
        // Otherwise the old tween would go on writing currentValue against the new one. The new
        // one starts where the old one stopped.
        Tweens.Kill(this);
        // From 0.5 to 2 takes 1.5 times 3, or 4.5 seconds. A lower target gives a negative way,
        // which is cut to 0.
        Tweens.Value(currentValue, value, Math.Max(0, value - currentValue) * ThreadFillTime, Show).LivingWith(this);
        fillImage.Pop();
    }

    protected override void OnCreate()
    {
        SetColor(chipColor);
        fillImage.Fill = 0;
    }

    /// <summary>
    /// At 2.85 the number is 2, the thread is 0.85 full and the sparkles are on; at 3 the number
    /// changes, the spool is empty again and they stop. Below 1 there is no number.
    /// </summary>
    void Show(float value)
    {
        currentValue = value;
        int whole = (int)value;
        string count = whole == 0 ? "" : Kit.Digits(whole);
        // Steps within the same spool leave the text alone, so the swelling starts once for each
        // new number.
        if (countText.text != count)
        {
            countText.text = count;
            // Goes back to normal size first, in case an earlier swelling is unfinished; the two
            // yoyo loops then go up to 1.5 and back.
            countText.Scaled(1).Node.ScaleTo(CountSwell, CountSwellTime).Loops(2, yoyo: true);
        }

        fillImage.Fill = Math.Clamp(value - whole, 0, 1);
        Highlight(fillImage.Fill >= FillFxPercent);
        // One wiggle at a time. The first step after it has ended starts the next, so the loose
        // end keeps moving while the spool winds.
        if (_threadAnimationPlaying) return;
        _threadAnimationPlaying = true;
        threadAnimation.Play(ThreadAnimationName);
        Tweens.After(ThreadAnimationTime, () => _threadAnimationPlaying = false, Clock.Unscaled);
    }

    void Highlight(bool isOn)
    {
        if (isOn == _highlightFxOn) return;
        _highlightFxOn = isOn;
        if (isOn) highlightFx.Play();
        else highlightFx.Stop();
    }
}
