using static Purlpaws.DLC.ResolverConstants;

namespace Purlpaws.DLC;

// The downloads: what a start needs, behind the popup; the rest by the player's level; worlds when the map asks.
public sealed partial class Resolver
{
    public enum DownloadStatus
    {
        Pending = 0,
        Done = 1,
        Error = 2,
    }

    public const int WORLD_RETRY_DELAY_MS = 15000;
    public const int CONDITIONAL_DOWNLOAD_CHECK_INTERVAL_MS = 1000;

    readonly List<DownloadGroup> _activeDownloadGroups = new();

    /// <summary>The downloads whose progress the popup shows.</summary>
    readonly List<DownloadGroup> _downloadGroupsWithUi = new();

    /// <summary>The downloads by label, in their order; null until the first preload.</summary>
    OrderedDictionary<string, DownloadGroup>? _downloadGroups;

    Task _tableDownloads = Task.CompletedTask;

    /// <summary>A world is being downloaded, or waits for its retry.</summary>
    bool isBusyWithWorld;

    /// <summary>Newer tables are on their way. If they are too slow for this start, the next one uses them.</summary>
    public bool IsFetchingTables => !_tableDownloads.IsCompleted;

    /// <summary>A world's download has failed; it starts again by itself, or at <see cref="ForceRetry"/>.</summary>
    public bool IsWorldRetryPending { get; private set; }

    /// <summary>
    /// The state of a label's download. It is <see cref="DownloadStatus.Error"/> for a label that has no group, and for
    /// all before the first preload.
    /// </summary>
    public DownloadStatus CheckLabelDownloadStatus(string label) => GroupOf(label) switch
    {
        null => DownloadStatus.Error,
        { DownloadComplete: true } => DownloadStatus.Done,
        _ => DownloadStatus.Pending,
    };

    /// <summary>
    /// The progress of a label's download, from 0 to 1. It is also 0 if there was nothing to download, so ask for the
    /// status first.
    /// </summary>
    public float GetDownloadProgressForLabel(string label) => GroupOf(label)?.GetLoadingProgressPercent() ?? 0;

    public DownloadStatus CheckWorldDownloadStatus(int index) => AddressableHelper.IsContentLoaded(WorldLabel(index))
        ? DownloadStatus.Done : CheckLabelDownloadStatus(WorldLabel(index));

    public float GetWorldDownloadProgress(int index) => GetDownloadProgressForLabel(WorldLabel(index));

    public bool IsWorldDownloaded(int index) => CheckWorldDownloadStatus(index) == DownloadStatus.Done;

    public Task<bool> IsContentPreloaded(object key) => Task.FromResult(AddressableHelper.IsContentLoaded(key));

    /// <summary>Downloads the groups of these labels one after the other, in the groups' own order. Labels without a
    /// group are ignored, and a group that another call is downloading is not waited for.</summary>
    public async Task DownloadContent(IReadOnlyCollection<string> labels, CancellationToken token = default)
    {
        var groups = _downloadGroups ?? SetDownloadGroups();
        var wanted = groups.Values.Where(group => labels.Contains(group.Name)).ToList();
        foreach (var group in wanted)
        {
            group.PrepareDownloadEntries();
            token.ThrowIfCancellationRequested();
        }
        foreach (var group in wanted.Where(group => !_activeDownloadGroups.Contains(group)))
        {
            token.ThrowIfCancellationRequested();
            EngineLog.Info($"Waiting for the downloading of the: {group.Name}");
            await DownloadAsActive(group, token);
        }
    }

    /// <summary>
    /// Downloads one world, and after a failure again by itself. Meanwhile other requests are dropped.
    /// </summary>
    public async Task PreloadWorld(int index)
    {
        if (isBusyWithWorld) return;
        Log.Info("PreloadWorld: {0}", index);
        isBusyWithWorld = true;
        bool retry = false;
        try
        {
            await DownloadContent([WorldLabel(index)], DestroyToken);
        }
        catch (OperationCanceledException)
        {
            Log.Warn("Canceled World Preload");
        }
        catch (DownloadGroupException error)
        {
            Log.Warn("WorldPreloadException: {0}\nDoing retry with delay", error.Message);
            retry = true;
        }
        catch (Exception error)
        {
            Log.Error("{0}", error.Message);
            throw;
        }
        finally
        {
            isBusyWithWorld = retry;
        }
        if (retry) PreloadWorldRetry(index, WORLD_RETRY_DELAY_MS).Forget();
    }

    async Task PreloadWorldRetry(int index, int delayMs)
    {
        IsWorldRetryPending = true;
        var pause = Wait.RealSeconds(delayMs / 1000.0);
        await Tasks.Until(() => pause.IsDone || !IsWorldRetryPending, DestroyToken);
        IsWorldRetryPending = isBusyWithWorld = false;
        await PreloadWorld(index);
    }

