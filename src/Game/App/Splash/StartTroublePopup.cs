namespace Purlpaws;

/// <summary>Says what keeps the game from starting or saving as usual, and offers two ways on.</summary>
public sealed class StartTroublePopup : AnimatedUI
{
    public const string Template = nameof(StartTroublePopup);

    public required TextProxy Reason { get; init; }
    public required KitButton MainButton { get; init; }
    public required KitButton OtherButton { get; init; }

    protected override bool ComesUnasked => true;

    /// <summary>The backend has a save that it cannot hand over, and this device has none.</summary>
    public static StartTroublePopup? ShowDamagedSave(Action retry, Action playAnew) =>
        Open("start/damaged_save", "", ("network/retry", retry), ("start/play_anew", playAnew));

    /// <summary>
    /// This device has no save, and nobody knows whether the backend's folder has one: its disk may be away.
    /// </summary>
    public static StartTroublePopup? ShowAwayFolder(string folder, Action retry, Action playAnew) =>
        Open("start/away_folder", folder, ("network/retry", retry), ("start/play_anew", playAnew));

    /// <summary>Tells the player that no readable save was found, neither on this device nor at the backend.</summary>
    /// <param name="folder">The folder with the unreadable files.</param>
    public static StartTroublePopup? ShowLostSave(string folder) =>
        Open("start/lost_save", folder, ("start/play_anew", null), ("start/quit", Device.Quit));

    /// <summary>The disk is full, or the game may not write to its folder.</summary>
    public static StartTroublePopup? ShowNotSaved(string folder) =>
        Open("save/not_saved", folder, ("start/play_anyway", null), ("start/quit", Device.Quit));

    /// <summary>
    /// The save is on this computer's disk, but the folder that brings it to the others takes nothing.
    /// </summary>
    public static StartTroublePopup? ShowNotShared(string folder) =>
        Open("save/not_shared", folder, ("start/play_anyway", null), ("start/quit", Device.Quit));

    /// <param name="hasFailed">A step of the start has thrown; else one merely takes far too long.</param>
    public static StartTroublePopup? ShowStuck(bool hasFailed) => Open(hasFailed ? "start/failed" : "start/stuck",
        "", ("network/retry", static () => Helpers.ResetApp("splash")), ("start/quit", Device.Quit));

    internal static void Register() => Templates.Register(Template, static () =>
    {
        var window = new PopupWindow(Template, "start/title");
        window.AddPet(PetMood.Worried);
        window.AddPicture("Picture", "ui/picture_unknown");
        return window.For(new StartTroublePopup
        {
            Reason = window.AddPhrase("Text", "start/damaged_save", Theme.Text),
            OtherButton = window.Buttons.AddPlainButton("Other", "start/quit"),
            MainButton = window.Buttons.AddMainButton("Main", "network/retry"),
        });
    });

    static StartTroublePopup? Open(
        string reasonKey, string detail, (string Key, Action? Call) main, (string Key, Action? Call) other)
    {
        if (Helpers.CreateInstance<StartTroublePopup>(Template) is not { } popup) return null;
        popup.Node.KeepAcrossScenes();
        // The splash covers all else while it leaves.
        popup.Node.Get<Canvas>()?.SortingLayer = DrawLayers.Loading;
        popup.Node.Get<Canvas>()?.SortingOrder = SplashScene.Order + 1;
        popup.Reason.Say(reasonKey, detail);
        popup.Offer(popup.MainButton, main.Key, main.Call);
        popup.Offer(popup.OtherButton, other.Key, other.Call);
        popup.Show();
        return popup;
    }

    void Offer(KitButton button, string key, Action? call)
    {
        button.Caption.Say(key);
        button.Clicked += () => HideAndDestroy(call);
    }
}
