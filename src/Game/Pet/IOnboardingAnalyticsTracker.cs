using Purlpaws.Abilities;

namespace Purlpaws.Analytic;

public enum OnboardingAction
{
    Start = 0,
    End = 1,
    Close = 2,
}

/// <summary>Follows a new player through the first levels and the first knitting. Later it reports only the start
/// of the game, so callers need not ask how far the player is.</summary>
public interface IOnboardingAnalyticsTracker
{
    void TrackAppOpen();
    void TrackChooseCatStart();
    void TrackChooseCatEnd(string guid);
    void TrackChoosePetStart();

    /// <param name="petType">"cat" or "dog".</param>
    void TrackChoosePetEnd(string petType);

    void TrackLevelStartPopup(int level, OnboardingAction action);
    void TrackLevel(int level, OnboardingAction action);
    void TrackBoosterTutorial(int level, BoosterType type, int index, OnboardingAction action);

    /// <summary>Reports the start or the end of a move, each only once however often this is called.</summary>
    void TrackLevelMove(int level, OnboardingAction action);

    void TrackLevelAbilityUsage(int level);
    void TrackLevelFinishNext(int level, OnboardingAction action);
    void TrackLevelFinishClaim(int level, OnboardingAction action);
    void TrackLevelFinishKnitting(int level, OnboardingAction action);
    void TrackWearClothes(string? clothId, OnboardingAction action);
    void TrackLevelReward(int level, string rewardGuid, OnboardingAction action);
    void TrackStartKnitting(OnboardingAction action);
    void TrackKnittingStarted();
    void TrackKnittingColorChange(IKnittingCommand? command);
    void TrackKnittingCompleted(bool completeNow);
    void TrackKnittingAbilityReward(AbilityType type, OnboardingAction action);
    void TrackCatName(int level, OnboardingAction action);
    void TrackCatNameReward(int level);
}
