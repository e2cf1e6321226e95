namespace Purlpaws;

/// <summary>Shows the player how the game goes.</summary>
public static partial class TutorialController
{
    static TutorialController() => Statics.OnReset(() => enableTutorial = true);

    /// <summary>Off while quests are completed on the player's behalf.</summary>
    public static bool enableTutorial { get; set; } = true;

    public static bool IsAnyTutorialShowing => Nodes.First<BaseTutorialEntry>() != null;
}
