/*
 * Loads the board of one race and leads on to the level, the guide or the reward. OnShow picks the
 * race and calls FullyReload, which starts Load for rows from the backend or LoadPredefined for
 * rows the caller brought. Either one ends in Fill or closes the popup through FindRaceOrClose,
 * and Load can also end in Fail. When a running race expires, the timer calls FullyReload again.
 * _acceptInput guards going back and the two main buttons throughout.
 */
using System.Collections;
using Purlpaws.GoldenFishes;

namespace Purlpaws;

public enum GfPlayButtonAction { PlayCurrentLevel = 0, GoBack = 1 }

/// <summary>What a caller can tell the leaderboard, so that it needn't ask for it.</summary>
public sealed class GoldenFishPredefinedLeaderboardContext
{
    /// <summary>The players to show; null asks the backend.</summary>
    public LeaderboardParticipant[]? participants;

    public bool isCurrentEvent;
    public GfPlayButtonAction playButtonAction;
}

/// <summary>The board of the race that the player is in, or of the one whose reward waits.</summary>
public sealed partial class GoldenFishesLeaderboardPopup : AnimatedUIBackable
{
    readonly List<Fisher> _fishers = [];
    GoldenFishPredefinedLeaderboardContext? _context;
    Fisher? _prevClickedFisher;
    /// <summary>
    /// Chosen once per showing, so a reload after the race has ended still asks for the same race.
    /// </summary>
    string _participatedGoldenFishesId = "";
    bool _acceptInput;

    public override bool CanBack => _acceptInput;

    static GoldenFishesController Fishes => Core.Get<GoldenFishesController>()!;

    protected override void OnShow(Action? cb, object?[] args)
    {
        _acceptInput = false;
        var mine = Fishes._Participation;
        // The player's race if it is the active one, else the race whose reward is unclaimed, else
        // an empty id.
        _participatedGoldenFishesId =
            (Fishes.IsMeParticipatedInActiveEvent ? mine?.gfId : mine?.unclaimedGfRewardId) ?? "";
        _context = args.FirstOrDefault() as GoldenFishPredefinedLeaderboardContext;
        base.OnShow(cb, args);
        FullyReload();
        Fishes.OnLeaderboardShow(_participatedGoldenFishesId);
    }

    protected override void OnHide(Action? cb, object?[] args)
    {
        // Stops a load under way, so that it can't fill a board that is already hidden.
        StopAllRoutines();
        _timer.OnTimeExpired -= FullyReload;
        (_acceptInput, _context, _prevClickedFisher, _participatedGoldenFishesId) = (false, null, null, "");
        base.OnHide(cb, args);
    }

    void FullyReload()
    {
        // HandleEventStateLook subscribes again after each load; without this a reload would leave
        // two handlers.
        _timer.OnTimeExpired -= FullyReload;
        ShowLoading(true);
        // An empty array is treated like null and goes to the backend.
        StartRoutine(_context is { participants.Length: > 0 } ? LoadPredefined(_context) : Load());
    }

    IEnumerator Load()
    {
        yield return Connection.SingleCheckForInternetConnection();
        if (!Connection.IsConnected)
        {
            Fail(NetworkErrorType.NoConnection);
            yield break;
        }

        // CanBack follows this flag, so the player may leave while the controller gets ready. It
        // is cleared again for the request itself.
        _acceptInput = true;
        while (!Fishes.IsReady) yield return null;
        if (FindRaceOrClose() is not { } race) yield break;

        _acceptInput = false;
        var asking = Fishes.GetParticipants(_participatedGoldenFishesId);
        while (!asking.IsCompleted) yield return null;
        _acceptInput = true;
        // A failed, cancelled or empty answer ends in the error popup.
        if (asking is { IsCompletedSuccessfully: true, Result: { Length: > 0 } rows })
            Fill(rows, Fishes.ActiveGoldenFishes?.Id is { Length: > 0 } id && id == _participatedGoldenFishesId, race);
        else Fail(NetworkErrorType.Server);
    }

    IEnumerator LoadPredefined(GoldenFishPredefinedLeaderboardContext context)
    {
        yield return Wait.Seconds(RandomSource.Shared.Range(0.5f, 1));
        if (FindRaceOrClose() is { } race) Fill(context.participants!, context.isCurrentEvent, race);
    }

    void Fail(NetworkErrorType error) => NetworkErrorPopup.CreateAndShow(error, Back, FullyReload);

    /// <summary>A race that pays nothing has no board to show.</summary>
    GoldenFishesEventInfo? FindRaceOrClose()
    {
        var race = Fishes.FindAndCreateGoldenFishEventInfo(_participatedGoldenFishesId);
        // The first place stands for the whole race. On null the popup is already closing, so
        // callers must stop there.
        if (race?.GetRewards(1) is { Length: > 0 }) return race;
        Fishes.ClaimRewards();
        HideAndDestroy();
        return null;
    }

