namespace Purlpaws.Quests;

/// <summary>How the quests of one target type are shown, in rows and in popups.</summary>
public sealed class QuestViewData
{
    public QuestTargetType questTargetType;

    /// <summary>The template of its <see cref="QuestTargetView"/>; empty if it has no picture.</summary>
    public string questViewTemplateName = "";

    public LocalizedString questTargetTitleFormat = new();
    public bool hasProgressBar;

    /// <summary>The values that are inserted into the title, in order.</summary>
    public QuestValueType[] titleValueTypes = [];
}
