/*
 * Turns the clip entries of a figure's file into SkeletonClips. AddClip takes a motion's name or a
 * full entry, and ToClip gathers timelines from the motion, the poses and the single keys, in that
 * order, which SkeletonClip.Apply keeps. It then settles the length and the events. Bones and
 * slots are looked up by index, so both have to be read before any clip.
 */
using System.Globalization;
using System.Text.Json;

namespace Purlpaws.Engine;

sealed partial class SkeletonReader
{
    void AddClip(string names, JsonElement text)
    {
        try
        {
            var entry = text.ValueKind == JsonValueKind.String
                ? ToEntry(text.GetString()!) : Parse<SkeletonFile.ClipEntry>(text);
            var clip = ToClip(entry);
            // All names share one clip object, so ClipNames can list it once.
            foreach (string name in Names(names)) data.Add(name, clip);
        }
        catch (FormatException error)
        {
            // Adds the clip's name to the message, as the errors from deeper down only tell what
            // is wrong.
            throw new FormatException($"clip '{names}': {error.Message}");
        }
    }

    /// <summary>"squash" or "squash 0.3": a shared motion, with its length if it isn't the usual one.</summary>
    static SkeletonFile.ClipEntry ToEntry(string motion)
    {
        int space = motion.IndexOf(' ');
        if (space < 0) return new SkeletonFile.ClipEntry { Motion = motion };
        // The invariant culture reads "squash 0.3" as 0.3 wherever the game runs.
        if (!float.TryParse(motion[(space + 1)..], CultureInfo.InvariantCulture, out float length))
            throw new FormatException($"'{motion}' is no motion and length");
        return new SkeletonFile.ClipEntry { Motion = motion[..space], Length = length };
    }

