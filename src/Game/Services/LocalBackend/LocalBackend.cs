namespace Purlpaws;

/// <summary>
/// The backend of a game without a network: a folder that keeps the saves of players by their ids, part by part.
/// Several running games can share it, as the devices of one player. All calls may take long and throw what the file
/// system throws.
/// </summary>
public sealed class LocalBackend(string folder)
{
    public const string Scheme = "backend:/";

    public static bool Serves(string url) => url.StartsWith(Scheme, StringComparison.Ordinal);

    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    /// <summary>Where the games of this program find it.</summary>
    public static string Folder { get; set; } = "";

    public static LocalBackend Open() => new(Folder == "" ? Path.Combine(Folders.Data, "backend") : Folder);

    /// <summary>
    /// The player who is logged in on all devices of this backend; the first one to ask brings the id.
    /// </summary>
    public string PlayerId(string suggested)
    {
        using var _ = Lock(folder);
        string path = Path.Combine(folder, "player.txt");
        string known = File.Exists(path) ? File.ReadAllText(path).Trim() : "";
        if (known != "") return known;
        SafeFile.Write(path, suggested);
        return suggested;
    }

    public VersionKeyPair[] Heads(string player)
    {
        using var _ = Lock(Home(player));
        return ReadHeads(player);
    }

    /// <summary>The texts of the parts, by key.</summary>
    public (VersionKeyPair[] Heads, Dictionary<string, string> Parts) Fetch(string player)
    {
        using var _ = Lock(Home(player));
        var heads = ReadHeads(player);
        return (heads, heads.Where(static head => head.version > 0)
            .ToDictionary(static head => head.key, head => File.ReadAllText(PartPath(player, head))));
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
        SafeFile.Write(HeadsPath(player), DotNetJsonParser.Serialize(heads));
        foreach (string path in outdated) File.Delete(path);
        return heads;
    }

    /// <summary>What the game's makers give to the player or take back; null for nothing.</summary>
    public AdminPatchData? Patches(string player)
    {
        using var _ = Lock(Home(player));
        return File.Exists(PatchesPath(player)) ? FileUtils.ReadJSON<AdminPatchData>(PatchesPath(player)) : null;
    }

    public void AddPatch(string player, AdminPatchData.Patch patch)
    {
        using var _ = Lock(Home(player));
        var all = FileUtils.ReadJSON<AdminPatchData>(PatchesPath(player));
        all.patches.Add(patch);
        FileUtils.WriteJSON(PatchesPath(player), all);
    }

    /// <summary>Forgets those that have been applied; others may have come since.</summary>
    public void DeletePatches(string player, AdminPatchData applied)
    {
        using var _ = Lock(Home(player));
        var all = FileUtils.ReadJSON<AdminPatchData>(PatchesPath(player));
        all.patches.RemoveAll(patch => applied.patches.Exists(done => done.patch == patch.patch));
        FileUtils.WriteJSON(PatchesPath(player), all);
    }

    VersionKeyPair[] ReadHeads(string player)
    {
        var heads = FileUtils.ReadJSON<List<VersionKeyPair>>(HeadsPath(player));
        return heads.Count > 0 ? heads.ToArray() : FindHeads(player);
    }

    /// <summary>Should their file be lost, the names of the stored parts still tell them.</summary>
    VersionKeyPair[] FindHeads(string player) => BackendHelper.PartKeys.Select(key => new VersionKeyPair
    {
        key = key,
        version = Directory.EnumerateFiles(Home(player), $"{key}.*.json").Select(Path.GetFileNameWithoutExtension)
            .Select(static name => VersionHelpers.GetPatchVersion(name!)).DefaultIfEmpty().Max(),
    }).ToArray();

    /// <summary>No two players have the same, and none leads out of the folder.</summary>
    string Home(string player) =>
        Path.Combine(folder, "players", Uri.EscapeDataString(player).Replace(".", "%2E", StringComparison.Ordinal));

    string HeadsPath(string player) => Path.Combine(Home(player), "heads.json");
    string PatchesPath(string player) => Path.Combine(Home(player), "patches.json");
    string PartPath(string player, VersionKeyPair head) =>
        Path.Combine(Home(player), $"{head.key}.{head.version}.json");

    /// <summary>Keeps the other devices out for the length of a call.</summary>
    static FileStream Lock(string home)
    {
        Directory.CreateDirectory(home);
#pragma warning disable RS0030 // It waits for another process, which knows nothing of our steps.
        var deadline = DateTime.UtcNow + patience;
        while (true)
        {
            try
            {
                return new FileStream(Path.Combine(home, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite,
                    FileShare.None);
            }
            catch (IOException) when (DateTime.UtcNow < deadline)
            {
                Thread.Sleep(5);
            }
        }
#pragma warning restore RS0030
    }
}
