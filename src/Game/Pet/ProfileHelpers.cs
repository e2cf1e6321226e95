namespace Purlpaws;

/// <summary>Asks the profile for the player's pet. What is missing is logged, and the answer is null.</summary>
public static class ProfileHelpers
{
    /// <summary>The player has come to the level from which on clothes are downloaded first.</summary>
    public static bool ReachedClothDownloadLevel() => Core.GetOrDefault<ProfileAssistant>() is { } profile
        && profile.CurrentLevel >= ProjectParameters.MinLevelFashionPriorityDownload;

    /// <summary>
    /// The GUID of the current pet. If the save names none, the first pet that the player owns becomes the current one.
    /// That one also stands in for a pet that only newer content knows, but the save keeps the player's choice.
    /// </summary>
    public static string? GetCurrentPetGuidSafely()
    {
        if (SavedPet("cat guid") is not { } saved) return null;
        if (!string.IsNullOrEmpty(saved.currentCatGUID))
            return Core.GetOrDefault<Inventory>()?.FindPetOrStandIn(saved.currentCatGUID)?.baseGUID
                ?? saved.currentCatGUID;

        GameLogger.Error("currentCatGUID is empty. Setting first cat from inventory");
        if (Core.GetOrDefault<Inventory>() is not { } inventory)
        {
            GameLogger.Error("Trying to get cat guid while Inventory not exists");
            return null;
        }
        if (inventory.Cats is not [var first, ..])
        {
            GameLogger.Error("User has no cats in inventory");
            return null;
        }
        saved.currentCatViewGUID = first.item?.viewGuid;
        return saved.currentCatGUID = first.baseGUID;
    }

    public static string? GetCurrentCatViewGuidSafely()
    {
        if (SavedPet("cat view guid") is not { } saved) return null;
        if (string.IsNullOrEmpty(saved.currentCatGUID)) GetCurrentPetGuidSafely();
        return saved.currentCatViewGUID;
    }

    static CharacterData? SavedPet(string wanted)
    {
        if (!Core.Exists<ProfileAssistant>())
        {
            GameLogger.Error("Trying to get {0} while Profile Assistant not exists", wanted);
            return null;
        }
        var profile = Core.GetOrDefault<SaveGameAssistant>()?.userProfile;
        if (profile == null) GameLogger.Error("User profile is null, while trying to get {0}", wanted);
        return profile?.persistedData.characterData;
    }
}
