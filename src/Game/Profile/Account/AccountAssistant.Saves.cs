using System.Collections;
using System.Globalization;

namespace Purlpaws;

// The save's way to the backend and back. When that happens is for the SaveGameAssistant to say.
public sealed partial class AccountAssistant
{
    const float SecondsToFetch = 20, SecondsToNextFetchCheck = 0.1f;

    /// <summary>The last fetch reached the backend, but what that keeps of the save is missing or unreadable.</summary>
    public bool IsRemoteSaveDamaged { get; private set; }

    /// <summary>After a failed upload: whether it is certain that the backend didn't store it.</summary>
    public bool WasUploadRefused { get; private set; }

    /// <summary>Starts <see cref="PushData"/> and returns at once.</summary>
    public void PushUserData(PersistedData? data, Action? onSuccess, Action? onFail,
        PersistedDataFlags parts = PersistedDataFlags.All) => StartRoutine(PushData(data, onSuccess, onFail, parts));

    /// <summary>Sends the save as it is now. The backend refuses if another device has been faster.</summary>
    /// <param name="parts">The others stay as the backend has them.</param>
    public IEnumerator PushData(PersistedData? data, Action? onSuccess, Action? onFail,
        PersistedDataFlags parts = PersistedDataFlags.All)
    {
        WasUploadRefused = true;
        if (data == null) GameLogger.Backend.Warn("PushUserDataCor -> PersistedData is NULL!!");
        if (data == null || Status == Statuses.ProtocolVersionMismatchError)
        {
            onFail?.Invoke();
            yield break;
        }
        if (TovariToken == "" || VersionCollection is not { } versions)
        {
            GameLogger.Backend.Info(
                "User is not logged in yet. Or trying to push user data before versions update. Need user update");
            onFail?.Invoke();
            TryUpdateCurrentUser();
            yield break;
        }

        GameLogger.Backend.Info("Prepare to Push user data with versions {0}", versions);
        var building = BuildUpload(data, parts, versions);
        yield return Wait.For(() => building.IsCompleted);
        if (building.Exception?.GetBaseException() is { } error)
        {
            GameLogger.Backend.Error("The save cannot be packed for the backend: {0}", error.Message);
            onFail?.Invoke();
            yield break;
        }

        yield return Run(building.Result, pushed =>
        {
            GameLogger.Backend.Info("Push User Data request complete{0}", pushed.result);
            if (pushed.result != null) VersionCollection?.PatchWithResponse(pushed.result, DeviceId);
            onSuccess?.Invoke();
        }, failed =>
        {
            OnPushFailed(failed);
            onFail?.Invoke();
        }, ServerApi.PushRequestTimeout);
    }

    /// <summary>
    /// Hands over the save that the backend has, or null if it could not be had whole. The head versions change only
    /// with a whole one: an upload must not build on what nobody has seen.
    /// </summary>
    public IEnumerator FetchUserDataCor(Action<PersistedData?> onLoad)
    {
        IsRemoteSaveDamaged = false;
        double deadline = Time.Real + SecondsToFetch;
        var fetched = new PersistedData();
        var versions = new Dictionary<Type, int>();
        string? failure = null;
        int loaded = 0;
        Routine[] fetches =
        [
            Fetch<ImportantData>(ESaveCaterogy.Important, part => fetched.importantData = part),
            Fetch<CharacterData>(ESaveCaterogy.Character, part => fetched.characterData = part),
            Fetch<MapProgressData>(ESaveCaterogy.MapProgress, part => fetched.mapProgressData = part),
            Fetch<QuestProgressData>(ESaveCaterogy.Quest, part => fetched.questProgressData = part),
        ];
        while (versions.Count < fetches.Length && failure == null)
        {
            if (Time.Real >= deadline) failure = $"no answer in {SecondsToFetch} seconds";
            else yield return Wait.RealSeconds(SecondsToNextFetchCheck);
        }
        foreach (var fetch in fetches) fetch.Stop();

        if (loaded < fetches.Length)
        {
            IsRemoteSaveDamaged |= failure == null;
            GameLogger.Backend.Warn(
                failure == null ? "Failed fetching data Some data was not loaded: " : "Failed fetching data : {0}",
                failure);
            onLoad(null);
            yield break;
        }
        foreach (var (part, version) in versions) TakeVersion(part, version);
        // The copy has no nulls in its lists, whatever the texts say.
        var whole = Snapshot.Of(fetched);
        whole.Validate();
        onLoad(whole);

        Routine Fetch<T>(ESaveCaterogy category, Action<T> keep) where T : BaseSaveData<T> => StartRoutine(
            FetchPart<T>(category, (part, version) =>
            {
                versions[typeof(T)] = version;
                if (part is not { isLoaded: true }) return;
                keep(part);
                loaded++;
            }, message => failure = message));
    }

