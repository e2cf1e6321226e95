using System.Runtime.InteropServices;

namespace Purlpaws;

// Plays ahead on the live cells, unseen: falls, matches, falls again. The board has to be remembered before and put
// back after; nothing else may look at it in between.
public sealed partial class Balancer
{
    public const int MaxDelay = 100;

    const string DeepCalcState = "ddState_deepCalcState";

    /// <summary>Bands to choose from: any try, the best, the worst.</summary>
    public static readonly Vector2 Help50 = new(0, 1), Help99 = new(1, 1), Help00 = new(0, 0);

    /// <summary>The fewest and the most tries that are worth making.</summary>
    public static readonly int2 PrecisionRange = new(4, 10);

    /// <summary>The try that is being played, from 1; 0 between calls.</summary>
    public int currentPrecision { get; private set; }

    /// <summary>The try that the last call chose, from 1; 0 if it had no choice.</summary>
    public int lastPrecisionChoice { get; private set; }

    /// <summary>The band that the last call was given.</summary>
    public Vector2 currentHelp { get; private set; }

    /// <summary>
    /// What the generators made in the first fall of the last call; good until <see cref="Cleanup"/>. Empty after a
    /// call with several tries.
    /// </summary>
    public List<Chip> firstFallChips { get; } = new();

    /// <summary>The level's random generator.</summary>
    static Random random => Core.Get<SessionAssistant>()!.random;

    public static FieldState RememberFieldState(bool calcEnable) => new(calcEnable);

    public static void RestoreFieldState(FieldState fieldState)
    {
        fieldState.RestoreState();
        SlotGravity.Reshading();
    }

    /// <summary>
    /// What the cascade from here is worth. A single try leaves the board as the cascade does. With several tries and
    /// new chips, the board is as before, and the generators' spawn lists hold the first refill of the chosen try and
    /// all after it.
    /// </summary>
    /// <param name="currentFieldState">The board as it is now, if the caller has remembered it already.</param>
    public int DeepFieldCalculation(FieldCalculationParams calcParams, FieldState? currentFieldState = null)
    {
        random.SaveState(DeepCalcState);
        currentHelp = new Vector2(calcParams.balanceMin, calcParams.balanceMax);
        firstFallChips.Clear();
        lastPrecisionChoice = 0;

        int4? region = null;
        int score = calcParams is { precision: > 1, generate: true }
            ? ChooseRefill(calcParams, currentFieldState ?? RememberFieldState(calcEnable: false))
            : PlayTry(calcParams, number: 1, ref region, calcParams.colorize ? new Marks(isShownAtOnce: true) : null);
        currentPrecision = 0;
        return score;
    }

    /// <summary>
    /// Draws one of the tries in a band: from the lowest score up, the share <paramref name="min"/> of all is dropped,
    /// and the share <paramref name="max"/> of the rest is kept.
    /// </summary>
    public static int SelectPotential(int[] potentials, float min, float max, out int index)
    {
        int[] tries = [.. Enumerable.Range(0, potentials.Length).OrderBy(number => potentials[number])];
        // In float: ten times 0.7f is 7 there, but less than 7 as a double.
        int dropped = Math.Clamp((int)(tries.Length * min), 0, tries.Length - 1), rest = tries.Length - dropped;
        int kept = Math.Clamp((int)(rest * max), 1, rest);
        index = tries[dropped + RandomSource.Shared.Range(0, kept)];
        return potentials[index];
    }

    /// <summary>What the chips of some cells are worth.</summary>
    public static int CalcPotentialOfGeneratedCombos(List<int2> cells)
    {
        int sum = 0;
        foreach (var coord in cells) sum += Slot.GetSlot(coord)?.chip?.GetCachedSimplePotential() ?? 0;
        return sum;
    }

