/*
 * Keeps the current and the previous clip of each track in static arrays, so every view writes to
 * the same slots. Trace moves a track's current entry to the previous one, stores the new clip and
 * sends the text to the panel; ClearAnimationDebugLog empties both arrays and removes that text.
 */
namespace Purlpaws;

// The last two clips of each track, for the debug panel.
public sealed partial class CatView
{
    public sealed record AnimationLogEntry(string animationName, int trackIndex, string timestamp, bool isEmoji)
    {
        public override string ToString() => $"[{trackIndex}] ({timestamp}) : {animationName}";
    }

    /// <summary>
    /// The highest valid index, not a count: the arrays have one slot more, for tracks 0 to 3.
    /// </summary>
    const int MAX_TRACK_INDEX = 3;
    const string TraceName = "PetAnimations", TraceCategory = "Animations";

    static readonly AnimationLogEntry?[] _currentAnimations = new AnimationLogEntry?[MAX_TRACK_INDEX + 1];
    static readonly AnimationLogEntry?[] _previousAnimations = new AnimationLogEntry?[MAX_TRACK_INDEX + 1];

    public static void UpdateDebugPanel()
    {
        if (!Core.Exists<DebugPanel>()) return;
        string[] lines =
        [
            "",
            .. _previousAnimations.OfType<AnimationLogEntry>().Select(static entry => $"PreviousAnim {entry}"),
            .. _currentAnimations.OfType<AnimationLogEntry>().Select(static entry => $"CurrentAnim {entry}"),
        ];
        DebugPanel.Log(TraceName, TraceCategory, string.Join('\n', lines));
    }

    public static void ClearAnimationDebugLog()
    {
        Array.Clear(_currentAnimations);
        Array.Clear(_previousAnimations);
        DebugPanel.RemoveLog(TraceName, TraceCategory);
    }

    static void Trace(string clip, int track, bool isEmoji)
    {
        if (track is < 0 or > MAX_TRACK_INDEX) return;
        // Minutes run on past the hour: 3725.5 seconds gives 62:05:500.
        var time = TimeSpan.FromSeconds(Time.SinceSceneLoad);
        // Must come before the next assignment, or the clip being replaced is lost.
        _previousAnimations[track] = _currentAnimations[track];
        _currentAnimations[track] =
            new(clip, track, $"{(int)time.TotalMinutes:00}:{time.Seconds:00}:{time.Milliseconds:000}", isEmoji);
        UpdateDebugPanel();
    }
}
