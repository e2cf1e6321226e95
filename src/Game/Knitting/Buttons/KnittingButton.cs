/*
 * Shows one yarn on the wheel and answers for its command. AddTo builds the nodes and returns the
 * component; Init then fills it from an entry and puts three handlers into the entry's command,
 * which calls them on preview, apply and failure. Reset takes them out again, before each new
 * entry and when the button is destroyed. The number on the spool, kept in _lastValue, decides
 * whether the next entry counts as growth or as a change.
 */
using Entry = Purlpaws.KnittingUI.KnittingButtonEntry;

namespace Purlpaws;

/// <summary>One yarn on the wheel: its spool, its count and its command.</summary>
public sealed partial class KnittingButton : Component, IRadialButton<Entry>
{
    const float PreviewSoundRepeatRate = 0.1f;
    const float SelectedScale = 1.25f, SelectTime = 0.2f, CountTime = 0.7f;

    /// <summary>
    /// Null before the first Init and after Reset; Init takes a command here as the sign that a
    /// yarn was shown before.
    /// </summary>
    IKnittingCommand? _knittingCommand;
    Sequence? wiggle;
    Tween? counting;
    /// <summary>
    /// The number written on the spool at this moment, not the entry's count: it moves with each
    /// step of the counting tween.
    /// </summary>
    int _lastValue;
    double _lastSoundTime;

    public required UiBaseCoil View { get; init; }

    /// <summary>Shines behind the chosen yarn.</summary>
    public required Image Halo { get; init; }

    /// <summary>
    /// Adds a button, which grows in from nothing. It still needs its <see cref="Init(Entry, bool, bool)"/>.
    /// </summary>
    public static KnittingButton AddTo(IHasNode parent)
    {
        var coil = UiBaseCoil.AddTo(parent);
        var halo = coil.AddOrnament("Halo", "board/fx/glow", new(400));
        halo.Color = Theme.Colors.Reward.WithAlpha(0);
        halo.Node.MoveFirst();
        coil.KnittingAnimation = coil.AddElement("Thread", default, ThreadFlyAnimation.NewFigure());
        coil.KnittingAnimation.Node.Active = false;
        coil.KnittingShadow.Active = true;
        coil.Node.Add(new TouchArea());
        coil.Node.LocalScale = Vector2.Zero;
        coil.Node.ScaleTo(1, Theme.Motion.Slow).WithEase(Ease.OutCirc);
        return coil.Node.Add(new KnittingButton { View = coil, Halo = halo });
    }

    public void Init(Entry entry, bool updateCounters, bool silent)
    {
        // Has to come before Reset, which drops the command, and before ShowCount, which
        // overwrites _lastValue. From 3 to 5 the growth shows; at a first Init the command is
        // still null, so it doesn't.
        if (_knittingCommand != null && entry.count > _lastValue && !silent) ShowGrowth();
        Reset();
        View.ShowYarn(entry.color, entry.patternGUID, entry.patternMaterial, entry.particleColor);
        Node.Name = entry.patternGUID == "" ? $"Yarn {entry.color}" : $"Yarn {entry.patternGUID}";
        if (updateCounters) ShowCount(entry.count, silent);
        // A count below zero is written as 0, so -4 differs from a true 0 by this colour alone.
        View.countValue.color = entry.count < 0 ? UiBaseCoil.notEnoughtColor : UiBaseCoil.enoughtColor;

        _knittingCommand = entry.knittingCommand;
        // Hooked up after Reset, or an entry that brings the same command again would lose its
        // handlers at once.
        _knittingCommand?.OnApply = Sparkle;
        _knittingCommand?.OnPreview = ShowPreview;
        _knittingCommand?.OnFailedApply = ShowFailure;
        View.KnittingAnimation?.Node.Active = false;
    }

    void IRadialButton<Entry>.Init(Entry entry, bool isSelected)
    {
        Init(entry, updateCounters: true, silent: true);
        if (isSelected) SelectAnim();
        else Deactivate();
    }

    /// <summary>Releases the button's command.</summary>
    public void Reset()
    {
        _knittingCommand?.OnApply = null;
        _knittingCommand?.OnPreview = null;
        _knittingCommand?.OnFailedApply = null;
        _knittingCommand = null;
    }

    public void SelectAnim() => ShowSelected(true);
    public void Deactivate() => ShowSelected(false);

    public void Blink()
    {
        const float seconds = 0.3f;
        Tweens.Kill(Node);
        new Sequence().Append(Node.ScaleTo(1.3f, seconds).WithEase(Ease.OutSine))
            .Append(Node.ScaleTo(1, seconds).WithEase(Ease.InSine)).Id(Node).LivingWith(this);
    }

