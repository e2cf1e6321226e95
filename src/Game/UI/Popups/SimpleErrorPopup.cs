/*
 * Shows a short message popup made from the template that Register stores. Both CreateAndShow
 * overloads get a shown popup from Create and then wire its ways out, all of which lead to Back:
 * the button in one, the backdrop and a timer in the other. Back hides and destroys the popup and
 * hands on the callback, if there is one.
 */
namespace Purlpaws;

/// <summary>A message that waits for an "All right", or goes by itself.</summary>
public sealed class SimpleErrorPopup : AnimatedUIBackable
{
    Action? _onOk;

    public required TextProxy _titleText { get; init; }
    public required Button _okButton { get; init; }
    public required Button _backButton { get; init; }

    /// <param name="onOk">Called when it has gone.</param>
    public static SimpleErrorPopup? CreateAndShow(string message, Action? onOk)
    {
        // Without a popup onOk is not called, so a caller that waits for it has to check for null.
        if (Create(message) is not { } popup) return null;
        popup._onOk = onOk;
        popup._okButton.Clicked += popup.Back;
        return popup;
    }

    public static SimpleErrorPopup? CreateAndShow(string message, TimeSpan timeout)
    {
        if (Create(message) is not { } popup) return null;
        // Switches off the button's parent as well, since this message needs no answer.
        popup._okButton.Node.Parent!.Active = false;
        popup._backButton.Clicked += popup.Back;
        // Tied to the popup, so that the timer ends with it if the backdrop is pressed first.
        Tweens.After((float)timeout.TotalSeconds, popup.Back).LivingWith(popup);
        return popup;
    }

    public override void Back()
    {
        // The callback is passed on before the field is cleared, so a second Back passes null.
        HideAndDestroy(_onOk);
        _onOk = null;
    }

    internal static void Register() => Templates.Register(Footprint.SimpleErrorPopup, static () =>
    {
        var window = new PopupWindow(Footprint.SimpleErrorPopup, "notice/title");
        window.AddPet(PetMood.Surprised);
        return window.For(new SimpleErrorPopup
        {
            _titleText = window.AddText("Text", "", Theme.Text),
            _okButton = window.Buttons.AddMainButton("Ok", "network/ok"),
            _backButton = window.Backdrop,
        });
    });

    static SimpleErrorPopup? Create(string message)
    {
        var popup = Helpers.CreateInstance<SimpleErrorPopup>(Footprint.SimpleErrorPopup);
        popup?._titleText.text = message;
        popup?.Show();
        return popup;
    }
}
