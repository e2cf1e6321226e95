/*
 * Answers whether a feature under test is on for this player. Plain tests are looked up by IsIn
 * among the cases that ABGroup derives from the player's group; the answers about dogs also need
 * flags from the saved profile data, and one of them the current pet. IsRuled maps a rule to these
 * answers, and the replacement methods ask it before they swap anything. None of these answers is
 * cached, so a call sees the present group, profile and pet.
 */
namespace Purlpaws;

/// <summary>Features under test. The settings know them by name.</summary>
public enum AbRule
{
    None = 0,
    AutoPlate = 1,
    AlternativeInitialCurrency = 2,
    DogsGroupEnabled = 4,
    DogPetSelected = 5,
    CatsOnlyGroup = 6,
    NewHint = 7,
    LevelsV2 = 8,
    ChoosePetFull = 9,
    MilestoneRewards = 10,
}

/// <summary>What the tests of variants mean for this player. A new pet can change the answers.</summary>
public static partial class ABHelper
{
    /// <summary>
    /// Has to equal, letter for letter, what ABGroup.ApplySplits builds from the names in the
    /// configuration: test "Dogs" with case "Enabled" gives "/Dogs/Enabled". Renaming a test or
    /// case there turns the feature off here.
    /// </summary>
    public const string AUTO_PLATE_SPLIT_NAME = "/PlateAbilities/Enabled";
    public const string ALT_INITIAL_CURRENCY_NAME = "/InitialValues/Alternative";
    public const string DOGS_ENABLED_NAME = "/Dogs/Enabled";
    public const string LEVELS_V2_VARIANT_NAME = "v2";
    public const string LEVELS_V2_SPLIT_NAME = $"/LevelsSplit/{LEVELS_V2_VARIANT_NAME}";

    public static bool IsAutoPlate => IsIn(AUTO_PLATE_SPLIT_NAME);
    public static bool IsAlternativeInitialCurrency => IsIn(ALT_INITIAL_CURRENCY_NAME);
    public static bool IsLevelV2 => IsIn(LEVELS_V2_SPLIT_NAME);
    public static bool IsChoosePetFull => IsIn("/ChoosePetFull/Enabled");
    public static bool IsMilestoneRewardsEnabled => IsIn("/MilestoneRewards/Enabled");

    /// <summary>The player may have dogs.</summary>
    public static bool IsDogsGroup => IsIn(DOGS_ENABLED_NAME);

    /// <summary>The player sees dogs.</summary>
    public static bool IsDogsOn => IsDogsGroup && AnalyticHelper.Important is { dogsAssigned: true };

    public static bool IsDogsAbDetermined => AnalyticHelper.Important is { dogsAbDetermined: true };
    /// <summary>
    /// Also true without a profile, because null fails the pattern in IsDogsAbDetermined.
    /// </summary>
    public static bool IsDogsAbExcludedGroup => !IsDogsAbDetermined;
    public static bool IsDogPetSelected => IsDogsOn && GuidHelper.IsDog(AnalyticHelper.GetCurrentPetGuid());

    /// <summary>The player hasn't heard of the dogs yet; whether they have any is for the caller to ask.</summary>
    public static bool ShouldShowDogsIntroPopup
    {
        get
        {
            if (AnalyticHelper.Important is not { } saved)
            {
                GameLogger.Info(
                    "[DogsPopup] ShouldShowDogsIntroPopup - ProfileAssistant not available, returning false");
                return false;
            }
            GameLogger.Info("[DogsPopup] ShouldShowDogsIntroPopup - hasSeenDogsIntroPopup={0}, shouldShow={1}",
                saved.hasSeenDogsIntroPopup, !saved.hasSeenDogsIntroPopup);
            GameLogger.Info("[DogsPopup] Current state: dogsAssigned={0}, dogsAbDetermined={1}",
                saved.dogsAssigned, saved.dogsAbDetermined);
            return !saved.hasSeenDogsIntroPopup;
        }
    }

    public static void MarkDogsIntroPopupSeen()
    {
        // Keeps the old flag for the log below, since the saved one is overwritten first.
        if (AnalyticHelper.Important is not { hasSeenDogsIntroPopup: var before } saved)
        {
            GameLogger.Info("[DogsPopup] MarkDogsIntroPopupSeen - ProfileAssistant not available");
            return;
        }
        saved.hasSeenDogsIntroPopup = true;
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
        GameLogger.Info("[DogsPopup] MarkDogsIntroPopupSeen - Before: {0}, After: {1}", before, true);
        GameLogger.Info("[DogsPopup] Profile saved, user will not see popup again");
    }

    /// <summary>
    /// DogsGroupEnabled asks IsDogsOn, not IsDogsGroup: a player in the dogs case whose
    /// dogsAssigned is false gets false for it and true for CatsOnlyGroup. The two are opposites,
    /// so one of them holds even without a profile.
    /// </summary>
    public static bool IsRuled(AbRule rule) => rule switch
    {
        AbRule.None => false,
        AbRule.AutoPlate => IsAutoPlate,
        AbRule.AlternativeInitialCurrency => IsAlternativeInitialCurrency,
        AbRule.DogsGroupEnabled => IsDogsOn,
        AbRule.DogPetSelected => IsDogPetSelected,
        AbRule.CatsOnlyGroup => !IsDogsOn,
        AbRule.LevelsV2 => IsLevelV2,
        AbRule.ChoosePetFull => IsChoosePetFull,
        AbRule.MilestoneRewards => IsMilestoneRewardsEnabled,
        _ => Refuse(rule),
    };

    static bool IsIn(string splitCase) => ABGroup.GetSplitPrefexes().Contains(splitCase);

    /// <summary>
    /// Takes the rules that have no arm in IsRuled. They count as not holding, so the replacement
    /// methods keep the usual thing and the log shows the error.
    /// </summary>
    static bool Refuse(AbRule rule)
    {
        EngineLog.Error($"AbRule {rule} is not supported yet.");
        return false;
    }
}
