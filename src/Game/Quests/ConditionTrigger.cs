namespace Purlpaws;

/// <summary>Something that happens in the game and counts for a quest.</summary>
public partial interface ITrigger;

/// <summary>A thing was knitted.</summary>
public sealed partial class ItemKnittedTrigger : ITrigger
{
    public string itemGuid = "";
}

/// <summary>Counts how often its trigger fires.</summary>
public sealed partial class ConditionTrigger : ICondition
{
    public ITrigger? trigger;
}

/// <summary>Something that has to come true for a quest to go on.</summary>
public partial interface ICondition;

/// <summary>The player has reached a level.</summary>
public sealed partial class ConditionLevel : ICondition
{
    public int levelNumber;
}