    /// <summary>Fetches one part and takes over its version; the part is null if the backend's is empty.</summary>
    public void FetchAndFillGenericData<T>(ESaveCaterogy category, Action<T?> onFetch, Action<string>? onFail = null)
        where T : BaseSaveData<T> =>
        StartRoutine(FetchPart<T>(category, (part, version) =>
        {
            TakeVersion(typeof(T), version);
            onFetch(part);
        }, onFail));

    /// <summary>Writing and packing a grown save takes longer than a frame may.</summary>
    Task<Request<PatchResponseMessage>> BuildUpload(
        PersistedData data, PersistedDataFlags parts, HeadVersionCollection versions)
    {
        var (backend, token) = (BackendHelper.GetTovariURL(), TovariToken);
        var (snapshot, known) = (Snapshot.Of(data), new HeadVersionCollection(versions.ToVersionPair()));
        return Tasks.InBackground(() => BackendHelper.PatchUserDataRequest(backend, token,
            PatchDataMessage.Of(snapshot, parts, known.GetHeadVersion)));
    }

    void OnPushFailed(Request<PatchResponseMessage> request)
    {
        GameLogger.Backend.Warn("Push User Data request failed: Code {0}\nmessage:\n{1}",
            request.responseCode, Explain(request));
        WasUploadRefused = request.responseCode is >= 400 and < 500;
        if (request.responseCode is not (401 or 409)) return;

        GameLogger.Backend.Info("Push User Data request failed: {0}",
            request.responseCode == 401 ? "user not authorized" : "Conflict version. Reset");
        // Learns what the backend has now, which also starts a synchronisation.
        TryUpdateCurrentUser();
    }

    IEnumerator FetchPart<T>(ESaveCaterogy category, Action<T?, int> onFetch, Action<string>? onFail)
        where T : BaseSaveData<T> =>
        Run(BackendHelper.GetGenericUserDataRequest<T>(TovariToken, category, version: 0),
            answered => onFetch(answered.result, ReadVersion(answered.responseHeaders.GetValueOrDefault("ETag"))),
            failed =>
            {
                string part = typeof(T).Name;
                GameLogger.Backend.Info(failed.responseCode switch
                {
                    401 => $"Fetch {part} request failed: Unauthorized",
                    404 => $"Fetch {part} request failed: Not found ",
                    long code => $"Fetch {part} request failed: Code {code}\nmessage:\n{Explain(failed)}",
                });
                IsRemoteSaveDamaged |= failed.responseCode == 404 || failed.error!.type == RequestErrorType.Parser;
                onFail?.Invoke($"{failed.error!.type} : {failed.error.message}");
            });

    /// <summary>The number may stand in quotes, also with a prefix before them. 0 if there is none.</summary>
    static int ReadVersion(string? etag)
    {
        string? number = etag?.Split('"') is [_, var quoted, _] ? quoted : etag;
        if (int.TryParse(number, CultureInfo.InvariantCulture, out int version)) return version;
        if (etag == null) GameLogger.Backend.Warn("Can't get ETag header!");
        else GameLogger.Backend.Error("Can't parse head version! {0}", etag);
        return 0;
    }

    void TakeVersion(Type part, int version)
    {
        VersionCollection ??= new HeadVersionCollection();
        GameLogger.Backend.Info("Fetch {0} complete. Version {1} Collection {2}",
            part.Name, version, VersionCollection.GetHeadVersion(part));
        VersionCollection.SetHeadVersion(part, version);
    }

    /// <summary>The server's own word on a refusal; else what went wrong on the way.</summary>
    static string Explain(IRequest failed) =>
        failed.responseCode >= 400 ? Excerpt(failed.downloadHadlerMessage) : $"{failed.error}";
}
