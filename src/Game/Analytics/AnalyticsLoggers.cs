namespace Purlpaws;

// Who reports what. Desktops have no one to report to, so none of these is registered.

/// <summary>Reports when people play, and what they look at.</summary>
public partial interface ISessionAnalyticsLogger
{
    void LogNewProfileCreated();

    /// <param name="force">Reported even after a pause that was too short to count.</param>
    void LogPlayerSessionStart(bool force);

    void LogPlayerSessionEnd(string location);
    void LogPlayerEnterScreen(Scene scene, float time);
    void LogPlayerExitScreen(Scene scene, float time);

    /// <summary>A new player has drawn <see cref="ABGroup.Group"/>.</summary>
    void LogAbGroupAdded();

    void LogGameDownloadStepStarts(Payload payload);
    void LogGameDownloadStepCompletes(Payload payload);
}

public partial interface IAccountAnalyticsLogger
{
    void LogDeletePlayerEvent();
}

public partial interface IShopAnalyticsLogger
{
    void LogShopVisit(string previousScreen);
}

public partial interface IWardrobeAnalyticsLogger
{
    void LogWardrobeEnter(string previousScreen);
    void LogWardrobeExit(string nextScreen);
}

public interface IRateUsAnalyticsLogger
{
    void OnPopupShown();
    void LogRateResult(RatePopupResultType result);
}

/// <summary>Milestones that the platform wants to hear of.</summary>
public interface ITelemetryLogger
{
    void LogNewGameStart();
}
