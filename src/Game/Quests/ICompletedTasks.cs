namespace Purlpaws;

/// <summary>What the player has completed and not been shown yet: achievements, quests and stages of streaks.</summary>
public interface ICompletedTasks
{
    bool AreWaiting { get; }

    /// <summary>The popup of an achievement is open.</summary>
    bool ShowsAchievement { get; }

    /// <summary>What a screen calls at a moment when the player may be shown some.</summary>
    void Check(bool afterPurchase);

    /// <summary>Shows them all, and calls back as the last popup goes.</summary>
    void ShowAll(Action then);
}
