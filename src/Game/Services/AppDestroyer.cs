using System.Collections;
using Purlpaws.TimerHelper;

namespace Purlpaws;

/// <summary>Starts the game afresh in the same process, as after a change of account.</summary>
public sealed class AppDestroyer : Component
{
    const int FramesToSettle = 30;

    /// <summary>The names of the root objects that go on through a fresh start.</summary>
    static readonly string[] kept =
        [StaticIntervalTimerHelper.GO_NAME, Orvanta.OrvantaGamesSdkTicker.ObjectName, RemoteConsole.ObjectName];

    /// <summary>The game has started afresh since the program began.</summary>
    public static bool WasDestroyed { get; internal set; }

    public void ResetApp(string loadScene) => StartRoutine(Reset(loadScene));

    IEnumerator Reset(string loadScene)
    {
        WasDestroyed = true;
        Core.GetOrDefault<ISavedGame>()?.SetTimerSaveEnabled(false);
        Node.KeepAcrossScenes();
        // Until the splash is back, the window keeps the colour behind the screens.
        var top = Nodes.All<Camera>().MaxBy(static camera => camera.Order);
        // A screen that goes may put away what it has borrowed, and make a new root for that.
        while (Nodes.Roots.FirstOrDefault(HasToGo) is { } root) root.Destroy();
        Node.Add(new Camera { Clears = CameraClear.Color, Background = top?.Background ?? Color.Black, Order = -1 });

        yield return Wait.Frames(FramesToSettle);
        Statics.Reset();
        // The game may have been paused.
        TimeScaleUtil.TimeScale = 1;
        yield return Scenes.LoadAsync(loadScene);
        Node.Destroy();

        bool HasToGo(Node root) => root.IsAlive() && root != Node && !kept.Contains(root.Name);
    }
}

public static partial class Helpers
{
    /// <summary>Starts the game afresh from the given scene.</summary>
    public static void ResetApp(string loadScene) =>
        new Node("AppDestroyer").Add(new AppDestroyer()).ResetApp(loadScene);
}
