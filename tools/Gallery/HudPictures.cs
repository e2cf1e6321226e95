/*
 * Draws HUD sheets and full-screen samples for every window shape and language. Each goal gets its
 * own Stage, and the upper part of its picture is copied into a grid on one shared surface. The
 * first goal's picture is also saved whole.
 */
using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>
/// What stands above the board for every kind of goal, and the whole screen in a narrow, a middling and a wide window.
/// </summary>
static class HudPictures
{
    const int Width = 540, InRow = 5;

    static readonly string[] goals =
        ["001", "colours", "score", "time", "boxes", "pillows", "bubbles", "thimbles", "toys", "eggs", "pearls"];

    static readonly (string Name, int Height)[] windows = [("narrow", 960), ("middling", 760), ("wide", 720)];

    public static void Draw(string folder, string[] languages)
    {
        foreach (var (window, height) in windows)
        foreach (string language in languages)
        {
            // The strip keeps 28% of the window's height: 268.8 of 960. Eleven goals round up to 3
            // rows, so the sheet is 2700 by 806.
            var top = SKRect.Create(Width, height * 0.28f);
            int rows = (goals.Length + InRow - 1) / InRow;
            using var sheet = SKSurface.Create(new SKImageInfo(InRow * Width, (int)(rows * top.Height)));
            for (int i = 0; i < goals.Length; i++)
            {
                using var stage = new Stage(Width, height, goals[i], language);
                stage.Play(3);
                using var picture = stage.Take();
                sheet.Canvas.DrawImage(picture, top,
                    SKRect.Create(i % InRow * Width, i / InRow * top.Height, Width, top.Height),
                    SKSamplingOptions.Default);
                // One full screen is enough, since the goals differ in the strip above the board.
                if (i == 0) Stage.Save(picture, Path.Combine(folder, $"level-{window}-{language}.png"));
            }
            using var whole = sheet.Snapshot();
            Stage.Save(whole, Path.Combine(folder, $"goals-{window}-{language}.png"));
        }
    }
}
