namespace Purlpaws;

/// <summary>The player's groups in tests of variants. Without a server nobody is in one.</summary>
public static partial class ABGroup
{
    static List<string> splitPrefixes = [""];

    static ABGroup() => Statics.OnReset(static () => splitPrefixes = [""]);

    /// <summary>What to add to a key to find the player's own value, "/split/group", in order; last nothing.</summary>
    public static List<string> GetSplitPrefexes() => splitPrefixes;
}

/// <summary>Tests of variants that other subsystems ask for.</summary>
public enum AbRule
{
    DogsGroupEnabled = 4,
    DogPetSelected = 5,
}

public static partial class ABHelper
{
    /// <summary>The sound that players of that test hear instead. Without a server nobody is in one.</summary>
    public static string GetSplitSoundForRule(AbRule rule, string sound) => sound;

    /// <summary>The player may have dogs.</summary>
    public static bool IsDogsGroup => ABGroup.GetSplitPrefexes().Contains("/Dogs/Enabled");

    /// <summary>The player hasn't heard of the dogs yet.</summary>
    public static bool ShouldShowDogsIntroPopup =>
        Core.GetOrDefault<ProfileAssistant>()?.userProfile.persistedData.importantData.hasSeenDogsIntroPopup == false;
}
