/*
 * Gives settings a typed value that follows the configuration without a dictionary search at each
 * read. The base class keeps the last result with the configuration version it was read at, and
 * compares that with Configuration.UpdateVersion whenever Value is read. On a mismatch it calls
 * the subclass's GetValueFromConfiguration, which picks the typed getter and passes the default
 * along. Changing the key or the default also discards the kept result.
 */
using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>
/// A value that the configuration can change: what it holds under the key, else the default. It is looked up once
/// after each change of the configuration, so reading it is cheap.
/// </summary>
public abstract class ConfigValue<T>
{
    /// <summary>
    /// Configuration.UpdateVersion starts at 0 and is counted up, so this matches no version and
    /// forces a look-up.
    /// </summary>
    const int Outdated = -1;

    string key;
    T defaultValue;
    T current;
    int version = Outdated;

    protected ConfigValue(string key, T defaultValue)
    {
        this.key = key;
        this.defaultValue = current = defaultValue;
    }

    /// <summary>The key in the configuration. Without one, the value is always the default.</summary>
    public string Key
    {
        get => key;
        set
        {
            // Setting the same key again keeps the result that was already looked up.
            if (key == value) return;
            key = value;
            version = Outdated;
        }
    }

    /// <summary>
    /// Value reads the default through this property, so an override takes part in each fresh
    /// look-up.
    /// </summary>
    public virtual T DefaultValue
    {
        get => defaultValue;
        set
        {
            defaultValue = value;
            version = Outdated;
        }
    }

    [JsonIgnore]
    public T Value
    {
        get
        {
            if (version == Configuration.UpdateVersion) return current;

            // An empty key skips the configuration altogether, so no missing key is logged.
            current = string.IsNullOrEmpty(key) ? DefaultValue : GetValueFromConfiguration();
            // Only now: the first look-up of all loads the configuration, which is a change too.
            version = Configuration.UpdateVersion;
            return current;
        }
    }

    /// <summary>
    /// Looks only for the key itself, with any type; a value that exists just under a test case's
    /// suffix doesn't count.
    /// </summary>
    [JsonIgnore]
    public bool ExistsInConfig => Configuration.ContainsKey(key);

    protected abstract T GetValueFromConfiguration();

    public override string ToString() => $"{Value}";
}

public sealed class ConfigInt(string key, int defaultValue) : ConfigValue<int>(key, defaultValue)
{
    /// <summary>
    /// Has no key yet, so it yields the default until Key is set.
    /// </summary>
    public ConfigInt() : this("", 0) { }

    protected override int GetValueFromConfiguration() => Configuration.GetInt(Key, DefaultValue);

    public static implicit operator int(ConfigInt value) => value.Value;
}

public sealed class ConfigBool(string key, bool defaultValue) : ConfigValue<bool>(key, defaultValue)
{
    public ConfigBool() : this("", false) { }

    protected override bool GetValueFromConfiguration() => Configuration.GetBool(Key, DefaultValue);

    public static implicit operator bool(ConfigBool value) => value.Value;
}

public sealed class ConfigFloat(string key, float defaultValue) : ConfigValue<float>(key, defaultValue)
{
    public ConfigFloat() : this("", 0) { }

    protected override float GetValueFromConfiguration() => Configuration.GetFloat(Key, DefaultValue);

    public static implicit operator float(ConfigFloat value) => value.Value;
}

public sealed class ConfigString(string key, string? defaultValue) : ConfigValue<string?>(key, defaultValue)
{
    public ConfigString() : this("", null) { }

    protected override string? GetValueFromConfiguration() => Configuration.GetString(Key, DefaultValue);

    public static implicit operator string?(ConfigString value) => value.Value;
}

public class ConfigPrice(string key, Price? defaultValue) : ConfigValue<Price?>(key, defaultValue)
{
    public ConfigPrice() : this("", null) { }

    protected override Price? GetValueFromConfiguration() => Configuration.GetPrice(Key, DefaultValue);
}

/// <summary>
/// The default is an empty item rather than null, so without a key ItemGuid is null and Quality is
/// 0.
/// </summary>
public sealed class ConfigItem() : ConfigValue<Configuration.Item?>("", new Configuration.Item())
{
    [JsonIgnore]
    public string? ItemGuid => Value?.ItemGuid;

    /// <summary>
    /// Comes from the item's Quantity; 0 if the configuration holds a null item under the key.
    /// </summary>
    [JsonIgnore]
    public int Quality => Value?.Quantity ?? 0;

    protected override Configuration.Item? GetValueFromConfiguration() => Configuration.GetItem(Key, DefaultValue);
}
