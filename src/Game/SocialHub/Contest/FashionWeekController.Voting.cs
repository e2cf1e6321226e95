/*
 * Runs the voting rounds. GetContestants fetches the looks, and ReadContestants turns them into a
 * full set without doubles, in which made-up looks fill the gaps. SubmitVoteResults sends the
 * score changes, and IncVotesCount books a round in the save. VotesToday reads that booking back,
 * and GetVoteReward lowers the reward by it.
 */
using Purlpaws.EventSystem;
using Purlpaws.SaveData;

namespace Purlpaws;

// Voting rounds: whom the player sees, what becomes of the votes, and what they pay.
public sealed partial class FashionWeekController
{
    public const int VoteMaxReward = 100, VoteDecPerVote = 20;
    /// <summary>
    /// Both the number asked for and the number that must come back; any other count fails the
    /// round.
    /// </summary>
    const int Contestants = 9;

    /// <summary>
    /// A booking from another week or an earlier day counts as 0, so nothing has to reset it at
    /// midnight or at the start of a week.
    /// </summary>
    int VotesToday => Participation?.votingInfo is { } votes && votes.fashionWeekId == ActiveFashionWeek?.Id
        && votes.lastVoteTime >= FashionWeekParticipation.DayStart(UnbiasedTime.Now) ? votes.customVotesCount : 0;

    public void GetContestants(Action<CatLook[]>? onSuccess, Action<NetworkErrorType>? onFail)
    {
        if (ActiveFashionWeek is not { } week)
        {
            onFail?.Invoke(NetworkErrorType.Unknown);
            return;
        }
        Send(() => FashionWeekAPI.GetContestants(week.Id, Contestants), request => Answer(request.result).Forget(),
            _ => onFail?.Invoke(NetworkErrorType.Server), skipErrors: false);

        async Task Answer(string[]? texts)
        {
            CatLook[]? looks = null;
            try
            {
                looks = await ReadContestants(week, texts);
            }
            finally
            {
                // looks stays null if reading throws or the number of looks is wrong; both end in
                // onFail, so the caller hears back either way.
                if (looks != null) onSuccess?.Invoke(looks);
                else onFail?.Invoke(NetworkErrorType.Server);
            }
        }
    }

    public void SubmitVoteResults(
        (CatLook? Look, int ScoreDelta)[] looksAndScoreDelta, Action? onSuccess, Action<NetworkErrorType>? onFail)
    {
        if (ActiveFashionWeek is not { } week)
        {
            onFail?.Invoke(NetworkErrorType.Unknown);
            return;
        }
        var votes = new Dictionary<string, int>();
        // Empty places and fake looks get no vote. If two looks give the same text, the later
        // change replaces the earlier one instead of throwing.
        foreach (var (look, delta) in looksAndScoreDelta)
            if (look is { IsFake: false }) votes[look.ToStringIgnoringFake()] = delta;
        Send(() => FashionWeekAPI.Vote(week.Id, votes), _ =>
        {
            Core.Get<ExternalEventBus>()?.FireVoteEvent();
            onSuccess?.Invoke();
        }, _ => onFail?.Invoke(NetworkErrorType.Server), skipErrors: false);
    }

    /// <summary>
    /// The first round of a day brings 100, the second 100 - 20 * 1 = 80, the third 60.
    /// </summary>
    public WeekRewardEntity? GetVoteReward() => ActiveFashionWeek == null ? null : new()
    {
        ItemId = Weeks?.VotingRewardItemId,
        Quantity = VoteMaxReward - VoteDecPerVote * VotesToday,
    };

    /// <summary>
    /// Lowers what GetVoteReward returns from now on, so the order of the two calls decides which
    /// amount a round gets.
    /// </summary>
    public void IncVotesCount()
    {
        if (Saved is not { } saved) return;
        // Read before votingInfo is replaced, since VotesToday is worked out from it.
        int votes = VotesToday + 1;
        (saved.fashionWeekParticipation ??= new()).votingInfo = new()
        {
            fashionWeekId = ActiveFashionWeek?.Id,
            customVotesCount = votes,
            lastVoteTime = UnbiasedTime.Now,
        };
        Save();
    }

    /// <summary>Reads the nine looks of a voting; null if the backend has sent too few or too many.</summary>
    static async Task<CatLook[]?> ReadContestants(IFashionWeekData week, string[]? texts)
    {
        var conditions = week.FashionConditions ?? [];
        var looks = new List<CatLook>();
        int shown = 0;
        // If the backend sends no list, nine empty texts take its place and each look is made up.
        foreach (string? text in texts ?? new string?[Contestants])
        {
            // Players don't vote for their own look: another takes its place.
            bool isMine = text != null && Participation?.WasParticipated(week.Id, text) == true;
            if (text == null || isMine) looks.Add(await MakeUp(conditions, text));
            else
            {
                looks.Add(await ReadContestant(text, conditions));
                LogLook("", looks[^1], ++shown);
            }
        }
        if (looks.Count != Contestants) return null;

        // Compares each look with those before it and makes a new one until it differs from them
        // all. The earlier looks no longer change, so one pass leaves no doubles. The text is
        // taken before the loop, so each try starts from the look that was replaced, and a dog is
        // replaced by a dog.
        for (int i = 0; i < Contestants; i++)
        {
            string? text = looks[i].ToString();
            while (looks.Take(i).Any(looks[i].EqualsIgnoreNames))
                looks[i] = await MakeUp(conditions, text, GuidHelper.IsDog(looks[i].CatGuid));
        }
        return [.. looks];
    }

    static async Task<CatLook> ReadContestant(string text, IReadOnlyList<FwCondition> conditions)
    {
        var look = CatLook.ParseFrom(text);
        // A fake look is replaced by one of the same species; the others are checked and replaced
        // only if they are invalid.
        return look.IsFake ? await MakeUp(conditions, text, GuidHelper.IsDog(look.CatGuid))
            : await ValidateCatLook(look, conditions);
    }

    /// <summary>The look, or one that can be shown in its place.</summary>
    static async Task<CatLook> ValidateCatLook(CatLook look, IReadOnlyList<FwCondition> conditions)
    {
        // An invalid look is logged and replaced by one made for the week's conditions that keeps
        // its user id and pet name.
        if (look.Validate()) return look;
        EngineLog.Error($"CatLook {look} is invalid");
        return (await CatLookMaker.Create(look.UserId ?? "", look.CatName ?? "", conditions, realCat: "", default))!;
    }

    // Never null: the maker tries several times, and returns its last look if none fits.
    static async Task<CatLook> MakeUp(IReadOnlyList<FwCondition> conditions, string? realCat, bool isDog = false) =>
        (await CatLookMaker.Create(conditions, realCat, default, isDog))!;

    static void LogLook(string role, CatLook look, int number) => DebugPanel.Log(
        $"{role}{(GuidHelper.IsDog(look.CatGuid) ? "Dog" : "Cat")} {number} ({look.CatName})", "Session", look.UserId);
}
