using Purlpaws.DLC;

namespace Purlpaws.EventSystem;

/// <summary>How the downloadable content is coming along.</summary>
public sealed class DLCEventBus : EventBus
{
    public event Action<Resolver.Status>? onResolverStatusUpdate;

    /// <summary>Cached content is about to be forgotten; with the records that came with it.</summary>
    public event Action<Domain, ContentLocation, List<string>>? onBeforeLoadedContentRelease;

    public void TriggerResolverStatusUpdate(Resolver.Status status) => onResolverStatusUpdate?.Invoke(status);

    public void TriggerBeforeLoadedContentRelease(Domain domain, ContentLocation loc, List<string> guids) =>
        onBeforeLoadedContentRelease?.Invoke(domain, loc, guids);
}
