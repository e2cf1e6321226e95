namespace Purlpaws;

/// <summary>
/// The popups about the network look alike: a cat that is not amused, the matter, and what can be done.
/// </summary>
static class NetworkPopups
{
    const float Height = 980, TwoButtons = 530;

    public static void Register()
    {
        Templates.Register(Footprint.NetworkErrorPopup, BuildError);
        Templates.Register(Footprint.NoConnectionPopup, BuildNoConnection);
        Templates.Register(Footprint.ProtocolMismatchPopup, BuildProtocolMismatch);
    }

    static Node BuildError()
    {
        var window = NewWindow(Footprint.NetworkErrorPopup, "network/title", "network/unknown", out var text);
        return window.For(new NetworkErrorPopup
        {
            text = text,
            okButton = window.AddMainButton("Ok", "network/ok").At(Anchor.Bottom, 0, 180),
            cancelButton = window.AddLeftButton("Cancel", "network/cancel"),
            retryButton = window.AddRightButton("Retry", "network/retry"),
        });
    }

    static Node BuildNoConnection()
    {
        var window = NewWindow(Footprint.NoConnectionPopup, "network/title", "network/no_connection", out _);
        return window.For(new NoConnectionPopup
        {
            closeButton = window.AddLeftButton("Close", "network/cancel"),
            retryButton = window.AddRightButton("Retry", "network/retry"),
        });
    }

    static Node BuildProtocolMismatch()
    {
        var window = NewWindow(Footprint.ProtocolMismatchPopup, "update/app/title", "update/protocol/text", out _);
        return window.For(new ProtocolMismatchPopup
        {
            confirmButton = window.AddLeftButton("Later", "update/protocol/later"),
            downloadButton = window.AddRightButton("Download", "update/app/confirm"),
        });
    }

    static PopupWindow NewWindow(string name, string title, string message, out LocalizedText text)
    {
        var window = new PopupWindow(name, title, Height);
        window.AddCat("pudding", "EMOTION_2_GRUMPY");
        text = window.AddPhrase("Text", message, Theme.Text, new(1020, 440)).At(0, 70).Node.Get<LocalizedText>()!;
        return window;
    }

    static Button AddLeftButton(this PopupWindow window, string name, string key) =>
        window.AddPlainButton(name, key, width: TwoButtons).At(Anchor.Bottom, -280, 180);

    static Button AddRightButton(this PopupWindow window, string name, string key) =>
        window.AddMainButton(name, key, width: TwoButtons).At(Anchor.Bottom, 280, 180);
}
