/*
 * Runs the craft's take-off and landing as coroutines: a start or end clip, the looping flight
 * clip, and the idle clip after landing. The public methods only choose a direction and whether
 * the craft moves itself, then share TakeOff and Land, which both end in Finish. The Fly methods
 * start the coroutine here under the isPlaying guard; the Play methods return it, and nothing
 * happens until the caller runs it.
 */
using System.Collections;

namespace Purlpaws;

// Taking off and landing. With "Fly" the craft moves by itself; with "Play" the map view carries it.
public sealed partial class ZeppelinController
{
    public const string FlySound = "ZeppelinFly";

    /// <summary>The craft is flying by itself; no second flight of that kind can be started.</summary>
    public bool isPlaying { get; private set; }

    public void FlyAway(Action? onComplete = null) => Fly(TakeOff(side, moves: true, onComplete));
    public void FlyAwayUp(Action? onComplete = null) => Fly(TakeOff(Side.Up, moves: true, onComplete));
    public void FlyAwayDown(Action? onComplete = null) => Fly(TakeOff(Side.Down, moves: true, onComplete));

    public void FlyInto(Action? onComplete = null) => Fly(Land(side, moves: true, onComplete));
    public void FlyIntoUp(Action? onComplete = null) => Fly(Land(Side.Up, moves: true, onComplete));
    public void FlyIntoDown(Action? onComplete = null) => Fly(Land(Side.Down, moves: true, onComplete));

    public IEnumerator PlayAwayUpRoutine(Action? onComplete = null) => TakeOff(Side.Up, moves: false, onComplete);
    public IEnumerator PlayAwayDownRoutine(Action? onComplete = null) => TakeOff(Side.Down, moves: false, onComplete);
    public IEnumerator PlayIntoUpRoutine(Action? onComplete = null) => Land(Side.Up, moves: false, onComplete);
    public IEnumerator PlayIntoDownRoutine(Action? onComplete = null) => Land(Side.Down, moves: false, onComplete);

    static string FlightAnim(Side way) => way == Side.Up ? "fly_arrow_up" : "fly_arrow_down";

    void Fly(IEnumerator flight)
    {
        // A refused flight leaves no trace, since an iterator runs nothing before its first step,
        // but its onComplete is never called either.
        if (isPlaying) return;
        isPlaying = true;
        StartRoutine(flight);
    }

    IEnumerator TakeOff(Side way, bool moves, Action? onComplete)
    {
        // True only for PlayAwayDownRoutine; FlyAwayDown and both ways up leave the tracks as they
        // are.
        bool clears = way == Side.Down && !moves;
        yield return PlayAnim(0, $"{FlightAnim(way)}_start", loop: false, clears);
        AudioAssistant.Shot(FlySound);
        // Not waited for: the loop goes on while the craft is moved, here or by MapView after this
        // routine has ended.
        PlayAnim(0, FlightAnim(way), loop: true, clears);
        if (moves) yield return transformAnimator.PlayCoroutine();
        yield return Finish(onComplete);
    }

    IEnumerator Land(Side way, bool moves, Action? onComplete)
    {
        if (moves)
        {
            PlayAnim(0, FlightAnim(way), loop: true, doClearTracks: true);
            // Starts at the far end, because the way in is the take-off's path played backwards.
            transformAnimator.Node.Position = transformAnimator.destination.Position;
            yield return transformAnimator.PlayBackCoroutine();
        }
        // Tracks are cleared once per landing: above if the craft moved itself, otherwise here.
        yield return PlayAnim(0, $"{FlightAnim(way)}_end", loop: false, doClearTracks: !moves);
        PlayAnim(0, GetIdleAnim(way, State.Available), loop: true);
        yield return Finish(onComplete);
    }

    IEnumerator Finish(Action? onComplete)
    {
        // The callback comes before the flag falls, so a Fly method called from within it on the
        // same craft is ignored.
        onComplete.SafeInvoke();
        isPlaying = false;
        yield return null;
    }
}
