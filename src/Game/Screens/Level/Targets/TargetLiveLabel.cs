/*
 * Chooses the word that stands for the level's goal and writes it into the masks of the LiveLabel
 * on the same node. While enabled, it also turns each update of that label into a TargetUpdate
 * event for the session. OnCreate has to run before OnEnable, which already uses the label.
 */
namespace Purlpaws;

/// <summary>Binds the counter beside it to the goal of the current level.</summary>
public sealed class TargetLiveLabel : Component
{
    /// <summary>
    /// The names of these values become part of the words that FindWord builds, so renaming one
    /// changes what the label looks up.
    /// </summary>
    public enum TargetCountType
    {
        Count = 0,
        CountTotal = 1,
        CountToGo = 2,
    }

    LiveLabel label = null!;

    public TargetCountType targetCountType { get; init; } = TargetCountType.CountToGo;

    /// <summary>Which of the colours that the level wants, from 0.</summary>
    public int targetYarnColorsIndex { get; init; }

    protected override void OnCreate()
    {
        // Fetched before the early return, since OnEnable and OnDisable need it even when there is
        // no word.
        label = Node.Get<LiveLabel>()!;
        if (Game.CurrentLevel is not { } level || FindWord(level) is not { } word) return;
        foreach (var mask in label.masks) mask.value = word;
        label.UpdateLabel(force: true);
    }

    protected override void OnEnable() => label.onUpdate += OnCount;
    protected override void OnDisable() => label.onUpdate -= OnCount;

    static void OnCount(LiveLabel label) =>
        Core.Map<SessionEventBus>(static bus => bus.GameScreenEvent(GameScreenEventType.TargetUpdate));

    /// <summary>Null for points, and for a colour that the level doesn't have.</summary>
    string? FindWord(LevelProfile level)
    {
        string? kind = level.target switch
        {
            FieldTarget.Jelly => "Jelly",
            FieldTarget.Block => "Blocks",
            FieldTarget.Color => null,
            FieldTarget.SugarDrop => "Sugar",
            FieldTarget.Thimble => "Thimbles",
            FieldTarget.Bag => "Bag",
            FieldTarget.Bubbles => "Bubble",
            FieldTarget.Eggs => "Chicks",
            FieldTarget.Pyramid => "Pyramids",
            FieldTarget.HiddenObject => "HiddenObjects",
            FieldTarget.Pearls => "Pearls",
            FieldTarget.PinCushion => "PinCushion",
            _ => null,
        };
        // Jelly with CountToGo gives "JellyCountToGo".
        if (kind != null) return kind + targetCountType;
        if (level.target != FieldTarget.Color) return null;

        var colors = level.GetTargetColorCounts();
        // A single food colour has a word without a colour name, and the index plays no part.
        if (colors is [{ color: var only }] && Chip.IsFoodColor(only)) return "Food" + targetCountType;
        // An index past the level's colours is expected, and leaves the masks as they were.
        if (targetYarnColorsIndex >= colors.Count
            || !Types.chipColors.Contains(colors[targetYarnColorsIndex].color)) return null;
        // Here the colour stands between "Count" and the ending, so the enum's name cannot just be
        // appended: a colour named "Blue" would give "YarnCountBlueToGo".
        string yarn = "YarnCount" + Types.ChipColorToName(colors[targetYarnColorsIndex].color);
        return targetCountType switch
        {
            TargetCountType.CountTotal => yarn + "Total",
            TargetCountType.CountToGo => yarn + "ToGo",
            _ => yarn,
        };
    }
}
