using System.Diagnostics;

namespace Purlpaws.Tools;

/// <summary>Saving must not be felt while playing, nor loading at the start.</summary>
static class SaveBench
{
    const string Key = "grown";

    public static void Run()
    {
        var profile = new UserProfile { persistedData = GrownProfile.Make(levels: 2000, items: 3000, quests: 500) };

        Timer.Report("the frame that saves a grown profile, undisturbed", Undisturbed(() =>
        {
            UserProfileUtils.WriteProfileOnDevice(Key, profile);
        }), "ms", 2);
        Timer.Report("until it is on the disk", Timer.Milliseconds(50, () =>
        {
            UserProfileUtils.WriteProfileOnDevice(Key, profile);
            UserProfileUtils.HasProfile(Key);
        }), "ms", 50);
        Timer.Report("loading it", Timer.Milliseconds(50, () => UserProfileUtils.ReadPersistedDataFromDevice(Key)),
            "ms", 100);
        GameLoop.Reset();
    }

    /// <summary>
    /// The time within which the fastest tenth end: other programs may hold up the rest. Waits for the disk in between.
    /// </summary>
    static double Undisturbed(Action save)
    {
        var times = new double[300];
        for (int i = 0; i < times.Length; i++)
        {
            long start = Stopwatch.GetTimestamp();
            save();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            UserProfileUtils.HasProfile(Key);
        }
        return times.Order().ElementAt(times.Length / 10);
    }
}
