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

    // What is shown to them instead; greys stay as they are. Red loses blue and green gains it, so that the first two
    // see red things yellower and green ones bluer. The other way round, red would look like purple.
    static readonly float[][] corrected =
    [
        [0.8f, -0.1f, 0.3f, 0.05f, 1, -0.05f, -0.9f, 1.3f, 0.6f],
        [0.7f, 0.2f, 0.1f, 0.05f, 1, -0.05f, -0.9f, 1.3f, 0.6f],
        [0.8f, 0.1f, 0.1f, 0, 1.1f, -0.1f, -0.1f, -0.3f, 1.4f],
    ];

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
        var first = correction is { } kind ? ToFilter(corrected[kind]) : null;
        if (simulation == 0) return first!;
        var simulated = ToFilter(seen[simulation - 1]);
        return first == null ? simulated : SKColorFilter.CreateCompose(simulated, first);
    }

    static SKColorFilter ToFilter(float[] m) => SKColorFilter.CreateColorMatrix(
        [m[0], m[1], m[2], 0, 0, m[3], m[4], m[5], 0, 0, m[6], m[7], m[8], 0, 0, 0, 0, 0, 1, 0]);
}
