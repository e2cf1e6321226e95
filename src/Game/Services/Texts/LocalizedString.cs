namespace Purlpaws;

/// <summary>A text of the game, by its key.</summary>
public sealed partial class LocalizedString
{
    public string localizationKey = "";

    /// <summary>The text in the current language; the key itself where there is none.</summary>
    [System.Text.Json.Serialization.JsonIgnore]
    public string value => Core.GetOrDefault<LocalizationAssistant>()?[localizationKey] ?? localizationKey;

    /// <summary>The phrase of a key, in the current language.</summary>
    public static string Of(string key) => new LocalizedString { localizationKey = key }.value;

    /// <summary>The text with {0}, {1} and so on filled in.</summary>
    public string Format(params ReadOnlySpan<object?> arguments) =>
        Core.GetOrDefault<LocalizationAssistant>()?.Format(localizationKey, arguments) ?? localizationKey;
}

/// <summary>A text that a document names by its role.</summary>
public sealed class KeyedLocalizedString
{
    public string key = "";
    public LocalizedString localizedString = new();
}

/// <summary>Points to a <see cref="KeyedLocalizedString"/>.</summary>
public sealed class LocalizedStringKey
{
    public string key = "";
}