    /// <summary>Lets the spool wiggle because its count has changed.</summary>
    public void Wiggle()
    {
        // Jumps a running wiggle to its end, so that the next line reads the resting scale. Read
        // at the peak, 1.2 would pass for the rest, and the new peak would be 1.44.
        wiggle?.Complete();
        var (spool, scale) = (View.viewRoot, View.viewRoot.LocalScale);
        // The turns add up to 0 (5 - 10 + 9 - 7 + 3), so the spool ends at the angle it had.
        wiggle = new Sequence()
            .Append(spool.TurnBy(5, 0.15f)).Append(spool.TurnBy(-10, 0.2f)).Append(spool.TurnBy(9, 0.15f))
            .Append(spool.TurnBy(-7, 0.2f)).Append(spool.TurnBy(3, 0.2f))
            .Insert(0, spool.ScaleTo(scale * 1.2f, 0.3f).WithEase(Ease.InOutSine))
            .Insert(0.3f, spool.ScaleTo(scale, 0.5f).WithEase(Ease.InOutSine))
            .WithEase(Ease.InOutSine).LivingWith(this);
    }

    /// <summary>Lets a thread fly to a place of the world, as one of several.</summary>
    public void StartKnittingAnimation(Vector2 target, int number, int total)
    {
        if (View.KnittingAnimation is not { } thread) return;
        var way = target - thread.Node.Position;
        // Atan2 measures from the x axis, while the unturned thread points up: a target straight
        // above gives 90 - 90 = 0.
        thread.Node.Rotation = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)) - 90;
        thread.Node.Active = true;
        thread.Color = View.particleColor;
        // Numbers count from 0: two threads go left and right, three go left, right and centre for
        // 0, 2 and 1, and other totals use the centre.
        thread.Play(ThreadFlyAnimation.ClipOf((total, number) switch
        {
            (2 or 3, 0) => ThreadFlyAnimation.Side.Left,
            (2, _) or (3, 2) => ThreadFlyAnimation.Side.Right,
            _ => ThreadFlyAnimation.Side.Center,
        }));
    }

    public void FlipTextValue() => View.countValue.Node.LocalRotation += 180;

    /// <summary>The button shows this yarn now. It is no <c>Equals</c>, because a button changes its yarn.</summary>
    public bool Shows(Entry entry) => View.KnittingColor == entry.color && View.patternGUID == entry.patternGUID;

    protected override void OnDestroy() => Reset();

    void ShowSelected(bool isSelected)
    {
        Node.ScaleTo(isSelected ? SelectedScale : 1, SelectTime).WithEase(Ease.OutSine);
        Halo.FadeTo(isSelected ? 1 : 0, SelectTime);
    }

    void ShowCount(int count, bool silent)
    {
        // Compared before Write moves _lastValue.
        if (count != _lastValue && !silent) Wiggle();
        counting?.Kill();
        Write(silent ? Math.Max(count, 0) : _lastValue);
        if (!silent) counting = Tweens.Count(_lastValue, Math.Max(count, 0), CountTime, Write).LivingWith(this);

        // Keeps _lastValue in step with the text: a count from 12 to 9 that is killed at 10 goes
        // on from 10.
        void Write(int value) => View.countValue.text = Kit.Digits(_lastValue = value);
    }

    void ShowGrowth()
    {
        Emit(UiBaseCoil.onGrowParticle, Node, Node.Position);
        Node.GetAbove<KnittingUI>()?.SetFocusOn(this);
    }

    void ShowPreview(Vector2 position)
    {
        // Sparks come with each call, but sounds keep their distance: with a preview every 0.04
        // seconds, every third one is heard.
        if (Time.SinceSceneLoad - _lastSoundTime >= PreviewSoundRepeatRate)
        {
            AudioAssistant.Shot(SelectSound);
            _lastSoundTime = Time.SinceSceneLoad;
        }
        Sparkle(position);
    }

    void Sparkle(Vector2 position) => Emit(UiBaseCoil.drawParticle, null, position);

    static void ShowFailure(ItemPartView part, Vector2 position)
    {
        ((part.priceTag ?? part.backLayer?.priceTag) as KnittingPriceTag)?.Blink();
        Table?.ShowNotEnoughtNotification();
    }

    void Emit(ParticleSettings effect, Node? parent, Vector2 position)
    {
        const int overTheScreen = 5;
        // The with expression copies the settings, so the shared effect keeps its own colour.
        var sparks = new Node("Fluff", parent) { Layer = "UI", Position = position }
            .Add(new Particles(effect with { Color = View.particleColor })
            {
                SortingLayer = DrawLayers.UI,
                SortingOrder = overTheScreen,
            });
        // A particle born as the emission ends still needs its lifetime, so the longest one is
        // added.
        sparks.Node.DestroyAfter(effect.Duration + effect.Lifetime.Max);
    }
}
