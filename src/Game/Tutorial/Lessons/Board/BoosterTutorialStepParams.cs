namespace Purlpaws;

public enum TutorialStepType
{
    None = 0,

    /// <summary>The player is to press the booster's button.</summary>
    Init = 1,

    /// <summary>The booster is in hand.</summary>
    Enable = 2,

    /// <summary>The player has done a step of its use.</summary>
    ActivationStep = 3,
}

/// <param name="index">For an <see cref="TutorialStepType.ActivationStep"/> its number; else 0.</param>
public readonly record struct TutorialStepIdentity(TutorialStepType type, int index)
{
    public static readonly TutorialStepIdentity Init = new(TutorialStepType.Init, 0);
    public static readonly TutorialStepIdentity Enable = new(TutorialStepType.Enable, 0);

    public override int GetHashCode() => (int)type ^ index << 2;
    public override string ToString() => $"({type}, {index})";
}

/// <summary>One step of a <see cref="BoosterEntry"/>.</summary>
public sealed record BoosterTutorialStepParams
{
    public TutorialStepIdentity identity { get; init; }
    public TutorialUIParams textParams { get; init; } = new();

    /// <summary>The spotlight; on a cell it is measured in cells.</summary>
    public TutorialUIParams circleParams { get; init; } = new();

    public TutorialUIParams whiteCircleParams { get; init; } = new();
    public LocalizedString? text { get; init; }

    /// <summary>The cell to tap; where the board has none, the booster's button.</summary>
    public int2 coord { get; init; } = new(-1, -1);

    public int2[] extraCoordsToUnlock { get; init; } = [];
}
