namespace Purlpaws.Engine;

/// <summary>How a movement spreads over its time. The files of figures use these names.</summary>
public enum Ease
{
    /// <summary>Quadratic out. Sequences and shakes are linear unless another ease is set.</summary>
    Default,
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InElastic, OutElastic, InOutElastic,
    InBack, OutBack, InOutBack,
    InBounce, OutBounce, InOutBounce,
}

public static class Eases
{
    /// <summary>How far "back" swings past its end: a tenth of the way.</summary>
    public const float Overshoot = 1.70158f;

    /// <summary>The way covered at a moment, both from 0 to 1; "back" and
    /// "elastic" pass the ends on their way.</summary>
    public static float At(this Ease ease, float t, float overshoot = Overshoot)
    {
        if (t <= 0) return 0;
        if (t >= 1) return 1;
        if (ease == Ease.Default) ease = Ease.OutQuad;
        if (ease == Ease.Linear) return t;

        // After these two, each family has an in, an out and an in-out form, in this order.
        int family = ((int)ease - (int)Ease.InSine) / 3;
        return (((int)ease - (int)Ease.InSine) % 3) switch
        {
            0 => In(family, t, overshoot),
            1 => 1 - In(family, 1 - t, overshoot),
            _ when t < 0.5f => In(family, t * 2, overshoot * InOutBackFactor) / 2,
            _ => 1 - In(family, 2 - t * 2, overshoot * InOutBackFactor) / 2,
        };
    }

    const float InOutBackFactor = 1.525f;

    static float In(int family, float t, float overshoot) => family switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => MathF.Pow(2, 10 * (t - 1)) - (1 - t) / 1024,
        6 => 1 - MathF.Sqrt(1 - t * t),
        7 => -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * MathF.Tau / 0.3f),
        8 => t * t * ((overshoot + 1) * t - overshoot),
        9 => 1 - Bounce(1 - t),
        _ => t,
    };

    static float Bounce(float t)
    {
        const float strength = 7.5625f;
        return t switch
        {
            < 1 / 2.75f => strength * t * t,
            < 2 / 2.75f => strength * (t -= 1.5f / 2.75f) * t + 0.75f,
            < 2.5f / 2.75f => strength * (t -= 2.25f / 2.75f) * t + 0.9375f,
            _ => strength * (t -= 2.625f / 2.75f) * t + 0.984375f,
        };
    }
}
