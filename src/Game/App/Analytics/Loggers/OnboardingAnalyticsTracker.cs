/*
 * Turns a new player's first steps into "onboarding" events. The public methods name a step and
 * hand it to TrackInLevel or TrackEvent, which drop it unless _isTracking is set; LogEvent then
 * builds the payload and sends it. Restart sets that flag from the current level and zeroes the
 * counters, and it runs only at the opening of the app and at the start of a level. Until one of
 * these has happened, nothing is sent.
 */
using Purlpaws.Abilities;

namespace Purlpaws.Analytic;

/// <summary>Sends a new player's steps as "onboarding": step "level0007", sub-step "move03".</summary>
public sealed class OnboardingAnalyticsTracker(IAnalyticController controller)
    : TopicLogger(controller), IOnboardingAnalyticsTracker
{
    /// <summary>
    /// Inclusive: a player on level 10 is still tracked, one on level 11 is not. Only Restart
    /// compares it, so passing the limit has no effect until the next restart.
    /// </summary>
    const int TrackUpToLevel = 10;
    const string FirstKnitting = "knitting0001";

    /// <summary>
    /// The first gates every event but "appOpen". The second is true between the start and end of a
    /// level, and only moves and abilities ask for it.
    /// </summary>
    bool _isTracking, _levelTracking;

    /// <summary>Moves of this level that have started, and those that have ended.</summary>
    int _move, _closedMove;

    int _abilityCount;

    /// <summary>
    /// Null as long as AnalyticHelper.Important is null.
    /// </summary>
    static int? CurrentLevel => AnalyticHelper.Important?.currentLevel;

    public void TrackAppOpen()
    {
        Restart(inLevel: false);
        // Calls LogEvent directly, past the check in TrackEvent, so the opening is reported at any
        // level.
        LogEvent("appOpen", null, null, null);
    }

    public void TrackChooseCatStart() => TrackEvent("chooseCat", null, OnboardingAction.Start);
    public void TrackChoosePetStart() => TrackEvent("choosePet", null, OnboardingAction.Start);

    public void TrackChooseCatEnd(string guid) =>
        TrackEvent("chooseCat", null, OnboardingAction.End, new() { ["cat_id"] = guid });

    public void TrackChoosePetEnd(string petType) =>
        TrackEvent("choosePet", null, OnboardingAction.End, new() { ["pet_type"] = petType });

    public void TrackLevelStartPopup(int level, OnboardingAction action) => TrackInLevel(level, "popup", action);

    public void TrackLevel(int level, OnboardingAction action)
    {
        if (action == OnboardingAction.Start) Restart(inLevel: true);
        // The end of the level is still sent below, because TrackInLevel looks at _isTracking
        // alone; only later moves and abilities are shut out.
        if (action == OnboardingAction.End) _levelTracking = false;
        TrackInLevel(level, null, action);
    }

    public void TrackBoosterTutorial(int level, BoosterType type, int index, OnboardingAction action)
    {
        if (type == BoosterType.Pin) TrackInLevel(level, $"pin{index:D2}", action);
        if (type == BoosterType.Basket) TrackInLevel(level, $"rainbowBooster{index:D2}", action);
    }

    public void TrackLevelMove(int level, OnboardingAction action)
    {
        // At most one move is open, so _closedMove equals _move or is one less. A start sends
        // "move01", a second start before its end is ignored, the end sends "move01" again, and
        // the next start sends "move02".
        if (!_levelTracking) return;
        bool isMoveOpen = _closedMove < _move;
        if (action == OnboardingAction.Start && !isMoveOpen) _move++;
        else if (action == OnboardingAction.End && isMoveOpen) _closedMove++;
        else return;
        TrackInLevel(level, $"move{_move:D2}", action);
    }

    public void TrackLevelAbilityUsage(int level)
    {
        // Counts up before formatting, so the first use in a level is "ability01". Abilities have
        // a start only, never an end.
        if (_levelTracking) TrackInLevel(level, $"ability{++_abilityCount:D2}", OnboardingAction.Start);
    }

    public void TrackLevelFinishNext(int level, OnboardingAction action) => TrackInLevel(level, "nextLevel", action);
    public void TrackLevelFinishClaim(int level, OnboardingAction action) => TrackInLevel(level, "claim", action);

    public void TrackLevelFinishKnitting(int level, OnboardingAction action) =>
        TrackInLevel(level, "knitButton", action);

    /// <summary>
    /// Level 7 gives "wear_clothes0007"; an unknown level gives "wear_clothes0000".
    /// </summary>
    public void TrackWearClothes(string? clothId, OnboardingAction action) =>
        TrackEvent($"wear_clothes{CurrentLevel ?? 0:D4}", "wear_clothes", action, new() { ["cloth"] = clothId });

    public void TrackLevelReward(int level, string rewardGuid, OnboardingAction action)
    {
        // Only these two boosters are reported; other rewards send nothing.
        if (rewardGuid == GuidHelper.PinBoosterGUID) TrackInLevel(level, "pinReward", action);
        if (rewardGuid == GuidHelper.MulticolorBoosterGUID) TrackInLevel(level, "rainbowReward", action);
    }

    public void TrackStartKnitting(OnboardingAction action) => TrackEvent(FirstKnitting, "startKnitting", action);
    public void TrackKnittingStarted() => TrackEvent(FirstKnitting, "knitting", OnboardingAction.Start);

    /// <summary>
    /// Has no action, as a change is a single moment. A command of another kind, or null, still
    /// sends the event but without data.
    /// </summary>
    public void TrackKnittingColorChange(IKnittingCommand? command) =>
        TrackEvent(FirstKnitting, "colorChange", null, command switch
        {
            DrawCommand draw => new() { ["color"] = draw.DrawColor.ToString() },
            PatternCommand pattern => new() { ["pattern"] = pattern.PatternGUID },
            _ => null,
        });

    public void TrackKnittingCompleted(bool completeNow) =>
        TrackEvent(FirstKnitting, "knitting", OnboardingAction.End, new() { ["completeNow"] = completeNow });

    public void TrackKnittingAbilityReward(AbilityType type, OnboardingAction action)
    {
        if (type == AbilityType.TailOnBowl) TrackEvent("tailAbility", "popup", action);
    }

    public void TrackCatName(int level, OnboardingAction action) => TrackInLevel(level, "catName", action);
    public void TrackCatNameReward(int level) => TrackInLevel(level, "catNameReward", null);

    void Restart(bool inLevel)
    {
        // Comparing a null level with a number gives false, so tracking stays off while the level
        // is unknown.
        _isTracking = CurrentLevel <= TrackUpToLevel;
        _levelTracking = inLevel;
        _move = _closedMove = _abilityCount = 0;
    }

    void TrackInLevel(int level, string? subStep, OnboardingAction? action) =>
        TrackEvent($"level{level:D4}", subStep, action);

    void TrackEvent(string step, string? subStep, OnboardingAction? action, Payload? eventData = null)
    {
        if (_isTracking) LogEvent(step, subStep, action, eventData);
    }

    void LogEvent(string step, string? subStep, OnboardingAction? action, Payload? eventData)
    {
        // Keys without a value are left out, not sent as null. The start of the first move in
        // level 7 gives typeName "level0007", stepName "move01" and action "start"; event data
        // goes in as a nested group under its own key.
        var payload = new Payload { ["typeName"] = step };
        if (subStep != null) payload["stepName"] = subStep;
        if (action is { } given) payload["action"] = given.ToString().ToLowerInvariant();
        if (eventData != null) payload[AnalyticHelper.EVENT_GROUP_DATA_NAME] = eventData;
        Send("onboarding", AnalyticHelper.FillPayload(payload, GroupSets.Basic));
    }
}
