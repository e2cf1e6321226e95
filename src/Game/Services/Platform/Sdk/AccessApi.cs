using Purlpaws.Native;

namespace Orvanta;

/// <summary>The platform's overlay: its menu, the button that opens it, and who is signed in there.</summary>
public interface IAccessApi
{
    event Action? OnOrvantaUIShown;
    event Action? OnOrvantaUIHidden;

    /// <summary>Raised with the id of the player who is signed in now; null if nobody is.</summary>
    event Action<string?>? OnPlayerChanged;

    void ShowOrvantaAccessButton();
    void HideOrvantaAccessButton();
}

public sealed class NoOpAccessApi : IAccessApi
{
    public event Action? OnOrvantaUIShown { add { } remove { } }
    public event Action? OnOrvantaUIHidden { add { } remove { } }
    public event Action<string?>? OnPlayerChanged { add { } remove { } }

    public void ShowOrvantaAccessButton() => OvLog.Log("NoOp ShowOrvantaAccessButton");
    public void HideOrvantaAccessButton() => OvLog.Log("NoOp HideOrvantaAccessButton");
}

public abstract class MobileAccessApi : QueuedApi, IAccessApi
{
    public const string VisibleEvent = "onOrvantaUiVisible", HiddenEvent = "onOrvantaUiHidden";

    /// <summary>The event's message is the player's profile, or empty if nobody is signed in.</summary>
    public const string PlayerChangedEvent = "onPlayerChanged";

    public event Action? OnOrvantaUIShown;
    public event Action? OnOrvantaUIHidden;
    public event Action<string?>? OnPlayerChanged;

    public abstract void ShowOrvantaAccessButton();
    public abstract void HideOrvantaAccessButton();

    public void AddOrvantaEvent(string json)
    {
        if (Read<OrvantaEvent>(json) is not { } pushed) return;
        OvLog.Log($"Enqueue orvantaEvent id: {pushed.eventId}, msg: {pushed.eventMsg}");
        Enqueue(pushed);
    }

    protected override bool Dispatch(OrvantaEvent pushed)
    {
        OvLog.Log($"DispatchEventsToGameApp: {pushed.eventId}, msg: {pushed.eventMsg}");
        switch (pushed.eventId)
        {
            case VisibleEvent:
                OvLog.Log("OnOrvantaUIShown");
                OnOrvantaUIShown?.Invoke();
                return true;
            case HiddenEvent:
                OvLog.Log("OnOrvantaUIHidden");
                OnOrvantaUIHidden?.Invoke();
                return true;
            case PlayerChangedEvent:
                EmitPlayerChanged(pushed.eventMsg);
                return true;
            default:
                return false;
        }
    }

    void EmitPlayerChanged(string? message)
    {
        // A message that can't be read is no sign that the player has left.
        if (string.IsNullOrEmpty(message)) OnPlayerChanged?.Invoke(null);
        else if (ProfilesEventParser.ProfileFromEventMsg(message) is { } player)
            OnPlayerChanged?.Invoke(player.PlayerID);
    }
}

public sealed class AndroidAccessApi(INativeObject platformSdk) : MobileAccessApi
{
    public override void ShowOrvantaAccessButton()
    {
        OvLog.Log("Android ShowOrvantaAccessButton");
        platformSdk.Call("showOrvantaAccessButton", NativeBridge.CurrentActivity);
    }

    public override void HideOrvantaAccessButton()
    {
        OvLog.Log("Android HideOrvantaAccessButton");
        platformSdk.Call("hideOrvantaAccessButton", NativeBridge.CurrentActivity);
    }
}
