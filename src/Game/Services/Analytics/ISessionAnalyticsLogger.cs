namespace Purlpaws.Analytic;

/// <summary>Reports when people play, and their first steps.</summary>
public interface ISessionAnalyticsLogger
{
    void LogNewProfileCreated();

    /// <param name="force">Reported even after a pause that was too short to count.</param>
    void LogPlayerSessionStart(bool force);

    void LogPlayerSessionEnd(string locationName);
    void LogGameDownloadStepStarts(Payload payload);
    void LogGameDownloadStepCompletes(Payload payload);

    /// <summary>Game code calls <see cref="AnalyticHelper.LogFtue"/>, which lets each step through once.</summary>
    void LogFtue(string eventName, int val);

    void LogPlayerEnterScreen(Scene scene, float time);
    void LogPlayerExitScreen(Scene scene, float time);

    /// <summary>A new player has drawn <see cref="ABGroup.Group"/>.</summary>
    void LogAbGroupAdded();
}
