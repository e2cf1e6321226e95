using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>A point on a cell's border.</summary>
public enum CellBoundType
{
    None = 0,
    Left = 1,
    Right = 2,
    Top = 3,
    Bottom = 4,
    RightTopAngle = 5,
    RightBottomAngle = 6,
    LeftTopAngle = 7,
    LeftBottomAngle = 8,
}

// What lessons do to the board and to quests.
public static partial class TutorialHelper
{
    /// <param name="coordsToSkip">These cells stay as they are.</param>
    public static void BlockUnblockSlots(TutorialBlockingType type, IReadOnlyCollection<int2>? coordsToSkip = null)
    {
        var cells = Slot.GetAll(slot => slot.IsAlive() && coordsToSkip?.Contains(slot.coord) != true)
            .Select(static slot => slot.Node.Get<BlockableObject>());
        if (type == TutorialBlockingType.Block) BlockAll(cells);
        else if (type == TutorialBlockingType.Unblock) UnblockAll(cells);
    }

    /// <summary>Starts the first special event that the quest waits for.</summary>
    public static void CompleteDefault(string questGuid)
    {
        var awaited = Core.Get<QuestManager>()?.GetQuest(questGuid)?.SuccessConditions.OfType<ConditionTrigger>()
            .Select(static condition => condition.trigger).OfType<SpecialEventTrigger>().FirstOrDefault();
        if (awaited?.specialEventGuid is { } name) Core.Get<MapEventBus>()?.StartSpecialEvent(name);
        else GameLogger.Quests.Error("Quest {0} is missing, or waits for no special event", questGuid);
    }

    /// <summary>Completes the quest of that GUID in the current content, which may be a newer object.</summary>
    public static void CompleteQuest(Quest? quest)
    {
        if (quest != null) Core.Get<QuestManager>()?.GetQuest(quest.guid)?.ForceComplete();
        else if (!Helpers.EditorFastMode) EngineLog.Error("Can't complete null Quest.");
    }

    public static bool KnittedItemExists() => Core.Get<Inventory>() is { } inventory
        && inventory.GetInventoryItemsByTag(ItemTag.KnittingItem).Exists(inventory.HaveParams);

    /// <summary>
    /// A point of a cell in the board's world; zero for <see cref="CellBoundType.None"/>, or if there is no such cell.
    /// </summary>
    public static Vector2 GetCellPointPos(int2 coord, CellBoundType type)
    {
        Vector2 side = type switch
        {
            CellBoundType.Left => new(-1, 0),
            CellBoundType.Right => new(1, 0),
            CellBoundType.Top => new(0, 1),
            CellBoundType.Bottom => new(0, -1),
            CellBoundType.RightTopAngle => new(1, 1),
            CellBoundType.RightBottomAngle => new(1, -1),
            CellBoundType.LeftTopAngle => new(-1, 1),
            CellBoundType.LeftBottomAngle => new(-1, -1),
            _ => default,
        };
        return side != default && Slot.GetSlot(coord) is { } cell
            ? cell.Node.Position + side * ProjectParameters.SlotOffset / 2
            : default;
    }

    /// <summary>Lets a pointer show a swipe, again and again while it lives: press, drag, lift, back, rest.</summary>
    public static void MoveCircle(Node t, Vector2 startPosition, Vector2 endPosition)
    {
        const float lifted = 1.1f;
        t.LocalScale = new Vector2(lifted);
        new Sequence()
            .Append(t.ScaleTo(1, 0.2f)).Append(t.MoveTo(endPosition, 0.45f))
            .Append(t.ScaleTo(lifted, 0.2f)).Append(t.MoveTo(startPosition, 0.3f))
            .AppendPause(1).Loops(-1).Id(t).LivingWith(t);
    }
}
