/*
 * Gives labels their texts by name, from a table that maps each word to a function reading the
 * game's present state. Read looks the word up; its entry fetches the value on every call but
 * formats it again only when the value or the language has changed. The Add methods build on one
 * another, so words that take a level give 0 outside levels. A name that isn't in the table makes
 * Read throw, so a word has to be added here before a label may use it.
 */
namespace Purlpaws;

// What labels can show. The table is made once; its words look at the level, the session and the inventory of the
// moment.
public sealed partial class LiveLabel
{
    /// <summary>
    /// Building only stores functions, so no level or session has to exist yet. A name added twice
    /// throws, and the whole class then fails to initialise.
    /// </summary>
    static readonly WordTable words = BuildWords();

    public interface IWord
    {
        string Word { get; }
    }

    /// <summary>The present value of a word.</summary>
    public static string Read(string word) => words[word].Word;

    /// <summary>Writes its value out only when that has changed, or the language.</summary>
    sealed class CachedWord<T>(Func<T> getValue, Func<T, string> toString) : IWord
    {
        T? value;
        /// <summary>
        /// Empty means that nothing has been written yet, which forces the first formatting.
        /// </summary>
        string word = "";
        string? language;

        public string Word
        {
            get
            {
                var now = getValue();
                string? spoken = Core.GetOrDefault<LocalizationAssistant>()?.current_language;
                // The language is compared too, because a translated word can change while its
                // value stays the same. An empty text doesn't count as cached and is simply made
                // again.
                if (word != "" && spoken == language && EqualityComparer<T>.Default.Equals(now, value)) return word;
                (value, language) = (now, spoken);
                return word = toString(now);
            }
        }
    }

    sealed class WordTable : Dictionary<string, IWord>
    {
        /// <summary>
        /// Groups the digits for reading; amounts that are calculated with go through AddBalance.
        /// </summary>
        public void Add(string name, Func<int> value) => Add(name, new CachedWord<int>(value, Kit.Grouped));

        /// <summary>Plain digits: the currency bar calculates with them, and groups them for the eye.</summary>
        public void AddBalance(string name, Func<int> value) => Add(name, new CachedWord<int>(value, Kit.Digits));

        /// <summary>A number of the level; 0 outside levels.</summary>
        public void Add(string name, Func<LevelProfile, int> value) =>
            Add(name, () => Game.CurrentLevelNumber >= 1 && Game.CurrentLevel is { } level ? value(level) : 0);

        /// <summary>
        /// Adds three words for a goal: what is collected, the total and what is still to go. With
        /// 12 wanted and 15 collected they read 15, 12 and 0, as the last never drops below zero.
        /// </summary>
        public void AddGoal(string name, FieldTarget target)
        {
            Add(name, Collected);
            // The level isn't used, but taking it picks the overload that gives 0 outside levels.
            Add(name + "Total", _ => ClosenessHelper.GetTargetCount(target));
            Add(name + "ToGo", _ => Math.Max(0, ClosenessHelper.GetTargetCount(target) - Collected()));

            int Collected() => Session == null ? 0 : ClosenessHelper.GetTargetCollected(target);
        }

        /// <summary>
        /// The function picks the item's id from the inventory's initial data. Without an
        /// inventory, or without such an item in it, the balance is 0.
        /// </summary>
        public void AddOwned(string name, Func<Inventory.InventoryInitialData, string> guid) => AddBalance(name, () =>
            Core.GetOrDefault<Inventory>() is { } own
                ? own.GetInventoryItemByBaseGUID(guid(own.initialData))?.quantity ?? 0 : 0);
    }

    /// <summary>
    /// Looked up at each use, so the words, which live as long as the program, never hold on to an
    /// old session.
    /// </summary>
    static SessionAssistant? Session => Core.GetOrDefault<SessionAssistant>();

