namespace Purlpaws;

/// <summary>Small things about languages.</summary>
public static class LocalizationHelper
{
    /// <summary>The text for the origin of an item that an event gave.</summary>
    public static readonly LocalizedString EVENT_REWARD_ORIGIN = new() { localizationKey = "item_origin/event_reward" };

    // Not every tool for texts can store the signs themselves: texts have the keys.
    public const string EMOJI_CELEBRATION_KEY = ":EMOJI_CELEBRATION:", EMOJI_CELEBRATION = "🥳";
    public const string EMOJI_GIFTBOX_KEY = ":EMOJI_GIFTBOX:", EMOJI_GIFTBOX = "🎁";
    public const string EMOJI_EYES_KEY = ":EMOJI_EYES:", EMOJI_EYES = "👀";
    public const string EMOJI_FIREWORK_KEY = ":EMOJI_FIREWORK:", EMOJI_FIREWORK = "🎆";
    public const string EMOJI_HEART_KEY = ":EMOJI_HEART:", EMOJI_HEART = "💝";
    public const string EMOJI_SKULL_KEY = ":EMOJI_SKULL:", EMOJI_SKULL = "💀";

    static readonly (string Token, string Emoji)[] _emojis =
    [
        (EMOJI_CELEBRATION_KEY, EMOJI_CELEBRATION),
        (EMOJI_GIFTBOX_KEY, EMOJI_GIFTBOX),
        (EMOJI_EYES_KEY, EMOJI_EYES),
        (EMOJI_FIREWORK_KEY, EMOJI_FIREWORK),
        (EMOJI_HEART_KEY, EMOJI_HEART),
        (EMOJI_SKULL_KEY, EMOJI_SKULL),
    ];

    public static string GetDeviceLanguage() => Device.Facts.Language;
    public static string GetDeviceCountryCode() => Device.Facts.Country;

    public static string ReplaceEmojis(string text)
    {
        foreach (var (token, emoji) in _emojis) text = text.Replace(token, emoji);
        return text;
    }
}
