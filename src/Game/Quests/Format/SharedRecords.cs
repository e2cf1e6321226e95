/*
 * Declares the keys of items, prices, config values and other small records, and treats two
 * structs specially. Most formatters only name their keys and leave the work to RecordFormatter,
 * which creates the record and sets its members one by one. ChipIdentity and int2 are built
 * through their constructors from the values read, and each decides for itself what nil means.
 */
using MessagePack;

namespace Purlpaws.QuestFormat;

// The keys of the small records that other parts of the game use too.

sealed class LocalizedStringFormatter() : RecordFormatter<LocalizedString>("localizationKey");
sealed class KnittingSettings_EntryFormatter() : RecordFormatter<KnittingSettings.Entry>("layerName", "layerCost");
sealed class KnittingSettingsFormatter() : RecordFormatter<KnittingSettings>("values");
sealed class QuestDescriptionFormatter() : RecordFormatter<QuestDescription>("mode", "questGuid", "questType");

sealed class ItemDescriptionFormatter() : RecordFormatter<ItemDescription>(
    "mode", "itemGuid", "itemTag", "clothesType");

sealed class PriceFormatter() : RecordFormatter<Price>("amount", "type");
sealed class Configuration_ItemFormatter() : RecordFormatter<Configuration.Item>("ItemGuid", "Quantity");
sealed class ConfigIntFormatter() : RecordFormatter<ConfigInt>("Key", "DefaultValue");
sealed class ConfigBoolFormatter() : RecordFormatter<ConfigBool>("Key", "DefaultValue");
sealed class ConfigFloatFormatter() : RecordFormatter<ConfigFloat>("Key", "DefaultValue");
sealed class ConfigStringFormatter() : RecordFormatter<ConfigString>("Key", "DefaultValue");
sealed class ConfigPriceFormatter() : RecordFormatter<ConfigPrice>("Key", "DefaultValue");
sealed class ConfigItemFormatter() : RecordFormatter<ConfigItem>("Key", "DefaultValue");

sealed class ItemFormatter() : RecordFormatter<Item>(
    "localizedName", "localizedDescription", "name", "guid", "itemTag", "charSlotType", "consumable", "bluePrintGuid",
    "viewGuid", "minLevel", "knittingTime", "fashionPower", "knittingSettings", "timedAbility", "statsLimitMinutes",
    "clothesType", "longClothTag", "originType", "customOrigin", "clothColor");

sealed class ChipIdentityFormatter() : RecordFormatter<ChipIdentity>("type", "color")
{
    /// <summary>
    /// Deserialize calls this when nil stands where the record should be. The struct has no null to
    /// return, so reading stops here.
    /// </summary>
    protected override object FromNil() =>
        throw new InvalidOperationException("typecode is null, struct not supported");

    /// <summary>
    /// The indexes follow the keys above: 0 is "type", 1 is "color". A missing key leaves null,
    /// which becomes 0, so a map with only "color" gives type 0 and that color.
    /// </summary>
    protected override object Make(object?[] values) =>
        new ChipIdentity((ChipType?)values[0] ?? 0, (ChipColor?)values[1] ?? 0);
}

/// <summary>"Any cell" is stored as nil.</summary>
sealed class int2Formatter() : RecordFormatter<int2>("x", "y")
{
    /// <summary>
    /// The base class writes nil for null, so int2.Null never appears as a map with x and y.
    /// </summary>
    public override void Serialize(ref MessagePackWriter writer, object? value) =>
        base.Serialize(ref writer, int2.Null.Equals(value) ? null : value);

    /// <summary>
    /// The counterpart of Serialize. A member whose key is missing altogether doesn't come through
    /// here: it is set to a zeroed int2.
    /// </summary>
    protected override object FromNil() => int2.Null;
    /// <summary>
    /// A map with only y = 2 gives (0, 2).
    /// </summary>
    protected override object Make(object?[] values) => new int2((int?)values[0] ?? 0, (int?)values[1] ?? 0);
}
