namespace Purlpaws;

/// <summary>Binds the counter beside it to the goal of the current level.</summary>
public sealed class TargetLiveLabel : Component
{
    public enum TargetCountType
    {
        Count = 0,
        CountTotal = 1,
        CountToGo = 2,
    }

    /// <summary>The endings of a goal's words, one for each <see cref="TargetCountType"/>.</summary>
    static readonly string[] endings = ["", "Total", "ToGo"];

    LiveLabel label = null!;

    public TargetCountType targetCountType { get; init; } = TargetCountType.CountToGo;

    /// <summary>Which of the colours that the level wants, from 0.</summary>
    public int targetYarnColorsIndex { get; init; }

    protected override void OnCreate()
    {
        label = Node.Get<LiveLabel>()!;
        if (LevelInPlay.Profile is not { } level || FindWord(level) is not { } word) return;
        foreach (var mask in label.masks) mask.value = word;
        label.UpdateLabel(force: true);
    }

    protected override void OnEnable() => label.onUpdate += OnCount;
    protected override void OnDisable() => label.onUpdate -= OnCount;

    static void OnCount(LiveLabel label) =>
        Core.Map<SessionEventBus>(static bus => bus.GameScreenEvent(GameScreenEventType.TargetUpdate));

    /// <summary>
    /// The word that counts the level's goal; null for points, and for a colour that the level doesn't have.
    /// </summary>
    string? FindWord(LevelProfile level) =>
        StemFor(level) is { } stem ? stem + endings[(int)targetCountType] : null;

    string? StemFor(LevelProfile level) =>
        level.target == FieldTarget.Color ? StemForColor(level.GetTargetColorCounts()) : GoalKind.Of(level.target).Word;

    string? StemForColor(List<LevelProfile.ColorCount> wanted)
    {
        if (wanted is [{ color: var only }] && Chip.IsFoodColor(only)) return "FoodCount";
        if (targetYarnColorsIndex >= wanted.Count) return null;
        var color = wanted[targetYarnColorsIndex].color;
        return Types.chipColors.Contains(color) ? "YarnCount" + Types.ChipColorToName(color) : null;
    }
}
