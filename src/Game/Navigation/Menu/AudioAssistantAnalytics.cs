/*
 * Ties the audio assistant's two switch events to analytics for as long as the component lives.
 * Each event has its own handler, which hands Report a pair of event types, and Report logs one of
 * them by the location of the curtain menu on the same node.
 */
namespace Purlpaws;

/// <summary>Reports the first use of the switches for music and sounds, by the screen on which it happens.</summary>
sealed class AudioAssistantAnalytics : Component
{
    protected override void OnCreate() => Core.Map<AudioAssistant>(audio =>
    {
        audio.OnMusicUserStateChanged += OnMusicSwitched;
        audio.OnSoundUserStateChanged += OnSoundSwitched;
    });

    protected override void OnDestroy() => Core.Map<AudioAssistant>(audio =>
    {
        audio.OnMusicUserStateChanged -= OnMusicSwitched;
        audio.OnSoundUserStateChanged -= OnSoundSwitched;
    });

    void OnMusicSwitched() => Report(FTUEEventType.tap_music_button_game_screen, FTUEEventType.tap_music_button);
    void OnSoundSwitched() => Report(FTUEEventType.tap_sound_button_game_screen, FTUEEventType.tap_sound_button);

    void Report(FTUEEventType inLevel, FTUEEventType atHome)
    {
        // On the map, or with no menu on this node, nothing is logged.
        var location = Node.Get<CurtainMenuUI>()?.MenuLocation;
        if (location == ECurtainMenuLocation.Game) AnalyticHelper.LogFtue(inLevel);
        else if (location == ECurtainMenuLocation.MainMenu) AnalyticHelper.LogFtue(atHome);
    }
}