    SkeletonClip ToClip(SkeletonFile.ClipEntry entry)
    {
        var lines = new List<Timeline>();
        float length = entry.Motion == null ? 0 : AddMotion(lines, entry.Motion, entry.On ?? Root, entry.Length);
        if (entry.Poses.Length > 0) AddPoses(lines, entry.Poses, entry.Length);
        foreach (var (bone, keys) in entry.Bones)
        {
            int target = BoneIndex(bone);
            Add(lines, Channel.Turn, target, keys.Turn);
            Add(lines, Channel.Lean, target, keys.Lean);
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
        var ends = lines.Select(line => line.Length).Concat(events.Select(moment => moment.Time));
        // A given length wins. Otherwise the latest of the motion's length, the last keys and the
        // events counts: a motion of 0.35 s with an event at 0.5 s lasts 0.5 s. The appended
        // length also keeps Max from failing on an empty list.
        length = entry.Length ?? ends.Append(length).Max();
        // The pattern refuses NaN as well, for which both comparisons are false.
        if (length is not (>= 0 and < float.PositiveInfinity)) throw new FormatException($"it can't last {length} s");
        // Adds events named "1" to "100", spread evenly: in a clip of 2 s, "25" comes at 0.5 s.
        if (entry.Percents)
            for (int i = 1; i <= 100; i++) events.Add(new SkeletonEvent(length * i / 100, $"{i}"));
        if (events.Any(moment => moment.Time > length))
            throw new FormatException($"an event comes after the end at {length} s");
        // The sort is stable, so events of the same moment keep the order in which they were
        // added.
        return new SkeletonClip(length, lines.ToArray(), events.OrderBy(moment => moment.Time).ToArray());
    }

    static void Add(List<Timeline> lines, Channel channel, int target, JsonElement[][]? keys)
    {
        // A timeline needs at least one key, because Length and ImageAt read one without asking.
        if (keys is not { Length: > 0 }) return;
        // Timeline.NextAfter stops at the first key that lies later, so keys have to be in order
        // of time. Two keys of the same time keep the file's order and make a jump to the second.
        var sorted = keys.Select(key => ToKey(key, channel)).OrderBy(key => key.Time);
        lines.Add(new Timeline(channel, target, sorted.ToArray()));
    }

    /// <summary>Lays a shared motion over a bone and, where it fades, over all that hangs on the bone.</summary>
    float AddMotion(List<Timeline> lines, string name, string on, float? wantedLength)
    {
        var motion = SkeletonMotions.Find(name) ?? throw new FormatException($"there is no motion '{name}'");
        float length = wantedLength ?? motion.Length;
        float size = file.Size / SkeletonFile.UsualSize;
        int bone = BoneIndex(on);
        // Only the lines added from here on are stretched below.
        int first = lines.Count;
        Add(lines, Channel.Turn, bone, motion.Turn);
        Add(lines, Channel.Move, bone, motion.Move);
        Add(lines, Channel.Scale, bone, motion.Scale);
        for (int slot = 0; slot < slots.Length; slot++)
            if (Hangs(slots[slot].Bone, bone)) Add(lines, Channel.Alpha, slot, motion.Alpha);

        for (int i = first; i < lines.Count; i++)
        {
            var line = lines[i];
            // Distances follow the figure's size: at 96 units the 38 of "hop" become 19. Alpha is
            // a share of the slot's own, so a slot set up at 0.5 fades in to 0.5 and not to 1.
            float factor = line.Channel switch
            {
                Channel.Move => size,
                Channel.Alpha => slots[line.Target].Tint.A,
                _ => 1,
            };
            var keys = line.Keys.Select(key => key with { Time = key.Time * length, Value = key.Value * factor });
            lines[i] = line with { Keys = keys.ToArray() };
        }
        return length;
    }

    /// <summary>
    /// Climbs from parent to parent until it meets the bone or passes the root, whose parent is -1.
    /// It ends because ReadBones lets a bone hang only on an earlier one.
    /// </summary>
    bool Hangs(int bone, int on)
    {
        while (bone >= 0 && bone != on) bone = bones[bone].Parent;
        return bone == on;
    }

    static Key ToKey(JsonElement[] entry, Channel channel)
    {
        // Move and scale need both numbers here, so their keys have three or four parts and the
        // others two or three.
        int count = channel is Channel.Move or Channel.Scale ? 2 : 1;
        if (entry == null || entry.Length < 1 + count || entry.Length > 2 + count)
            throw new FormatException($"a key of '{channel}' takes a time, {count} value(s) and perhaps an ease");
        float time = ToNumber(entry[0]);
        if (channel == Channel.Image)
            return new Key(time, default, Image: entry[1].ValueKind == JsonValueKind.Null ? null : ToText(entry[1]));

        var value = channel == Channel.Tint ? ToVector(ToColor(ToText(entry[1])))
            : new Vector4(ToNumber(entry[1]), count > 1 ? ToNumber(entry[2]) : 0, 0, 0);
        return WithEase(new Key(time, value), entry.Length > 1 + count ? ToText(entry[^1]) : null);
    }

    static Key WithEase(Key key, string? ease)
    {
        if (ease == null) return key;
        // "hold" is no Ease but a flag: Timeline.At keeps the value of the key before until this
        // key's time.
        if (ease == "hold") return key with { Holds = true };
        // Enum.TryParse also takes numbers such as "7", so the first character has to be a letter.
        if (!Enum.TryParse(ease, ignoreCase: true, out Ease found) || !char.IsLetter(ease[0]))
            throw new FormatException($"there is no ease '{ease}'");
        return key with { Ease = found };
    }

    static SkeletonEvent ToEvent(JsonElement[] entry)
    {
        if (entry is not { Length: 2 or 3 })
            throw new FormatException("an event takes a time, a name and perhaps its data");
        var more = entry.Length == 3 ? Parse<SkeletonFile.EventEntry>(entry[2]) : new SkeletonFile.EventEntry();
        return new SkeletonEvent(ToNumber(entry[0]), ToText(entry[1]), more.Int, more.Float, more.Text);
    }
}
