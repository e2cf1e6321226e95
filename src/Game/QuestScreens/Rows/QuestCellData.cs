namespace Purlpaws;

/// <summary>What a row of the quest tab stands for, and what a popup is asked to show.</summary>
/// <param name="guid">A quest's GUID, or a streak's name.</param>
/// <param name="isMicro">The streak's small gifts, not one of its stages.</param>
/// <param name="interimProgress">The wins that reach the streak's stage; 0 for a quest.</param>
public sealed record QuestCellData(string guid, bool isMicro = false, int interimProgress = 0);
