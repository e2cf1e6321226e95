using Shell;

namespace Purlpaws.Tools;

/// <summary>
/// Which view lies in front of the player: a popup, or whatever else is drawn above whole screens. Null stands for the
/// screen itself.
/// </summary>
public static class Front
{
    const int Presses = 4;
    const double BetweenPresses = 0.1, Change = 2;

    public static string? ScreenName => Core.GetOrDefault<SceneManager>()?.CurrentScene?.SceneName;

    static Vector2 Middle => Screen.Size / 2;

    static bool IsKeyAlive => UIEvents.Enabled && !TutorialController.IsAnyTutorialShowing
        && Core.GetOrDefault<SceneManager>() is { IsInTransition: false };

    /// <summary>The view that a finger meets at a place of the screen.</summary>
    public static Node? ViewAt(Vector2 place) => ViewOf(UIEvents.ElementAt(place));

    /// <summary>The topmost of the nested views that an object is part of.</summary>
    public static Node? ViewOf(Node? part)
    {
        Node? view = null;
        for (var above = part; above != null; above = above.Parent)
            if (above.Get<Canvas>() is { SortingLayer: { } layer } && IsAboveScreens(layer)) view = above;
        return view;
    }

    /// <summary>
    /// Presses the back key as somebody does who wants to get out. Whoever gets a finger in the middle of the screen
    /// has to get the key, and no screen may change under a view that stays.
    /// </summary>
    /// <param name="exceptions">The names of views that are known to fail.</param>
    public static void TryBackKey(Faults faults, IReadOnlySet<string> exceptions)
    {
        var (view, screen) = (ViewAt(Middle), ScreenName);
        for (int press = 1; press <= Presses; press++)
        {
            if (ViewAt(Middle) is { } met && IsKeyAlive && Core.Get<UIManager>()!.BackKey.Holder is { } asked
                && ViewOf((asked as Component)?.Node) != met)
            {
                if (!exceptions.Contains(met.Name))
                    faults.Add($"A finger meets '{met}', but back key {press} goes to {asked.GetType().Name}");
                return;
            }
            PressBack();
            Play(BetweenPresses);
        }
        if (view == null || ScreenName == screen) return;
        Play(Change);
        if (ViewAt(Middle) == view) faults.Add($"The back key changed the screen under '{view}'");
    }

    static bool IsAboveScreens(string layer) =>
        SortingLayers.IndexOf(layer) >= SortingLayers.IndexOf(DrawLayers.Popup);
}
