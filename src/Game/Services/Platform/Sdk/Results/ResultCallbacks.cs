/*
 * Turns the platform's asynchronous answers into completed tasks. The caller creates a
 * TaskCompletionSource, passes it to a callback object, gives that object to a Java method and
 * returns the task, as AndroidProfilesApi does for the language reset. When Java calls onResult,
 * AndroidAnswer runs the conversion and settles the task. AndroidResultCallback supplies
 * toOrvantaResult as that conversion, so the classes below it only fix a data type and a parser.
 * An error reported by the platform completes the task normally with Error set; only an exception
 * during conversion makes the task fail.
 */
using Purlpaws.Native;
using static Orvanta.AndroidBlobStoreParsers;
using static Orvanta.AndroidJavaConverter;

namespace Orvanta;

/// <summary>The proxy through which the platform answers one asynchronous call, on a thread of its own.</summary>
public abstract class AndroidAnswer<TResult> : NativeObject
{
    /// <summary>
    /// The name onResult is what Java calls, so it must match the platform's callback interface.
    /// </summary>
    protected AndroidAnswer(TaskCompletionSource<TResult> tcs, Func<INativeObject, TResult> convert) =>
        Offer("onResult", (INativeObject result) =>
        {
            try
            {
                // TrySetResult ignores a second answer, where SetResult would throw. Code awaiting
                // the task may continue inside this call, on the platform's thread, unless it
                // captured a context or the source was created to run continuations
                // asynchronously.
                tcs.TrySetResult(convert(result));
            }
            catch (Exception error)
            {
                // Thrown at the platform, it would leave whoever asked waiting for ever.
                tcs.TrySetException(error);
            }
        });
}

/// <summary>An answer with data; each kind of call has its class and its parser.</summary>
public abstract class AndroidResultCallback<T>(TaskCompletionSource<OrvantaResult<T>> tcs, DataParser<T> parser)
    : AndroidAnswer<OrvantaResult<T>>(tcs, result => toOrvantaResult(result, parser));

/// <summary>
/// This call has no data, so only the error field is read; success is a result whose Error is null.
/// </summary>
public sealed class AndroidResolveConflictCallback(TaskCompletionSource<OrvantaResult> tcs)
    : AndroidAnswer<OrvantaResult>(tcs, toUntypedOrvantaResult);

public sealed class AndroidLanguageCallback(TaskCompletionSource<OrvantaResult<string>> tcs)
    : AndroidResultCallback<string>(tcs, NativeReading.AsText);

/// <summary>
/// Failures come at two levels: Error on the whole answer, or an error in one player's
/// ProfileResult while the answer itself succeeds.
/// </summary>
public sealed class AndroidGetProfilesCallback(
    TaskCompletionSource<OrvantaResult<Dictionary<string, ProfileResult>>> tcs)
    : AndroidResultCallback<Dictionary<string, ProfileResult>>(tcs, ToProfilesResult);

public sealed class AndroidGetFriendsCallback(TaskCompletionSource<OrvantaResult<List<Profile>>> tcs)
    : AndroidResultCallback<List<Profile>>(tcs, ToFriendsResult);

/// <summary>
/// The types equal those of the friends callback; only the parser differs, and with it the label in
/// the log.
/// </summary>
public sealed class AndroidGetBlocksCallback(TaskCompletionSource<OrvantaResult<List<Profile>>> tcs)
    : AndroidResultCallback<List<Profile>>(tcs, ToBlocksResult);

public sealed class AndroidGetPresenceInfoCallback(
    TaskCompletionSource<OrvantaResult<Dictionary<string, PresenceInfoResult>>> tcs)
    : AndroidResultCallback<Dictionary<string, PresenceInfoResult>>(tcs, ToPresenceInfoResult);

public sealed class AndroidRemoveFriendCallback(TaskCompletionSource<OrvantaResult<string>> tcs)
    : AndroidResultCallback<string>(tcs, ToRemoveFriendResult);

