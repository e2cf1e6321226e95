using System.Collections;

namespace Purlpaws.DLC;

/// <summary>
/// Brings the game's content into a usable state. All of it lies beside the game, so there is nothing to fetch: the
/// stages follow each other frame by frame.
/// </summary>
public sealed partial class Resolver : SingleCoreController
{
    public enum Status
    {
        None = 0,
        Init = 1,
        DownloadRequiredContent = 5,
        PreloadContent = 6,
        CompleteAll = 7,
    }

    Status status;

    public DLCEventBus EventBus { get; } = new();

    public Status CurrentStatus
    {
        get => status;
        private set
        {
            GameLogger.Resolver.Info("Changed status to: {0}", value);
            status = value;
            EventBus.TriggerResolverStatusUpdate(value);
        }
    }

    public bool IsInited => status > Status.Init;

    /// <summary>What every start of the game needs is there.</summary>
    public bool IsDownloadRequiredContent => status > Status.DownloadRequiredContent;

    public bool AllContentReady => status == Status.CompleteAll;

    /// <summary>The catalogs that have changed since the start. The game's own never do.</summary>
    public Task<List<string>> CheckForUpdates(CancellationToken token) => Task.FromResult(new List<string>());

    protected override void OnRegister()
    {
        Core.Register(EventBus);
        StartRoutine(Resolve());
    }

    protected override void OnUnregister() => Core.Unregister(EventBus);

    IEnumerator Resolve()
    {
        CurrentStatus = Status.Init;
        yield return null;
        CurrentStatus = Status.DownloadRequiredContent;
        yield return null;
        CurrentStatus = Status.PreloadContent;
        yield return null;
        CurrentStatus = Status.CompleteAll;
    }
}
