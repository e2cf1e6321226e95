namespace Purlpaws;

/// <summary>Lets the player choose the game's language from the list beside it.</summary>
public sealed class LanguagesDropdownMenu : Component
{
    protected override void OnStart()
    {
        if (Node.Get<DropDown>() is not { } menu || Core.Get<LocalizationAssistant>() is not { } service) return;
        menu.Options = service.languages;
        menu.SetSilently(service.languages.ToList().IndexOf(service.current_language));
        menu.Changed += chosen =>
        {
            service.LearnLanguage(service.languages[chosen]);
            ItemCounter.RefreshAll();
        };
    }
}
