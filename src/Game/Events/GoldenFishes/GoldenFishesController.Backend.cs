using Purlpaws.GoldenFishes;

namespace Purlpaws;

// The calls to the backend. One that fails is logged, and gives its empty result.
public sealed partial class GoldenFishesController
{
    /// <summary>The backend's status for a player who is not in the race.</summary>
    const long NotFound = 404;

    /// <param name="skipErrors">The player isn't told of a failure, nor asked to try again.</param>
    public void Send<T>(
        Func<Request<T>> requestCreator, Action<Request<T>>? onSuccess, Action<NetworkErrorType>? onFailure,
        bool skipErrors)
    {
        Core.Get<Client>()!.Send(requestCreator(), request => onSuccess.SafeInvoke(request), request =>
        {
            var error = request.ToNeworkErrorType();
            if (error == NetworkErrorType.Unknown) EngineLog.Error($"Response error: {request.error?.message}");
            if (skipErrors) onFailure.SafeInvoke(error);
            else
            {
                NetworkErrorPopup.CreateAndShow(error, () => onFailure.SafeInvoke(error),
                    () => Send(requestCreator, onSuccess, onFailure, skipErrors: false));
            }
        });
    }

    public async Task<LeaderboardData?> Participate(string id)
    {
        if (PlayerSave.Find()?.importantData is not { } important || !Core.Exists<Inventory>())
        {
            throw new InvalidOperationException(
                $"Registered Profile and Inventory needed to make participation. Participation to GF {id} failed.");
        }
        var pet = PetOfToday;
        var answered = await Ask("PostParticipation", () => GoldenFishesAPI.PostParticipation(
            id, important.currentLevel, LevelsHelper.IsUnlimitedLevels(), pet.CatSkinItemId, pet.CatName));
        if (answered != null) LogAnalyticsGfParticipateSuccess(id);
        return answered?.result;
    }

    public async Task<bool> PutScore(string id, LevelProgressRecord[] records) =>
        await AskInRace(id, "PutScore", () => GoldenFishesAPI.PutScore(id, records)) != null;

    public async Task<LeaderboardParticipant[]?> GetParticipants(string id) =>
        (await AskInRace(id, "Get Participants", () => GoldenFishesAPI.GetParticipants(id)))?.result?
            .Select(static row => row.IsMe ? row with { Cat = PetOfToday } : row).ToArray();

    public async Task<int> GetMyRank(string id) =>
        (await Ask("Get MyRank", () => GoldenFishesAPI.GetMyRank(id)))?.result ?? 0;

    /// <summary>The player's pet as it is now. The backend has the one that joined the race.</summary>
    static LeaderboardParticipantsCat PetOfToday
    {
        get
        {
            var look = new CatLook(PlayerSave.Character, Core.Get<Inventory>()!);
            return new() { CatSkinItemId = look.CatGuid ?? "", CatName = look.CatName ?? "" };
        }
    }

    /// <summary>
    /// Asks about a race that the player is in. A backend that doesn't know that, because the save has come to it from
    /// another one, lets the player join first.
    /// </summary>
    async Task<Request<T>?> AskInRace<T>(string id, string what, Func<Request<T>> requestCreator)
    {
        Request<T>? asked = null;
        if (await Ask(what, () => asked = requestCreator()) is { } answered) return answered;
        if (asked is not { responseCode: NotFound } || id != ActiveId || !await Join(id)) return null;
        return await Ask(what, requestCreator);
    }

    /// <summary>Sends a request and waits for its end; null if it has failed.</summary>
    async Task<Request<T>?> Ask<T>(string what, Func<Request<T>> requestCreator)
    {
        Request<T>? answered = null;
        bool hasFailed = false;
        Send(requestCreator, request => answered = request, error =>
        {
            hasFailed = true;
            EngineLog.Error($"{what} Error: {error}");
        }, skipErrors: true);
        await Tasks.Until(() => answered != null || hasFailed);
        return answered;
    }
}
