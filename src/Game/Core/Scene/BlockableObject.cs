namespace Purlpaws.Tutorial;

public enum TutorialBlockingType { None = 0, Block = 1, Unblock = 2 }

/// <summary>The names by which a lesson picks one control out of a screen's list.</summary>
public enum TutorialCustomTags
{
    None = 0,
    QuestButton = 1,
    QuestIcon = 2,
    StartQuestButton = 3,
    FinishQuestButton = 4,
    Chest = 5,
    LevelButton = 6,
    KnittingFinishButton = 7,
    KnittingApproveButton = 8,
    DressItem = 9,
    PlayButton = 10,
    ShopButton = 11,
    WardrobeButton = 12,
}

/// <summary>Something whose input a lesson or a busy screen can switch off.</summary>
public abstract class BlockableObject : Component
{
    /// <summary>The object's tag, one of the <see cref="TutorialCustomTags"/>.</summary>
    public int customTag { get; init; }

    public abstract void Block();
    public abstract void Unblock();
}

/// <summary>Switches off the button on the same object, which keeps its look.</summary>
public sealed class BlockableButton : BlockableObject
{
    public override void Block() => Node.Get<Control>()?.Enabled = false;
    public override void Unblock() => Node.Get<Control>()?.Enabled = true;
}

/// <summary>Switches off the collider on the same object, so that taps in the world no longer meet it.</summary>
public sealed class BlockableCollider : BlockableObject
{
    public override void Block() => Node.Get<Collider>()?.Enabled = false;
    public override void Unblock() => Node.Get<Collider>()?.Enabled = true;
}

/// <summary>Switches off the toggle on the same object, which turns grey.</summary>
public sealed class BlockableToggle : BlockableObject
{
    public override void Block() => Node.Get<Toggle>()?.Interactable = false;
    public override void Unblock() => Node.Get<Toggle>()?.Interactable = true;
}
