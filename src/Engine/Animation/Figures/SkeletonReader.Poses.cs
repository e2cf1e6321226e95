/*
 * Turns a clip's list of named poses into timelines. PartsOf collects what each step's poses set,
 * and AddPoses gives every channel and target that any step touches a key at every step. Steps
 * that leave a part out bring it back to rest through AtRest, so no part keeps the state of an
 * earlier pose.
 */
using System.Text.Json;

namespace Purlpaws.Engine;

// A clip that names the poses which the figure goes through becomes keys for all that any of them moves.
sealed partial class SkeletonReader
{
    /// <summary>The name of the set-up pose, which every figure has.</summary>
    const string Rest = "rest";

    /// <summary>
    /// The steps have to stand in order of time, as the keys are not sorted here and the last step
    /// gives the end if no length is set.
    /// </summary>
    void AddPoses(List<Timeline> lines, JsonElement[][] steps, float? length)
    {
        var poses = steps.Select(step => step is { Length: 2 or 3 }
            ? (Key: WithEase(new Key(ToNumber(step[0]), default), step.Length > 2 ? ToText(step[2]) : null),
                Parts: PartsOf(ToText(step[1])))
            : throw new FormatException("a pose takes a time, a name and perhaps an ease")).ToArray();
        float end = length ?? poses[^1].Key.Time;
        foreach (var (channel, target) in poses.SelectMany(static pose => pose.Parts.Keys).Distinct())
        {
            var keys = poses.Select((pose, i) =>
            {
                var part = pose.Parts.TryGetValue((channel, target), out var found) ? found : AtRest(channel, target);
                float time = pose.Key.Time;
                // A trailing bone comes later by its Trail, but by no more than half the time
                // left, so it still arrives by the end. With a trail of 0.2 s and an end at 1 s, a
                // pose at 0.8 s is reached at 0.9 s. An image changes halfway instead: between
                // poses at 0.2 s and 0.6 s, at 0.4 s. With "hold" it waits for the pose itself.
                if (channel != Channel.Image) time += Math.Min(TrailOf(target, i), (end - time) / 2);
                // Eyes and paws change on the way, where the movement hides it.
                else if (i > 0 && !pose.Key.Holds) time = (time + poses[i - 1].Key.Time) / 2;
                return pose.Key with { Time = time, Value = part.Value, Image = part.Image };
            });
            lines.Add(new Timeline(channel, target, keys.ToArray()));
        }
    }

    /// <summary>
    /// The first step never trails, so its keys stay at the clip's start pose. A root that the file
    /// doesn't list has no entry and so no trail.
    /// </summary>
    float TrailOf(int bone, int step) =>
        step == 0 ? 0 : file.Bones.FirstOrDefault(entry => entry.Name == bones[bone].Name)?.Trail ?? 0;

    /// <summary>
    /// The caller takes only the value and the image from this key; time and ease come from the
    /// pose. Scale rests at 1, the other values at 0.
    /// </summary>
    Key AtRest(Channel channel, int target) => channel switch
    {
        Channel.Image => new Key(0, default, Image: slots[target].Image),
        Channel.Scale => new Key(0, Vector4.One),
        _ => default,
    };

    /// <summary>What the poses move; of several at once, the later ones win.</summary>
    Dictionary<(Channel, int), Key> PartsOf(string names)
    {
        var parts = new Dictionary<(Channel, int), Key>();
        // "rest" adds no parts, so a step that names it alone puts everything back that the other
        // steps move.
        foreach (string name in Names(names).Where(static name => name != Rest))
        {
            if (!file.Poses.TryGetValue(name, out var pose)) throw new FormatException($"there is no pose '{name}'");
            foreach (var (part, value) in pose)
            {
                // An object is for a bone, a text is the image of a slot.
                if (value.ValueKind != JsonValueKind.Object) Show(part, ToText(value));
                else AddBone(part, Parse<SkeletonFile.PoseEntry>(value));
            }
        }
        return parts;

        void Show(string slot, string image) =>
            parts[(Channel.Image, SlotIndex(slot))] = new Key(0, default, Image: image);

        void AddBone(string name, SkeletonFile.PoseEntry entry)
        {
            int bone = BoneIndex(name);
            // Needs a slot of the same name as the bone, or SlotIndex throws.
            if (entry.Image is { } image) Show(name, image);
            if (entry.Turn is { } turn) Set(Channel.Turn, new Vector2(turn, 0));
            if (entry.Lean is { } lean) Set(Channel.Lean, new Vector2(lean, 0));
            if (entry.Move is { } way) Set(Channel.Move, ToVector(way));
            if (entry.Scale.ValueKind != JsonValueKind.Undefined) Set(Channel.Scale, ToScale(entry.Scale));

            void Set(Channel channel, Vector2 value) =>
                parts[(channel, bone)] = new Key(0, new Vector4(value, 0, 0));
        }
    }
}
