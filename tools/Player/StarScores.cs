using System.Globalization;

namespace Purlpaws.Tools;

/// <summary>Star scores come from played games: the first star for nearly every win,
/// the third one for a good one.</summary>
static class StarScores
{
    const string Header = "level,first,second,third";

    /// <summary>In the first levels every win is a good one.</summary>
    const int LastGift = 5;

    /// <summary>Renews the lines of the played levels in content/levels/scores.csv.</summary>
    public static void Write(List<PlayedGame> games)
    {
        string file = Path.Combine("content", "levels", "scores.csv");
        var lines = (File.Exists(file) ? File.ReadLines(file).Skip(1) : [])
            .ToDictionary(static line => line.Split(',')[0]);
        foreach (var level in games.Where(static game => !game.Board.Contains('/')).GroupBy(static game => game.Board))
        {
            int[] scores = level.Where(static game => game.Result.IsWon).Select(static game => game.Result.Score)
                .Order().ToArray();
            if (scores.Length == 0) continue;
            var (first, second, third) = StarsFor(scores, int.Parse(level.Key[..3], CultureInfo.InvariantCulture));
            lines[level.Key] = $"{level.Key},{first},{second},{third}";
        }
        File.WriteAllLines(file, lines.Values.Order(StringComparer.Ordinal).Prepend(Header));
    }

    /// <summary>Levels that bring something new are kinder, those before a knitting are not. The bar shows its marks at
    /// least a fifth of its length apart.</summary>
    static (int, int, int) StarsFor(int[] scores, int level)
    {
        int At(double share) => (int)Math.Round(scores[(int)((scores.Length - 1) * share)] / 100.0) * 100;

        int third = At(level <= LastGift ? 0 : (level % 10) switch { 1 or 6 => 0.35, 9 => 0.6, _ => 0.5 });
        int second = Math.Min(At(0.25), third * 8 / 10 / 100 * 100);
        int first = Math.Min(At(0.05), third * 6 / 10 / 100 * 100);
        return (first, second, third);
    }
}