    /// <summary>What the moves that the board has now are worth.</summary>
    public int CalculateMovesForGeneratedChips(CalcType calcType)
    {
        int score = 0;
        foreach (int move in CalcMovesPotentials())
        {
            if (calcType == CalcType.SummAll) score += move;
            else if (move > score) score = move + score / 2;
        }
        return score;
    }

    /// <summary>What the cascade after a move is worth; the board and the level's dice are as before.</summary>
    int LookAhead(Move move, int depth)
    {
        const string before = "lookAheadState";
        var board = RememberFieldState(calcEnable: false);
        random.SaveState(before);
        PredictSlotsForMove(move, colorize: false, swap: true);
        int score = DeepFieldCalculation(new FieldCalculationParams { depth = depth }, board);
        TakeBack(board, before);
        return score;
    }

    int ChooseRefill(FieldCalculationParams asked, FieldState board)
    {
        int[] scores = new int[asked.precision];
        var marks = new Marks?[asked.precision];
        var colorSets =
            _genColorSets.Length < asked.precision ? GetNewGenChipIdentities(asked.precision) : _genColorSets;

        int4? region = null;
        for (int i = 0; i < scores.Length; i++)
        {
            if (asked.colorize) marks[i] = new Marks(isShownAtOnce: false);
            scores[i] = PlayTry(asked, number: i + 1, ref region, marks[i]);
            scores[i] += CalculateMovesForGeneratedChips(asked.calcType);
            FillChipColorsFromGenList(colorSets[i]);
            TakeBack(board, DeepCalcState);
        }

        int score = SelectPotential(scores, asked.balanceMin, asked.balanceMax, out int chosen);
        AssignColorsToGenerators(colorSets[chosen]);
        ClearIdentityLists(colorSets, asked.precision);
        lastPrecisionChoice = chosen + 1;
        marks[chosen]?.Show();
        return score;
    }

    /// <param name="region">Where the first try's first fall found anything to do; the other tries start there.</param>
    int PlayTry(FieldCalculationParams asked, int number, ref int4? region, Marks? marks)
    {
        using var unseen = new CalcMode();
        currentPrecision = number;
        var fallen = fastBalancer.CalcGravity(asked.generate,
            number == 1 && asked.useFilterCoords ? firstFallChips : null, region);
        region ??= fallen;

        int score = 0;
        var matches = FindDoomedMatches();
        for (int step = 0; step < asked.depth && matches.Count > 0; step++)
        {
            M3Helper.QuickSort(CollectionsMarshal.AsSpan(matches), static match => match.count);
            var cleared = ProceedSolutions(matches, colorize: marks is { isShownAtOnce: true }, marks?.powerups);
            if (cleared.Count == 0) break;

            marks?.cleared.UnionWith(cleared);
            score += CalcPotentialOfGeneratedCombos(cleared);
            RemoveChipsFromSlots(cleared);
            fastBalancer.CalcGravity(asked.generate, newChips: null, bounds: null);
            fastBalancer.ReleaseSolutions(matches);
            matches = FindDoomedMatches();
        }
        fastBalancer.ReleaseSolutions(matches);
        return score;
    }

    List<Solution> FindDoomedMatches()
    {
        // What a chip is worth also depends on its neighbours, which don't mark its cell.
        Slot.DirtyAllChips();
        return FindSolutions(markDestroy: true, useCachedSolutions: true, calcPotential: false);
    }

    void TakeBack(FieldState board, string randomState)
    {
        RestoreFieldState(board);
        Cleanup();
        random.LoadState(randomState);
    }

    /// <summary>
    /// As long as this exists, chips change cells but their objects stay: see <see cref="Slot.calcMode"/>.
    /// </summary>
    readonly struct CalcMode : IDisposable
    {
        readonly bool wasOn = Array.Exists(Slot.allIndexed, static slot => slot is { calcMode: true });

        public CalcMode() => Set(true);

        public void Dispose() => Set(wasOn);

        static void Set(bool isOn)
        {
            foreach (var slot in Slot.allIndexed) slot?.calcMode = isOn;
        }
    }
}
