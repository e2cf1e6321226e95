namespace Purlpaws;

// What events say of the screen that the player sees.
public static partial class AnalyticHelper
{
    static Payload GetScreenData(PlExtra extra) => Core.GetOrDefault<SceneController>() is not { } screens
        ? Payload.Empty
        : new()
        {
            ["name"] = screens.CurrentScene.ToString(),
            ["seconds"] = (int)screens.GetSceneOpenedTime(realtime: extra.HasFlag(PlExtra.ScreenRealtime)),
        };
}
