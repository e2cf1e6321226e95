using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>The cheaper offers of the day.</summary>
public sealed class DailyShopConfig
{
    public int minLevel;
    public Item[] items = [];

    /// <summary>The places of the daily shop, one for each offer.</summary>
    public ShopSlot[] shopSlots = [];

    public static DailyShopConfig Default => new();

    public sealed class Item
    {
        [JsonConverter(typeof(NameOrGuid))] public string packageGuid = "";
    }

    public sealed class ShopSlot
    {
        /// <summary>The discount in per cent.</summary>
        public int discount;
    }
}

/// <summary>The daily shop as tools edit it, before it goes into the configuration.</summary>
public sealed class DailyShopSettings : ScriptableSettings<DailyShopSettings>
{
    public DailyShopConfig defaultConfig = DailyShopConfig.Default;

    public static DailyShopConfig GetConfig() => Configuration.DailyShopConfig ?? GetInstance().defaultConfig;

    public static void SaveToConfiguration()
    {
        Configuration.DailyShopConfig = GetInstance().defaultConfig;
        Configuration.SaveLocal();
    }

    public static void LoadFromConfiguration()
    {
        Configuration.Refresh();
        GetInstance().defaultConfig = Configuration.DailyShopConfig ?? DailyShopConfig.Default;
    }
}

public static partial class Configuration
{
    public static DailyShopConfig? DailyShopConfig { get => Section<DailyShopConfig>(); set => SetSection(value); }
}
