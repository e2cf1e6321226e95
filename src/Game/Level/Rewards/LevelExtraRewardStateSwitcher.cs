/*
 * Shows a chest's state in two ways: Init puts it straight into a resting pose, and SwitchState
 * plays the change to a new state and starts the effects that go with it. Both show the tap
 * targets only while the chest is active and not yet claimed. The chain is set by Init alone.
 */
namespace Purlpaws;

/// <summary>A chest: in chains, ready to be opened, or open.</summary>
public sealed class LevelExtraRewardStateSwitcher : LevelRewardStateSwitcherBase
{
    const string _boxAnimClosed = "map_static_closed", _boxAnimOpened = "map_static_opened";
    const string _boxAnimOpenedTopless = "map_static_opened_topless";
    const string _boxAnimOpen = "map_open", _boxAnimOpenFadeTop = "map_open_fade_top", _boxAnimIdle = "map_idle";
    /// <summary>
    /// Init holds the resting pose on this track, apart from the idle and opening animations, which
    /// name no track.
    /// </summary>
    const int PoseTrack = 1;

    public required Node _chainRoot { get; init; }

    /// <summary>The object that is tapped, on the map and on a canvas.</summary>
    public required Node _button { get; init; }
    public Node? _uiButton { get; init; }

    public required Skeleton _boxAnimation { get; init; }

    // These wait switched off, and play when they are switched on.
    public Animator[] _unlockAnimators { get; init; } = [];
    public ClipPlayer[] _unlockAnimations { get; init; } = [];
    public Animator[] _claimAnimators { get; init; } = [];
    public ClipPlayer[] _claimAnimations { get; init; } = [];

    public override void Init(bool active, bool hasParams, bool claimed, Item? item)
    {
        _chainRoot.Active = !active;
        ShowButtons(active && !claimed);
        // An open pose needs both flags: claimed but not active still gives the closed one. With
        // both set, hasParams picks the topless pose.
        string pose = !(active && claimed) ? _boxAnimClosed : hasParams ? _boxAnimOpenedTopless : _boxAnimOpened;
        _boxAnimation.Play(pose, track: PoseTrack);
        if (active && !claimed) _boxAnimation.Play(_boxAnimIdle, loop: true);
    }

    public override void SwitchState(bool active, bool hasParams, bool claimed)
    {
        ShowButtons(active && !claimed);
        if (active && !claimed)
        {
            _boxAnimation.Play(_boxAnimIdle, loop: true);
            SwitchOn([.. _unlockAnimators, .. _unlockAnimations]);
        }
        else if (claimed)
        {
            // Reached for a claimed chest whether or not it is active. A chest neither active nor
            // claimed plays nothing and only loses its buttons.
            _boxAnimation.Play(hasParams ? _boxAnimOpenFadeTop : _boxAnimOpen);
            SwitchOn([.. _claimAnimators, .. _claimAnimations]);
        }
    }

    static void SwitchOn(ClipPlayer[] players)
    {
        foreach (var player in players) player.Enabled = true;
    }

    void ShowButtons(bool areShown)
    {
        _button.Active = areShown;
        // Null for a chest without a canvas button; the assignment is then skipped.
        _uiButton?.Active = areShown;
    }
}
