/*
 * Watches which contest weeks are previous, active and next, and tells the rest of the game when
 * that changes. OnFrame compares their ids with the last ones seen and raises
 * ActiveFashionWeekUpdated; the handlers added in OnRegister then take back lent items, clear the
 * list of bought ones, and reset the funnel and the early bird flag. The static accessors Weeks,
 * Saved and Participation give null while the configuration or the save is missing, so their users
 * must handle that.
 */
using Purlpaws.Analytic;
using Purlpaws.DLC;
using Purlpaws.SaveData;

namespace Purlpaws;

/// <summary>The weekly fashion contest: knows which week runs, and keeps the player's part in it.</summary>
public sealed partial class FashionWeekController
    : SingleCoreController<IFashionWeekController>, IFashionWeekController, IContestSchedule
{
    FashionConditionChecker? _checkerInstance;
    Inventory? _inventory;
    (string? Previous, string? Active, string? Next) _lastFwIds;

    /// <summary>
    /// Raised when any of the three ids changes, not only the active one. The last ids start out
    /// empty, so it also comes once after each start with a known week; handlers must bear being
    /// called again for the same week.
    /// </summary>
    public event Action? ActiveFashionWeekUpdated;

    public static bool ConfigReady => Core.Map<IGlobalConfig, bool>(static config => config.IsReady, false);

    /// <summary>
    /// Looked up anew at each call, so it can change or turn null while a request runs. Code that
    /// waits keeps the week in a local variable first.
    /// </summary>
    public IFashionWeekData? ActiveFashionWeek => Weeks?.CurrentFashionWeek;
    public IFashionWeekData? PreviousFashionWeek => Weeks?.PreviousFashionWeek;
    public IFashionWeekData? NextFashionWeek => Weeks?.NextFashionWeek;
    bool IContestSchedule.IsHidden => SocialHubUIController.IsHutLocked;
    public IReadOnlyList<IFashionWeekData>? AllWeeks => Core.GetOrDefault<IGlobalConfig>()?.FashionWeek.AllWeeks;

    public FashionConditionChecker Checker => _checkerInstance ??= new FashionConditionChecker();

    public bool IsParticipatedInActive => IsParticipatedIn(ActiveFashionWeek?.Id);

    /// <summary>
    /// True only while no announced week is stored; CompleteActiveFashionWeekAnnouncement stores
    /// one and so ends it.
    /// </summary>
    public bool ShouldAnnounceFashionWeek => ActiveFashionWeek != null
        && Core.GetOrDefault<Resolver>() is { AllContentReady: true }
        && Saved is { lastAnnouncedFwId: null or "" };

    static IFashionWeekDataProvider? Weeks => ConfigReady ? Core.Get<IGlobalConfig>()?.FashionWeek : null;

    static ImportantData? Saved => PlayerSave.Find()?.importantData;

    static FashionWeekParticipation? Participation => Saved?.fashionWeekParticipation;

    public bool CatLookPassWeekConditions(CatLook? look) => look != null && ActiveFashionWeek is { } week
        && Checker.IsPassed(look, week.FashionConditions ?? []);

    /// <summary>
    /// The look is required because IncVotesCount may create a participation that only holds votes.
    /// </summary>
    public bool IsParticipatedIn(string? fwId) => fwId != null
        && Participation is { MyParticipationLook.Length: > 0 } mine && mine.FashionWeekId == fwId;

    /// <summary>
    /// The look may belong to an earlier week; check with IsParticipatedIn where the week matters.
    /// </summary>
    public string? GetParticipatedLook() => Participation?.MyParticipationLook;

    public void CompleteActiveFashionWeekAnnouncement()
    {
        if (ActiveFashionWeek is not { Id.Length: > 0 } week || Saved is not { } saved) return;
        saved.lastAnnouncedFwId = week.Id;
        Save();
    }

    protected override void OnRegister()
    {
        base.OnRegister();
        Core.Register<IContestSchedule>(this);
        AddDebugCheats();
        ActiveFashionWeekUpdated += ClearCatWinnerBadgeIfFwStarted;
        ActiveFashionWeekUpdated += ClearPreviousBoughtItems;
        ActiveFashionWeekUpdated += ResetAnalyticSeqEvents;
        ActiveFashionWeekUpdated += () => _isEarlyBirdValueCache = true;
    }

    protected override void OnUnregister() => Core.Unregister<IContestSchedule>(this);

    protected override void OnFrame()
    {
        _inventory ??= Core.GetOrDefault<Inventory>();
        // Handlers remove items, so the event waits for the inventory. The last ids stay untouched
        // until then, and the change isn't lost.
        if (_inventory is not { initialized: true }) return;
        var ids = (PreviousFashionWeek?.Id, ActiveFashionWeek?.Id, NextFashionWeek?.Id);
        if (ids == _lastFwIds) return;
        // Stored before the event, so a handler that throws doesn't set it off again in each
        // frame.
        _lastFwIds = ids;
        ActiveFashionWeekUpdated.SafeInvoke();
    }

    static void Save() => SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);

    /// <summary>
    /// Removes items that are only lent until the next week. Entrants keep theirs while no other week runs.
    /// </summary>
    void ClearCatWinnerBadgeIfFwStarted()
    {
        if (Weeks is not { CleanupItemsAtWeekStart: { } lent } weeks) return;
        string? mine = Participation?.FashionWeekId;
        // With no week running, previous week 5 and an entry in week 5, the items stay; with an
        // entry in week 4 or none, they go. If no previous week is known, they stay as well.
        if (weeks.CurrentFashionWeek == null && (weeks.PreviousFashionWeek?.Id ?? mine) == mine) return;
        foreach (string guid in lent)
        {
            if (guid == "" || _inventory?.GetInventoryItemByBaseGUID(guid) is not { } item) continue;
            // The character gives up the item before it leaves the inventory. It is found by its
            // base id but removed by its own reference id.
            Core.GetOrDefault<Character>()?.PartWith(item);
            if (item.quantity >= 1) _inventory.RemoveInventoryItemByGUID(item.referenceGUID);
        }
    }

    void ClearPreviousBoughtItems()
    {
        if (ActiveFashionWeek == null) Participation?.outOfOrderItems = [];
    }

    /// <summary>The funnel counts anew for each week.</summary>
    void ResetAnalyticSeqEvents()
    {
        // The event also comes after a restart in the middle of a week; the stored id keeps the
        // counts of a week already announced.
        if (ActiveFashionWeek is { Id.Length: > 0 } week && week.Id != Saved?.lastAnnouncedFwId)
            this.WaitForSubsystem<IFashionAnalyticsLogger>(static funnel => funnel.ResetFWSequenceEvents());
    }
}
