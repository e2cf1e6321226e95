using Purlpaws.Abilities;

namespace Purlpaws.Tools;

/// <summary>How far players should be after each move: as far as those who went on to win.</summary>
static class ClosenessCurves
{
    const string Header = "Level,Closeness,None,Bird,Flower,Button,Paw,Tail,Lucky";

    static readonly int[] steps = [0, 20, 40, 60, 80, 100];

    /// <summary>Plays the levels with each ability of the plate, and renews their lines in
    /// content/levels/closeness.csv.</summary>
    public static void Write(List<string> levels, Rules rules, int cores)
    {
        // Points have no percentage, and without a plate its abilities change nothing.
        var wanted = levels.FindAll(static level => LevelFiles.Read(level)?.target is not (null or FieldTarget.None));
        var withPlate = wanted.FindAll(static level =>
            Chip.IsFoodColor(LevelFiles.Read(level)!.GetCurrentFoodColor()));
        var games = new List<ILookup<string, PlayedGame>>();
        foreach (var ability in Ability.BowlActivateAbilities.Prepend(AbilityType.None))
        {
            var own = rules with { HasAbilities = false, Ability = ability };
            games.Add(Boards.PlayAll(ability == AbilityType.None ? wanted : withPlate, own, cores)
                .Where(static game => game.Result.IsWon).ToLookup(static game => game.Board));
        }

        string file = Path.Combine("content", "levels", "closeness.csv");
        var lines = (File.Exists(file) ? File.ReadLines(file).Skip(1) : [])
            .Where(line => !levels.Contains(line.Split(',')[0])).ToList();
        foreach (string level in wanted)
        {
            foreach (int step in steps)
            {
                var turns = games.Select(played => played[level].Any() ? played[level] : games[0][level])
                    .Select(won => won.Average(game => MovesTo(step, game.Result.Closeness)));
                lines.Add(FormattableString.Invariant($"{level},{step}%,{string.Join(',', turns.Select(Number))}"));
            }
        }
        File.WriteAllLines(file, lines.OrderBy(static line => line.Split(',')[0], StringComparer.Ordinal)
            .Prepend(Header));
    }

    /// <summary>
    /// How many moves it took to come that near to the goal; for 0, how long nothing was reached at all.
    /// </summary>
    static int MovesTo(int percent, IReadOnlyList<int> closeness)
    {
        for (int move = 0; move < closeness.Count; move++)
        {
            if (percent == 0 && closeness[move] > 0) return Math.Max(0, move - 1);
            if (percent > 0 && closeness[move] >= percent) return move;
        }
        return closeness.Count - 1;
    }

    static string Number(double turns) => turns.ToString("0.#", System.Globalization.CultureInfo.InvariantCulture);
}
