namespace Purlpaws;

/// <summary>
/// The object that speaks the player's language and keeps popups in order; it lives as long as the game.
/// </summary>
static class UIServices
{
    public static Node Build()
    {
        Kit.Use();
        var node = new Node("UI Services");
        node.KeepAcrossScenes();
        node.Add(new LocalizationAssistant());
        node.Add(new UIManager());
        node.Add(new UIAssistant());
        node.Add(new HintController());
        ForceUpdateHelper.AddDebug();
        return node;
    }
}
