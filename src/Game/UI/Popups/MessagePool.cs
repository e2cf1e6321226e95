using System.Collections;

namespace Purlpaws;

/// <summary>Shows short messages one at a time, the last posted first, once the player's save is there.</summary>
public sealed class MessagePool : SingleCoreController
{
    const float Pause = 0.5f;

    public sealed record Message(
        string messageText, bool showBg = true, float showTime = 2, bool allowCloseButton = true);

    readonly Stack<Message> _messages = new();
    InfoUI? _messageView;
    bool isOpen;

    /// <summary>Ends the showing for good.</summary>
    public bool _forceBreak { get; set; }

    /// <summary>A message is on the screen, or about to come.</summary>
    public bool IsTelling => isOpen && !_forceBreak && (_messages.Count > 0 || _messageView.IsAlive());

    /// <summary>Shows a message. If there is no pool, the message is dropped.</summary>
    public static void ShowMessage(Message message) => Core.GetOrDefault<MessagePool>()?.AddMessage(message);

    public static void ShowMessage(string text, bool showBg = true, float showTime = 2, bool allowCloseButton = true) =>
        ShowMessage(new Message(text, showBg, showTime, allowCloseButton));

    public void AddMessage(Message message) => _messages.Push(message);

    public void AddMessage(string text, bool showBg = true, float showTime = 2, bool allowCloseButton = true) =>
        AddMessage(new Message(text, showBg, showTime, allowCloseButton));

    protected override void OnStart() => StartRoutine(ShowAll());

    IEnumerator ShowAll()
    {
        yield return Helpers.WaitForSubsystemCor<SaveGameAssistant>(static saves => saves.IsPersistedDataSynchronized);
        isOpen = true;
        while (!_forceBreak)
        {
            if (_messages.Count > 0 && _messageView.IsAlive()) yield return Wait.Seconds(Pause);
            else if (_messages.TryPop(out var message)) Show(message);
            yield return Wait.Seconds(Pause);
        }
    }

    void Show(Message message)
    {
        _messageView = Helpers.CreateInstance<InfoUI>(Footprint.InfoPopup);
        _messageView?.Show();
        _messageView?.ShowUI(message.messageText, message.showBg, message.showTime, message.allowCloseButton);
    }
}
