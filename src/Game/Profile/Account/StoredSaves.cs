namespace Purlpaws;

/// <summary>
/// What the local backend has of a player's save, part by part, and the grants that wait for it. These calls may take
/// long and throw what the file system throws.
/// </summary>
public static class StoredSaves
{
    /// <summary>The version of each part; 0 for one that was never stored.</summary>
    public static VersionKeyPair[] Heads(this LocalBackend backend, string player)
    {
        string home = backend.Home(player);
        using var _ = LocalBackend.Lock(home);
        // The lock has made the player's folder, unless its disk is away. That doesn't mean that there is no save.
        if (LocalBackend.Folder != "" && !backend.IsKnown(player))
            throw new DirectoryNotFoundException($"{home} can't be reached");
        return ReadHeads(home);
    }

    /// <summary>The newest text of a part; null if there is none.</summary>
    public static (int Version, string Text)? Fetch(this LocalBackend backend, string player, string key)
    {
        string home = backend.Home(player);
        using var _ = LocalBackend.Lock(home);
        var head = Array.Find(ReadHeads(home), head => head.key == key);
        if (head == null || !File.Exists(PartPath(home, head))) return null;
        return (head.version, File.ReadAllText(PartPath(home, head)));
    }

    /// <summary>
    /// Stores the parts and tells the new versions. Null, and nothing is stored, if another device has been faster
    /// since the sender knew <paramref name="expected"/>.
    /// </summary>
    public static VersionKeyPair[]? Upload(this LocalBackend backend, string player, string device,
        VersionKeyPair[] expected, IReadOnlyDictionary<string, string> parts)
    {
        string home = backend.Home(player);
        using var _ = LocalBackend.Lock(home);
        var heads = ReadHeads(home);
        if (heads.Any(head => Array.Find(expected, pair => pair.key == head.key)?.version != head.version)) return null;

        var outdated = new List<string>();
        foreach (var head in heads)
        {
            if (!parts.TryGetValue(head.key, out string? text)) continue;
            outdated.Add(PartPath(home, head));
            head.version++;
            head.device = device;
            SafeFile.Write(PartPath(home, head), text);
        }
        // From here on the new texts are the ones that count.
        FileUtils.WriteJSON(HeadsPath(home), heads);
        outdated.ForEach(SafeFile.Discard);
        return heads;
    }

    /// <summary>What the game's makers give to the player or take back, oldest first.</summary>
    public static List<Grant> Grants(this LocalBackend backend, string player)
    {
        string home = backend.Home(player);
        using var _ = LocalBackend.Lock(home);
        return ReadGrants(home).patches;
    }

    /// <param name="name">Different for each grant.</param>
    public static void AddGrant(this LocalBackend backend, string player, string name, params PatchData[] items)
    {
        string home = backend.Home(player);
        using var _ = LocalBackend.Lock(home);
        var all = ReadGrants(home);
        // Later than all that a device may have read, or that device's deletion would take it along.
        long now = (long)(Device.UtcNow - DateTime.UnixEpoch).TotalMilliseconds;
        long timestamp = all.patches.Select(static grant => grant.timestamp + 1).Append(now).Max();
        all.patches.Add(new Grant { patch = name, timestamp = timestamp, data = items });
        FileUtils.WriteJSON(GrantsPath(home), all);
    }

    /// <summary>Forgets the grants up to that timestamp; others may have come since they were read.</summary>
    public static void DeleteGrants(this LocalBackend backend, string player, long until)
    {
        string home = backend.Home(player);
        using var _ = LocalBackend.Lock(home);
        var all = ReadGrants(home);
        if (all.patches.RemoveAll(grant => grant.timestamp <= until) > 0) FileUtils.WriteJSON(GrantsPath(home), all);
    }

    static VersionKeyPair[] ReadHeads(string home)
    {
        var heads = FileUtils.ReadJSON<List<VersionKeyPair?>>(HeadsPath(home)).OfType<VersionKeyPair>().ToArray();
        if (heads.Select(static head => head.key).Order().SequenceEqual(HeadVersionCollection.Keys.Order()))
            return heads;

        if (File.Exists(HeadsPath(home))) SafeFile.SetAside(HeadsPath(home), "It doesn't name each part once");
        return FindHeads(home);
    }

    /// <summary>Works out the versions from the names of the stored parts, in case their own file is lost.</summary>
    static VersionKeyPair[] FindHeads(string home) => HeadVersionCollection.Keys.Select(key => new VersionKeyPair(key,
        (Directory.Exists(home) ? Directory.GetFiles(home, $"{key}.*.json") : [])
            .Select(static path => VersionHelpers.GetPatchVersion(Path.GetFileNameWithoutExtension(path)))
            .DefaultIfEmpty().Max())).ToArray();

    /// <summary>
    /// Reads the grants of a player. A copy, because the file may hold nulls in its lists, which <see cref="Snapshot"/>
    /// leaves out.
    /// </summary>
    static GrantsFile ReadGrants(string home) => Snapshot.Of(FileUtils.ReadJSON<GrantsFile>(GrantsPath(home)));

    static string HeadsPath(string home) => Path.Combine(home, "heads.json");
    static string GrantsPath(string home) => Path.Combine(home, "patches.json");
    static string PartPath(string home, VersionKeyPair head) => Path.Combine(home, $"{head.key}.{head.version}.json");

    public sealed class Grant
    {
        /// <summary>The name of the grant.</summary>
        public string patch = "";

        public long timestamp;
        public PatchData[] data = [];
    }

    sealed class GrantsFile
    {
        public List<Grant> patches = new();
    }
}