public sealed class AndroidSubmitStatCallback(TaskCompletionSource<OrvantaResult<SubmitStatRecordResult>> tcs)
    : AndroidResultCallback<SubmitStatRecordResult>(tcs, ToSubmitStatResult);

public sealed class AndroidGetAggregatedStatCallback(TaskCompletionSource<OrvantaResult<AggregatedStat>> tcs)
    : AndroidResultCallback<AggregatedStat>(tcs, ToAggregatedStat);

public sealed class AndroidLeaderboardEntriesCallback(TaskCompletionSource<OrvantaResult<LeaderboardEntryPage>> tcs)
    : AndroidResultCallback<LeaderboardEntryPage>(tcs, ToLeaderboardEntriesResult);

public sealed class AndroidLeaderboardEntryCallback(TaskCompletionSource<OrvantaResult<LeaderboardEntry>> tcs)
    : AndroidResultCallback<LeaderboardEntry>(tcs, ToLeaderboardEntry);

public sealed class AndroidLeaderboardInfoCallback(TaskCompletionSource<OrvantaResult<LeaderboardInfo>> tcs)
    : AndroidResultCallback<LeaderboardInfo>(tcs, ToLeaderboardInfo);

public sealed class AndroidGetAchievementsCallback(TaskCompletionSource<OrvantaResult<List<Achievement>>> tcs)
    : AndroidResultCallback<List<Achievement>>(tcs, ToAchievementsResult);

/// <summary>
/// Uses the parser that the achievements list applies to each element; here null data gives a
/// success with null Data.
/// </summary>
public sealed class AndroidUnlockAchievementCallback(TaskCompletionSource<OrvantaResult<Achievement>> tcs)
    : AndroidResultCallback<Achievement>(tcs, ToAchievementEntry);

/// <summary>
/// Only the exact text "true" counts, so "True" or a null text gives false rather than an error.
/// </summary>
public sealed class AndroidShouldEnablePlayerAttributionCallback(TaskCompletionSource<OrvantaResult<bool>> tcs)
    : AndroidResultCallback<bool>(tcs, static data => data.AsText() == "true");

public sealed class AndroidCreateDeepLinkCallback(TaskCompletionSource<OrvantaResult<Uri>> tcs)
    : AndroidResultCallback<Uri>(tcs, ToDeepLink);

public sealed class AndroidGetDeepLinkContextCallback(TaskCompletionSource<OrvantaResult<DeepLinkContext>> tcs)
    : AndroidResultCallback<DeepLinkContext>(tcs, ToDeepLinkContext);

/// <summary>
/// A null text becomes an empty string, so a successful answer has non-null Data.
/// </summary>
public sealed class AndroidGetExperimentationGameConfigCallback(TaskCompletionSource<OrvantaResult<string>> tcs)
    : AndroidResultCallback<string>(tcs, static data => data.AsText() ?? "");

/// <summary>
/// The blob callbacks take their parsers from AndroidBlobStoreParsers, but the error check in
/// toOrvantaResult still comes first.
/// </summary>
public sealed class AndroidReadBlobCallback(TaskCompletionSource<OrvantaResult<ReadPlayerBlobResult>> tcs)
    : AndroidResultCallback<ReadPlayerBlobResult>(tcs, ParseReadResult);

public sealed class AndroidWriteBlobCallback(TaskCompletionSource<OrvantaResult<WritePlayerBlobResult>> tcs)
    : AndroidResultCallback<WritePlayerBlobResult>(tcs, ParseWriteResult);

public sealed class AndroidDeleteBlobCallback(TaskCompletionSource<OrvantaResult<DeletePlayerBlobResult>> tcs)
    : AndroidResultCallback<DeletePlayerBlobResult>(tcs, ParseDeleteResult);

public sealed class AndroidGetBlobsCallback(TaskCompletionSource<OrvantaResult<List<string>>> tcs)
    : AndroidResultCallback<List<string>>(tcs, ParseSlotIds);
