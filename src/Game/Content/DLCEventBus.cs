/*
 * Carries news of downloadable content from those who trigger it to those who listen. IDLCEvents
 * declares the subscriptions and IDLCTriggers the calls that raise them, so a class can depend on
 * one side alone; DLCEventBus implements both. Each trigger runs its handlers one after another
 * before it returns, and does nothing if there are none. An exception from a handler reaches the
 * caller, and the handlers after it are not called.
 */
using Purlpaws.DLC;

namespace Purlpaws.EventSystem;

public interface IDLCEvents : IEvents
{
    event Action<Resolver.Status>? onResolverStatusUpdate;
    event Action<Domain, ContentLocation, List<string>>? onContentLoadComplete;
    event Action<Domain, ContentLocation, List<string>>? onContentLoadFailure;
    event Action<Domain, ContentLocation, List<string>>? onBeforeLoadedContentRelease;
}

public interface IDLCTriggers : ITriggers
{
    void TriggerResolverStatusUpdate(Resolver.Status status);
    void TriggerContentLoadComplete(Domain domain, ContentLocation loc, List<string> guids);
    void TriggerContentLoadFailure(Domain domain, ContentLocation loc, List<string> guids);
    void TriggerBeforeLoadedContentRelease(Domain domain, ContentLocation loc, List<string> guids);
}

/// <summary>How the downloadable content is coming along.</summary>
public sealed class DLCEventBus : EventBus, IDLCEvents, IDLCTriggers
{
    public event Action<Resolver.Status>? onResolverStatusUpdate;

    public event Action<Domain, ContentLocation, List<string>>? onContentLoadComplete;
    public event Action<Domain, ContentLocation, List<string>>? onContentLoadFailure;

    /// <summary>Cached content is about to be forgotten; with the records that came with it.</summary>
    public event Action<Domain, ContentLocation, List<string>>? onBeforeLoadedContentRelease;

    public void TriggerResolverStatusUpdate(Resolver.Status status) => onResolverStatusUpdate?.Invoke(status);

    /// <summary>
    /// Handlers receive the caller's own list, not a copy, so one that changes it changes it for
    /// the rest.
    /// </summary>
    public void TriggerContentLoadComplete(Domain domain, ContentLocation loc, List<string> guids) =>
        onContentLoadComplete?.Invoke(domain, loc, guids);

    public void TriggerContentLoadFailure(Domain domain, ContentLocation loc, List<string> guids) =>
        onContentLoadFailure?.Invoke(domain, loc, guids);

    /// <summary>
    /// Must be called ahead of the release, since handlers finish their synchronous work before
    /// this returns.
    /// </summary>
    public void TriggerBeforeLoadedContentRelease(Domain domain, ContentLocation loc, List<string> guids) =>
        onBeforeLoadedContentRelease?.Invoke(domain, loc, guids);
}
