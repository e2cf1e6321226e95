using System.Runtime.InteropServices;
using Purlpaws;
using Purlpaws.Desktop;
using Purlpaws.Engine;
using SkiaSharp;

if (args is ["--help"] or ["-h"])
{
    Options.List(Console.Out);
    return 0;
}
if (Options.Read(args) is not { } options) return Options.Misused;

NativeHeap.KeepSmall();

// Two games with one save would overwrite each other's progress.
GameStart.ChooseFolders(options.Game);
using var claim = FolderClaim.Take(Folders.Data);
if (claim == null)
{
    EngineLog.Warning($"Purlpaws is running already, with the saves in {Folders.Data}");
    TellPlayer("start/runs_already");
    return Options.RunsAlready;
}

using var log = new LogFile(Path.Combine(Folders.Data, "log.txt"));
// It has everything; who starts the game in a terminal wants to hear of trouble alone.
if (PurlpawsEnvironment.origEnvType == EnvType.Release) EngineLog.LeastPrinted = LogKind.Warning;

// Before the rest: whoever sees a picture doesn't wait.
using var window = GameWindow.Open(options.Width, options.Height);
if (window == null)
{
    TellPlayer("start/no_window");
    return Options.NoWindow;
}
FirstPicture.Show(window);
window.SetIcon(Path.Combine(Assets.Folder, "art", "icon.png"));
if (window.FitFirstScreen()) FirstPicture.Show(window);

// Looking through the machine's fonts takes long, and the first SKPaint waits for that.
_ = Task.Run(static () => SKTypeface.Default);

Device.Facts = DesktopDevice.ReadFacts();
Device.Services = new DesktopDevice(window);
// A script that wants a picture can't press a button.
DesktopDevice.MayNotAsk = options.Screenshot != null;

// All numbers and dates that the game reads or writes look the same on every machine.
CultureSwitch.UseInvariant();
GameStart.WarmUp();
GameLoop.Start();
EngineLog.Info($"Purlpaws {typeof(Options).Assembly.GetName().Version?.ToString(3)}");

using var speaker = new SpeakerDevice();
Art.UsesThreads = true;
Tasks.UsesThreads = true;

// A shutdown of the machine, Ctrl+C or a terminal that is closed end the game like the window's button does.
using var shutdown = PosixSignalRegistration.Create(PosixSignal.SIGTERM, EndInOrder);
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, EndInOrder);
using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, EndInOrder);
SessionEnd.Watch(window);

GameStart.Run(options.Game);
var play = new PlayLoop(window, speaker, options);
play.Run();
GameStart.Quit(static () => Thread.Sleep(10));
return play.Succeeded ? 0 : Options.NoPicture;

// A player who has clicked an icon sees no error output, and a script that wants a picture can't press a button.
void TellPlayer(string key)
{
    if (options.Screenshot != null) return;
    Device.Facts = DesktopDevice.ReadFacts();
    DesktopDevice.ShowMessage("Purlpaws", LocalizationAssistant.ForSystemBox(key));
}

static void EndInOrder(PosixSignalContext signal)
{
    signal.Cancel = true;
    DesktopDevice.MayNotAsk = true;
    if (DesktopDevice.IsAsking) SessionEnd.End();
    else Device.Quit();
}
