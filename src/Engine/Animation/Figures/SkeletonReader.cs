/*
 * Builds a SkeletonData from a figure's JSON text. Read first merges the file with the models that
 * it is like, then the constructor reads bones and slots into arrays whose indices everything
 * later refers to. Pieces, skins and clips are then added to the finished data object. A reader
 * serves one figure and is dropped afterwards. Parse turns JSON errors into FormatException, the
 * one kind that AddClip catches to name the clip.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Purlpaws.Engine;

/// <summary>Builds a figure from its file. Whatever is wrong in the file ends in a <see cref="FormatException"/> that
/// says where.</summary>
sealed partial class SkeletonReader
{
    const string Root = "root";

    /// <summary>
    /// A misspelt property is an error rather than passed over, and so is null where the entry's
    /// type allows none. Property names are camelCase and case matters; the naming policy leaves
    /// the keys of dictionaries as they are written.
    /// </summary>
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

    /// <summary>
    /// The order matters: ReadSlots finds its bones through BoneIndex, which searches the bones
    /// field.
    /// </summary>
    SkeletonReader(string name, SkeletonFile file)
    {
        this.file = file;
        bones = ReadBones();
        slots = ReadSlots();
        data = new SkeletonData(name, bones, slots) { Passing = file.Passing };
    }

    public static SkeletonData Read(string name, string text)
    {
        var reader = new SkeletonReader(name, WithModels(text, [name]));
        // The slots' own pieces go first, as AddPieces builds on them when a skin names only the
        // art.
        reader.AddOwnPieces();
        reader.AddSkins();
        foreach (var (clipNames, clip) in reader.file.Clips) reader.AddClip(clipNames, clip);
        return reader.data;
    }

    /// <summary>A file laid over the one that it is like. Art from a model's folder comes from the figure's.</summary>
    /// <param name="chain">The figure, and the models that have led to this file.</param>
    static SkeletonFile WithModels(string text, string[] chain)
    {
        var file = Parse<SkeletonFile>(text);
        if (file.Like is not { } model) return file;
        // The chain holds every name on the way here, so a loop of models ends in an error instead
        // of endless recursion.
        if (chain.Contains(model)) throw new FormatException($"'{model}' is like itself");
        // Works on the raw text before parsing: for a figure "b" that is like "a", "a/eye" becomes
        // "b/eye". It takes chain[0], so the art of models further up comes from the figure's
        // folder too, not from the folder of the model between.
        string modelText = SkeletonData.TextOf(model).Replace($"\"{model}/", $"\"{chain[0]}/");
        return file.Over(WithModels(modelText, [.. chain, model]));
    }

    public static T Parse<T>(string text) => Parse(() => JsonSerializer.Deserialize<T>(text, options));

    static T Parse<T>(JsonElement element) => Parse(() => element.Deserialize<T>(options));

    /// <summary>
    /// The JSON text null deserializes without an exception, so it is refused here by hand.
    /// </summary>
    static T Parse<T>(Func<T?> parse)
    {
        try
        {
            return parse() ?? throw new FormatException("'null' stands where something is needed");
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
        // The root always gets index 0: it is added here if the file has none, and a file that
        // lists its own can't put another bone before it, as that bone would find no parent.
        if (!file.Bones.Any(bone => bone.Name == Root)) found.Add(new BoneSetup(Root, -1, default, 0, Vector2.One));
        foreach (var bone in file.Bones)
        {
            // Only bones already read are searched, so a parent stands before its children and no
            // circle can form. Without a parent, a bone hangs on the root.
            int parent = bone.Name == Root ? -1 : found.FindIndex(other => other.Name == (bone.Parent ?? Root));
            if (parent < 0 && bone.Name != Root)
                throw new FormatException($"bone '{bone.Name}' hangs on '{bone.Parent}', which has to stand before it");
            found.Add(new BoneSetup(bone.Name, parent, ToVector(bone.At), bone.Turn, ToScale(bone.Scale),
                bone.Late, bone.Upright));
        }
        return found.ToArray();
    }

    SlotSetup[] ReadSlots()
    {
        // A file with art and no slots gets one slot on the root, whose piece AddOwnPieces adds
        // under the same index and image.
        if (file.Slots.Length == 0 && file.Art != null) return [new SlotSetup("body", 0, "body", Color.White, 3000)];
        // Without a bone of its own, a slot takes the bone that shares its name, then the root.
        // Its first image is the one named, else the first of its images, else its own name. Alpha
        // goes into the tint, where AddMotion finds it.
        return file.Slots.Select(slot => new SlotSetup(
            slot.Name,
            BoneIndex(slot.Bone ?? (bones.Any(bone => bone.Name == slot.Name) ? slot.Name : Root)),
            slot.Image ?? slot.Images.Keys.FirstOrDefault() ?? slot.Name,
            ToColor(slot.Tint).WithAlpha(slot.Alpha),
            slot.Queue)).ToArray();
    }

    /// <summary>
    /// Of several bones with the same name, the first is found.
    /// </summary>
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
            // A slot with neither art nor size gets no piece for itself; its place then only
            // serves the images below that are given by name.
            if (slot.Art != null || slot.Size != null) data.Add(data.Skins[0], i, slots[i].Image!, ToPiece(slot));
            foreach (var (image, piece) in slot.Images)
                data.Add(data.Skins[0], i, image, ToPiece(piece, ToPiece(slot)));
        }
    }

    void AddSkins()
    {
        foreach (var (names, slotPieces) in file.Skins)
        {
            foreach (string name in Names(names))
            {
                // A skin whose name differs only in case from an earlier one isn't added again.
                // FindSkin gives the first spelling, so the pieces of "Red" and "red" end up in
                // one skin.
                data.AddSkin(name);
                foreach (var (slot, images) in slotPieces) AddPieces(data.FindSkin(name)!, SlotIndex(slot), images);
            }
        }
    }

    void AddPieces(string skin, int slot, Dictionary<string, JsonElement> images)
    {
        // PieceOf falls back to the default skin. If the default eye stands at [10, 5] and a skin
        // gives only the name of other art, that art stands at [10, 5] too. A piece written as an
        // object takes nothing over and starts from place 0, no turn and scale 1.
        foreach (var (image, piece) in images)
            data.Add(skin, slot, image,
                ToPiece(piece, data.PieceOf(skin, slot, image) ?? ToPiece(new SkeletonFile.PieceEntry())));
    }

    /// <summary>A piece given as the art's name alone stands where the usual one does.</summary>
    static SkinPiece ToPiece(JsonElement piece, SkinPiece usual) =>
        piece.ValueKind == JsonValueKind.String
            ? usual with { Art = piece.GetString() }
            : ToPiece(Parse<SkeletonFile.PieceEntry>(piece));

    static SkinPiece ToPiece(SkeletonFile.PieceEntry piece) => new(
        piece.Art,
        Placement.Of(ToVector(piece.At), piece.Turn, ToScale(piece.Scale)),
        piece.Size == null ? null : ToVector(piece.Size));

    // Single values

    static IEnumerable<string> Names(string list) =>
        list.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// The kind is checked first because GetSingle throws an InvalidOperationException on anything
    /// but a number, which AddClip would not catch.
    /// </summary>
    static float ToNumber(JsonElement element) =>
        element.ValueKind == JsonValueKind.Number ? element.GetSingle()
        : throw new FormatException($"{element.GetRawText()} is no number");

    static string ToText(JsonElement element) =>
        element.ValueKind == JsonValueKind.String ? element.GetString()!
        : throw new FormatException($"{element.GetRawText()} is no text");

    static Color ToColor(string text) =>
        Color.TryParse(text, out var color) ? color : throw new FormatException($"'{text}' is no colour");

    /// <summary>
    /// As a vector, a colour blends between keys like any other value in Timeline.At.
    /// </summary>
    static Vector4 ToVector(Color color) => new(color.R, color.G, color.B, color.A);

    static Vector2 ToVector(float[] pair) =>
        pair.Length == 2
            ? new Vector2(pair[0], pair[1]) : throw new FormatException("a place or size takes two numbers");

    /// <summary>Reads a scale: one number for both directions, or two.</summary>
    static Vector2 ToScale(JsonElement scale) => scale.ValueKind switch
    {
        JsonValueKind.Undefined => Vector2.One,
        JsonValueKind.Number => new Vector2(scale.GetSingle()),
        _ => ToVector(Parse<float[]>(scale)),
    };
}