    /// <summary>
    /// Loads all tables at once. They belong together: if one doesn't come, all the earlier ones stay in use.
    /// </summary>
    async Task LoadZeroPriorityLabels(CancellationToken token)
    {
        _downloadGroupsWithUi.Clear();
        var downloads = new List<Task>();
        foreach (string label in LabelsZeroPriority)
        {
            var group = new DownloadGroup(label, DEFAULT_DOWNLOAD_TIMEOUT_SEC);
            group.PrepareDownloadEntries();
            if (group.DownloadComplete) continue;
            _downloadGroupsWithUi.Add(group);
            downloads.Add(group.Download(token));
            Log.Info("Downloading: {0}", label);
        }
        if (downloads.Count == 0) return;

        _tableDownloads = Task.WhenAll(downloads);
        await ui.Show(ControlDownloadUiForMultipleGroups, token);
        if (!await HasCome(_tableDownloads, token)) Assets.DropUpdate();
        ui.TryHide();
        _downloadGroupsWithUi.Clear();
    }

    async Task DownloadRequiredContent(CancellationToken token)
    {
        var required = new DownloadGroup(GetRequiredContent(), "required", DEFAULT_DOWNLOAD_TIMEOUT_SEC);
        required.PrepareDownloadEntries();
        required.DumpNotLoadedEntries("Required Assets Locations");
        _downloadGroupsWithUi.Clear();
        if (required.DownloadComplete) return;

        _downloadGroupsWithUi.Add(required);
        try
        {
            await ui.Show(ControlDownloadUiForMultipleGroups, token);
            Assets.PauseStart();
            await HasCome(DownloadAsActive(required, token), token);
            Assets.BeginStart();
        }
        finally
        {
            _downloadGroupsWithUi.Clear();
            ui.TryHide();
        }
    }

    /// <summary>Ends when there is some version of everything. Newer ones don't wait for what is not due yet.</summary>
    Task PreloadContent(CancellationToken token)
    {
        SetDownloadGroups();
        return ConditionalPreload(static list => !AddressableHelper.IsContentLoaded(list.groups), token);
    }

    /// <summary>Fetches the newer versions.</summary>
    Task UpdateContent(CancellationToken token) => ConditionalPreload(static _ => true, token);

    /// <summary>Ends when all needed lists are there. What has failed is tried again and again.</summary>
    async Task ConditionalPreload(Predicate<DownloadCondition<int>> isNeeded, CancellationToken token)
    {
        var worlds = _downloadGroups!.Keys.Except(DefaultDownloadGroups.Keys).Where(AddressableHelper.IsContentLoaded);
        List<DownloadCondition<int>> waiting = [.. PreloadConditions(), new(static _ => true, [.. worlds])];
        while (waiting.Exists(isNeeded))
        {
            int level = PlayerSave.Important.currentLevel;
            // A level holds back downloads only: what is on this machine already must not keep features waiting.
            var due = waiting.FindAll(list => list.condition(level) || !HasDownloads(list));
            // Features wait for the needed lists: the others come one by one, and only while none of those is due.
            due = due.Exists(isNeeded) ? due.FindAll(isNeeded) : [.. due.Take(1)];
            var failed = new List<DownloadCondition<int>>();
            foreach (var list in due)
            {
                Log.Info("Level [{0}]. Preloading groups: {1}", level, string.Join(", ", list.groups));
                if (!await Succeeds(DownloadContent(list.groups, token))) failed.Add(list);
                token.ThrowIfCancellationRequested();
            }
            waiting = [.. waiting.Except(due), .. failed];
            if (failed.Count > 0) await Tasks.Delay(RETRY_DELAY * 1000, token);
            else if (due.Count == 0) await Tasks.Delay(CONDITIONAL_DOWNLOAD_CHECK_INTERVAL_MS, token);
        }
    }

    static List<DownloadCondition<int>> PreloadConditions()
    {
        return
        [
            From(ProjectParameters.MinLevelFirstPriorityDownload, LabelsFirstPriority),
            From(ProjectParameters.MinLevelQuestPriorityDownload, LabelsQuestsPriority),
            From(ProjectParameters.MinLevelLevelsPriorityDownload, LabelsRemoteLevelsPriority),
            From(ProjectParameters.MinLevelFashionPriorityDownload, LabelsFashionWeekPriority),
        ];

        static DownloadCondition<int> From(int least, string[] labels) => new(level => level >= least, labels);
    }

    static bool HasDownloads(DownloadCondition<int> list) => list.groups.Any(static label =>
        AddressableHelper.GetResourceLocations(label, typeof(object), out var locations)
        && locations.Any(static location => location.Dependencies.Any(static bundle => bundle.BytesToFetch > 0)));

    OrderedDictionary<string, DownloadGroup> SetDownloadGroups()
    {
        var groups = new OrderedDictionary<string, DownloadGroup>(DefaultDownloadGroups);
        for (int index = 2; index <= Worlds?.dataList.Count; index++)
        {
            // The map may be watching a world that is on its way.
            string label = WorldLabel(index);
            groups[label] = _activeDownloadGroups.Find(group => group.Name == label)
                ?? new DownloadGroup(label, DEFAULT_DOWNLOAD_TIMEOUT_SEC);
        }
        return _downloadGroups = groups;
    }

    DownloadGroup? GroupOf(string label) => _downloadGroups?.GetValueOrDefault(label);

    async Task DownloadAsActive(DownloadGroup group, CancellationToken token)
    {
        _activeDownloadGroups.Add(group);
        try
        {
            await group.Download(token);
        }
        finally
        {
            _activeDownloadGroups.Remove(group);
        }
    }
}
