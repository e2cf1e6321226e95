namespace Purlpaws;

/// <summary>What lessons and the start of the game share.</summary>
public static partial class TutorialHelper
{
    public static void CompleteQuest(Quest? quest)
    {
        if (quest != null) quest.ForceComplete();
        else if (!Helpers.EditorFastMode) EngineLog.Error("Can't complete null Quest.");
    }
}
