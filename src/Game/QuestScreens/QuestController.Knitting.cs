/*
 * Leads from a quest or an invitation to the knitting screen. With free needles CheckKnittingQuest
 * goes there directly; otherwise AskAboutNeedles either shows the garment in work or opens the
 * popup. Both of the popup's ways forward end in GoToNeedles, which closes what is open and loads
 * the screen.
 */
namespace Purlpaws;

// The way to the knitting screen. While a garment is on the needles, a popup first offers to see it or to finish it.
public sealed partial class QuestController
{
    TimeKnittingPopup? _timeKnitPopup;

    /// <summary>The quest that the popup was opened for, if any.</summary>
    Quest? waitsForNeedles;

    void CheckKnittingQuest(Quest quest, string prevQuestGuid)
    {
        // Only the first trigger counts. Without one, or with an unknown item, nothing happens.
        if (RewardPayment.Find(quest.KnitTriggers.FirstOrDefault()?.itemGuid) is not { } item) return;
        if (TimeKnittingManager.IsKnittingNow())
        {
            // False means that the screen is already being left without a question, so the start
            // is told here. After a question, GoToNeedles tells it, and only if the player goes
            // on.
            if (!AskAboutNeedles(item, quest, mapQuestGuid: "")) onQuestStartClick.SafeInvoke(quest.guid);
            return;
        }

        UnsubscribeUi();
        Disable(null);
        onQuestStartClick.SafeInvoke(quest.guid);
        onKnittingQuestStart.SafeInvoke(quest, item);
        // The scene is loaded when the popup has hidden, or at once if none is open.
        if (OpenPopup is { } popup) popup.HideAndDestroy(Knit);
        else Knit();

        void Knit() => sceneManager?.LoadScene(SceneName.Knitting, KnittingOf(item, prevQuestGuid));
    }

    KnittingSceneContext KnittingOf(Item item, string mapQuestGuid) =>
        new() { PatternItem = item, PreviousScene = CurrentSceneName, MapQuestGuid = mapQuestGuid };

    /// <returns>False if the wanted garment is the one on the needles: then it is shown without a question.</returns>
    bool AskAboutNeedles(Item wanted, Quest? quest, string mapQuestGuid)
    {
        string knitted = TimeKnittingManager.GetFirstTimeKnitItem()?.itemRefGuid ?? "";
        // With nothing found under the guid this is true as well, since null differs from the
        // wanted item.
        bool isAnother = inventory.GetInventoryItemByGUID(knitted)?.item != wanted;
        var data = new TimeKnittingPopup.CallbackData
        {
            referenceGuid = knitted, mapQuestGuid = mapQuestGuid, nextKnitItemGuid = isAnother ? wanted.guid : "",
        };
        if (isAnother) ShowTimeKnitPopup(quest, data);
        else ShowTimeKnitting(data);
        return isAnother;
    }

    void ShowTimeKnitPopup(Quest? quest, TimeKnittingPopup.CallbackData data)
    {
        // An open popup keeps its own quest and data; the new request is dropped.
        if (_timeKnitPopup.IsAlive()) return;
        waitsForNeedles = quest;
        _timeKnitPopup = TimeKnittingPopup.Create(TimeKnitCloseOnClick, ShowTimeKnitting, FinishTimeKnitting);
        _timeKnitPopup.CoinsAnchor = CoinView.Anchor.QuestTimedPopup;
        _timeKnitPopup.Setup(data);
        _timeKnitPopup.Activate();
    }

    void ShowTimeKnitting(TimeKnittingPopup.CallbackData data) => GoToNeedles(data.ToKnittingContext(CurrentSceneName));

    void FinishTimeKnitting(TimeKnittingPopup.CallbackData data)
    {
        var context = data.ToKnittingContext(CurrentSceneName, isFinished: true);
        // Leaves only from the callback, so the popup stays open until the knitting has been
        // accelerated.
        TimeKnittingManager.AccelerateTimeKnitting(data.referenceGuid, () => GoToNeedles(context));
    }

    void GoToNeedles(KnittingSceneContext context)
    {
        // Read before DestroyKnitPopup clears the field. Without a popup it is null, which ignores
        // a quest left from an earlier question and keeps CheckKnittingQuest's start from being
        // told twice.
        var quest = _timeKnitPopup.IsAlive() ? waitsForNeedles : null;
        DestroyKnitPopup();
        DestroyQuestPopups();
        LeaveFor(SceneName.Knitting, context);
        if (quest != null) onQuestStartClick.SafeInvoke(quest.guid);
    }

    void TimeKnitCloseOnClick() => DestroyKnitPopup();

    void DestroyKnitPopup()
    {
        _timeKnitPopup.Alive()?.HideAndDestroy();
        _timeKnitPopup = null;
    }
}
