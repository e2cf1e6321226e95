namespace Purlpaws;

/// <summary>Lets the player choose the game's language from the list beside it.</summary>
public sealed class LanguagesDropdownMenu : Component
{
    protected override void OnStart()
    {
        if (Node.Get<DropDown>() is not { } menu || Core.Get<LocalizationAssistant>() is not { } service) return;
        menu.Options = [.. service.languages.Select(OwnNameOf)];
        menu.SetSilently(service.languages.ToList().IndexOf(service.current_language));
        menu.Changed += chosen =>
        {
            service.LearnLanguage(service.languages[chosen]);
            ItemCounter.RefreshAll();
        };
    }

    /// <summary>Whoever can't read the present language still finds their own.</summary>
    static string OwnNameOf(string language) => language switch
    {
        "German" => "Deutsch",
        "Japanese" => "日本語",
        "Thai" => "ไทย",
        "Arabic" => "العربية",
        _ => language,
    };
}
