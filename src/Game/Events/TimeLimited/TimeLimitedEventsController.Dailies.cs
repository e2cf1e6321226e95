namespace Purlpaws;

// One easy, one medium and one hard quest a day, each difficulty in the order of its "daily_index".
public sealed partial class TimeLimitedEventsController
{
    static readonly QuestDifficultyType[] difficulties =
        [QuestDifficultyType.Easy, QuestDifficultyType.Medium, QuestDifficultyType.Hard];

    /// <summary>Easy, medium and hard, in that order. A slot is null once its quest is completed.</summary>
    public Dictionary<QuestDifficultyType, Quest?> ActiveDailies { get; } =
        difficulties.ToDictionary(static difficulty => difficulty, static Quest? (_) => null);

    /// <summary>The first 02:00 after the last turn. A last turn that lies in the future is moved to now.</summary>
    public DateTime NextDailyResetTime
    {
        get
        {
            var now = UnbiasedTime.Now;
            if (Saved.lastDailyQuestsUpdate > now)
            {
                Saved.lastDailyQuestsUpdate = now;
                SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
            }
            var last = Saved.lastDailyQuestsUpdate;
            return last.Date.AddDays(last.Hour < DailyResetHour ? 0 : 1).AddHours(DailyResetHour);
        }
    }

    IEnumerable<Quest> RunningDailies => ActiveDailies.Values.OfType<Quest>();

    static DailyQuestData RecordOf(QuestDifficultyType difficulty) => difficulty switch
    {
        QuestDifficultyType.Easy => Saved.easyDailyQuest ??= new DailyQuestData(),
        QuestDifficultyType.Medium => Saved.mediumDailyQuest ??= new DailyQuestData(),
        _ => Saved.hardDailyQuest ??= new DailyQuestData(),
    };

    void LoadDailies()
    {
        foreach (var difficulty in difficulties)
            ActiveDailies[difficulty] = Manager.GetQuest(RecordOf(difficulty).guid);
        foreach (var quest in RunningDailies.ToList()) QuestEnabled(quest, firstTime: false);
    }

    void SaveDailies()
    {
        foreach (var (difficulty, quest) in ActiveDailies) RecordOf(difficulty).guid = quest?.guid ?? "";
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: true);
    }

    void SolveDailyQuests()
    {
        if (NextDailyResetTime >= UnbiasedTime.Now) return;
        Saved.lastDailyQuestsUpdate = UnbiasedTime.Now;
        FailUnfinishedDailies();
        GetNewDailies();
    }

    void FailUnfinishedDailies()
    {
        foreach (var difficulty in difficulties)
        {
            if (ActiveDailies[difficulty] is { } quest) QuestTimeEnded(quest);
            ActiveDailies[difficulty] = null;
        }
    }

    void GetNewDailies()
    {
        Manager.GetDailyQuests(out var easy, out var medium, out var hard);
        foreach (var (difficulty, candidates) in difficulties.Zip([easy, medium, hard]))
        {
            var record = RecordOf(difficulty);
            record.progress = 0;
            var quest = ActiveDailies[difficulty] = GetNextDaily(candidates, record);
            if (quest != null) QuestEnabledFirstTime(quest);
        }
        SaveDailies();
    }

    /// <summary>The next in turn that can be switched on; null, with the record as it was, if none can.</summary>
    static Quest? GetNextDaily(List<Quest> candidates, DailyQuestData record)
    {
        // Only the indexes that exist are tried: the highest comes from a document, and may be anything.
        var inTurn = candidates.Select(static quest => quest.PayloadNumber(Quest.PayloadDailyKey) ?? 0)
            .Where(static index => index > 0).Distinct().OrderBy(index => index <= record.index).ThenBy(index => index);
        foreach (int index in inTurn)
        {
            if (FindDailyByIndex(candidates, index) is not { } quest || !Manager.DailyCanBeSwitchedOn(quest)) continue;
            record.index = index;
            return quest;
        }
        return null;
    }

    static Quest? FindDailyByIndex(List<Quest> candidates, int index) =>
        candidates.Find(quest => TryGetDailyIndex(quest, out int own) && own == index);

    static bool TryGetDailyIndex(Quest quest, out int index)
    {
        int? number = quest.PayloadNumber(Quest.PayloadDailyKey);
        index = number ?? 0;
        if (quest.PayloadText(Quest.PayloadDailyKey) == null)
            GameLogger.Error("Daily Quest with guid {0} has no daily_index in payload", quest.guid);
        else if (number == null)
            GameLogger.Error("Daily Quest with guid {0} has non int daily_index", quest.guid);
        return number != null;
    }
}
