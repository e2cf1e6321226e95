using System.Diagnostics;
using Purlpaws.Engine;

namespace Purlpaws.Desktop;

/// <summary>Tells how long the player has waited since the program was called; <c>tools/Bench</c> reads it.</summary>
static class StartClock
{
    public const string FirstPicture = "First picture", Alive = "The game is alive";

    public static void Tell(string what)
    {
        using var process = Process.GetCurrentProcess();
        EngineLog.Info($"{what} after {(DateTime.Now - process.StartTime).TotalMilliseconds:0} ms");
    }
}
