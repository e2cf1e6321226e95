/*
 * Clears the way for a bot in a match-3 level. Prepare waits for the Game scene, removes the
 * popups and result screens, and then starts the level and puts field and session into their
 * playing states.
 */
using System.Collections;
using static Purlpaws.SessionAssistant;

namespace Purlpaws.Automation;

/// <summary>Takes away the screens of a level that a player would click through, so that a bot can begin.</summary>
public sealed class AutomatedUIManager : Component
{
    const int PopupTries = 10;

    public bool isPreparingForMatch3 { get; private set; }

    public void PrepareForMatch3Session()
    {
        // A call during a running preparation is ignored, so two routines never overlap.
        if (!isPreparingForMatch3) StartRoutine(Prepare());
    }

    IEnumerator Prepare()
    {
        isPreparingForMatch3 = true;
        while (Core.GetOrDefault<SceneManager>()?.CurrentScene is not Game) yield return null;
        // Gives the popup up to 10 frames to appear, then goes on without it.
        yield return AutomationHelper.RepeatFor(static () => Nodes.First<GamePopupUI>() != null, PopupTries);

        Remove<GamePopupUI>();
        Remove<GameWinUI>();
        Remove<GameLostUI>();
        Remove<NoMoreMovesUI>();
        Remove<BonusModeMouse>();
        Core.Get<SceneManager>()!.GetScene<Game>()!.BeginForBot();
        Core.Get<FieldAssistant>()!.ChangeState(FieldAssistant.State.Idle);
        Core.Get<SessionAssistant>()!.ChangeState(State.Field);
        Nodes.First<GameUI>()?.targetHandler.Enable();
        isPreparingForMatch3 = false;
    }

    static void Remove<T>() where T : Component
    {
        if (Nodes.First<T>() is not { } screen) return;
        // Unregisters before destroying, so Core keeps no reference to a dead screen, and only if
        // this screen is the registered one.
        if (Core.GetOrDefault<T>() == screen) Core.Unregister(screen);
        screen.Node.Destroy();
    }
}
