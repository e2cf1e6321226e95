namespace Purlpaws;

// A player's save, part by part, and the grants that wait for it. These calls may take long and throw what the file
// system throws.
public sealed partial class LocalBackend
{
    /// <summary>The version of each part; 0 for one that was never stored.</summary>
    public VersionKeyPair[] Heads(string player)
    {
        using var _ = Lock(Home(player));
        // The lock has made the player's folder, unless its disk is away. That doesn't mean that there is no save.
        if (Folder != "" && !IsKnown(player)) throw new DirectoryNotFoundException($"{Home(player)} can't be reached");
        return ReadHeads(player);
    }

    /// <summary>The newest text of a part; null if there is none.</summary>
    public (int Version, string Text)? Fetch(string player, string key)
    {
        using var _ = Lock(Home(player));
        var head = Array.Find(ReadHeads(player), head => head.key == key);
        if (head == null || !File.Exists(PartPath(player, head))) return null;
        return (head.version, File.ReadAllText(PartPath(player, head)));
    }

    /// <summary>
    /// Stores the parts and tells the new versions. Null, and nothing is stored, if another device has been faster
    /// since the sender knew <paramref name="expected"/>.
    /// </summary>
    public VersionKeyPair[]? Upload(string player, string device, VersionKeyPair[] expected,
        IReadOnlyDictionary<string, string> parts)
    {
        using var _ = Lock(Home(player));
        var heads = ReadHeads(player);
        if (heads.Any(head => Array.Find(expected, pair => pair.key == head.key)?.version != head.version)) return null;

        var outdated = new List<string>();
        foreach (var head in heads)
        {
            if (!parts.TryGetValue(head.key, out string? text)) continue;
            outdated.Add(PartPath(player, head));
            head.version++;
            head.device = device;
            SafeFile.Write(PartPath(player, head), text);
        }
        // From here on the new texts are the ones that count.
        FileUtils.WriteJSON(HeadsPath(player), heads);
        outdated.ForEach(SafeFile.Discard);
        return heads;
    }

    /// <summary>What the game's makers give to the player or take back, oldest first.</summary>
    public List<Grant> Grants(string player)
    {
        using var _ = Lock(Home(player));
        return ReadGrants(player).patches;
    }

    /// <param name="name">Different for each grant.</param>
    public void AddGrant(string player, string name, params PatchData[] items)
    {
        using var _ = Lock(Home(player));
        var all = ReadGrants(player);
        // Later than all that a device may have read, or that device's deletion would take it along.
        long now = (long)(Device.UtcNow - DateTime.UnixEpoch).TotalMilliseconds;
        long timestamp = all.patches.Select(static grant => grant.timestamp + 1).Append(now).Max();
        all.patches.Add(new Grant { patch = name, timestamp = timestamp, data = items });
        FileUtils.WriteJSON(GrantsPath(player), all);
    }

    /// <summary>Forgets the grants up to that timestamp; others may have come since they were read.</summary>
    public void DeleteGrants(string player, long until)
    {
        using var _ = Lock(Home(player));
        var all = ReadGrants(player);
        if (all.patches.RemoveAll(grant => grant.timestamp <= until) > 0) FileUtils.WriteJSON(GrantsPath(player), all);
    }

    VersionKeyPair[] ReadHeads(string player)
    {
        var heads = FileUtils.ReadJSON<List<VersionKeyPair?>>(HeadsPath(player)).OfType<VersionKeyPair>().ToArray();
        if (heads.Select(static head => head.key).Order().SequenceEqual(HeadVersionCollection.Keys.Order()))
            return heads;

        if (File.Exists(HeadsPath(player))) SafeFile.SetAside(HeadsPath(player), "It doesn't name each part once");
        return FindHeads(player);
    }

    /// <summary>Works out the versions from the names of the stored parts, in case their own file is lost.</summary>
    VersionKeyPair[] FindHeads(string player) => HeadVersionCollection.Keys.Select(key => new VersionKeyPair(key,
        (IsKnown(player) ? Directory.GetFiles(Home(player), $"{key}.*.json") : [])
            .Select(static path => VersionHelpers.GetPatchVersion(Path.GetFileNameWithoutExtension(path)))
            .DefaultIfEmpty().Max())).ToArray();

    /// <summary>
    /// Reads the grants of a player. A copy, because the file may hold nulls in its lists, which <see cref="Snapshot"/>
    /// leaves out.
    /// </summary>
    GrantsFile ReadGrants(string player) => Snapshot.Of(FileUtils.ReadJSON<GrantsFile>(GrantsPath(player)));

    string HeadsPath(string player) => Path.Combine(Home(player), "heads.json");
    string GrantsPath(string player) => Path.Combine(Home(player), "patches.json");
    string PartPath(string player, VersionKeyPair head) =>
        Path.Combine(Home(player), $"{head.key}.{head.version}.json");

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
