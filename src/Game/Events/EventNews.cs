namespace Purlpaws;

/// <summary>
/// New events are announced one a day, whatever the calendar brings together. The others wait their turn.
/// </summary>
static class EventNews
{
    public static bool HasRoom => Saved?.lastEventNews.Date != UnbiasedTime.Now.Date;

    static ImportantData? Saved => PlayerSave.Find()?.importantData;

    /// <summary>The player has just been told of a new one.</summary>
    public static void Tell()
    {
        if (Saved is not { } saved) return;
        saved.lastEventNews = UnbiasedTime.Now;
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }
}