    /// <summary>
    /// The order matters: HandleEventStateLook shows the reward button, SetupParticipants may hide
    /// it again, and ScrollToMe needs the finished rows.
    /// </summary>
    void Fill(LeaderboardParticipant[] rows, bool isCurrent, GoldenFishesEventInfo race)
    {
        ShowLoading(false);
        HandleEventStateLook(isCurrent);
        SetupParticipants(rows, isCurrent, race);
        _acceptInput = true;
        ScrollToMe();
    }

    void ShowLoading(bool isLoading)
    {
        _loadingIndicator.Active = isLoading;
        _participantsRoot.Node.Active = _timer.Node.Active = !isLoading;
        if (isLoading) _playButton.Node.Active = _rewardButton.Node.Active = false;
    }

    void HandleEventStateLook(bool isCurrent)
    {
        (_playButton.Node.Active, _rewardButton.Node.Active) = (isCurrent, !isCurrent);
        if (_timer.CountDownTo(isCurrent ? Fishes.ActiveGoldenFishes : null)) _timer.OnTimeExpired += FullyReload;
    }

    void SetupParticipants(LeaderboardParticipant[] rows, bool isCurrent, GoldenFishesEventInfo race)
    {
        foreach (var old in _fishers) old.Node.Off().Destroy();
        _fishers.Clear();
        _prevClickedFisher = null;

        var settings = Core.GetOrDefault<ISpecAbilitiesServiceInstaller>()?.SettingsService;
        // Sorted by rank, so that an index in _fishers is also the row's position from the top, as
        // ScrollToMe needs.
        foreach (var row in rows.OrderBy(static row => row.Rank))
        {
            var fisher = Fisher.AddTo(_participantsRoot.Node);
            _fishers.Add(fisher);
            // The player's own pet shows as it is, whatever pets the player wants to see.
            var seen = row.IsMe ? row
                : row.AbSplitIfNecessary(settings?.ShowCatsInSocialEvents, settings?.ShowDogsInSocialEvents);
            fisher.Setup(seen, UIConfig.CatPreviewHelper.GetCatPreview, race.GetRewards(row.Rank));
            fisher.onRewardBoxClick += OnRewardBoxClick;
        }

        var me = _fishers.Find(static fisher => fisher.IsMe);
        if (me != null) _yourRankText.Say("fishes/your_place", me.Place);
        // What follows is only for a race that is over: it settles whether a gift is due and saves
        // the final place and score, with -1 for both if the player isn't among the rows.
        if (isCurrent || Fishes._Participation is not { } mine) return;
        mine.OnEventOver();
        // One that was paid before has no gift to show, and its place must not count for the next race.
        _rewardButton.Node.Active = mine.unclaimedGfRewardId == _participatedGoldenFishesId;
        if (!_rewardButton.Node.Active) return;
        mine.SetMyPlace(me?.Place ?? -1);
        mine.SetMyScore(me?.Points ?? -1);
        GoldenFishesController.Save();
    }

    void ScrollToMe()
    {
        const float step = Fisher.Height + RowGap;
        float window = _leaderboardScroll.Viewport.Height;
        // With a gap of 10, the tenth row has its middle at 10 + 166 * 9 + 78 = 1582, and a window
        // of 1000 scrolls to 1082. If the player isn't in the list the index is -1, the result is
        // negative and the clamp shows the top.
        float middle = RowGap + step * _fishers.FindIndex(static fisher => fisher.IsMe) + Fisher.Height / 2;
        // Worked out from the row count, so the clamp below needn't wait for a layout pass. The
        // inner Max keeps its upper limit from going below 0 when the list is shorter than the
        // window, since Math.Clamp would throw.
        _participantsRoot.Height = RowGap + step * _fishers.Count;
        _participantsRoot.AnchoredPosition =
            new(0, Math.Clamp(middle - window / 2, 0, Math.Max(0, _participantsRoot.Height - window)));
    }

    void OnRewardBoxClick(Fisher fisher)
    {
        // A second click on the same gift closes its bubble; a click on another closes the
        // previous one first, so only one is open.
        if (fisher == _prevClickedFisher) fisher.ToggleRewards();
        else
        {
            _prevClickedFisher?.HideRewards();
            fisher.ShowRewards();
        }
        _prevClickedFisher = fisher;
    }

    async Task OnPlayClick()
    {
        if (!_acceptInput) return;
        if (_context is { playButtonAction: GfPlayButtonAction.GoBack })
        {
            HideAndDestroy();
            return;
        }
        // Blocks further clicks and going back until the level call has finished.
        _acceptInput = false;
        await LevelsHelper.PlayCurrentLevel();
        _acceptInput = true;
    }

    void OnRewardClick()
    {
        if (!_acceptInput) return;
        _acceptInput = false;
        GoldenFishRewardPopup.CreateAndShow()?.OnAfterHide += Back;
    }

    static void OnInfoClick() => Helpers.CreateInstance<BaseUI>(Footprint.GoldenFishesGuideUI)
        ?.Show(null, new GfGuideShowData { fromGoldenFishesLeaderboard = true });
}
