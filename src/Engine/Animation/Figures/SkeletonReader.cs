using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Purlpaws.Engine;

/// <summary>Builds a figure from its file. Whatever is wrong in the file ends in a <see cref="FormatException"/> that
/// says where.</summary>
sealed class SkeletonReader
{
    const string Root = "root";

    static readonly JsonSerializerOptions options = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
    };

    readonly SkeletonFile file;
    readonly BoneSetup[] bones;
    readonly SlotSetup[] slots;
    readonly SkeletonData data;

    SkeletonReader(string name, SkeletonFile file)
    {
        this.file = file;
        bones = ReadBones();
        slots = ReadSlots();
        data = new SkeletonData(name, bones, slots);
    }

    public static SkeletonData Read(string name, string text)
    {
        var reader = new SkeletonReader(name, Parse<SkeletonFile>(text));
        reader.AddOwnPieces();
        reader.AddSkins();
        foreach (var (clipNames, clip) in reader.file.Clips) reader.AddClip(clipNames, clip);
        return reader.data;
    }

    public static T Parse<T>(string text) => Guarded(() => JsonSerializer.Deserialize<T>(text, options)!);

    static T Parse<T>(JsonElement element) => Guarded(() => element.Deserialize<T>(options)!);

    static T Guarded<T>(Func<T> parse)
    {
        try
        {
            return parse();
        }
        catch (JsonException error)
        {
            throw new FormatException(error.Message);
        }
    }

    // Bones and slots

    BoneSetup[] ReadBones()
    {
        var found = new List<BoneSetup>();
        if (!file.Bones.Any(bone => bone.Name == Root)) found.Add(new BoneSetup(Root, -1, default, 0, Vector2.One));
        foreach (var bone in file.Bones)
        {
            int parent = bone.Name == Root ? -1 : found.FindIndex(other => other.Name == (bone.Parent ?? Root));
            if (parent < 0 && bone.Name != Root) throw new FormatException($"bone '{bone.Name}' hangs on '{bone.Parent}', which has to stand before it");
            found.Add(new BoneSetup(bone.Name, parent, ToVector(bone.At), bone.Turn, ToScale(bone.Scale)));
        }
        return found.ToArray();
    }

    SlotSetup[] ReadSlots()
    {
        if (file.Slots.Length == 0 && file.Art != null) return [new SlotSetup("body", 0, "body", Color.White, 3000)];
        return file.Slots.Select(slot => new SlotSetup(
            slot.Name,
            BoneIndex(slot.Bone ?? (bones.Any(bone => bone.Name == slot.Name) ? slot.Name : Root)),
            slot.Image ?? slot.Images.Keys.FirstOrDefault() ?? slot.Name,
            ToColor(slot.Tint).WithAlpha(slot.Alpha),
            slot.Queue)).ToArray();
    }

    int BoneIndex(string name)
    {
        int index = Array.FindIndex(bones, bone => bone.Name == name);
        return index >= 0 ? index : throw new FormatException($"there is no bone '{name}'");
    }

    int SlotIndex(string name)
    {
        int index = Array.FindIndex(slots, slot => slot.Name == name);
        return index >= 0 ? index : throw new FormatException($"there is no slot '{name}'");
    }

    // Skins

    /// <summary>The art written with the slots themselves, for figures that need no skins.</summary>
    void AddOwnPieces()
    {
        if (file.Slots.Length == 0 && file.Art != null)
            data.Add(data.Skins[0], 0, "body", new SkinPiece(file.Art, Matrix3x2.Identity, null));

        for (int i = 0; i < file.Slots.Length; i++)
        {
            var slot = file.Slots[i];
            if (slot.Art != null || slot.Size != null) data.Add(data.Skins[0], i, slots[i].Image!, ToPiece(slot));
            foreach (var (image, piece) in slot.Images) data.Add(data.Skins[0], i, image, ToPiece(piece, ToPiece(slot)));
        }
    }

    void AddSkins()
    {
        foreach (var (names, slotPieces) in file.Skins)
        {
            foreach (string name in Names(names))
            {
                data.AddSkin(name);
                foreach (var (slot, images) in slotPieces) AddPieces(data.FindSkin(name)!, SlotIndex(slot), images);
            }
        }
    }

    void AddPieces(string skin, int slot, Dictionary<string, JsonElement> images)
    {
        foreach (var (image, piece) in images)
            data.Add(skin, slot, image, ToPiece(piece, data.PieceOf(skin, slot, image) ?? ToPiece(new SkeletonFile.PieceEntry())));
    }

    /// <summary>A piece given as the art's name alone stands where the usual one does.</summary>
    static SkinPiece ToPiece(JsonElement piece, SkinPiece usual) =>
        piece.ValueKind == JsonValueKind.String ? usual with { Art = piece.GetString() } : ToPiece(Parse<SkeletonFile.PieceEntry>(piece));

    static SkinPiece ToPiece(SkeletonFile.PieceEntry piece) => new(
        piece.Art,
        Placement.Of(ToVector(piece.At), piece.Turn, ToScale(piece.Scale)),
        piece.Size == null ? null : ToVector(piece.Size));

    // Clips

    void AddClip(string names, JsonElement text)
    {
        try
        {
            var entry = text.ValueKind == JsonValueKind.String ? ToEntry(text.GetString()!) : Parse<SkeletonFile.ClipEntry>(text);
            var clip = ToClip(entry);
            foreach (string name in Names(names)) data.Add(name, clip);
        }
        catch (FormatException error)
        {
            throw new FormatException($"clip '{names}': {error.Message}");
        }
    }

    /// <summary>"squash" or "squash 0.3": a shared motion, with its length if it isn't the usual one.</summary>
    static SkeletonFile.ClipEntry ToEntry(string motion)
    {
        int space = motion.IndexOf(' ');
        if (space < 0) return new SkeletonFile.ClipEntry { Motion = motion };
        if (!float.TryParse(motion[(space + 1)..], CultureInfo.InvariantCulture, out float length))
            throw new FormatException($"'{motion}' is no motion and length");
        return new SkeletonFile.ClipEntry { Motion = motion[..space], Length = length };
    }

    SkeletonClip ToClip(SkeletonFile.ClipEntry entry)
    {
        var lines = new List<Timeline>();
        float length = entry.Motion == null ? 0 : AddMotion(lines, entry.Motion, entry.On ?? Root, entry.Length);
        foreach (var (bone, keys) in entry.Bones)
        {
            int target = BoneIndex(bone);
            Add(lines, Channel.Turn, target, keys.Turn);
            Add(lines, Channel.Move, target, keys.Move);
            Add(lines, Channel.Scale, target, keys.Scale);
        }
        foreach (var (slot, keys) in entry.Slots)
        {
            int target = SlotIndex(slot);
            Add(lines, Channel.Alpha, target, keys.Alpha);
            Add(lines, Channel.Tint, target, keys.Tint);
            Add(lines, Channel.Image, target, keys.Image);
        }

        var events = entry.Events.Select(ToEvent).ToList();
        length = entry.Length ?? lines.Select(line => line.Length).Concat(events.Select(moment => moment.Time)).Append(length).Max();
        if (entry.Percents)
            for (int i = 1; i <= 100; i++) events.Add(new SkeletonEvent(length * i / 100, i.ToString(CultureInfo.InvariantCulture)));
        if (events.Any(moment => moment.Time > length)) throw new FormatException($"an event comes after the end at {length} s");
        return new SkeletonClip(length, lines.ToArray(), events.OrderBy(moment => moment.Time).ToArray());
    }

    static void Add(List<Timeline> lines, Channel channel, int target, JsonElement[][]? keys)
    {
        if (keys is not { Length: > 0 }) return;
        lines.Add(new Timeline(channel, target, keys.Select(key => ToKey(key, channel)).OrderBy(key => key.Time).ToArray()));
    }

    /// <summary>Lays a shared motion over a bone and, where it fades, over all that hangs on the bone.</summary>
    float AddMotion(List<Timeline> lines, string name, string on, float? wantedLength)
    {
        var motion = SkeletonMotions.Find(name) ?? throw new FormatException($"there is no motion '{name}'");
        float length = wantedLength ?? motion.Length;
        float size = file.Size / SkeletonFile.UsualSize;
        int bone = BoneIndex(on);
        int first = lines.Count;
        Add(lines, Channel.Turn, bone, motion.Turn);
        Add(lines, Channel.Move, bone, motion.Move);
        Add(lines, Channel.Scale, bone, motion.Scale);
        for (int slot = 0; slot < slots.Length; slot++)
            if (Hangs(slots[slot].Bone, bone)) Add(lines, Channel.Alpha, slot, motion.Alpha);

        for (int i = first; i < lines.Count; i++)
        {
            var line = lines[i];
            float factor = line.Channel switch
            {
                Channel.Move => size,
                Channel.Alpha => slots[line.Target].Tint.A,
                _ => 1,
            };
            lines[i] = line with { Keys = line.Keys.Select(key => key with { Time = key.Time * length, Value = key.Value * factor }).ToArray() };
        }
        return length;
    }

    bool Hangs(int bone, int on)
    {
        while (bone >= 0 && bone != on) bone = bones[bone].Parent;
        return bone == on;
    }

    // Single entries

    static Key ToKey(JsonElement[] entry, Channel channel)
    {
        int count = channel is Channel.Move or Channel.Scale ? 2 : 1;
        if (entry.Length < 1 + count || entry.Length > 2 + count) throw new FormatException($"a key of '{channel}' has {entry.Length} entries");
        float time = ToNumber(entry[0]);
        if (channel == Channel.Image)
            return new Key(time, default, Image: entry[1].ValueKind == JsonValueKind.Null ? null : ToText(entry[1]));

        var value = channel == Channel.Tint ? ToVector(ToColor(ToText(entry[1])))
            : new Vector4(ToNumber(entry[1]), count > 1 ? ToNumber(entry[2]) : 0, 0, 0);
        string ease = entry.Length > 1 + count ? ToText(entry[^1]) : "inOutSine";
        if (ease == "hold") return new Key(time, value, Holds: true);
        if (!Enum.TryParse(ease, ignoreCase: true, out Ease found) || !char.IsLetter(ease[0])) throw new FormatException($"there is no ease '{ease}'");
        return new Key(time, value, found);
    }

    static SkeletonEvent ToEvent(JsonElement[] entry)
    {
        if (entry.Length is not (2 or 3)) throw new FormatException($"an event has {entry.Length} entries");
        var more = entry.Length == 3 ? Parse<SkeletonFile.EventEntry>(entry[2]) : new SkeletonFile.EventEntry();
        return new SkeletonEvent(ToNumber(entry[0]), ToText(entry[1]), more.Int, more.Float, more.Text);
    }

    static IEnumerable<string> Names(string list) => list.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    static float ToNumber(JsonElement element) =>
        element.ValueKind == JsonValueKind.Number ? element.GetSingle() : throw new FormatException($"{element.GetRawText()} is no number");

    static string ToText(JsonElement element) =>
        element.ValueKind == JsonValueKind.String ? element.GetString()! : throw new FormatException($"{element.GetRawText()} is no text");

    static Color ToColor(string text) => Color.TryParse(text, out var color) ? color : throw new FormatException($"'{text}' is no colour");

    static Vector4 ToVector(Color color) => new(color.R, color.G, color.B, color.A);

    static Vector2 ToVector(float[] pair) =>
        pair.Length == 2 ? new Vector2(pair[0], pair[1]) : throw new FormatException("a place or size takes two numbers");

    /// <summary>One number for both directions, or two.</summary>
    static Vector2 ToScale(JsonElement scale) => scale.ValueKind switch
    {
        JsonValueKind.Undefined => Vector2.One,
        JsonValueKind.Number => new Vector2(scale.GetSingle()),
        _ => ToVector(Parse<float[]>(scale)),
    };
}
