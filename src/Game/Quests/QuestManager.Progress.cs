using System.Text.Json;

namespace Purlpaws;

// Progress into the save and back. Only that of conditions is saved: a quest's state follows from it and from the marks
// of PaidRewards, and an active quest becomes active again by its enable conditions.
public sealed partial class QuestManager
{
    /// <summary>Old saves have another number of success conditions for it, as for the conflict quests.</summary>
    internal const string SelectLevelQuest = "3f731688-2ce9-464d-82d7-7a3f921cc982";

    Dictionary<string, Quest> questsDictionary = [];

    /// <summary>All quests run: at the game's start, and each time a newer document has brought others.</summary>
    public event Action? onProgressLoaded;

    /// <summary>Restores all quests and starts them. A fault in one quest or its record harms no other.</summary>
    public void LoadProgress(bool initial)
    {
        if (Core.GetOrDefault<SaveGameAssistant>() is not { } saves) return;
        var all = quests;
        FillQuestsDictionary(all);
        if (saves.userProfile.persistedData.questProgressData.questsProgressData is { } saved) Restore(saved, initial);
        StartAll(all);
        onProgressLoaded?.Invoke();
    }

    public void FillQuestsDictionary(List<Quest> all) => questsDictionary = all.ToDictionary(static it => it.guid);

    public void SaveProgress(Quest quest) => SaveProgress([quest]);

    public void SaveProgress(List<Quest> changed)
    {
        if (changed.Count == 0 || Core.GetOrDefault<SaveGameAssistant>() is not { } saves) return;
        foreach (var quest in changed) AppendProgress(quest, saves.userProfile.persistedData);
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    }

    /// <summary>Writes a quest's entry, and asks for no save.</summary>
    public static void AppendProgress(Quest quest, PersistedData document)
    {
        var map = (document.questProgressData.questsProgressData ??= new ProgressData()).map;
        var entry = map.GetValueOrDefault(quest.guid) ?? new ProgressDataEntry();
        entry.successProgress = Records(quest.SuccessConditions);
        if (quest.failureConditions != null) entry.failureProgress = Records(quest.failureConditions);
        if (quest.repeatConditions != null) entry.repeatProgress = Records(quest.repeatConditions);
        map[quest.guid] = entry;

        List<Progress> Records(IEnumerable<ICondition> conditions) =>
            [.. conditions.Select(condition => GetConditionProgress(quest, condition))];
    }

    public static Progress GetConditionProgress(Quest quest, ICondition? condition) => condition switch
    {
        null => new Progress(0),
        ConditionOr or => new Progress(GetConditionProgress(quest, or.conditionA))
            .Append(GetConditionProgress(quest, or.conditionB)),
        ConditionTimePassed time =>
            new Progress(time.currentProgress) { customData = DotNetJsonParser.Serialize(time.data) },
        _ => new Progress(
            condition.resetOnStop && quest.state != Quest.State.Completed ? 0 : condition.currentProgress),
    };

    /// <summary>Throws if the chain is shorter than the condition needs.</summary>
    /// <returns>What is left of the chain.</returns>
    public static Progress? SetConditionProgress(ICondition? condition, Progress? record)
    {
        if (record == null) throw new InvalidDataException("A condition has no saved progress.");
        if (condition is ConditionOr or)
            return SetConditionProgress(or.conditionB, SetConditionProgress(or.conditionA, record.next));
        if (condition is not ConditionTimePassed time || !TryRestoreStartTime(time, record.customData))
            condition?.LoadProgress(record.value);
        return record.next;
    }

    static bool TryRestoreStartTime(ConditionTimePassed condition, string? json)
    {
        if (json == null) return false;
        try
        {
            condition.data = DotNetJsonParser.Deserialize<ConditionTimePassed.Data>(json) ?? condition.data;
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    void Restore(ProgressData saved, bool initial)
    {
        // An active quest is a lesson that has outlived its document: it is ahead of the save.
        var known = saved.map.Keys.Select(questsDictionary.GetValueOrDefault).OfType<Quest>()
            .Where(static quest => quest.state != Quest.State.Active).ToList();
        foreach (var quest in known) Guarded(() => RestoreConditions(quest, saved.map[quest.guid]));

        PaidRewards.MarkOlder(known);
        var reset = new List<Quest>();
        foreach (var quest in known)
        {
            Guarded(() =>
            {
                if (quest.ResolveStatus(initial)) reset.AddRange([quest, .. quest.Children.OfType<Quest>()]);
            });
        }
        SaveProgress(reset);
    }

    static void RestoreConditions(Quest quest, ProgressDataEntry entry)
    {
        string guid = quest.guid;
        bool sharesFirstSuccess = guid == SelectLevelQuest || ProfileConstants.ConflictFtueQuests.Contains(guid);
        bool sharesFirstRepeat = ProfileConstants.ConflitRepeatQuest.Contains(guid);
        RestoreList("success", quest.SuccessConditions, entry.successProgress,
            sharesFirstSuccess ? () => entry.successProgress[0] : null);
        RestoreList("repeat", quest.repeatConditions, entry.repeatProgress,
            sharesFirstRepeat ? () => entry.repeatProgress.FirstOrDefault() ?? new Progress() : null);
        RestoreList("failure", quest.failureConditions, entry.failureProgress, null);

        // Records belong to conditions by their place, so a list of another length says nothing.
        void RestoreList(
            string kind, IReadOnlyList<ICondition>? conditions, List<Progress> records, Func<Progress>? forAll)
        {
            if (conditions == null) return;
            if (conditions.Count == records.Count)
                foreach (var (condition, record) in conditions.Zip(records)) SetConditionProgress(condition, record);
            else if (forAll != null)
                foreach (var condition in conditions) SetConditionProgress(condition, forAll());
            else
                GameLogger.Quests.Error(
                    "quest {0}: count of {1} conditions in quest doesn't match count of {1} conditions in save",
                    guid, kind);
        }
    }

    void StartAll(List<Quest> all)
    {
        var completedAtOnce = new List<Quest>();
        foreach (var quest in all)
        {
            Guarded(() =>
            {
                if (quest.state == Quest.State.None)
                {
                    quest.StartEnableConditions();
                    if (quest.state == Quest.State.Completed) completedAtOnce.Add(quest);
                }
                if (quest.state is Quest.State.Completed or Quest.State.Failed) quest.StartRepeatConditions();
            });
        }
        SaveProgress(completedAtOnce);
    }

    static void Guarded(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            GameLogger.Quests.Error("Could not load progress due an exception\n{0}: {1}\n{2}",
                error.GetType(), error.Message, error.StackTrace);
        }
    }
}
