namespace Purlpaws;

/// <summary>Small things about languages.</summary>
public static class LocalizationHelper
{
    /// <summary>Where an item came from that an event gave.</summary>
    public static readonly LocalizedString EVENT_REWARD_ORIGIN = new() { localizationKey = "item_origin/event_reward" };

    // Not every tool for texts can store the signs themselves.
    static readonly (string Token, string Emoji)[] _emojis =
    [
        (":EMOJI_CELEBRATION:", "🥳"),
        (":EMOJI_GIFTBOX:", "🎁"),
        (":EMOJI_EYES:", "👀"),
        (":EMOJI_FIREWORK:", "🎆"),
        (":EMOJI_HEART:", "💝"),
        (":EMOJI_SKULL:", "💀"),
    ];

    public static string GetDeviceLanguage() => Device.Facts.Language;
    public static string GetDeviceCountryCode() => Device.Facts.Country;

    public static string ReplaceEmojis(string text)
    {
        foreach (var (token, emoji) in _emojis) text = text.Replace(token, emoji);
        return text;
    }
}
