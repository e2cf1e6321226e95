namespace Purlpaws;

/// <summary>
/// Shows the text of a key through the <see cref="TextProxy"/> beside it, in whatever language is current.
/// </summary>
public sealed class LocalizedText : Component, ILocalized
{
    object?[]? filledIn;

    public string localizationKey { get; set; } = "";

    // At the game's end the service may be gone, while lessons that are cut short still write texts.
    public void Refresh() => Core.Map<LocalizationAssistant>(Refresh);

    public void Refresh(LocalizationAssistant service) =>
        Show(filledIn == null ? service[localizationKey] : service.Format(localizationKey, filledIn));

    /// <summary>Fills in {0}, {1} and so on, in this language and in the next.</summary>
    public void Format(params object?[] arguments)
    {
        filledIn = arguments;
        if (this.IsAlive()) Refresh();
    }

    protected override void OnCreate() => Refresh();

    void Show(string text)
    {
        Node.Get<TextProxy>()?.text = text;
    }
}
