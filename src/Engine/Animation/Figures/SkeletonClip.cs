namespace Purlpaws.Engine;

/// <summary>What a timeline moves.</summary>
enum Channel { Turn, Lean, Move, Scale, Alpha, Tint, Image }

/// <summary>A moment of a timeline; the ease leads there from the key before.</summary>
readonly record struct Key(float Time, Vector4 Value, Ease Ease = Ease.InOutSine, bool Holds = false,
    string? Image = null);

/// <summary>One property of one bone or slot over time.</summary>
sealed record Timeline(Channel Channel, int Target, Key[] Keys)
{
    public float Length => Keys[^1].Time;

    public string? ImageAt(float time) => Keys[Math.Max(0, NextAfter(time) - 1)].Image;

    public Vector4 At(float time)
    {
        int next = NextAfter(time);
        if (next == 0) return Keys[0].Value;
        var last = Keys[next - 1];
        if (next == Keys.Length || Keys[next].Holds) return last.Value;
        var to = Keys[next];
        return Vector4.Lerp(last.Value, to.Value, to.Ease.At((time - last.Time) / (to.Time - last.Time)));
    }

    int NextAfter(float time)
    {
        int next = 0;
        while (next < Keys.Length && Keys[next].Time <= time) next++;
        return next;
    }
}

/// <summary>A movement of a whole figure, shared by all skeletons that show it.</summary>
sealed record SkeletonClip(float Length, Timeline[] Timelines, SkeletonEvent[] Events)
{
    /// <summary>Writes the pose of a moment over what lower tracks have set.</summary>
    public void Apply(float time, SkeletonBone[] bones, SkeletonSlot[] slots)
    {
        foreach (var line in Timelines)
        {
            if (line.Channel == Channel.Image) slots[line.Target].Show(line.ImageAt(time));
            else if (line.Channel is Channel.Alpha or Channel.Tint)
                slots[line.Target].Apply(line.Channel, line.At(time));
            else bones[line.Target].Apply(line.Channel, line.At(time));
        }
    }
}
