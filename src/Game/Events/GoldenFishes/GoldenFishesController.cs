using System.Collections;
using Purlpaws.GoldenFishes;

namespace Purlpaws;

/// <summary>The race for golden fishes: knows which one runs, and keeps the player's part in it.</summary>
public sealed partial class GoldenFishesController : SingleCoreController, IGoldenFishesSchedule
{
    readonly GoldenFishesDataProvider _dataProvider = new();
    GoldenFishesEventInfo? _activeInfoCache;
    bool _configLoaded, _configReadyRemote;
    (string? Race, bool HasGift) lastTold;

    /// <summary>A race has begun or ended, or its gift has come to wait or been taken.</summary>
    public event Action? ActiveGoldenFishUpdated;

    public bool IsReady => _configLoaded && _dataProvider.IsReady;

    public bool IsRemoteReady => IsReady && _configReadyRemote;

    /// <summary>The event that runs now.</summary>
    public GoldenFishesEventInfo? ActiveGoldenFishes => GetCachedActiveEventInfo();

    public bool IsEventLive => IsReady && ActiveGoldenFishes != null;

    public bool IsMeParticipatedInActiveEvent =>
        IsEventLive && _Participation is { } mine && mine.gfId == (ActiveId ?? "");

    public GoldenFishesParticipation? _Participation => Saved?.goldenFishesParticipation;

    internal static ImportantData? Saved => PlayerSave.Find()?.importantData;

    /// <summary>
    /// False for the game's own copy of the document, which lists no races: judged by it, a running one would be over,
    /// and its gift empty.
    /// </summary>
    bool KnowsRaces => IsReady && _dataProvider.Events is not [];

    string? ActiveId => ActiveGoldenFishes?.Id;

    /// <summary>Until the game is closed, a running race goes on to its end, whatever a newer document says.</summary>
    public GoldenFishesEventInfo? GetCachedActiveEventInfo()
    {
        if (_activeInfoCache?.IsValid() == true) return _activeInfoCache;
        _activeInfoCache = GetActiveEvent() is { } active ? new(active) : GoldenFishesEventInfo.Null;
        return _activeInfoCache.IsValid() ? _activeInfoCache : null;
    }

    public GoldenFishesEventDto? GetActiveEvent()
    {
        if (!_dataProvider.IsReady || Saved is not { } saved) return null;
        long now = UnbiasedTime.ServerTime.ToLinuxTimestamp();
        foreach (var race in _dataProvider.Events!)
        {
            bool isOpen = saved.currentLevel >= race.userLevelRequired || race.id == _Participation?.gfId;
            if (isOpen && race.startTime <= now && now <= race.endTime
                && !VersionHelpers.IsAppVersionLowerOrEqualsThan(race.minClientVersion ?? "")) return race;
        }
        return null;
    }

    /// <summary>Ends the player's part in a race that no longer runs, and asks for the final place.</summary>
    public void OnActiveGoldenFishUpdated()
    {
        UpdateDebugInfo();
        if (!KnowsRaces || _Participation is not { } mine) return;
        if (ActiveGoldenFishes == null || (ActiveId is { Length: > 0 } id && id != mine.gfId))
        {
            // There is room for one waiting gift: an older one is paid before this race takes its place.
            if (!string.IsNullOrEmpty(mine.gfId) && mine.CanClaimReward()) ClaimRewards();
            mine.OnEventOver();
        }
        GetRankForUnclaimedGoldenFish().Forget();
    }

    internal void Apply(GoldenFishesConfigContainer? document)
    {
        _dataProvider.Setup(document);
        _configLoaded = true;
        OnActiveGoldenFishUpdated();
    }

    internal static void Save() => SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);

    protected override void OnRegister() => Core.Register<IGoldenFishesSchedule>(this);

    protected override void OnUnregister() => Core.Unregister<IGoldenFishesSchedule>(this);

    protected override void OnStart() => StartRoutine(StartUp());

    protected override void OnFrame()
    {
        if (!IsReady || lastTold == (ActiveId, CanCollectRewardsForPreviousEvent)) return;
        lastTold = (ActiveId, CanCollectRewardsForPreviousEvent);
        ActiveGoldenFishUpdated.SafeInvoke();
    }

    IEnumerator StartUp()
    {
        while (!ABGroup.IsInitialized) yield return null;
        yield return Helpers.WaitForSubsystemCor<ConfigurationAssistent>(static assistant => assistant.IsReady);
        while (!UnbiasedTime.Synced) yield return null;
        yield return Helpers.WaitForSubsystemCor<ProfileAssistant>(static profile => profile.isReady);
        // The first look at the races may pay a gift.
        yield return Helpers.WaitForSubsystemCor<Inventory>(static inventory => inventory.initialized);
        Init();
        AddDebugCheats();
    }

    void Init()
    {
        ActiveGoldenFishUpdated += OnActiveGoldenFishUpdated;
        ActiveGoldenFishUpdated += ResetAnalyticSeqEvents;
        new GoldenFishesDataSource().LoadDto(Apply, _ => _configReadyRemote = true);
        // A catch that was saved as the window closed.
        this.WaitForSubsystem<AccountAssistant>(
            account => account.TovariToken != "" && KnowsRaces, _ => SendScore());
    }
}
