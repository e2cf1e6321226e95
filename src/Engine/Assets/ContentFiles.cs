using System.IO.Enumeration;

namespace Purlpaws.Engine;

/// <summary>
/// The files of the content by their paths, such as "levels/007.txt". It alone decides which copy of a file is in
/// force: the newest downloaded one that can be read, or the one that came with the game. A file that newer content no
/// longer has is withdrawn, and counts as missing. <see cref="BundleCache"/> has all downloads, <c>Assets.Catalogs</c>
/// knows which versions are wanted. Safe on any thread.
/// </summary>
public static class ContentFiles
{
    const int LongestPath = 200;

    /// <summary>
    /// The downloaded copies of each file, the best first. An empty list withdraws a file that the newer bundle no
    /// longer has. Replaced whole, never changed.
    /// </summary>
    static volatile Dictionary<string, CachedBundle[]> downloaded = new();

    /// <summary>The bundles of which this machine has some version, if only the one that came with the game.</summary>
    static volatile HashSet<string> held = new();

    /// <summary>Repeats the last <see cref="Choose"/>.</summary>
    static Action? chooseAgain;

    public static bool Exists(string path) => File.Exists(Locate(path));

    /// <summary>Reads a file of the content. Throws what the file system throws.</summary>
    public static string ReadText(string path) => File.ReadAllText(Locate(path));

    /// <summary>
    /// The path of a file on this machine, if it exists. Paths may come from downloaded content, so one that leads out
    /// of the content finds nothing.
    /// </summary>
    public static string Locate(string path)
    {
        if (!IsSafe(path)) return Path.Combine(BundleCache.Folder, ".withdrawn");
        if (!downloaded.TryGetValue(path, out var copies)) return Path.Combine(Assets.Folder, path);
        if (copies.Length == 0) return Path.Combine(BundleCache.Folder, ".withdrawn", path);
        return BestOf(copies, path)?.PathOf(path) ?? Path.Combine(Assets.Folder, path);
    }

    /// <summary>Reads a text that may turn out faulty: then the next older copy serves, from now on and for everybody.
    /// Throws what the last one has thrown.</summary>
    public static T Read<T>(string path, Func<string, T> read)
    {
        while (true)
        {
            string file = Locate(path);
            try
            {
                return read(File.ReadAllText(file));
            }
            catch (Exception error) when (Refuse(path, file, error.Message))
            {
                // The older copy is next.
            }
        }
    }

    /// <summary>
    /// Reports a faulty file, so that an older copy takes its place. False if there is no other copy.
    /// </summary>
    /// <param name="file">The faulty one, as <see cref="Locate"/> gave it.</param>
    public static bool Refuse(string path, string file, string reason)
    {
        var copies = downloaded.GetValueOrDefault(path, []);
        if (Array.Find(copies, copy => copy.PathOf(path) == file) is not { } faulty) return false;
        bool isNew = faulty.CanGive(path);
        faulty.Refuse(path, reason);
        if (!Exists(path))
        {
            faulty.Accept(path);
            return false;
        }
        if (isNew) EngineLog.Error($"The newest {path} cannot be read, an older one serves: {reason}");
        return true;
    }

    /// <summary>
    /// Reports a bundle whose files don't fit together: the version from before replaces all of them. False if the
    /// one in use came with the game.
    /// </summary>
    public static bool RefuseBundle(string name, string reason)
    {
        var faulty = InForce().Where(bundle => bundle.Name == name).MaxBy(static bundle => bundle.Version);
        if (faulty == null) return false;
        EngineLog.Error($"The newest {name} cannot be read, older ones serve: {reason}");
        faulty.IsRefused = true;
        chooseAgain?.Invoke();
        return true;
    }

    /// <summary>
    /// The paths that fit a pattern, in order: "levels/*.txt", or "art/cloth/**" with all folders below.
    /// </summary>
    public static List<string> List(string pattern)
    {
        var newer = downloaded;
        var shipped = List(Assets.Folder, pattern);
        return newer.Count == 0 ? shipped : shipped.Union(newer.Keys.Where(path => Fits(path, pattern)))
            .Where(path => !newer.ContainsKey(path) || Exists(path)).Order(StringComparer.Ordinal).ToList();
    }

    /// <summary>The file in force, for readers that have a folder of their own within the content.</summary>
    internal static string Newest(string file) =>
        downloaded.Count > 0 && PathIn(Assets.Folder, file) is var path && IsDownloaded(path) ? Locate(path) : file;

    /// <summary>
    /// Reports a faulty file by its path on this machine, so that an older copy takes its place. False if there is no
    /// other copy.
    /// </summary>
    internal static bool RefuseNewest(string file, string reason)
    {
        string path = PathIn(Assets.Folder, file);
        return Refuse(path, Locate(path), reason);
    }

