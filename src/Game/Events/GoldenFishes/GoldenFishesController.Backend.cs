using Purlpaws.GoldenFishes;

namespace Purlpaws;

// The calls to the backend. One that fails is logged, and gives its empty result.
public sealed partial class GoldenFishesController
{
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
        if (PlayerSave.Find() is not { } saved || !Core.Exists<Inventory>())
        {
            throw new InvalidOperationException(
                $"Registered Profile and Inventory needed to make participation. Participation to GF {id} failed.");
        }
        string pet = saved.characterData.currentCatGUID ?? "";
        var answered = await Ask("PostParticipation", () => GoldenFishesAPI.PostParticipation(
            id, saved.importantData.currentLevel, LevelsHelper.IsUnlimitedLevels(), pet, NameOf(pet)));
        if (answered != null) LogAnalyticsGfParticipateSuccess(id);
        return answered?.result;
    }

    public async Task<bool> PutScore(string id, LevelProgressRecord[] records) =>
        await Ask("PutScore", () => GoldenFishesAPI.PutScore(id, records)) != null;

    public async Task<LeaderboardParticipant[]?> GetParticipants(string id) =>
        (await Ask("Get Participants", () => GoldenFishesAPI.GetParticipants(id)))?.result?
            .Select(static row => row.IsMe ? WithNameOfToday(row) : row).ToArray();

    public async Task<int> GetMyRank(string id) =>
        (await Ask("Get MyRank", () => GoldenFishesAPI.GetMyRank(id)))?.result ?? 0;

    /// <summary>The backend has the name that the pet had when it joined.</summary>
    static LeaderboardParticipant WithNameOfToday(LeaderboardParticipant mine) =>
        mine with { Cat = new() { CatSkinItemId = mine.Cat.CatSkinItemId, CatName = NameOf(mine.Cat.CatSkinItemId) } };

    static string NameOf(string pet) =>
        Core.Get<Inventory>()?.Cats.Find(cat => cat.item?.guid == pet)?.GetCustomData(Character.NameKey) ?? "";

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
