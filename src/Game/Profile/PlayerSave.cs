namespace Purlpaws;

/// <summary>
/// The player's save. Ask for it anew each time: a synchronisation replaces the document, and changes to the old one
/// are lost.
/// </summary>
public static class PlayerSave
{
    public static PersistedData Document => Core.Get<SaveGameAssistant>()!.userProfile.persistedData;

    public static ImportantData Important => Document.importantData;
    public static CharacterData Character => Document.characterData;
    public static MapProgressData Map => Document.mapProgressData;
    public static QuestProgressData Quests => Document.questProgressData;

    /// <summary>What isn't uploaded with the save, and stays when the backend's save replaces the rest.</summary>
    public static CommonData Device => Document.commonData;

    /// <summary>The player has a pet. New ones choose theirs before the first level.</summary>
    public static bool HasPet => Find()?.characterData.currentCatGUID is not (null or "");

    /// <summary>The document, or null before the game has one.</summary>
    public static PersistedData? Find() => Core.GetOrDefault<SaveGameAssistant>()?.userProfile.persistedData;
}
