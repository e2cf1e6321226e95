using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>
/// Changes the colours of the whole finished picture, for people who see some of them alike: a correction, which moves
/// what they would miss to where they see it, and a simulation, which shows others what they see.
/// </summary>
public static class ScreenEffect
{
    // What people with protanopia, deuteranopia and tritanopia see, a row each for red, green and blue.
    static readonly float[][] seen =
    [
        [0.1523f, 1.0526f, -0.2049f, 0.1145f, 0.7863f, 0.0992f, -0.0039f, -0.0481f, 1.0520f],
        [0.3673f, 0.8606f, -0.2280f, 0.2801f, 0.6725f, 0.0474f, -0.0118f, 0.0429f, 0.9689f],
        [1.2555f, -0.0767f, -0.1788f, -0.0784f, 0.9308f, 0.1476f, 0.0047f, 0.6914f, 0.3039f],
    ];

    // Where the missed part goes: red to green and blue, blue to red and green.
    static readonly float[] fromRed = [0, 0, 0, 0.7f, 1, 0, 0.7f, 0, 1];
    static readonly float[] fromBlue = [1, 0, 0.7f, 0, 1, 0.7f, 0, 0, 0];

    // How much red, green and blue add to it.
    static readonly float[] brightness = [0.299f, 0.587f, 0.114f];

    static int? correction;
    static int simulation;
    static SKPaint? paint;

    /// <summary>
    /// The colour blindness that the picture is corrected for: 0 for protanopia, 1 for deuteranopia, 2 for tritanopia;
    /// null for none.
    /// </summary>
    public static int? Correction
    {
        get => correction;
        set
        {
            correction = value is >= 0 and <= 2 ? value : null;
            paint = null;
        }
    }

    /// <summary>
    /// The colour blindness that is simulated: 1 for protanopia, 2 for deuteranopia, 3 for tritanopia; 0 shows the
    /// picture as it is.
    /// </summary>
    public static int Simulation
    {
        get => simulation;
        set
        {
            simulation = value is >= 0 and <= 3 ? value : 0;
            paint = null;
        }
    }

    static bool IsOn => correction != null || simulation != 0;

    internal static void Begin(SKCanvas canvas)
    {
        if (!IsOn) return;
        // The picture is opaque, and a software driver is faster if it need not blend.
        paint ??= new SKPaint { ColorFilter = MakeFilter(), BlendMode = SKBlendMode.Src };
        canvas.SaveLayer(paint);
    }

    internal static void End(SKCanvas canvas)
    {
        if (IsOn) canvas.Restore();
    }

    internal static void Clear()
    {
        Correction = null;
        Simulation = 0;
    }

    static SKColorFilter MakeFilter()
    {
        var corrected = correction is { } kind ? ToFilter(Corrected(seen[kind], kind == 2 ? fromBlue : fromRed)) : null;
        if (simulation == 0) return corrected!;
        var simulated = ToFilter(seen[simulation - 1]);
        return corrected == null ? simulated : SKColorFilter.CreateCompose(simulated, corrected);
    }

    /// <summary>
    /// The colour, plus the part of it that is missed, moved: 1 + shift * (1 - seen). Of the brightness that this adds,
    /// half is taken back, or white words would be lost on red.
    /// </summary>
    static float[] Corrected(float[] seen, float[] shift)
    {
        const float takenBack = 0.5f;
        var sum = new float[9];
        for (int column = 0; column < 3; column++)
        {
            float brighter = 0;
            for (int row = 0; row < 3; row++)
            {
                float added = 0;
                for (int k = 0; k < 3; k++)
                    added += shift[row * 3 + k] * ((k == column ? 1 : 0) - seen[k * 3 + column]);
                sum[row * 3 + column] = (row == column ? 1 : 0) + added;
                brighter += brightness[row] * added;
            }
            for (int row = 0; row < 3; row++) sum[row * 3 + column] -= takenBack * brighter;
        }
        return sum;
    }

    static SKColorFilter ToFilter(float[] m) => SKColorFilter.CreateColorMatrix(
        [m[0], m[1], m[2], 0, 0, m[3], m[4], m[5], 0, 0, m[6], m[7], m[8], 0, 0, 0, 0, 0, 1, 0]);
}
