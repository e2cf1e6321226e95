/*
 * Builds the popup that frames a contest entry, with one column for the time before the vote and
 * one for the time after. Register makes the template, whose constructor leaves both columns off;
 * Setup then turns on the one for the given state and keeps the callback. The buttons and Back
 * meet in Confirm, which runs that callback and closes the popup.
 */
namespace Purlpaws;

/// <summary>
/// Before a first entry it asks the player to vote, afterwards it shows the pet on the stage. Every way out confirms.
/// </summary>
public sealed class VotingScreenCatSubmitUI : AnimatedUIBackable
{
    public enum PopupState { Active = 0, Success = 1 }

    const string AppearClip = "appear";

    readonly FashionHutLobbyThemeWidgetUI _theme;
    readonly List<Button> _confirmButtons = new();
    readonly Stack _activeRoot, _successRoot;
    readonly PanelPet pet;

    Action? _onConfirmClick;

    VotingScreenCatSubmitUI(PopupWindow window)
    {
        pet = window.AddPet(PetMood.Happy);
        _theme = AddTheme(window);
        _activeRoot = window.AddColumn("Active", Theme.Space.Normal).FullWidth().Off();
        _activeRoot.AddStillLife("Jury", "contest/icon_submit", "contest/icon_vote", "contest/star");
        _activeRoot.AddPhrase("Text", "voting/submit/text", Theme.Text);
        _successRoot = window.AddColumn("Success", Theme.Space.Normal).FullWidth().Off();
        _successRoot.AddStillLife("Stars", "contest/star", "contest/star", "contest/star");
        _successRoot.AddPhrase("Text", "voting/submitted/text", Theme.Text);
        // Both columns get a button of their own, and both buttons lead to Confirm; what happens
        // next depends only on the callback given to Setup.
        foreach (var (root, key) in (ReadOnlySpan<(Stack, string)>)
            [(_activeRoot, "voting/submit/ok"), (_successRoot, "voting/submitted/ok")])
            _confirmButtons.Add(root.AddMainButton("Ok", key, Confirm));
    }

    /// <summary>
    /// Going back counts as agreeing: before the vote it opens the voting screen, after it the
    /// player returns to the hut.
    /// </summary>
    public override void Back() => Confirm();

    /// <summary>
    /// Meant for a new instance, once, before Show. It turns one column on and never the other off,
    /// so a second call with the other state would show both.
    /// </summary>
    public void Setup(PopupState state, string title, DateTime endTime, Action? confirmed)
    {
        _onConfirmClick = confirmed;
        _theme.SetTheme(title, showRibbon: true, endTime);
        (state == PopupState.Success ? _successRoot : _activeRoot).Node.Active = true;
        if (state == PopupState.Success) pet.Play(AppearClip, loop: false);
    }

    internal static void Register() => Templates.Register(Footprint.VotingCatSubmitPopup, static () =>
    {
        var window = new PopupWindow(Footprint.VotingCatSubmitPopup, "voting/submit/title") { Closable = true };
        return window.For(new VotingScreenCatSubmitUI(window));
    });

    /// <summary>Adds the week's theme, without a banner: the panel has a ribbon of its own.</summary>
    static FashionHutLobbyThemeWidgetUI AddTheme(IHasNode window)
    {
        // The column itself serves as the ribbon's root, so hiding the ribbon would hide the name
        // and the countdown with it.
        var lines = window.AddColumn("Theme", Theme.Space.Small);
        var theme = lines.AddText("Name", "", Theme.Heading);
        var comingSoon = lines.AddText("Coming Soon", "", Theme.Heading);
        return lines.Node.Add(new FashionHutLobbyThemeWidgetUI
        {
            RibbonRoot = lines.Node,
            RegularTextsRoot = theme.Node,
            ThemeName = theme,
            ComingSoonLabelRoot = comingSoon.Node,
            ComingSoonLabel = comingSoon,
            TimerUi = lines.AddCountdown("Time Left"),
        });
    }

    void Confirm()
    {
        // Taken out and cleared before it runs, so that the callback happens once even if Confirm
        // is called again meanwhile, for example by Back after a click. A null callback just
        // closes the popup.
        var confirmed = _onConfirmClick;
        _onConfirmClick = null;
        confirmed.SafeInvoke();
        HideAndDestroy();
    }
}
