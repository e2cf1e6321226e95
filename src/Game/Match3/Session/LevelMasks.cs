using static Purlpaws.Helpers;

namespace Purlpaws;

/// <summary>Shows its object only in levels with certain kinds of goal.</summary>
public sealed class ModeMask : AMask
{
    public required FieldTarget[] visibleMask { get; init; }

    public override bool CheckMaskingCondition() => visibleMask.Contains(Level.target);
}

/// <summary>Shows its object only in levels that want more than points.</summary>
public sealed class TargetMask : AMask
{
    public override bool CheckMaskingCondition() => Level.target != FieldTarget.None;
}

/// <summary>Shows its object only in levels that want one colour, or only in those that want several.</summary>
public sealed class ChipColorTargetMask : AMask
{
    public bool singleTarget { get; init; } = true;

    /// <summary>The object is shown if the level has more colours than this.</summary>
    public int colorIndex { get; init; }

    public override bool CheckMaskingCondition() =>
        Level.TargetIsColor() && Level.GetTargetColorCounts().Count is var colors
        && colors < 2 == singleTarget && colors > colorIndex;
}

/// <summary>Never shows its object, because no level wants chips that change colour.</summary>
public sealed class ChameleonTargetMask : AMask
{
    public int colorIndex { get; init; }

    public override bool CheckMaskingCondition() => false;
}

public sealed class LimitationMask : AMask
{
    public required Limitation[] visibleMask { get; init; }

    public override bool CheckMaskingCondition() => visibleMask.Contains(Level.limitation);
}

/// <summary>Counts the cells that begin with an obstacle of a kind.</summary>
public sealed class BlockExistenceMask : AMask
{
    public required BlockType type { get; init; }
    public ComparisonOperator mustBe { get; init; }
    public int value { get; init; } = 1;

    public override bool CheckMaskingCondition() => Compare(
        Level.data.Count(cell => cell.GetBlockIdentity(0) is { level: > 0 } block && block.blockType == type), value,
            mustBe);
}

/// <summary>Shows its object by how often chips of a colour lie on the board at the start, or fall in later.</summary>
public sealed class ChipColorGenerationMask : AMask
{
    public enum GenerationType
    {
        Initial = 0,
        OnUpdate = 1,
    }

    public GenerationType type { get; init; }
    public required ChipColor color { get; init; }
    public ComparisonOperator mustBe { get; init; }
    public int value { get; init; } = 1;

    public override bool CheckMaskingCondition()
    {
        var chips = type == GenerationType.Initial ? Level.initialGenConfigs : Level.onUpdateGenConfigs;
        int found = chips.FindIndex(chip => chip.color == color);
        return found >= 0 && Compare(chips[found].ratio, value, mustBe);
    }
}
