/*
 * Adds contest cheats to the debug panel; OnRegister calls AddDebugCheats to set up the buttons.
 * The upload buttons run UploadLooks, which enters made-up looks one after another. The star
 * buttons go through VoteToScore, which reads the score of the player's look and then votes the
 * difference to a drawn one. SetRandomPrize sends no request: it stores a participation and a
 * finished prize where the reward methods look first.
 */
using System.Collections;
using Purlpaws.EventSystem;

namespace Purlpaws;

public sealed partial class FashionWeekController
{
    const string DebugCategory = "Social";
    const int debugCatsUploadCount = 10, debug50CatsUploadCount = 50;

    /// <summary>
    /// The upload buttons share this handle, so a press does nothing while an upload runs.
    /// UploadLooks sets it back to null at its end.
    /// </summary>
    Routine? _debugUploading;

    static RandomSource Luck => RandomSource.Shared;

    void AddDebugCheats()
    {
        foreach (bool isDog in new[] { false, true })
        {
            foreach (int count in new[] { debugCatsUploadCount, debug50CatsUploadCount })
            {
                DebugPanel.AddDelegate($"Upload {count} random {(isDog ? "dogs" : "cats")}", DebugCategory,
                    button => _debugUploading ??= StartRoutine(UploadLooks(count, isDog, button)));
            }
        }
        Add("Get participant ID's", static () =>
            NativeSharingWrapper.ShareMsg(CatLookMemorizer.GetStrings(), "", null));
        Add("Reset announced FW", static () => Saved?.lastAnnouncedFwId = "");
        // By GetStarsFromScore, -11 to -5 gives 3 or 3.5 stars, -4 to 9 gives 4 or 4.5, and 10 to
        // 50 gives 5.
        Add("Set 3 stars", () => VoteToScore(-11, -4));
        Add("Set 4 stars", () => VoteToScore(-4, 10));
        Add("Set 5 stars", () => VoteToScore(10, 51));
        Add("Clear FW data", () =>
        {
            // Without this, a prize worked out earlier would still be found here before the score
            // is asked for.
            _rewardsCache.Clear();
            Participation?.Clear();
        });
        Add("Set random prize prev FW", () => SetRandomPrize().Forget());

        static void Add(string name, Action cheat) => DebugPanel.AddDelegate(name, DebugCategory, cheat);
    }

    IEnumerator UploadLooks(int count, bool isDog, DebugPanel.ButtonInfo button)
    {
        string title = button.Title;
        button.Interactable = false;
        if (ActiveFashionWeek is { } week)
        {
            for (int i = 1; i <= count; i++)
            {
                button.SetTitle($"Uploading.. {i}/{count}");
                var making = MakeUp(week.FashionConditions ?? [], null, isDog);
                yield return making;
                bool isAnswered = false;
                // Both callbacks end the wait below, so a look that the player gives up on is
                // skipped and the next one follows. While the error popup is open, the routine
                // waits too.
                Send(() => FashionWeekAPI.Participate(week.Id, making.Result.ToStringIgnoringFake()), _ =>
                {
                    Core.Get<ExternalEventBus>()?.FireFwSubmitEvent();
                    isAnswered = true;
                }, _ => isAnswered = true, skipErrors: false);
                while (!isAnswered) yield return null;
                yield return Wait.Seconds(0.3f);
            }
        }
        else
        {
            button.SetTitle("Error: No active FW");
            yield return Wait.Seconds(1);
        }
        button.Interactable = true;
        button.SetTitle(title);
        _debugUploading = null;
    }

    /// <param name="bound">The first score that is too high.</param>
    void VoteToScore(int lowest, int bound)
    {
        if (GetParticipatedLook() is not { Length: > 0 } look) return;
        if (ActiveFashionWeek is not { Id.Length: > 0 } week) return;
        Send(() => FashionWeekAPI.CatLookPosition(week.Id, look), stats =>
        {
            // With a score of 3 now and 12 drawn, the vote carries 9. A look without a result
            // counts as 0.
            int score = Luck.Range(lowest, bound), change = score - (stats.result?.Score ?? 0);
            Send(() => FashionWeekAPI.Vote(week.Id, new Dictionary<string, int> { [look] = change }), _ =>
            {
                Core.Get<ExternalEventBus>()?.FireVoteEvent();
                EngineLog.Info($"Voted for look {look}. Incremented score by {change} to {score}");
            }, null, skipErrors: false);
        }, null, skipErrors: false);
    }

    async Task SetRandomPrize()
    {
        // Takes the third reward condition; a week with fewer than three is left alone.
        if (PreviousFashionWeek is not { RewardConditions: [_, _, var condition, ..] } week) return;
        var look = await MakeUp(week.FashionConditions ?? [], null);
        string text = look.ToStringIgnoringFake();
        Saved?.fashionWeekParticipation = new(week.Id, text, hadRewardsBefore: false);
        _rewardsCache.TryAdd(week.Id, Collect(condition, new CatLookStats
        {
            CatLook = text,
            Voted = Luck.Range(0, 11),
            Score = Luck.Range(0, 11),
            Rank = Luck.Range(1, 6),
            RankOf = Luck.Range(1, 6),
        }));
    }
}
