/*
 * Turns the states of other quests into a condition's progress. Both types name QuestEventBus as
 * their subsystem and listen to it; an enable, disable, complete or fail event then leads to a
 * Check, which reads the state from the quest and not from the kind of event.
 * ConditionQuestCompleted keeps a 0 or 1 for a single guid, while ConditionQuests recounts the
 * whole quest database. Both also look when the subsystem registers, since a quest may have
 * reached its state before anybody listened.
 */
namespace Purlpaws;

// Conditions on the states of other quests.

/// <summary>One quest is in a state, usually Completed.</summary>
public sealed class ConditionQuestCompleted : ConditionSubsystem, IQuestEventBusListener
{
    public string? questGuid;
    public Quest.State questState = Quest.State.Completed;

    protected override bool resetOnForceCheck => false;

    /// <summary>
    /// Resets the watched quest itself and passes on its result; false if there is no database or
    /// no quest with that guid.
    /// </summary>
    public override bool ResetChildren() => Core.GetOrDefault<QuestDB>()?.Get(questGuid ?? "")?.Reset() ?? false;

    public override bool LogicalEquals(ICondition? c) => c is ConditionQuestCompleted other && base.LogicalEquals(c)
        && (questGuid, questState) == (other.questGuid, other.questState);

    public void HandleQuestEnable(Quest quest) => Check(quest);
    public void HandleQuestDisable(Quest quest) => Check(quest);
    public void HandleQuestComplete(Quest quest) => Check(quest);
    public void HandleQuestFail(Quest quest) => Check(quest);
    public void HandleQuestRepeat(Quest quest) { }
    public void HandleQuestProgressUpdate(Quest quest) { }
    public void HandleQuestManagerReady() { }

    protected override void OnStart()
    {
        SetSubsystemType(typeof(QuestEventBus));
        base.OnStart();
        Watch<QuestEventBus>(bus => bus.AddListener(this), bus => bus.RemoveListener(this));
    }

    protected override void OnSubsystemRegister()
    {
        var quests = Core.GetOrDefault<QuestDB>();
        var quest = quests?.Get(questGuid ?? "");
        if (quests != null && quest == null) EngineLog.Error($"Could not find quest with guid {questGuid}");
        // A missing quest gives a null state, which equals no Quest.State, so the progress becomes
        // 0.
        currentProgress = quest?.state == questState ? 1 : 0;
    }

    protected override void OnSubsystemUnregister() { }

    void Check(Quest quest)
    {
        // Progress can fall again: with Completed wanted, an event that finds the quest in another
        // state turns 1 back into 0.
        if (quest.guid == questGuid) currentProgress = quest.state == questState ? 1 : 0;
    }
}

/// <summary>A number of the quests that fit a description are in a state.</summary>
public sealed class ConditionQuests : ConditionSubsystem, IQuestEventBusListener
{
    public QuestDescription? questDescription = new();
    public Quest.State questState = Quest.State.Completed;

    protected override bool resetOnForceCheck => false;

    public override bool LogicalEquals(ICondition? c) =>
        c is ConditionQuests other && base.LogicalEquals(c) && questDescription == other.questDescription;

    public void HandleQuestEnable(Quest quest) => Check(quest);
    public void HandleQuestDisable(Quest quest) => Check(quest);
    public void HandleQuestComplete(Quest quest) => Check(quest);
    public void HandleQuestFail(Quest quest) => Check(quest);
    public void HandleQuestRepeat(Quest quest) { }
    public void HandleQuestProgressUpdate(Quest quest) { }
    public void HandleQuestManagerReady() => Check();

    protected override void OnStart()
    {
        // Checked here, where the condition's own quest gets the error. Thrown from an event's handler, it would reach
        // other quests.
        if (questDescription is { mode: var mode } && !Enum.IsDefined(mode))
            throw new ArgumentOutOfRangeException(nameof(questDescription), mode, null);
        SetSubsystemType(typeof(QuestEventBus));
        base.OnStart();
        Watch<QuestEventBus>(bus => bus.AddListener(this), bus => bus.RemoveListener(this));
    }

    protected override void OnSubsystemRegister() => Check();
    protected override void OnSubsystemUnregister() { }

    void Check(Quest quest)
    {
        // An event only prompts a full recount, so hearing of the same quest twice can't add it
        // twice.
        if (questDescription?.Matches(quest) == true) Check();
    }

    void Check()
    {
        // Until the bus, the manager and a loaded database are all there, the progress stays as it
        // was; HandleQuestManagerReady gives a later chance to count.
        if (questDescription is not { } wanted || !Core.Exists<QuestEventBus>() || !Core.Exists<QuestManager>()
            || Core.GetOrDefault<QuestDB>() is not { IsLoaded: true } quests) return;

        if (wanted.mode == QuestDescription.QuestMode.ByGuid && !quests.Contains(wanted.questGuid ?? ""))
            GameLogger.General.Error("Could not find quest with guid {0}", wanted.questGuid);
        // If three quests fit and two of them are in the wanted state, the progress is 2. An
        // unknown guid is logged above and counts as 0 here.
        currentProgress = quests.data.Values.Count(quest => quest.state == questState && wanted.Matches(quest));
    }
}
