using System.Collections;

namespace Purlpaws;

/// <summary>Tells the analytics and the music which screen is shown.</summary>
public static class SceneHelper
{
    public static Scene CurrentScene => Core.Get<SceneController>()?.CurrentScene ?? Scene.Splash;

    public static void LogEnableScene(Scene scene)
    {
        Core.Map<SceneController>(controller => controller.SetSceneEnabled(scene));
        PlayMusicForScene(scene);
    }

    public static void LogEnableScene(string sceneName) => LogEnableScene(SceneName.ToScene(sceneName));

    public static void PlayMusicForScene(Scene scene) =>
        Core.Map<PlaylistManager>(music => music.PlayMusicForScene(scene));

    /// <summary>Ends in the first frame in which that screen is the current one.</summary>
    public static IEnumerator WaitForSceneEnabled(Scene scene)
    {
        while (Core.GetOrDefault<SceneController>()?.CurrentScene != scene) yield return null;
    }

    /// <summary>The scene's name in the analytics.</summary>
    public static string ToAnalyticSctring(this Scene scene) => scene switch
    {
        Scene.CatScreen => "Cat_screen",
        Scene.QuestScreen => "Quest_screen",
        Scene.PhotoAlbum => "Photo_album",
        Scene.MapEvent => "Event_screen",
        Scene.SocialMain => "Social_screen",
        Scene.DailyReward => "Daily_reward_screen",
        _ => scene.ToString(),
    };

    /// <summary>Part of a level.</summary>
    public static bool IsGameScene(this Scene scene) =>
        scene is Scene.Game or Scene.PreLevel or Scene.BonusGame or Scene.WinScreen or Scene.LoseScreen;
}
