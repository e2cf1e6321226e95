/*
 * Supplies the commands for plain yarn, patterned yarn and unravelling. The two yarn commands hand
 * their look to Show for a preview and to Commit for good; a plain yarn clears the pattern, and a
 * pattern sets the colour to None. Unravelling has no preview and so bypasses Commit and its
 * queue.
 */
namespace Purlpaws;

/// <summary>Knits a part in a plain yarn.</summary>
public sealed class DrawCommand(ChipColor drawColor) : BaseKnittingCommand
{
    public ChipColor DrawColor => drawColor;
    public override string SoundName => "UseColor";
    public override string FailSoundName => "KnitFailed";

    public override async Task<bool> Apply(ItemPartView? part, Vector2 position)
    {
        // With the colour None, Commit gets no part: it undoes the preview and returns false.
        bool isApplied = await Commit(drawColor == ChipColor.None ? null : part, position, drawColor, "");
        // Logged whether or not the yarn was applied; None gives "use_none_color".
        AnalyticHelper.LogDynamicFtue($"use_{drawColor.ToString().ToLowerInvariant()}_color");
        return isApplied;
    }

    protected override Task InternalPreview(ItemPartView part, Vector2 position) =>
        Show(part, drawColor, "", isPreview: true);
}

/// <summary>Knits a part in a patterned yarn.</summary>
public sealed class PatternCommand(string patternGuid) : BaseKnittingCommand
{
    public string PatternGUID => patternGuid;
    public override string SoundName => "UseColor";
    public override string FailSoundName => "KnitFailed";

    public override Task<bool> Apply(ItemPartView? part, Vector2 position) =>
        Commit(part, position, ChipColor.None, patternGuid);

    protected override Task InternalPreview(ItemPartView part, Vector2 position) =>
        Show(part, ChipColor.None, patternGuid, isPreview: true);
}

/// <summary>Unravels a part. It fails on one that has no yarn.</summary>
public sealed class ClearCommand : BaseKnittingCommand
{
    public override string SoundName => "RemoveColor";

    public override void Preview(ItemPartView? part, Vector2 position) { }

    public override async Task<bool> Apply(ItemPartView? part, Vector2 position)
    {
        if (part == null) return false;
        // Read before Show takes the colour away.
        bool wasColored = part.IsColored;
        await Show(part, ChipColor.None, "", isPreview: false);
        // Raised for a blank part too, although the result is then false.
        OnApply?.Invoke(position);
        return wasColored;
    }
}
