using System.Runtime.InteropServices;

namespace Purlpaws.Desktop;

/// <summary>
/// Pictures are made in large blocks of native memory and freed soon after. The allocator of most Linux systems learns
/// from that to keep such blocks for later, in a heap for each thread, and so never gives them back.
/// </summary>
static partial class NativeHeap
{
    const int MmapThreshold = -3, ArenaMax = -8;
    const int Heaps = 2;

    /// <summary>
    /// From this size on, a freed block goes back to the system at once. A machine without a graphics card takes many
    /// blocks of half the size for each frame: fetching them anew each time would slow the map down by half.
    /// </summary>
    const int LargeBlock = 1 << 17;

    public static void KeepSmall()
    {
        if (!System.OperatingSystem.IsLinux()) return;
        try
        {
            SetOption(MmapThreshold, LargeBlock);
            SetOption(ArenaMax, Heaps);
        }
        catch (EntryPointNotFoundException)
        {
            // Another allocator, which has neither the habit nor the options.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
