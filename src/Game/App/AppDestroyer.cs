using System.Collections;

namespace Purlpaws;

/// <summary>Starts the game afresh in the same process, as after a change of account.</summary>
public sealed class AppDestroyer : Component
{
    const int FramesToSettle = 30;

    public void ResetApp(string loadScene) => StartRoutine(Reset(loadScene));

    IEnumerator Reset(string loadScene)
    {
        Node.KeepAcrossScenes();
        foreach (var root in Nodes.Roots)
            if (root != Node) root.Destroy();

        yield return Wait.Frames(FramesToSettle);
        Statics.Reset();
        yield return Scenes.LoadAsync(loadScene);
        Node.Destroy();
    }
}