    static WordTable BuildWords()
    {
        // The form of each entry picks its Add: no parameter for a plain number, one for a number
        // of the level, and a ready word goes in as it is. The time is rounded up, so 0.2 seconds
        // left still show as 1, and its text is made again only when the whole second changes.
        var table = new WordTable
        {
            { "CurrentLevel", static () => Math.Max(0, Game.CurrentLevelNumber) },
            { "CurrentScore", static () => Session?.score ?? 0 },
            { "TargetScore", static level => level.targetScore },
            { "ScoreToGo", static level => Math.Max(0, level.targetScore - (Session?.score ?? 0)) },
            { "FirstStarScore", static level => level.firstStarScore },
            { "SecondStarScore", static level => level.secondStarScore },
            { "ThirdStarScore", static level => level.thirdStarScore },
            { "CurrentMoves", static () => (Session?.movesCount ?? 0) + CurrentMovesOffset },
            {
                "CurrentTime",
                new CachedWord<float>(static () => MathF.Ceiling(Session?.timeLeft ?? 0), Utils.ToTimerFormat)
            },
        };
        AddGoals(table);
        AddColors(table);

        table.AddOwned("Coins count", static own => own.coinsItem);
        table.AddOwned("Gems count", static own => own.diamondsItem);
        table.AddOwned("Coupons count", static own => own.couponsItem);
        table.AddBalance("FashionPower count", static () => Core.GetOrDefault<Inventory>()?.FashionPowerAmount ?? 0);

        // Nothing sets these, but a label that asks for one has to get a text.
        foreach (string name in (string[])["WaitingStatus", "SpinCost", "LastReward", "BestScore"])
            table.Add(name, Constant(""));
        foreach (string name in (string[])["BoosterSelectedName", "BoosterSelectedPackDescription"])
            table.Add(name, Constant("OBSOLETE FUNC"));
        return table;
    }

    static void AddGoals(WordTable table)
    {
        // The name is translated, so here the cache depends on its language check: the goal stays
        // the same through a level.
        table.Add("TargetModeName",
            new CachedWord<FieldTarget>(static () => Game.CurrentLevel?.target ?? FieldTarget.None,
            static goal => new LocalizedString { localizationKey = $"targetmodename_{goal}" }.value));

        // Jelly is counted from what is left on the board, so the collected part is the total less
        // that: 20 wanted and 5 left give 15.
        table.Add("JellyCount", static level => level.targetJellyCount - JellyLeft(level));
        table.Add("JellyCountTotal", static level => level.targetJellyCount);
        table.Add("JellyCountToGo", JellyLeft);
        // Jelly has its words above. A goal for which StemFor gives null gets none.
        foreach (var target in Enum.GetValues<FieldTarget>().Except([FieldTarget.Jelly]))
            if (TargetLiveLabel.StemFor(target) is { } name) table.AddGoal(name, target);
    }

    static void AddColors(WordTable table)
    {
        // Sums over the wanted colours: with 10 and 8 wanted, and 4 and 3 left, the three words
        // read 11, 18 and 7.
        table.Add("FoodCount", static level => Wanted(level) - Left(level));
        table.Add("FoodCountTotal", Wanted);
        table.Add("FoodCountToGo", static level => Math.Max(0, Left(level)));
        // Each pass has its own color variable, so the functions stored here keep the colour they
        // were made for.
        foreach (var color in Types.chipColors)
        {
            string name = "YarnCount" + Types.ChipColorToName(color);
            table.Add(name, level => Math.Max(0, level.GetTargetCount(color) - Left(level, color)));
            table.Add(name + "Total", level => level.GetTargetCount(color));
            table.Add(name + "ToGo", level => Math.Max(0, Left(level, color)));
        }
    }

    /// <summary>
    /// A fixed text in the same wrapping as the live words, so Read needs no special case.
    /// </summary>
    static IWord Constant(string text) => new CachedWord<string>(() => text, static it => it);

    // Before the board is there, all of it is left.
    static int JellyLeft(LevelProfile level) =>
        Core.GetOrDefault<FieldAssistant>() is { field: not null, loading: false }
            ? Slot.GetJellyCount()
            : level.targetJellyCount;

    static int Wanted(LevelProfile level)
    {
        int sum = 0;
        // A count below zero adds nothing, so it can't lower the sum of the others.
        foreach (var wanted in level.targetEachColorCount) sum += Math.Max(0, wanted.count);
        return sum;
    }

    static int Left(LevelProfile level)
    {
        int sum = 0;
        // Skips colours that aren't wanted, so that this sum covers the same ones as Wanted and
        // the two can be subtracted.
        foreach (var wanted in level.targetEachColorCount)
            if (wanted.count > 0) sum += Left(level, wanted.color);
        return sum;
    }

    static int Left(LevelProfile level, ChipColor color)
    {
        if (Session is { } session)
            foreach (var left in session.countOfEachTargetCount)
                if (left.color == color) return left.count;
        // Without a session, or when it doesn't list the colour, the full count is still left, so
        // the collected number reads 0.
        return level.GetTargetCount(color);
    }
}