    /// <summary>
    /// The files of a folder without the hidden ones: a Mac puts one beside each file that it copies to a disk for
    /// other systems.
    /// </summary>
    /// <param name="pattern">For their names.</param>
    public static IEnumerable<string> In(
        string folder, string pattern, SearchOption depth = SearchOption.TopDirectoryOnly) =>
        Directory.EnumerateFiles(folder, pattern, depth).Where(static file => !Path.GetFileName(file).StartsWith('.'));

    internal static List<string> List(string root, string pattern)
    {
        string folder = Path.Combine(root, pattern[..(pattern.LastIndexOf('/') + 1)]);
        if (!Directory.Exists(folder)) return [];
        var depth = pattern.Contains("**") ? SearchOption.AllDirectories : SearchOption.TopDirectoryOnly;
        return In(folder, "*", depth).Select(file => PathIn(root, file))
            .Where(path => Fits(path, pattern)).Order(StringComparer.Ordinal).ToList();
    }

    /// <summary>The path leads out of no folder that it is joined to, on any system.</summary>
    internal static bool IsSafe(string path) => path.Length <= LongestPath && path.Split('/').All(static name =>
        name is [not '.', ..] and [.., not '.'] && !IsDeviceName(name.Split('.')[0].ToUpperInvariant())
        && name.All(static sign => char.IsAsciiLetterOrDigit(sign) || sign is '_' or '-' or '.' or '@'));

    /// <summary>
    /// Decides which copy of each file is in force, after a catalog has changed or a bundle has come.
    /// </summary>
    /// <param name="wanted">The bundles that differ from those of the game.</param>
    /// <param name="version">Of the content that they belong to.</param>
    internal static void Choose(ContentBuild shipped, IEnumerable<BundleInfo> wanted, Version version)
    {
        chooseAgain = () => Choose(shipped, wanted, version);
        var files = new Dictionary<string, CachedBundle[]>();
        var withdrawn = new List<string>();
        var names = shipped.BundleNames.ToHashSet();
        foreach (var bundle in wanted)
        {
            // Until the wanted version has come, or if it has lost files, an earlier download is used.
            var copies = BundleCache.Versions.Where(copy => copy.Name == bundle.Name && !copy.IsRefused
                    && (copy.Hash == bundle.Hash || (copy.Version > shipped.Version && copy.Version <= version)))
                .OrderByDescending(copy => copy.Hash == bundle.Hash).ThenByDescending(static copy => copy.Version)
                .ToArray();
            if (copies is not [var best, ..]) continue;
            names.Add(bundle.Name);
            foreach (string path in best.Paths.Where(shipped.IsDownloadable))
                files[path] = Array.FindAll(copies, copy => copy.Paths.Contains(path));
            withdrawn.AddRange(shipped.FilesOf(bundle.Name).Except(best.Paths));
        }
        // A file may have moved to another bundle.
        foreach (string path in withdrawn) files.TryAdd(path, []);
        (downloaded, held) = (files, names);
    }

    internal static void Forget() => (downloaded, held, chooseAgain) = (new(), new(), null);

    internal static bool HasBundle(string name) => held.Contains(name);

    internal static bool IsDownloaded(string path) => downloaded.ContainsKey(path);

    /// <summary>The downloads that some file in force comes from.</summary>
    internal static IEnumerable<CachedBundle> InForce() => Best(1);

    /// <summary>
    /// The downloads in force and those that would replace a faulty one. Some faults show only when a picture is drawn,
    /// weeks later.
    /// </summary>
    internal static IEnumerable<CachedBundle> InReserve() => Best(2);

    static IEnumerable<CachedBundle> Best(int count) => downloaded
        .SelectMany(file => file.Value.Where(copy => copy.CanGive(file.Key)).Take(count)).Distinct();

    static CachedBundle? BestOf(CachedBundle[] copies, string path) =>
        Array.Find(copies, copy => copy.CanGive(path));

    /// <summary>On Windows, a file of that name would be a device, in every folder.</summary>
    static bool IsDeviceName(string name) => name is "CON" or "PRN" or "AUX" or "NUL"
        or ['C', 'O', 'M', >= '0' and <= '9'] or ['L', 'P', 'T', >= '0' and <= '9'];

    static bool Fits(string path, string pattern) =>
        FileSystemName.MatchesSimpleExpression(pattern, path, ignoreCase: false)
        && (pattern.Contains("**") || path.AsSpan().Count('/') == pattern.AsSpan().Count('/'));

    static string PathIn(string root, string file) => Path.GetRelativePath(root, file).Replace('\\', '/');
}
