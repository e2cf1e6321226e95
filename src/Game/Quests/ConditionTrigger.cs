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
