/*
 * Shows the versions of the game and its content, the player's ID and the server's version, and
 * opens the credits, the licences and the deletion popup. Register builds the page with empty
 * texts, and Show fills them afresh at each opening. The buttons share one helper, which raises
 * the popup to this page's layer and hides the platform's menu button meanwhile. VersionLabel
 * stands apart and writes the version when it is created or when told to.
 */
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Says which game this is and whose, and leads to the credits, the licences and the player's data.</summary>
public sealed class SupportUI : AnimatedUIBackable
{
    /// <summary>
    /// How far the deletion popup is sorted above this page; the other popups keep their own order.
    /// </summary>
    const int DeletionOrder = 10;

    /// <summary>Enough to tell two contents apart.</summary>
    const int HashLetters = 8;

    public required Button _creditsButton { get; init; }
    public required Button _licensesButton { get; init; }
    public required Button deleteUserButton { get; init; }
    public required TextProxy description { get; init; }
    public required TextProxy hash { get; init; }
    public required TextProxy userIDProxy { get; init; }
    public required TextProxy ServerVersionProxy { get; init; }

    /// <summary>
    /// Also false when there is no SceneController.
    /// </summary>
    static bool IsOnMap => Core.GetOrDefault<SceneController>()?.CurrentScene == Scene.Map;

    public override void Show(Action? cb = null, params object?[] args)
    {
        // Without a Resolver both lines below fall back to "no-version" and "no-hash".
        var content = Core.GetOrDefault<Resolver>();
        string? version = content?.ContentMapVersion;
        bool hasVersion = !string.IsNullOrEmpty(version);
        description.Say("support/versions", Helpers.GetVersion(), hasVersion ? version : "no-version");
        // Depends on the version too: a hash without a version is still shown as "no-hash".
        hash.Say("support/hash", hasVersion ? Shorten(content?.ContentMapHash) : "no-hash");

        // Without a save both values are null, and ShowLine hides their lines.
        var saved = PlayerSave.Find()?.commonData;
        ShowLine(userIDProxy, "support/user", saved?.tovariUserId);
        ShowLine(ServerVersionProxy, "support/server", saved?.tovariServerVersion);
        base.Show(cb, args);
    }

    internal static void Register() => Templates.Register(Footprint.GameSupportUI, static () =>
    {
        var window = new PopupWindow(Footprint.GameSupportUI, "support/title") { Closable = true };
        window.AddPet(PetMood.Calm);
        var card = window.AddCard("Versions");
        card.Spacing = 0;
        var legal = card.AddPhrase("Legal", "support/legal", Theme.Heading);
        legal.useLanguageAdjustments = false;
        var links = window.AddRow("Links");
        return window.For(new SupportUI
        {
            description = card.AddText("Description", "", Theme.SmallText),
            hash = card.AddText("Hash", "", Theme.SmallText),
            userIDProxy = card.AddText("User", "", Theme.SmallText),
            ServerVersionProxy = card.AddText("Server", "", Theme.SmallText),
            _creditsButton = links.AddTextButton("Credits", ButtonKind.Second, "support/credits"),
            _licensesButton = links.AddTextButton("Licences", ButtonKind.Second, "support/licences"),
            deleteUserButton = window.AddTextButton("Delete", ButtonKind.Harm, "support/delete"),
        });
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        _creditsButton.Clicked += () => ShowPopupWithOrvantaUiToggle<ScrollableInfoUI>(Footprint.CreditsPopup);
        _licensesButton.Clicked += () => ShowPopupWithOrvantaUiToggle<ScrollableInfoUI>(Footprint.LicensesPopup);
        deleteUserButton.Clicked += () =>
            ShowPopupWithOrvantaUiToggle<UserDeletePopup>(Footprint.UserDeletePopup, overrideLayer: true);
    }

    /// <summary>
    /// Cuts "0123456789ab" to "01234567". A hash of eight letters or fewer stays whole, and null
    /// becomes empty.
    /// </summary>
    static string Shorten(string? hash) => hash is { Length: > HashLetters } ? hash[..HashLetters] : hash ?? "";

    static void ShowLine(TextProxy line, string key, string? value)
    {
        // Set both ways, so a line hidden at one opening returns once its value is there.
        line.Node.Active = !string.IsNullOrEmpty(value);
        if (line.Node.Active) line.Say(key, value);
    }

    static void ShowPlatformButton(bool show) =>
        Core.GetOrDefault<OrvantaController>()?.ShowMenuButton(show, OrvantaController.OverlayState.None);

    void ShowPopupWithOrvantaUiToggle<T>(string uri, bool overrideLayer = false) where T : BaseUI
    {
        // If no popup comes, this leaves before the platform's button is touched, so the button
        // isn't hidden for nothing.
        if (Helpers.CreateInstance<T>(uri) is not { } popup) return;
        popup.Show();
        ShowPlatformButton(false);
        // The scene is checked on opening, not on hiding. Away from the map nothing here brings
        // the button back.
        if (IsOnMap) popup.OnBeforeHide += static () => ShowPlatformButton(true);
        // In a lesson the menu stands on a higher layer, and what it opens must not hide behind it.
        popup.canvas!.SortingLayer = canvas!.SortingLayer;
        // With this page at order 5, the popup gets 15.
        if (overrideLayer) popup.canvas.SortingOrder = canvas.SortingOrder + DeletionOrder;
    }
}

/// <summary>Writes the game's version into the text beside it.</summary>
public sealed class VersionLabel : Component
{
    /// <summary>
    /// Does nothing if there is no TextProxy on the same object.
    /// </summary>
    public void UpdateValue() => Node.Get<TextProxy>()?.text = Helpers.GetVersion();

    protected override void OnCreate() => UpdateValue();
}
