/*
 * Loads the pet's skeleton and drives its clips. LoadCat and LetCatAppear may finish in either
 * order: without a skeleton LetCatAppear does nothing, and LoadCat calls it later if
 * _isClaimingState is set by then. From there two endless routines play blinks and looks at random
 * intervals.
 */
using System.Collections;

namespace Purlpaws;

// The pet comes up behind the panel when the box opens; then it idles, blinks and looks about.
public sealed partial class GoldenFishRewardPopup
{
    static readonly string[] _catIdleAnims = ["idle_loop"], _catLookupAnims = ["idle_look"];
    static readonly string[] _catBlinkAnims = ["idle_blink_1", "idle_blink_2"];

    // Seconds between two of them.
    static readonly Vector2 _catBlinkTime = new(2, 4), _catLookupTime = new(5, 9);

    Skeleton? _catBody;
    bool _catLookingUp;

    async Task LoadCat()
    {
        var figure = await DailyRewardUI.PreloadCat(DestroyToken);
        // The popup may have been destroyed while the skeleton was loading.
        if (!this.IsAlive()) return;
        _catBody = figure?.Create(_catBodyParent).Get<Skeleton>();
        _catBody?.StartClip = null;
        if (_isClaimingState) LetCatAppear();
    }

    void LetCatAppear()
    {
        if (_catBody == null) return;
        _catBodyParent.Active = true;
        _catBody.ToSetupPose();
        _catBody.ClearAll();
        PlayCat("appear");
        StartRoutine(NowAndThen(_catBlinkAnims, _catBlinkTime, isLook: false));
        StartRoutine(NowAndThen(_catLookupAnims, _catLookupTime, isLook: true));
    }

    IEnumerator NowAndThen(string[] clips, Vector2 pause, bool isLook)
    {
        while (true)
        {
            yield return Wait.Seconds(RandomSource.Shared.Range(pause.X, pause.Y));
            // A blink that falls due during a look waits until PlayCat's handler clears the flag.
            if (!isLook) yield return Wait.While(() => _catLookingUp);
            _catLookingUp = isLook;
            yield return PlayCat(clips);
        }
    }

    /// <summary>One of these, once; then it idles.</summary>
    TrackEntry? PlayCat(params string[] clips)
    {
        var entry = _catBody?.Play(clips[RandomSource.Shared.Range(0, clips.Length)]);
        // The idle clip is started by this same method, so its own end starts it again.
        entry?.Completed += _ =>
        {
            _catLookingUp = false;
            PlayCat(_catIdleAnims);
        };
        return entry;
    }
}
