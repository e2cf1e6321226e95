using System.Text.Json;

namespace Purlpaws;

/// <summary>Where the backend is, and what all requests to it share.</summary>
public static partial class BackendHelper
{
    /// <summary>The backend's address, ending in "/".</summary>
    public static string GetTovariURL() =>
        ServerApi.FormatURL(ServerApi.TovariUri, PurlpawsEnvironment.envType) is { Length: > 0 } address
            ? address : LocalBackend.Scheme;

    public static string GetShareUrl() => ServerApi.ShareUrl.value;

    /// <summary>Adds the access token of the player in whose name the request is made.</summary>
    public static Request<T> WithToken<T>(this Request<T> request, string token) =>
        request.SetRequestHeader("authorization", "Bearer " + token).SetHTTPContinue(false);

    /// <summary>
    /// Reads a JSON array; an empty one for an empty text. Throws unless the text is an array without nulls.
    /// </summary>
    internal static T[] ReadArray<T>(string json) where T : class
    {
        var array = DotNetJsonParser.PolyDeserialize<T[]>(json) ?? [];
        return array.Contains(null) ? throw new JsonException($"A list of {typeof(T).Name} holds a null") : array;
    }
}
