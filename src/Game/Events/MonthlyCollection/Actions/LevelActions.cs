namespace Purlpaws.MonthlyCollection.Actions;

/// <summary>Shows the player's own level on the map.</summary>
public sealed class OpenCurrentLevelAction : ICollectionAction
{
    readonly LevelNavigator _levelNavigator = new();

    public void Run() => _levelNavigator.GoToCurrentLevel();
}

/// <summary>Shows the last level in which the trigger can fire.</summary>
public sealed class OpenLevelWithTriggerAction : ICollectionAction
{
    readonly LevelNavigator _levelNavigator = new();

    /// <summary>The task's id.</summary>
    public required string Guid { get; init; }

    public required ITrigger Trigger { get; init; }

    public void Run() => _levelNavigator.GoToLevel(_levelNavigator.GetLevelForTrigger(Guid, Trigger));
}
