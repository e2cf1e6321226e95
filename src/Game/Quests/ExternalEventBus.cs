/*
 * Carries events from outside the levels, such as a shared photo or a vote, from the code that
 * triggers them to the subscribers. IExternalTriggers is the sender's side and IExternalEvents the
 * listener's; ExternalEventBus joins the two. It stores no past events, so a late subscriber
 * misses them.
 */
namespace Purlpaws.EventSystem;

public interface IExternalEvents : IEvents
{
    event Action<PhotoType>? onPhotoShared;
    event Action? onTimeKnittingComplete;
    event Action? onShare;
    event Action? onVote;
    event Action? onFwSubmit;
}

public interface IExternalTriggers : ITriggers
{
    void OnPhotoShared(PhotoType type);
    void OnTimeKnittingComplete();
    void Share();
    void FireVoteEvent();
    void FireFwSubmitEvent();
}

/// <summary>What the player shows to others, and other events outside the levels. Lives as long as the game.</summary>
public sealed class ExternalEventBus : EventBus, IExternalEvents, IExternalTriggers
{
    public event Action<PhotoType>? onPhotoShared;
    public event Action? onTimeKnittingComplete;
    public event Action? onShare;
    public event Action? onVote;
    public event Action? onFwSubmit;

    /// <summary>
    /// Handlers run inside this call, in order of subscription; one that throws stops the later
    /// ones, and the exception reaches the caller.
    /// </summary>
    public void OnPhotoShared(PhotoType type) => onPhotoShared?.Invoke(type);
    public void OnTimeKnittingComplete() => onTimeKnittingComplete?.Invoke();
    public void Share() => onShare?.Invoke();
    public void FireVoteEvent() => onVote?.Invoke();
    public void FireFwSubmitEvent() => onFwSubmit?.Invoke();
}
