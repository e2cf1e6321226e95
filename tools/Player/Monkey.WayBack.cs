using Shell;

namespace Purlpaws.Tools;

// The search for dead screens and popups that can't be closed: with a player's means alone, the map has to be reached.
public sealed partial class Monkey
{
    /// <summary>The first levels can't be left, and random moves lose them more often than not.</summary>
    const int Tries = 3000;

    const double SecondsPerTry = 0.7;

    /// <summary>Nothing is left over that holds the input, the popups or the clock.</summary>
    internal static bool IsMapAtRest => UIEvents.Enabled && TimeScaleUtil.TimeScale == 1
        && Core.GetOrDefault<SceneManager>() is { IsSceneFullyLoaded: true, CurrentScene: Map { acceptInput: true } }
        && Core.Get<UIManager>() is { IsShowingPopup: false, CanShowPopup: true }
        && (Nodes.Named("Tab play") ?? Nodes.Named("Tab endless")) is { } tab && CanTap(tab);

    bool FindsWayBack()
    {
        for (int i = 0; i < Tries && !IsMapAtRest; i++)
        {
            switch (chance.Range(0, 10))
            {
                case < 3: PressBack(); break;
                case < 7 when IsPlayersTurn: MakeMove(); break;
                case < 9: TapButton(); break;
                default:
                    if (!UseOwnYarn()) TapAt(Anywhere());
                    break;
            }
            Play(SecondsPerTry);
            LookAround();
        }
        return IsMapAtRest;
    }

    /// <summary>
    /// The first garment has to be knitted. Whoever has chosen a yarn that is too dear takes what there is most of.
    /// </summary>
    static bool UseOwnYarn()
    {
        if (Core.GetOrDefault<UIManager>() is { IsShowingPopup: true }
            || Nodes.First<KnittingUI>() is not { DressItemSequenceStarted: false } table
            || table.itemRoot.GetBelow<ItemView>() == null || table.timeKnittingPanel.Node.Active) return false;
        var spool = Knitter.Spool(Inventory.GetAvailableColorCoils().MaxBy(static coil => coil.Value.quantity).Key);
        for (int layer = 0; layer <= 3; layer++)
            if (Knitter.Layer(layer) is { priceTag: not null })
                Swipe(ScreenAreaOf(spool).Center, Knitter.PlaceOf(layer));
        return true;
    }

    static string Whereabouts()
    {
        var (screens, popups) = (Core.GetOrDefault<SceneManager>(), Core.GetOrDefault<UIManager>());
        return $"on '{screens?.CurrentScene?.SceneName}' (loaded: {screens?.IsSceneFullyLoaded}, "
            + $"input: {UIEvents.Enabled}, popups allowed: {popups?.CanShowPopup}, time: {TimeScaleUtil.TimeScale}) "
            + (Core.GetOrDefault<SessionAssistant>() is { } level
                ? $"in level {Game.CurrentLevelNumber} ({level.currentState}, their turn: {IsPlayersTurn}) " : "")
            + $"with {string.Join(", ", Nodes.All<BaseUI>().Select(static view => view.Node.Name))}";
    }
}
