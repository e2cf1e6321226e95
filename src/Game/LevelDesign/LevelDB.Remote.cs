using Purlpaws.DLC;
using Purlpaws.Levels;

namespace Purlpaws;

/// <summary>The levels that a download has brought or changed.</summary>
public sealed record LevelInfosRemote(LevelIndex index)
{
    public IReadOnlyList<LevelInfo> levelInfos => index.Infos;
}

// The game begins with the levels that it has, and takes in newer ones when they have come.
public sealed partial class LevelDB
{
    const int PollMilliseconds = 250;

    LevelInfosRemote? remote;

    static bool AreLevelsDownloaded =>
        Core.GetOrDefault<Resolver>()?.CheckLabelDownloadStatus(ResolverConstants.LEVELS_LABEL)
            == Resolver.DownloadStatus.Done;

    protected override void OnStart() => MergeWhenDownloaded(DestroyToken).Forget();

    async Task MergeWhenDownloaded(CancellationToken token)
    {
        DebugPanel.LogVersion("Levels Version:", version);
        try
        {
            while (!AreLevelsDownloaded) await Tasks.Delay(PollMilliseconds, token);
            Merge(await Tasks.InBackground(() => new LevelInfosRemote(new LevelIndex(since: index))));
        }
        catch (OperationCanceledException)
        {
            EngineLog.Warning("Levels merging has been cancelled");
        }
        DebugPanel.LogVersion("Levels Version:", version);
    }

    /// <summary>A newer version of a level takes the place of the old one; new levels come last.</summary>
    void Merge(LevelInfosRemote downloaded)
    {
        foreach (var info in downloaded.levelInfos)
        {
            int place = infos.FindIndex(old => (old.levelNumber, old.splitName) == (info.levelNumber, info.splitName));
            if (place < 0) infos.Add(info);
            else infos[place] = info;
        }
        (remote, byNumber) = (downloaded, null);
    }
}
