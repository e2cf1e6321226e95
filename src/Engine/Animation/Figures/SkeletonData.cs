namespace Purlpaws.Engine;

/// <summary>
/// A figure as an artist made it: bones, slots, skins and clips, shared by all skeletons that show it. It comes from
/// a file in content/skeletons; the README there explains the format.
/// </summary>
public sealed class SkeletonData
{
    public const string DefaultSkin = "default";

    /// <summary>What a skeleton shows before it gets a figure.</summary>
    internal static readonly SkeletonData None = new("none", [], []);

    static readonly Shelf<SkeletonData> loaded = new(Load);

    readonly Dictionary<string, SkeletonClip?> clips = new();
    readonly List<(string Start, string End, SkeletonClip Clip)> patterns = new();
    readonly Dictionary<(string Skin, int Slot, string Image), SkinPiece> pieces = new();
    readonly List<string> skins = new() { DefaultSkin };

    internal SkeletonData(string name, BoneSetup[] bones, SlotSetup[] slots)
    {
        Name = name;
        Bones = bones;
        Slots = slots;
    }

    public static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "content", "skeletons");

    public string Name { get; }

    /// <summary>The names of the skins, "default" first.</summary>
    public IReadOnlyList<string> Skins => skins;

    /// <summary>The figure's clips, each by the first of its names; a star in a name stands for any text.</summary>
    public IEnumerable<string> ClipNames =>
        clips.Where(static clip => clip.Value != null).Select(static clip => (Name: clip.Key, Clip: clip.Value!))
            .Concat(patterns.Select(static pattern => (Name: $"{pattern.Start}*{pattern.End}", pattern.Clip)))
            .DistinctBy(static clip => clip.Clip).Select(static clip => clip.Name).ToArray();

    /// <summary>
    /// All art that the figure's skins show, to have it ready with <see cref="Art.Preload"/> before the figure appears.
    /// </summary>
    public IEnumerable<string> ArtNames => skins.SelectMany(ArtOf).Distinct();

    /// <summary>The seconds in which the figure passes from one clip to another; 0 to change at once.</summary>
    internal float Passing { get; init; }

    internal BoneSetup[] Bones { get; }
    internal SlotSetup[] Slots { get; }

    /// <summary>The figure of that name. A missing or broken one is logged once and replaced by a visible stand-in
    /// that knows every clip and skin, so that whoever waits for one goes on.</summary>
    public static SkeletonData Get(string name) => loaded.Get(name);

    internal static void FreeUnused() => loaded.LetGo();

    public bool HasClip(string name) => FindClip(name) != null;

    /// <summary>The clip's length in seconds; 0 for a clip that the figure does not have.</summary>
    public float DurationOf(string clip) => FindClip(clip)?.Length ?? 0;

    /// <summary>A skin's name as the figure spells it; null if there is no such skin. Case does not matter.</summary>
    public string? FindSkin(string name)
    {
        if (IsStandIn) return name;
        foreach (string skin in skins)
            if (string.Equals(skin, name, StringComparison.OrdinalIgnoreCase)) return skin;
        return null;
    }

    internal SkeletonClip? FindClip(string name)
    {
        if (clips.TryGetValue(name, out var clip)) return clip;
        int longest = -1;
        foreach (var (start, end, found) in patterns)
        {
            int length = start.Length + end.Length;
            if (length <= longest || name.Length < length || !name.StartsWith(start) || !name.EndsWith(end)) continue;
            (longest, clip) = (length, found);
        }
        return clips[name] = clip;
    }

    /// <summary>The art that the figure shows in one of its skins.</summary>
    public IEnumerable<string> ArtOf(string skin) =>
        pieces.Where(piece => piece.Key.Skin == skin || piece.Key.Skin == DefaultSkin)
            .Select(static piece => piece.Value.Art).OfType<string>()
            .Select(art => art.Replace("{skin}", PaletteOf(skin)));

    internal SkinPiece? PieceOf(string skin, int slot, string image) =>
        pieces.GetValueOrDefault((skin, slot, image)) ?? pieces.GetValueOrDefault((DefaultSkin, slot, image));

    /// <summary>
    /// The skin that "{skin}" stands for in the names of art; without a chosen skin, the first that the figure names.
    /// </summary>
    internal string PaletteOf(string skin) => skin == DefaultSkin && skins.Count > 1 ? skins[1] : skin;

    /// <summary>A star in the name stands for any text.</summary>
    internal void Add(string name, SkeletonClip clip)
    {
        int star = name.IndexOf('*');
        if (star < 0) clips[name] = clip;
        else patterns.Add((name[..star], name[(star + 1)..], clip));
    }

    internal void AddSkin(string name)
    {
        if (FindSkin(name) == null) skins.Add(name);
    }

    internal void Add(string skin, int slot, string image, SkinPiece piece) => pieces[(skin, slot, image)] = piece;

    internal static string TextOf(string name) => ContentFiles.IsSafe(name)
        ? File.ReadAllText(ContentFiles.Newest(Path.Combine(Folder, name + ".json")))
        : throw new FormatException($"'{name}' lies outside the content");

    /// <summary>Reads the figure anew, and throws what is wrong with its file.</summary>
    public static SkeletonData Read(string name) => SkeletonReader.Read(name, TextOf(name));

    static SkeletonData Load(string name)
    {
        try
        {
            return Read(name);
        }
        catch (Exception error)
        {
            EngineLog.Error($"The skeleton '{name}' can't be shown: {error.Message}");
            return StandIn(name);
        }
    }

    static SkeletonData StandIn(string name)
    {
        var data =
            new SkeletonData(name, [new BoneSetup("root", -1, default, 0, Vector2.One)], []) { IsStandIn = true };
        data.Add("*", new SkeletonClip(0, [], []));
        return data;
    }

    internal bool IsStandIn { get; private init; }
}
