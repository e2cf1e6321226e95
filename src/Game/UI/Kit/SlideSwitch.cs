namespace Purlpaws;

/// <summary>On or off: a button that slides along a strip of felt, which takes on colour as it goes.</summary>
public sealed class SlideSwitch : Toggle
{
    const float Travel = 52;

    /// <summary>The position of the knob, from 0 for off to 1 for on.</summary>
    float way;

    public required UIRect Knob { get; init; }

    /// <summary>The coloured strip, over the grey one.</summary>
    public required Image Lit { get; init; }

    public override void OnPointerClick(PointerEvent pointer)
    {
        if (IsUsable) AudioAssistant.Shot("UIButton");
        base.OnPointerClick(pointer);
    }

    protected override void ShowState(ControlState state, bool instantly)
    {
        base.ShowState(state, instantly);
        Node.GetOrAdd<CanvasGroup>().Alpha = state == ControlState.Disabled ? 0.45f : 1;
        if (instantly) Place(IsOn ? 1 : 0);
    }

    // Followed frame by frame, because SetSilently tells nobody.
    protected override void OnFrame()
    {
        float step = Time.UnscaledDelta / Theme.Motion.Quick;
        Place(Math.Clamp(way + (IsOn ? step : -step), 0, 1));
    }

    void Place(float to)
    {
        way = to;
        Lit.Alpha = way;
        Knob.AnchoredPosition = new Vector2(-Travel * MathF.Cos(way * MathF.PI), 0);
    }
}

public static partial class Kit
{
    public static SlideSwitch AddSwitch(this IHasNode parent, string name, Action<bool>? changed = null)
    {
        var strip = new Vector2(220, 120);
        var area = parent.AddElement(name, strip with { Y = Theme.Sizes.Touch }, new TouchArea()).Turned();
        area.AddOrnament("Strip", "ui/switch_off", strip);
        var toggle = area.Node.Add(new SlideSwitch
        {
            Lit = area.AddOrnament("Lit", "ui/switch_on", strip),
            Knob = area.AddOrnament("Knob", "ui/switch_knob", new(strip.Y)).Node.Rect!,
        });
        toggle.Changed += changed;
        return toggle;
    }
}
