/*
 * Converts the native objects that the cloud slots answer with into result records. Read, write
 * and delete answers all look for a conflict through ConflictOf, and ParseBlobContainer reads both
 * a plain slot and either side of a conflict. Contents are logged along the way, cut to a short
 * excerpt.
 */
using Purlpaws.Native;

namespace Orvanta;

/// <summary>Reads the answers of the platform's cloud slots.</summary>
public static class AndroidBlobStoreParsers
{
    const int LoggedCharacters = 100;

    public static ReadPlayerBlobResult ParseReadResult(INativeObject? data)
    {
        var conflict = ConflictOf(data);
        var container = ParseBlobContainer(data?.Get<INativeObject?>("blobContainer"), "blob_container");
        // A conflict wins over a container, so the result holds just one of them. With neither, as
        // for null data, a FormatException is thrown.
        if (conflict != null) return new ReadPlayerBlobResult(null, conflict);
        return new ReadPlayerBlobResult(container ?? throw new FormatException("Failed to parse ReadslotResult"), null);
    }

    public static WritePlayerBlobResult ParseWriteResult(INativeObject? data) => new(ConflictOf(data));

    public static DeletePlayerBlobResult ParseDeleteResult(INativeObject? data) => new(ConflictOf(data));

    public static List<string> ParseSlotIds(INativeObject? list)
    {
        var ids = list.Elements<string>().ToList();
        OvLog.Log("slotIds: " + string.Concat(ids.Select(static id => id + ", ")));
        return ids;
    }

    /// <summary>
    /// Null data gives null, but data without base64 text gives a container whose Blob is null.
    /// Malformed base64 throws a FormatException.
    /// </summary>
    public static BlobContainer? ParseBlobContainer(INativeObject? data, string tag)
    {
        string? base64 = data?.Get<string?>("base64String");
        var container = data == null ? null : new BlobContainer(
            base64 == null ? null : Convert.FromBase64String(base64), data.Get<string?>("serverSyncTimestamp"));
        OvLog.Log(string.IsNullOrEmpty(base64) ? $"{tag}   : " : $"\n {tag}: {Excerpt(base64)}");
        return container;
    }

    public static Conflict? ParseConflict(INativeObject? data)
    {
        if (data == null) return null;
        var conflict = new Conflict(
            ParseBlobContainer(data.Get<INativeObject?>("local"), "local_data"),
            ParseBlobContainer(data.Get<INativeObject?>("remote"), "remote_data"));
        LogSide("Local", conflict.Local);
        LogSide("Remote", conflict.Remote);
        return conflict;
    }

    static Conflict? ConflictOf(INativeObject? data) => ParseConflict(data?.Get<INativeObject?>("conflict"));

    /// <summary>
    /// The bytes are logged as hex pairs with dashes, three characters a byte, so an excerpt shows
    /// about 33 bytes.
    /// </summary>
    static void LogSide(string tag, BlobContainer? side) => OvLog.Log(side == null
        ? $"{tag} slotInfo null"
        : $"\n {tag}:: timestamp: {side.ServerSyncTimestamp}, "
            + Excerpt(side.Blob == null ? "null" : BitConverter.ToString(side.Blob)));

    /// <summary>
    /// Puts the full length first: 250 characters give "(250) " and the first 100. Math.Min keeps
    /// the range inside shorter texts.
    /// </summary>
    static string Excerpt(string text) => $"({text.Length}) {text[..Math.Min(text.Length, LoggedCharacters)]}";
}
