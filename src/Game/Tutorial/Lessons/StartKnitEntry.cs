/*
 * Waits for a quest popup, locks the map's scrolling and shows an arrow beside the popup's start
 * button. Pressing start calls Complete, which finishes the quest. If the popup disappears first,
 * the node is destroyed without finishing it. The steps that lock the map, attach the handler and
 * schedule the arrow are reversed together by one undo step.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>On the map: an arrow points at the start button of a knitting quest's popup.</summary>
public sealed class StartKnitEntry : BaseTutorialEntry
{
    readonly StartKnitEntryArrowBehaviour _arrowBehaviour = new();

    /// <summary>
    /// Replaces the start button's X instead of being added to it: with 520 the arrow starts at X
    /// 520 and takes only the other coordinate from the button.
    /// </summary>
    public required float _arrowXOffset { get; init; }
    public float arrowRotation { get; init; }
    public required float _tweenArrowXOffset { get; init; }
    public required float _animTime { get; init; }
    public required float _arrowInstantiateDelay { get; init; }

    /// <summary>The picture of the popup's cross while it is disabled.</summary>
    public required Sprite _sprite { get; init; }

    public override void Execute()
    {
        base.Execute();
        StartRoutine(ExecuteCor());
    }

    /// <summary>
    /// Reached through StartQuestOnClick; a popup closed without a start bypasses it, so the quest
    /// then remains open.
    /// </summary>
    public override void Complete()
    {
        FinishSpecialQuest();
        base.Complete();
        UndoAll();
        Node.Destroy();
    }

    IEnumerator ExecuteCor()
    {
        if (Core.Get<QuestController>() is not { } questController) yield break;
        IsWaiting = true;
        while (!questController.doesQuestPopupEixst) yield return null;
        IsWaiting = false;

        var map = Core.Get<Map>();
        map?.BlockMapScroll(true);
        // Runs on unscaled time, so the arrow still comes while game time is slowed or stopped.
        // The handle is kept so that the undo step can cancel an arrow that has not come yet.
        var arrowComes = Tweens.After(_arrowInstantiateDelay, () => ShowArrow(questController), Clock.Unscaled);
        questController.HandleStarQuestKnittingOnClick(true, StartQuestOnClick);
        UndoLater(() =>
        {
            // The same handler is passed with false to detach what the call with true attached.
            questController.HandleStarQuestKnittingOnClick(false, StartQuestOnClick);
            map?.BlockMapScroll(false);
            arrowComes.Kill();
            Core.GetOrDefault<MapArrowProvider>()?.Hide();
        });
        questController.SetCloseSprite(_sprite);
        // The cross changes its picture at once, but the rest of the popup is blocked only after
        // 1.5 seconds. With a delay of 0.6 the arrow is normally there before that.
        yield return Wait.Seconds(1.5f);
        questController.BlockExceptStartbutton();

        // Closed without a start: the map must not stay locked.
        while (questController.doesQuestPopupEixst) yield return null;
        Node.Destroy();
    }

    void ShowArrow(QuestController questController)
    {
        _arrowBehaviour.SetTargetXOffset(_tweenArrowXOffset).SetDuration(_animTime)
            .SetInitialPosition(questController.GetStartButtonPos() with { X = _arrowXOffset })
            .SetInitialRotation(arrowRotation).SetLayer("UI");
        Core.Get<MapArrowProvider>()?.Show(_arrowBehaviour);
    }

    /// <summary>
    /// The arguments are there to fit the handler's signature; any start reported by the popup ends
    /// the lesson.
    /// </summary>
    void StartQuestOnClick(Quest quest, Item item) => Complete();
}
