using System.Text.Json;

namespace Purlpaws.Engine;

/// <summary>A figure's file, entry by entry; content/skeletons/README.md explains them.</summary>
sealed record SkeletonFile
{
    /// <summary>The height that the shared motions are made for: a piece of the board.</summary>
    public const float UsualSize = 192;

    /// <summary>The figure that this one is built on; see <see cref="Over"/>.</summary>
    public string? Like { get; init; }

    public string? Art { get; init; }
    public float Size { get; init; } = UsualSize;

    /// <summary>The seconds from one clip's pose to the next one's.</summary>
    public float Passing { get; init; }

    public BoneEntry[] Bones { get; init; } = [];
    public SlotEntry[] Slots { get; init; } = [];

    /// <summary>Skin, slot, image, then the art's name or a <see cref="PieceEntry"/>.</summary>
    public Dictionary<string, Dictionary<string, Dictionary<string, JsonElement>>> Skins { get; init; } = new();

    /// <summary>Pose, then a slot and its image or a bone and its <see cref="PoseEntry"/>.</summary>
    public Dictionary<string, Dictionary<string, JsonElement>> Poses { get; init; } = new();

    /// <summary>The name of a shared motion or a <see cref="ClipEntry"/>.</summary>
    public Dictionary<string, JsonElement> Clips { get; init; } = new();

    /// <summary>The model, with this file's entries in place of those of the same name.</summary>
    public SkeletonFile Over(SkeletonFile model)
    {
        // Keys list several names, and a name that stands twice gets the later clip.
        var clips = model.Clips.Where(clip => !Clips.ContainsKey(clip.Key)).Concat(Clips).ToDictionary();
        return model with
        {
            Bones = Joined(model.Bones, Bones, static bone => bone.Name),
            Slots = Joined(model.Slots, Slots, static slot => slot.Name),
            Skins = Joined(model.Skins, Skins, static (slots, ownSlots) =>
                Joined(slots, ownSlots, static (images, own) => Joined(images, own, static (_, piece) => piece))),
            Poses = Joined(model.Poses, Poses, static (_, own) => own),
            Clips = clips,
        };
    }

    static T[] Joined<T>(T[] usual, T[] own, Func<T, string> name) =>
    [
        .. usual.Select(entry => own.FirstOrDefault(other => name(other) == name(entry), entry)),
        .. own.ExceptBy(usual.Select(name), name),
    ];

    static Dictionary<string, T> Joined<T>(Dictionary<string, T> usual, Dictionary<string, T> own, Func<T, T, T> join)
    {
        var all = new Dictionary<string, T>(usual);
        foreach (var (key, value) in own)
            all[key] = usual.TryGetValue(key, out var before) ? join(before, value) : value;
        return all;
    }

    public sealed record BoneEntry
    {
        public required string Name { get; init; }
        public string? Parent { get; init; }
        public float[] At { get; init; } = [0, 0];
        public float Turn { get; init; }
        public JsonElement Scale { get; init; }
        public float Late { get; init; }
        public bool Upright { get; init; }

        /// <summary>By how many seconds it comes after the rest of the figure from pose to pose.</summary>
        public float Trail { get; init; }
    }

    public record PieceEntry
    {
        public string? Art { get; init; }
        public float[] At { get; init; } = [0, 0];
        public float Turn { get; init; }
        public JsonElement Scale { get; init; }
        public float[]? Size { get; init; }
    }

    public sealed record SlotEntry : PieceEntry
    {
        public required string Name { get; init; }
        public string? Bone { get; init; }
        public string? Image { get; init; }
        public Dictionary<string, JsonElement> Images { get; init; } = new();
        public float Alpha { get; init; } = 1;
        public string Tint { get; init; } = "#ffffff";
        public int Queue { get; init; } = 3000;
    }

    public sealed record ClipEntry
    {
        public float? Length { get; init; }
        public string? Motion { get; init; }
        public string? On { get; init; }

        /// <summary>Times, the names of poses, and perhaps an ease.</summary>
        public JsonElement[][] Poses { get; init; } = [];

        public Dictionary<string, BoneKeys> Bones { get; init; } = new();
        public Dictionary<string, SlotKeys> Slots { get; init; } = new();
        public JsonElement[][] Events { get; init; } = [];
        public bool Percents { get; init; }
    }

    public sealed record PoseEntry
    {
        public float? Turn { get; init; }
        public float? Lean { get; init; }
        public float[]? Move { get; init; }
        public JsonElement Scale { get; init; }

        /// <summary>What the slot of the bone's name shows.</summary>
        public string? Image { get; init; }
    }

    public record BoneKeys
    {
        public JsonElement[][]? Turn { get; init; }
        public JsonElement[][]? Lean { get; init; }
        public JsonElement[][]? Move { get; init; }
        public JsonElement[][]? Scale { get; init; }
    }

    public sealed record SlotKeys
    {
        public JsonElement[][]? Image { get; init; }
        public JsonElement[][]? Alpha { get; init; }
        public JsonElement[][]? Tint { get; init; }
    }

    /// <summary>One of the motions that all figures share; times from 0 to 1.</summary>
    public sealed record MotionEntry : BoneKeys
    {
        public float Length { get; init; }
        public JsonElement[][]? Alpha { get; init; }
    }

    public sealed record EventEntry(int Int = 0, float Float = 0, string Text = "");
}
