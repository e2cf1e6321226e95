namespace Purlpaws;

// What labels can show. The words look at the game of the moment; LevelWords adds those of a level.
public sealed partial class LiveLabel
{
    static readonly Dictionary<string, IWord> words = BuildWords();

    public interface IWord
    {
        string Word { get; }
    }

    /// <summary>The present value of a word.</summary>
    public static string Read(string word) => words[word].Word;

    /// <summary>Adds a word, for a subsystem's set-up. It is written out only when it has changed.</summary>
    internal static void Add<T>(string name, Func<T> value, Func<T, string> toString) =>
        words[name] = new CachedWord<T>(value, toString);

    /// <summary>Writes its value out only when that has changed, or the language.</summary>
    sealed class CachedWord<T>(Func<T> getValue, Func<T, string> toString) : IWord
    {
        T? value;
        string word = "";
        string? language;

        public string Word
        {
            get
            {
                var now = getValue();
                string? spoken = Core.GetOrDefault<LocalizationAssistant>()?.current_language;
                if (word != "" && spoken == language && EqualityComparer<T>.Default.Equals(now, value)) return word;
                (value, language) = (now, spoken);
                return word = toString(now);
            }
        }
    }

    static Dictionary<string, IWord> BuildWords()
    {
        var table = new Dictionary<string, IWord>
        {
            ["Coins count"] = Owned(static own => own.coinsItem),
            ["Gems count"] = Owned(static own => own.diamondsItem),
            ["Coupons count"] = Owned(static own => own.couponsItem),
            ["FashionPower count"] = Balance(static () => Core.GetOrDefault<Inventory>()?.FashionPowerAmount ?? 0),
        };
        // Nothing sets these, but a label that asks for one has to get a text.
        foreach (string name in (string[])["WaitingStatus", "SpinCost", "LastReward", "BestScore"])
            table.Add(name, Constant(""));
        foreach (string name in (string[])["BoosterSelectedName", "BoosterSelectedPackDescription"])
            table.Add(name, Constant("OBSOLETE FUNC"));
        return table;
    }

    /// <summary>Plain digits: the currency bar calculates with them, and groups them for the eye.</summary>
    static IWord Balance(Func<int> value) => new CachedWord<int>(value, Kit.Digits);

    static IWord Owned(Func<Inventory.InventoryInitialData, string> guid) => Balance(() =>
        Core.GetOrDefault<Inventory>() is { } own
            ? own.GetInventoryItemByBaseGUID(guid(own.initialData))?.quantity ?? 0 : 0);

    static IWord Constant(string text) => new CachedWord<string>(() => text, static it => it);
}
