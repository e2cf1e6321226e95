/*
 * Turns taps on listed quests into analytics events. Taps in the quest screens are heard from
 * registration to unregistration, those on the map just between Subscribe and Unsubscribe. Both
 * kinds end in Log, which drops quests that have no entry.
 */
namespace Purlpaws;

/// <summary>A quest whose first taps are reported, and its name in the events.</summary>
public sealed record QuestAnalyticEntry(string Guid, string QuestName);

/// <summary>Reports the first tap of each kind on the quests of the first hours, once for each profile.</summary>
public sealed class QuestAnalytics : SingleCoreController
{
    /// <summary>
    /// The map being listened to, kept so that the handlers are removed from the same object; null
    /// when there is none.
    /// </summary>
    IMapScreen? _mapController;

    public List<QuestAnalyticEntry> _ent { get; init; } = [];

    QuestController? _questController => Node.Get<QuestController>();

    /// <summary>The map has been entered.</summary>
    public void Subscribe()
    {
        // A second call would add the handlers twice. If no map was found, the field stays null
        // and a later call tries again.
        if (_mapController != null) return;
        _mapController = Core.GetOrDefault<IMapScreen>();
        _mapController?.onMapEventClick += TapOnEventBoard;
        _mapController?.onMapEventGoClick += TapOnEventGo;
    }

    /// <summary>The map is being left.</summary>
    public void Unsubscribe()
    {
        _mapController?.onMapEventClick -= TapOnEventBoard;
        _mapController?.onMapEventGoClick -= TapOnEventGo;
        _mapController = null;
    }

    protected override void OnRegister()
    {
        _questController?.onQuestIconClick += TapOnQuestIcon;
        _questController?.onQuestStartClick += TapOnStartQuest;
        _questController?.onQuestFinishClick += TapOnFinishQuest;
    }

    protected override void OnUnregister()
    {
        _questController?.onQuestIconClick -= TapOnQuestIcon;
        _questController?.onQuestStartClick -= TapOnStartQuest;
        _questController?.onQuestFinishClick -= TapOnFinishQuest;
        // The map may still be open at this point. If it has been left already, this does nothing.
        Unsubscribe();
    }

    void TapOnQuestIcon(Quest quest) => LogTap("tap_quest", quest.guid);
    void TapOnStartQuest(string guid) => LogTap("tap_go_quest", guid);
    void TapOnFinishQuest(string guid) => LogTap("tap_finish_quest", guid);
    /// <summary>
    /// Map taps skip the check of the quest's type.
    /// </summary>
    void TapOnEventBoard(string guid) => Log(guid, static name => $"tap_{name}_event_board");
    void TapOnEventGo(Quest quest) => Log(quest.guid, static name => $"tap_{name}_event_GO");

    void LogTap(string tap, string guid)
    {
        // An unknown quest gives null, which matches no case, so nothing is reported.
        switch (Core.Get<QuestManager>()?.GetQuest(guid)?.questType)
        {
            case QuestType.KnitCloth or QuestType.AcquirePattern: Log(guid, name => $"{tap}_{name}"); break;
            // With the name "party", "tap_quest" becomes "tap_quest_visit_party".
            case QuestType.VisitMapEvent: Log(guid, name => $"{tap}_visit_{name}"); break;
        }
    }

    /// <summary>
    /// The first entry with the GUID gives the name. No record of earlier taps is kept here.
    /// </summary>
    void Log(string guid, Func<string, string> eventOf)
    {
        if (_ent.Find(entry => entry.Guid == guid) is { } entry)
            AnalyticHelper.LogDynamicFtue(eventOf(entry.QuestName));
    }
}
