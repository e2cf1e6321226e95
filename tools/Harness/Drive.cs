using System.Globalization;
using System.Runtime.CompilerServices;

namespace Purlpaws.Tools;

/// <summary>
/// Drives whatever is running, be it the whole game on a <see cref="Stage"/> or a few objects of a test: time here,
/// the player's finger in <c>Drive.Finger.cs</c>. Tests, samples and tools call it without its name.
/// </summary>
public static partial class Drive
{
    const int FramesPerSecond = 60;

    /// <summary>Every entry of the log. Unlike <see cref="EngineLog.Written"/>, it outlasts a new start.</summary>
    public static event Action<LogEntry>? Logged;

    /// <summary>Forgets the engine's and the game's state, as a new process would.</summary>
    /// <param name="keepsClock">The same machine a moment later; else the clock starts anew as well.</param>
    public static void ResetGame(bool keepsClock = false)
    {
        var (machine, run) = (Device.Services as SteppedDevice, Device.Facts.MachineRun);
        var passed = machine?.Passed ?? default;
        // As the program does, whatever the machine speaks.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        GameLoop.Reset();
        SaveFiles.Forget();
        Statics.Reset();
        // A fresh start within the process keeps it.
        AppDestroyer.WasDestroyed = false;
        EngineLog.LeastPrinted = LogKind.Warning;
        EngineLog.Written += static entry => Logged?.Invoke(entry);
        if (!keepsClock || machine == null) return;
        Machine.Skipped = passed;
        (Machine.DateError, Machine.SwitchedOnAfter) = (machine.DateError, machine.SwitchedOnAfter);
        Device.Facts = Device.Facts with { MachineRun = run };
    }

    public static void Play(double seconds) => GameLoop.Step((int)Math.Round(seconds * FramesPerSecond));

    /// <summary>Steps until the condition holds.</summary>
    /// <exception cref="TimeoutException">It took longer than that many seconds of the game.</exception>
    public static void StepUntil(Func<bool> condition, double seconds = 60,
        [CallerArgumentExpression(nameof(condition))] string awaited = "")
    {
        for (int frame = 0; !condition(); frame++)
        {
            if (frame >= seconds * FramesPerSecond) throw new TimeoutException($"Not so after {seconds} s: {awaited}");
            GameLoop.Step();
            // What other threads draw or fetch takes the machine's time, not the game's.
            if (Art.IsAwaited) Thread.Sleep(10);
            SpinWait.SpinUntil(static () => HttpRequest.OnTheNetwork == 0, 20);
        }
    }

    /// <summary>Moves the list that an element is in, until it is as near to the middle as it can be.</summary>
    public static void ScrollTo(Node element)
    {
        var list = element.GetAbove<ScrollView>()!;
        float hidden = Math.Max(0, list.Content.Height - list.Viewport.Height);
        list.Stop();
        list.Content.AnchoredPosition = list.Content.AnchoredPosition with
        {
            Y = Math.Clamp(list.Content.AnchoredPosition.Y - element.Position.Y + list.Node.Position.Y, 0, hidden),
        };
    }

    /// <summary>Steps until the player has arrived on that screen.</summary>
    public static void AwaitScreen(string sceneName)
    {
        StepUntil(() => Core.GetOrDefault<SceneManager>() is { IsSceneFullyLoaded: true } screens
            && screens.CurrentScene?.SceneName == sceneName, awaited: $"the player is on the screen '{sceneName}'");
        // The map scrolls by itself on the first visit, and looks for news on every later one.
        for (int frame = 0; frame < 3 * FramesPerSecond && IsMapBusy(); frame++) GameLoop.Step();

        static bool IsMapBusy() => Core.GetOrDefault<Map>() is { acceptInput: false }
            && Core.Get<SceneManager>()!.IsSceneFullyLoaded && !Core.Get<UIManager>()!.IsShowingPopup;
    }

    /// <summary>Steps until the board waits for a move, and presses play on the way if a level asks for it.</summary>
    public static void AwaitTurn() => StepUntil(static () =>
    {
        PressPlay();
        return IsPlayersTurn;
    }, awaited: "it is the player's turn");

    /// <summary>
    /// Presses play on the popup before a level, as soon as a player could; does nothing without that popup.
    /// </summary>
    public static void PressPlay()
    {
        if (UIEvents.Enabled && Core.GetOrDefault<SceneManager>() is
            { IsSceneFullyLoaded: true, CurrentScene: Game { PopupUI: { IsWaitingForPlayer: true } popup } })
            popup.playButton.Click();
    }

    /// <summary><see cref="SessionAssistant.IsPlayersTurn"/>, and false outside a level.</summary>
    public static bool IsPlayersTurn => Core.GetOrDefault<SessionAssistant>() is { IsPlayersTurn: true };

    /// <summary>
    /// Lets time pass without frames, as when a laptop sleeps. The machine's clock and <see cref="UnbiasedTime"/> show
    /// it from the next frame on.
    /// </summary>
    public static void MoveClock(TimeSpan by) => Machine.Skipped += by;

    /// <summary>Sets the machine's date wrong by that much, or right again. No time passes.</summary>
    public static void FalsifyDate(TimeSpan by) => Machine.DateError = by;

    /// <summary>The time that the machine's clock would show if its date were right.</summary>
    public static DateTime TrueNow => (Machine.UtcNow - Machine.DateError).ToLocalTime();

    /// <summary>Switches the machine off and on. Otherwise it runs on from one start of the game to the next.</summary>
    public static void RestartMachine()
    {
        Machine.SwitchedOnAfter = Machine.Passed;
        Device.Facts = Device.Facts with { MachineRun = $"since {Machine.Passed}" };
    }

    static SteppedDevice Machine => (SteppedDevice)Device.Services;

    /// <summary>Moves the machine to another time zone, such as "Europe/Berlin"; null is its own.</summary>
    public static void LiveIn(string? timeZone)
    {
        Environment.SetEnvironmentVariable("TZ", timeZone);
        TimeZoneInfo.ClearCachedData();
    }
}
