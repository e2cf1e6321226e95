/*
 * Turns a collection task into an action that takes the player where the task can be done. The
 * CreateAction overloads go from task to condition to trigger, and the last one chooses by the
 * trigger's type. Creating an action moves nobody; that waits for its Run.
 */
using Purlpaws.EventSystem.Triggers;
using Purlpaws.MonthlyCollection.Data;

namespace Purlpaws.MonthlyCollection.Actions;

/// <summary>Takes the player to a place.</summary>
public interface ICollectionAction
{
    void Run();
}

/// <summary>Knows where a task can be done.</summary>
public sealed class CollectionActionFactory
{
    public ICollectionAction CreateAction(TaskData task) => CreateAction(task.Id, task.Condition);

    /// <summary>
    /// Only a ConditionTrigger carries a trigger; other conditions, and null, lead to the current
    /// level.
    /// </summary>
    public ICollectionAction CreateAction(string? taskId, ICondition? condition) =>
        condition is ConditionTrigger counting ? CreateAction(taskId, counting.trigger) : new OpenCurrentLevelAction();

    /// <summary>
    /// A null trigger, and a quest trigger that isn't daily, fall through to the last arm.
    /// </summary>
    public ICollectionAction CreateAction(string? taskId, ITrigger? trigger) => trigger switch
    {
        ChipDestroyTrigger or BlockCrushTrigger or BubbleCrushTrigger or BonusCreateTrigger or WallDestroyTrigger
            or JellyCrushTrigger or GetStarTrigger or MovesLeftTrigger =>
            new OpenLevelWithTriggerAction { Guid = taskId ?? "", Trigger = trigger },
        ItemKnittedTrigger knitted => Open(Scene.Wardrobe, new WardrobeSceneContext { TabType = TabFor(knitted) }),
        PurchaseTrigger or ShopPurchaseTrigger => Open(Scene.Shop),
        FashionWeekSubmitTrigger => Open(Scene.FashionHut),
        FashionWeekVoteTrigger => Open(Scene.FashionHut, new FashionHutSceneContext
        {
            EnterTab = (int)FashionHutLobbyUI.HutTabs.Voting, DoStatusUpdateOnEnter = true,
        }),
        QuestUpdateTrigger { questDescription.questType: QuestType.Daily } => new OpenQuestsTabAction(),
        _ => new OpenCurrentLevelAction(),
    };

    internal static OpenSceneAction Open(Scene scene, SceneContext? context = null)
    {
        var action = new OpenSceneAction { SceneToOpen = scene };
        action.SetContext(context, withFading: true);
        return action;
    }

    /// <summary>
    /// Without a type filter any knitted item counts, so the wardrobe opens at the Head tab.
    /// </summary>
    static Wardrobe.WardrobeTabType TabFor(ItemKnittedTrigger knitted) => knitted.filterByType
        ? Wardrobe.CharSlotToTabType(Types.ToCharacterSlotType(knitted.type)) : Wardrobe.WardrobeTabType.Head;
}
