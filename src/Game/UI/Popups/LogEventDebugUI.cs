/*
 * Puts an event's name and data into a scrollable window through a BindView. Closing is left to
 * the opener: the close button and the back key both end in UIOnClose, which only raises onClose.
 */
namespace Purlpaws;

/// <summary>Shows a developer one analytics event.</summary>
public sealed class LogEventDebugUI : AnimatedUIBackable
{
    public event Action? onClose;

    /// <summary>Shows the values of "txt-eventName" and "txt-eventData".</summary>
    public required BindView bindView { get; init; }

    public required Button closeButton { get; init; }

    public void FillData(BindParams data) => bindView.Bind(data);

    public void UIOnClose() => onClose.SafeInvoke();

    /// <summary>
    /// Replaces the inherited Back, so the back key hides nothing by itself; without a listener on
    /// onClose the window stays.
    /// </summary>
    public override void Back() => UIOnClose();

    internal static void Register() => Templates.Register(Footprint.LogEventUI, static () =>
    {
        var window = new PopupWindow(Footprint.LogEventUI, "event_log/title");
        window.AddText("Name", "", Theme.Heading).BindTo("txt-eventName");
        var values = ScrollableInfoUI.AddEntry(ScrollableInfoUI.AddPage(window)).AddText("Data", "", Theme.SmallText);
        values.BindTo("txt-eventData");
        values.useLanguageAdjustments = false;
        return window.For(
            new LogEventDebugUI { bindView = window.Node.Add(new BindView()), closeButton = window.AddCloseButton() });
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        closeButton.Clicked += UIOnClose;
    }
}
