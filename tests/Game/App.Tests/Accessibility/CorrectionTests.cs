/*
 * Checks that each colour correction makes the most similar pair of chip colours at least a fifth
 * easier to tell apart for the eyes it is meant for. LeastDifference takes a picture of the
 * settings window, samples one pixel of each flower and passes it through See, which simulates the
 * eyes and converts to Oklab. The smallest distance is measured before and after the mode is set,
 * on the same screen.
 */
using SkiaSharp;

namespace Purlpaws.Tests.Accessibility;

public class CorrectionTests : GameTest
{
    // Protanopia, deuteranopia and tritanopia, in linear light: a row each for red, green and blue.
    static readonly float[][] blindness =
    [
        [0.1523f, 1.0526f, -0.2049f, 0.1145f, 0.7863f, 0.0992f, -0.0039f, -0.0481f, 1.0520f],
        [0.3673f, 0.8606f, -0.2280f, 0.2801f, 0.6725f, 0.0474f, -0.0118f, 0.0429f, 0.9689f],
        [1.2555f, -0.0767f, -0.1788f, -0.0784f, 0.9308f, 0.1476f, 0.0047f, 0.6914f, 0.3039f],
    ];

    [Theory]
    [InlineData(ColorMode.Protanopia)]
    [InlineData(ColorMode.Deuteranopia)]
    [InlineData(ColorMode.Tritanopia)]
    public void The_two_colours_that_are_hardest_to_tell_apart_get_easier(ColorMode eyes)
    {
        var stage = StartGame(level: "1");
        AwaitTurn();
        AccessibilitySamples.Settings.ShowSettingsWindow().Forget();
        Play(1);
        float without = LeastDifference(stage, eyes);

        AccessibilitySamples.Settings.ViewModel.SetColorCorrectionMode(eyes);

        Assert.InRange(LeastDifference(stage, eyes), without * 1.2f, 100);
    }

    /// <summary>Between any two of the window's flowers, which have the colours of all chips.</summary>
    static float LeastDifference(Stage stage, ColorMode eyes)
    {
        using var picture = stage.Take();
        using var pixels = SKBitmap.FromImage(picture);
        Vector3[] petals = [.. Types.chipColors.Select(color => See(PetalOf(Nodes.Named($"{color}")!), eyes))];
        // Skip(i + 1) pairs a colour with later ones only, so none is compared with itself, which
        // would give 0.
        return petals.SelectMany((one, i) => petals.Skip(i + 1).Select(other => Vector3.Distance(one, other))).Min();

        SKColor PetalOf(Node flower)
        {
            var area = ScreenAreaOf(flower);
            var place = (area.Min + area.Size * new Vector2(0.6f, 0.78f)) * Screen.PixelsPerUnit;
            // The area's Y grows upwards but pixel rows count downwards, hence the flip.
            return pixels.GetPixel((int)place.X, (int)(pixels.Height - place.Y));
        }
    }

    /// <summary>What such eyes see, in Oklab, where equal distances look alike.</summary>
    static Vector3 See(SKColor color, ColorMode eyes)
    {
        // The row is the mode's value less one, so the order of the table must follow ColorMode.
        var seen = Times(blindness[(int)eyes - 1], new(Linear(color.Red), Linear(color.Green), Linear(color.Blue)));
        // The simulation can leave the range from 0 to 1: pure red gives -0.0039 for blue.
        var cones = Times([0.4122f, 0.5363f, 0.0514f, 0.2119f, 0.6807f, 0.1074f, 0.0883f, 0.2817f, 0.6300f],
            Vector3.Clamp(seen, Vector3.Zero, Vector3.One));
        return Times([0.2105f, 0.7936f, -0.0041f, 1.9780f, -2.4286f, 0.4506f, 0.0259f, 0.7828f, -0.8087f],
            new(MathF.Cbrt(cones.X), MathF.Cbrt(cones.Y), MathF.Cbrt(cones.Z)));

        static float Linear(byte value) => MathF.Pow(value / 255f, 2.2f);

        static Vector3 Times(float[] m, Vector3 v) => new(Vector3.Dot(new(m[0], m[1], m[2]), v),
            Vector3.Dot(new(m[3], m[4], m[5]), v), Vector3.Dot(new(m[6], m[7], m[8]), v));
    }
}
