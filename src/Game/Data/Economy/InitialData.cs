/*
 * Gives the amounts a new player starts with. Data takes the configuration's section if there is
 * one and the settings' own object otherwise; the two are never mixed field by field.
 */
using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>What a new player has: what the configuration says, or else this file of settings.</summary>
public sealed class InitialDataSettings : ScriptableSettings<InitialDataSettings>
{
    InitialData _defaultData = new();

    /// <summary>
    /// Chosen at each access, so a section that is set later takes effect from the next read.
    /// </summary>
    public static InitialData Data => Configuration.InitialData ?? GetInstance()._defaultData;

    // The start balance, which the first lessons pay at their end.

    public static int GetCoins() =>
        ABHelper.IsAlternativeInitialCurrency ? Data.inventory.coinsAlternative : Data.inventory.coins;

    public static int GetGems() =>
        ABHelper.IsAlternativeInitialCurrency ? Data.inventory.gemsAlternative : Data.inventory.gems;
}

public sealed class InitialData
{
    /// <summary>
    /// Starts as an object with zero amounts and an empty list, so readers needn't test for null
    /// when nothing has filled it.
    /// </summary>
    public InitialInventoryParams inventory = new();
}

public sealed class InitialInventoryParams
{
    /// <summary>
    /// GetCoins and GetGems pick one of each pair by the same switch, so both amounts change
    /// together.
    /// </summary>
    public int coins, coinsAlternative;
    public int gems, gemsAlternative;
    public int pinPoosters, basketBoosters, crossBoosters, pawBoosters;
    public int redCoils, greenCoils, blueCoils, yellowCoils, purpleCoils, pinkCoils;
    public int lemonCoils, darkBlueCoils, darkGreenCoils;
    public List<InitialEntry> initialItems = [];
}

public sealed class InitialEntry
{
    [JsonConverter(typeof(NameOrGuid))] public string item = "";
    public int count;
}

public static partial class Configuration
{
    public static InitialData? InitialData { get => Section<InitialData>(); set => SetSection(value); }
}
