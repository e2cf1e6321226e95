namespace Purlpaws;

/// <summary>The win streaks and what they pay.</summary>
public sealed partial class WinStreakSettings
{
    /// <summary>One stage of a streak.</summary>
    public sealed partial class StreakSettingsEntry
    {
    }
}
