using System.Text.Json.Serialization;

namespace Purlpaws.Survey.Models;

/// <summary>Some questions and a reward for answering them, or a single notice with links.</summary>
public sealed class Survey
{
    public enum Mode { Survey = 0, Info = 1 }

    public string? id;

    /// <summary>Seconds since 1970; both belong to it.</summary>
    public long startTime, endTime;

    public Mode mode;

    /// <summary>The title on the map's ribbon.</summary>
    public LocalizedString? title;

    public string? minClientVersion;

    /// <summary>The highest is offered first.</summary>
    public int priority;

    public bool isActive;

    /// <summary>Decides which players are offered the survey; without conditions, nobody is.</summary>
    public OrConditions? conditions;

    public Question[] questions = [];
    public JoinPopupSettings? joinPopup;
    public IntroPopupSettings? introPopup;
    public RewardPopupSettings? rewardPopup;
    public ConfirmationPopupSettings? confirmationPopup;
    public RewardSettings? reward;
    public InfoPopupSettings? infoPopup;
}

public sealed class RewardSettings
{
    public string? guid;
    public int quantity;
}

public sealed class JoinPopupSettings
{
    public LocalizedString? headingText, descriptionText, acceptCtaText, declineCtaText;
}

/// <summary>The texts of a popup with one button.</summary>
public abstract class PopupSettings
{
    public LocalizedString? headingText, descriptionText, ctaText;
}

public sealed class IntroPopupSettings : PopupSettings;

public sealed class RewardPopupSettings : PopupSettings;

public sealed class ConfirmationPopupSettings : PopupSettings;

public sealed class InfoPopupSettings : PopupSettings
{
    public LocalizedString? infoText;
    public URLSettings? infoUrl, ctaUrl;
}

/// <summary>A link. Its address may hold places for values, such as "{uid}".</summary>
public sealed class URLSettings
{
    public string? url, ios, android;

    [JsonIgnore]
    public string? RawUrl => string.IsNullOrWhiteSpace(PhoneUrl) ? url : PhoneUrl;

    [JsonIgnore]
    public bool IsValid => !string.IsNullOrWhiteSpace(RawUrl);

    /// <summary>
    /// The address for a phone, by the real system: a desktop uses a phone's content, but not its store.
    /// </summary>
    string? PhoneUrl => System.OperatingSystem.IsIOS() ? ios : System.OperatingSystem.IsAndroid() ? android : null;

    /// <summary>A place whose value is blank stays as it is.</summary>
    public string ResolveUrl(IEnumerable<KeyValuePair<string, string>> parameters) => parameters
        .Where(static pair => !string.IsNullOrWhiteSpace(pair.Value))
        .Aggregate(RawUrl ?? "", static (address, pair) =>
            address.Replace($"{{{pair.Key}}}", Uri.EscapeDataString(pair.Value), StringComparison.Ordinal));
}
