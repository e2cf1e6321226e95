namespace Purlpaws;

/// <summary>
/// Brings the player's profile into play: fills that of a new player, brings an old one up to date, and says when it
/// is ready.
/// </summary>
public sealed partial class ProfileAssistant : Component
{
    /// <summary>That of the <see cref="SaveGameAssistant"/>.</summary>
    public UserProfile userProfile { get; private set; } = null!;

    /// <summary>After <see cref="AddLevel"/>.</summary>
    public event Action? onLevelUpdate;

    /// <summary>Once, when <see cref="isReady"/> turns true.</summary>
    public event Action? onProfileReady;

    /// <summary>The inventory may fill itself.</summary>
    public bool FirstPassSolved { get; private set; }

    public bool isReady { get; private set; }

    public int CurrentLevel => userProfile.persistedData.importantData.currentLevel;

    public void AddLevel(int delta)
    {
        userProfile.persistedData.importantData.currentLevel += delta;
        onLevelUpdate.SafeInvoke();
    }

    /// <summary>Remembers the step of the first hour, as long as that isn't over.</summary>
    public void SetFtueType(FTUEStepType step)
    {
        var quests = userProfile.persistedData.questProgressData;
        if (quests.FTUECompleted) return;
        quests.currentFTUEStep = step;
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
    }

    /// <summary>The newest level is won and there is none after it.</summary>
    public bool CompletedLastAvailableLevel() =>
        userProfile.GetStars(CurrentLevel) != 0 && Core.Get<LevelDB>()?.FindLevelInfo(CurrentLevel + 1) == null;

    void DeclareReady()
    {
        isReady = true;
        onProfileReady.SafeInvoke();
    }
}
