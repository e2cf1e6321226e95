using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>The offers of more moves at the end of a level, with what comes with them.</summary>
public sealed class ExtraMovesSettings
{
    public sealed class ExtraMovesRewards
    {
        /// <summary>The first offer of a level, the second and so on.</summary>
        public List<ExtraMovesReward> rewards = [];

        /// <summary>The chip that is given in place of a booster that isn't open yet.</summary>
        public ChipType AlternativeChip = ChipType.CrossBomb;
    }

    static ExtraMovesSettings? instance;

    static ExtraMovesSettings() => Statics.OnReset(static () => instance = null);

    ExtraMovesRewards _extraMoves = new() { rewards = StoreTables.ReadExtraMovesRewards(new Tables()) };

    /// <summary>The configuration's table that was last found faulty: it is reported once.</summary>
    ExtraMovesRewards? refused;

    public static ExtraMovesSettings Instance => instance ??= new ExtraMovesSettings();

    /// <summary>The configuration's table if it has a sound one, or else the game's own.</summary>
    public static ExtraMovesRewards ExtraMoves
    {
        get
        {
            if (Configuration.ExtraMovesRewards is not { } table || table == Instance.refused)
                return Instance._extraMoves;
            if (FindFault(table) is not { } fault) return table;
            GameLogger.Error("The configuration's ExtraMovesRewards is left out: {0}", fault);
            Instance.refused = table;
            return Instance._extraMoves;
        }
    }

    /// <summary>A copy of that offer, with chips in place of the boosters that the player doesn't know yet.</summary>
    /// <param name="index">How often moves were bought in this level; the last offer repeats.</param>
    public static ExtraMovesReward GetExtraMovesReward(int index, int maxOpenedLevel)
    {
        var table = ExtraMoves;
        var offer = table.rewards[Math.Clamp(index, 0, table.rewards.Count - 1)];
        List<ExtraMovesBooster> boosters = [];
        List<ExtraMoveChip> chips = [.. offer.chips ?? []];
        foreach (var booster in offer.boosters ?? [])
        {
            if (Core.Get<Inventory>()?.GetBooster(booster.boosterType)?.item?.RestrictionLevel < maxOpenedLevel)
                boosters.Add(booster);
            else
                AddChips(chips, table.AlternativeChip, booster.count);
        }
        return offer with { boosters = boosters, chips = chips };
    }

    /// <summary>The offer with that package; the default value if there is none.</summary>
    public static ExtraMovesReward GetRewardByPackageGuid(string guid) =>
        ExtraMoves.rewards.Find(offer => offer.storePackageGUID == guid);

    public static void SaveToConfiguration()
    {
        Configuration.ExtraMovesRewards = Instance._extraMoves;
        Configuration.SaveLocal();
    }

    public static void LoadFromConfiguration()
    {
        Configuration.Refresh();
        Instance._extraMoves = ExtraMoves;
    }

    /// <summary>Checks whether the popup could show an offer; null if it can, else the reason why not.</summary>
    internal static string? FindFault(ExtraMovesReward offer)
    {
        if (offer.moves < 1) return "an offer gives no moves";
        if (string.IsNullOrEmpty(offer.storePackageGUID)) return "an offer has no package";
        foreach (var (type, count) in offer.boosters ?? [])
            if (count < 1 || type is not (BoosterType.Pin or BoosterType.Basket))
                return $"{count} {type} cannot come with extra moves";
        foreach (var (type, count) in offer.chips ?? [])
            if (count < 1 || !CanBeOffered(type)) return $"{count} {type} cannot come with extra moves";
        return null;
    }

    static string? FindFault(ExtraMovesRewards table)
    {
        if (table.rewards is not { Count: > 0 }) return "it has no offer";
        if (!CanBeOffered(table.AlternativeChip)) return $"{table.AlternativeChip} cannot come with extra moves";
        foreach (var offer in table.rewards)
        {
            if (FindFault(offer) is { } fault) return fault;
            if (Core.GetOrDefault<StoreDB>() is { } store && store.FindPackageByGUID(offer.storePackageGUID) == null)
                return $"the store has no package {offer.storePackageGUID}";
        }
        return null;
    }

    static bool CanBeOffered(ChipType chip) =>
        chip is ChipType.SimpleBomb or ChipType.CrossBomb or ChipType.Bird or ChipType.MultiColorBomb;

    static void AddChips(List<ExtraMoveChip> chips, ChipType type, int count)
    {
        if (!chips.Exists(chip => chip.chipType == type)) chips.Add(new ExtraMoveChip(type, 0));
        for (int i = 0; i < chips.Count; i++)
            if (chips[i].chipType == type) chips[i] = new ExtraMoveChip(type, chips[i].count + count);
    }
}

/// <summary>One offer.</summary>
public record struct ExtraMovesReward
{
    public string? name;
    public int moves;
    public List<ExtraMovesBooster>? boosters;
    public List<ExtraMoveChip>? chips;

    /// <summary>The package whose price is the offer's.</summary>
    [JsonConverter(typeof(NameOrGuid))] public string? storePackageGUID;
}

public record struct ExtraMovesBooster(BoosterType boosterType, int count);

public record struct ExtraMoveChip(ChipType chipType, int count);

public static partial class Configuration
{
    public static ExtraMovesSettings.ExtraMovesRewards? ExtraMovesRewards
    {
        get => Section<ExtraMovesSettings.ExtraMovesRewards>();
        set => SetSection(value);
    }
}
