/*
 * Forces the great moments of a level instead of playing up to them, and films each as a strip.
 * One Stage serves all four strips of a window and language, so their order matters: praise and
 * win use the first game, start and loss the one opened after it.
 */
using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>Film strips of the great moments of a level: its start, praise, the goal reached, and the offer.</summary>
static class LevelStrips
{
    static readonly double[] praise = [0.1, 0.2, 0.35, 0.8, 1.2, 1.4];
    static readonly double[] win = [0.7, 1.2, 1.35, 1.5, 1.7, 2.5, 3.9, 4.1, 4.3, 4.8, 5.6, 6.5, 8, 10, 12, 14];

    static readonly double[] start = [0.5, 1.05, 1.15, 1.3, 1.45, 1.6, 2];
    static readonly double[] loss = [0.5, 2, 2.8, 3.1, 3.4, 4.2, 5];

    public static void Draw(string folder, string[] languages)
    {
        foreach (var (window, width, height) in WindowShape.Both)
            foreach (string language in languages)
            {
                var whole = SKRect.Create(width, height);
                using var stage = new Stage(width, height, "score", language);
                AwaitTurn();
                // Shows only the first text style, filled and started by hand, so no combo is
                // needed.
                foreach (var style in Nodes.First<ComboFeedback>()!.texts[..1])
                {
                    style.text.text = ProjectParameters.Feedbacks[2].text.value;
                    style.text.Node.Active = true;
                    style.animation.Play();
                }
                stage.SaveStrip(Path.Combine(folder, $"praise-{window}-{language}.png"), praise, praise.Length, whole);

                // Reaching the target score brings on the win without a move.
                Core.Get<SessionAssistant>()!.score = Game.CurrentLevel!.targetScore;
                // 16 moments in rows of 8 make two rows.
                stage.SaveStrip(Path.Combine(folder, $"win-{window}-{language}.png"), win, 8, whole);

                LevelWay.Open(2);
                stage.SaveStrip(Path.Combine(folder, $"start-{window}-{language}.png"), start, start.Length, whole);
                // Running out of moves brings on the loss, in the game that the start strip has
                // just shown.
                Core.Get<SessionAssistant>()!.movesCount = 0;
                stage.SaveStrip(Path.Combine(folder, $"loss-{window}-{language}.png"), loss, loss.Length, whole);
            }
    }
}
