using System.Text.Json;

namespace Purlpaws;

/// <summary>A bundle and where it came from.</summary>
public readonly record struct AssetBundleDownloadInfo(string url, AssetBundle assetBundle);

// The requests for the lists of downloadable content.
public sealed partial class ServerApi
{
    public static Request<ContentMap> FetchContentMap() =>
        Request<ContentMap>.Get(ContentMapUrl).SetMaxTime(RequestTimeout).SetTextParser(ReadContentMap);

    /// <summary>The names of the maps that the host has; none if its answer cannot be read.</summary>
    public static Request<List<string>> FetchContentMapList() =>
        Request<List<string>>.Get(ContentMapListUrl).SetMaxTime(RequestTimeout).SetTextParser(ReadContentMapList);

    /// <summary>Gives each entry of a fetched map the address of its file.</summary>
    public static void FixContentMapURLs(Request<ContentMap> request)
    {
        foreach (var (domain, files) in request.result?.content ?? [])
        {
            foreach (var entry in files.content)
                entry.url = FormatCDN("{0}/{1}/{2}", domain.ToString().ToLowerInvariant(), files.version, entry.file);
        }
    }

    /// <summary>A map of the old format is its content alone. Throws if the text is neither.</summary>
    static ContentMap ReadContentMap(string json)
    {
        ContentMap map;
        try
        {
            map = DotNetJsonParser.Deserialize<ContentMap>(json) is { formatVersion.Length: > 0 } current
                ? current : throw new JsonException("Old content map format");
        }
        catch (JsonException error)
        {
            GameLogger.Backend.Error("Could not deserialize content map with exception: {0}", error.Message);
            map = new ContentMap
            {
                content = DotNetJsonParser.Deserialize<Dictionary<Domain, DomainContentMap>>(json)
                    ?? throw new JsonException("The content map is empty"),
            };
        }
        // The copy has no nulls in its lists, whatever the text says.
        return Snapshot.Of(map);
    }

    static List<string> ReadContentMapList(string json)
    {
        try
        {
            return [.. BackendHelper.ReadArray<string>(json)];
        }
        catch (JsonException error)
        {
            GameLogger.Backend.Error("Could not deserialize content map list with exception: {0}", error.Message);
            return [];
        }
    }
}
