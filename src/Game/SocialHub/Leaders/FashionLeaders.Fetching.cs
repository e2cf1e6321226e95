/*
 * Fetches the leaders' looks for the screen and keeps count of what is still to come.
 * RequestParticipantsCount gets the number of looks, while FetchFirstPage waits for it and then
 * calls DownloadCats. From there RequestPage asks for a random page, and its OnPage appends the
 * looks and has UpdateCurrentCat show the next one. _downloading spans that whole path, retries
 * included, and blocks turning and going back meanwhile. ForgetRequests resets the state when the
 * screen is left.
 */
using System.Collections;

namespace Purlpaws;

// How the looks come: first their number, then pages in random order. Until the first look has come, an empty page is
// followed by another try after a while.
public sealed partial class FashionLeaders
{
    const float loadRetryDelay = 5;

    /// <summary>The pages that are done with, also those of which nothing could be shown.</summary>
    readonly HashSet<int> fetchedPages = new();

    /// <summary>
    /// Holds each look that the filter has dropped. Its growth during a request tells an empty page
    /// from one whose looks were all dropped.
    /// </summary>
    readonly HashSet<string> skippedLooks = new();

    readonly ScreenVisit visit = new();

    int _participantsCount, _tensParticipants;
    bool _downloading, _loadingParticipants;
    Predicate<string>? _filterLeadersPredicate;
    Routine? _retryRoutine, _participantsWaitingRoutine;
    Tween? _participantsRetryTween;

    /// <summary>
    /// The right side shrinks as the filter drops looks, and is set to the list's own length after
    /// the last page.
    /// </summary>
    bool HasAll => _downloadedLeaders.Count >= _participantsCount;

    void RequestParticipantsCount()
    {
        _loadingParticipants = true;
        _fw?.GetParticipantsCount(visit.WhileHere<int>(OnParticipantsCount), visit.WhileHere(ExitFromScreen));
    }

    void OnParticipantsCount(int count)
    {
        // A negative count means failure. _loadingParticipants stays true until the retry
        // succeeds, so FetchFirstPage goes on waiting.
        if (count < 0)
        {
            EngineLog.Error("Participants loading error. Retrying");
            _participantsRetryTween = Tweens.After(loadRetryDelay, RequestParticipantsCount, Clock.Unscaled);
            return;
        }
        (_loadingParticipants, _participantsRetryTween) = (false, null);
        _participantsCount = Math.Min(count, MaxParticipants);
        // Rounds up, so that a page that is only partly full counts too: 23 looks make (23 + 9) /
        // 10 = 3 pages, and 0 looks make none.
        _tensParticipants = (_participantsCount + PageSize - 1) / PageSize;
    }

    IEnumerator FetchFirstPage()
    {
        yield return Wait.While(() => _loadingParticipants);
        _participantsWaitingRoutine = null;
        DownloadCats();
    }

    /// <summary>Drops the looks that the player has replaced since, of which the backend still knows.</summary>
    Predicate<string> CreateFilter()
    {
        var mine = PlayerSave.Find()?.importantData.fashionWeekParticipation;
        string? previousWeek = _fw?.PreviousFashionWeek?.Id;
        if (string.IsNullOrEmpty(previousWeek) || mine?.FashionWeekId != previousWeek
            || mine.ParticipatedInLastWeek is not { Length: > 1 } looks) return static _ => true;

        // The last entry is the current look. It may also stand earlier in the list: with a, b, a
        // only b is dropped, because the filter compares with the current look first.
        string current = looks[^1];
        var replaced = looks.SkipLast(1).ToHashSet();
        return look =>
        {
            if (look == current || !replaced.Contains(look)) return true;
            // Add is true only the first time, so a look that comes again does not lower the count
            // twice.
            if (skippedLooks.Add(look)) _participantsCount--;
            return false;
        };
    }

    int GetTenOffset()
    {
        // With 3 pages of which page 1 is done, this picks 0 or 2. If none is left, or the count
        // was 0, page 0 is asked for.
        int[] pages = [.. Enumerable.Range(0, _tensParticipants).Except(fetchedPages)];
        return pages.Length == 0 ? 0 : pages[RandomSource.Shared.Range(0, pages.Length)];
    }

    void DownloadCats()
    {
        if (_downloading) return;
        _downloading = true;
        _ui?.RemoveLeader(forNext: true);
        RequestPage();
    }

    void RequestPage()
    {
        _ui?.ShowLoading();
        int page = GetTenOffset(), skippedBefore = skippedLooks.Count;
        _fw?.GetLeaders(
            visit.WhileHere<List<(CatLook Look, int TenOffset, float Stars)>?>(leaders => OnPage(leaders ?? [])),
            _filterLeadersPredicate, page, visit.WhileHere<NetworkErrorType>(_ => ExitFromScreen()));

        void OnPage(List<(CatLook Look, int TenOffset, float Stars)> leaders)
        {
            bool isUseless = leaders.Count == 0 && skippedLooks.Count == skippedBefore;
            if (isUseless && _downloadedLeaders.Count == 0)
            {
                _retryRoutine?.Stop();
                _retryRoutine = StartRoutine(Retry());
                return;
            }
            fetchedPages.Add(page);
            bool isLast = fetchedPages.Count >= _tensParticipants;
            if (leaders.Count == 0 && !isLast)
            {
                // _downloading is still true here, so this goes straight to another page, and the
                // player sees one unbroken load.
                RequestPage();
                return;
            }
            Append(leaders);
            _downloading = false;
            // There may be fewer looks than the backend has counted.
            if (isLast) _participantsCount = _downloadedLeaders.Count;
            if (leaders.Count == 0)
            {
                // Nothing new has come: the last leader comes back.
                _selectedLeader = _selectedLeader?.Previous;
            }
            // Without a selection this shows the first leader. Otherwise it moves one on from the
            // selected leader, which is the first of the looks just appended.
            UpdateCurrentCat(isNext: true, () =>
            {
                _ui?.HideLoading();
                if (_selectedLeader?.Next == null && HasAll) _ui?.HideNextButton();
            });
        }
    }

    void Append(List<(CatLook Look, int TenOffset, float Stars)> leaders)
    {
        // Shuffles within the page as well. Index runs on across pages: after 10 looks the next
        // one gets 11.
        foreach (var (look, page, stars) in leaders.OrderBy(static _ => RandomSource.Shared.Next()))
            _downloadedLeaders.AddLast(new LeaderLook(_downloadedLeaders.Count + 1, page, look, stars));
    }

    IEnumerator Retry()
    {
        yield return Wait.Seconds(loadRetryDelay);
        _retryRoutine = null;
        // Calls RequestPage and not DownloadCats, which would return at once because _downloading
        // is still set.
        RequestPage();
    }

    void ForgetRequests()
    {
        fetchedPages.Clear();
        skippedLooks.Clear();
        (_downloading, _loadingParticipants, _tensParticipants) = (false, false, 0);
        _participantsRetryTween?.Kill();
        _retryRoutine?.Stop();
        _participantsWaitingRoutine?.Stop();
        (_participantsRetryTween, _retryRoutine, _participantsWaitingRoutine) = (null, null, null);
    }
}
