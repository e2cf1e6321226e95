namespace Purlpaws;

/// <summary>
/// Lets the player choose the game's language from the list beside it. The back key closes an open list first.
/// </summary>
public sealed class LanguagesDropdownMenu : Component, IBackable
{
    DropDown? menu;

    public bool CanBack => true;
    public bool CanBackMore => false;

    public void Back() => menu?.Close();

    protected override void OnStart()
    {
        if ((menu = Node.Get<DropDown>()) == null || Core.Get<LocalizationAssistant>() is not { } service) return;
        menu.Options = [.. service.languages.Select(GameLanguage.OwnNameOf)];
        menu.SetSilently(service.languages.ToList().IndexOf(service.current_language));
        menu.Opened += () => Core.Get<UIManager>()?.RegisterBackable(this);
        menu.Closed += () => Core.GetOrDefault<UIManager>()?.UnRegisterBackable(this);
        menu.Changed += chosen =>
        {
            service.LearnLanguage(service.languages[chosen]);
            ItemCounter.RefreshAll();
            // Rows change their direction with a change to Arabic or from it.
            foreach (var row in Nodes.All<Stack>()) row.Node.Rect?.RequestLayout();
        };
    }
}
