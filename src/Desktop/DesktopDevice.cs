/*
 * Answers the game's questions about the machine and carries out its requests to the system,
 * through SDL, .NET and a few native calls chosen by platform. Most members stand alone and ask
 * the system anew at each call. What concerns the window goes to the GameWindow passed in. Message
 * boxes share two static flags: one tells other code that a box is open, the other keeps boxes
 * from opening. Failures mostly become a fallback value or a log entry instead of an exception.
 */
using System.Globalization;
using System.Net;
using System.Net.NetworkInformation;
using System.Runtime.InteropServices;
using System.Security;
using System.Text;
using Microsoft.Win32;
using Purlpaws.Engine;
using SDL;
using static SDL.SDL3;

namespace Purlpaws.Desktop;

/// <summary>What a desktop machine can do for the game.</summary>
sealed unsafe partial class DesktopDevice(GameWindow window) : IDeviceServices
{
    /// <summary>
    /// Each names a place where its system keeps a value that changes with every boot;
    /// ReadMachineRun picks one.
    /// </summary>
    const string LinuxBootId = "/proc/sys/kernel/random/boot_id", MacBootId = "kern.bootsessionuuid", WindowsBoots =
        @"HKEY_LOCAL_MACHINE\SYSTEM\CurrentControlSet\Control\Session Manager\Memory Management\PrefetchParameters";

    public long MillisecondsSinceStart
    {
        get
        {
            // These clocks count the machine's sleep as well. .NET's own one may stand still then.
            if (System.OperatingSystem.IsWindows()) return (long)ReadWindowsClock();
            // The two systems number their clocks differently, so each number is valid only on its
            // own system.
            const int linuxBootTime = 7, macMonotonic = 6;
            TimeSpec time;
            // ReadClock gives 0 on success; otherwise .NET's clock steps in. 12 seconds and
            // 345,678,901 nanoseconds make 12,345 milliseconds.
            return ReadClock(System.OperatingSystem.IsMacOS() ? macMonotonic : linuxBootTime, &time) == 0
                ? time.Seconds * 1000L + time.Nanoseconds / 1_000_000 : Environment.TickCount64;
        }
    }

    /// <summary>
    /// True means that some network is connected, not that the internet can be reached.
    /// </summary>
    public bool IsOnline => NetworkInterface.GetIsNetworkAvailable();

    /// <summary>
    /// Filters by status alone, so loopback and IPv6 addresses are in the list, too.
    /// </summary>
    public IReadOnlyList<IPAddress> Addresses => NetworkInterface.GetAllNetworkInterfaces()
        .Where(network => network.OperationalStatus == OperationalStatus.Up)
        .SelectMany(network => network.GetIPProperties().UnicastAddresses)
        .Select(unicast => unicast.Address).ToList();

    public void ResizeWindow(int width, int height) => window.Resize(width, height);

    public long FreeMegabytes
    {
        get
        {
            try
            {
                // Shifting by 20 bits divides by 1,048,576: 5,368,709,120 free bytes give 5120.
                return new DriveInfo(Folders.Data).AvailableFreeSpace >> 20;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
            {
                // A network folder may not tell. That must not keep anybody from playing.
                return int.MaxValue;
            }
        }
    }

    /// <summary>Reads the facts about this machine. It happens before the program sets its own culture.</summary>
    public static DeviceFacts ReadFacts()
    {
        var version = typeof(DesktopDevice).Assembly.GetName().Version ?? new Version(1, 0, 0);
        var language = CultureInfo.CurrentUICulture;
        // "de-AT" gives language "de" and country "AT"; a neutral "de" gives "de" and "US"; the
        // nameless invariant culture gives "en" and "US". The density is 96 times the display's
        // scale, so 1.5 gives 144, and a failed query, which returns 0, gives 96.
        return new DeviceFacts
        {
            Name = Environment.MachineName,
            Model = RuntimeInformation.OSArchitecture.ToString(),
            System = System.OperatingSystem.IsWindows()
                ? "Windows" : System.OperatingSystem.IsMacOS() ? "macOS" : "Linux",
            SystemVersion = Environment.OSVersion.Version.ToString(),
            Language = language.Name == "" ? "en" : language.IsNeutralCulture ? language.Name : language.Parent.Name,
            Country = language.Name == "" || language.IsNeutralCulture
                ? "US" : new RegionInfo(language.Name).TwoLetterISORegionName,
            MachineRun = ReadMachineRun(),
            // Without zenity, SDL's boxes on Linux have only the X server's own letters.
            BoxesShowOnlyLatin = System.OperatingSystem.IsLinux() && SystemPrograms.Find("zenity") == null,
            ScreenDensity = 96 * Math.Max(1, SDL_GetDisplayContentScale(SDL_GetPrimaryDisplay())),
            AppVersion = version.ToString(3),
            BuildNumber = Math.Max(1, version.Revision),
        };
    }

    /// <summary>
    /// Gives a text that stays the same until the machine starts again, or an empty one if it
    /// cannot be read.
    /// </summary>
    static string ReadMachineRun()
    {
        try
        {
            // The interpolation turns a number into text and a missing value, which is null, into
            // an empty text.
            if (System.OperatingSystem.IsWindows()) return $"{Registry.GetValue(WindowsBoots, "BootId", null)}";
            if (!System.OperatingSystem.IsMacOS())
                return File.Exists(LinuxBootId) ? File.ReadAllText(LinuxBootId).Trim() : "";
            byte* name = stackalloc byte[64];
            // Goes in as the room in the buffer and comes back as the bytes written. A UUID's 36
            // characters and the closing zero fit into 64.
            nint length = 64;
            return ReadSystemValue(MacBootId, name, &length, null, 0) == 0
                ? Marshal.PtrToStringUTF8((nint)name) ?? "" : "";
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or SecurityException)
        {
            return "";
        }
    }

    public void KeepScreenOn(bool always) => _ = always ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();

    public bool Open(Uri address)
    {
        // Windows decodes a file's address by its old code page, and would find no folder with an "ü" in its path.
        bool isPath = address.IsFile && System.OperatingSystem.IsWindows();
        // LocalPath is the plain path, whereas AbsoluteUri keeps its percent escapes.
        if (SDL_OpenURL(isPath ? address.LocalPath : address.AbsoluteUri)) return true;
        EngineLog.Error($"{address} could not be opened: {SDL_GetError()}");
        return false;
    }

    /// <summary>Shows a message box of the system, which needs no window.</summary>
    public static void ShowMessage(string title, string message) => SDL_ShowSimpleMessageBox(
        SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, title, message, null);

    /// <summary>The game stands still until the player has pressed a button.</summary>
    public static volatile bool IsAsking;

    /// <summary>Perhaps nobody is there to answer: a signal ends the game, or a script takes a screenshot.</summary>
    public static volatile bool MayNotAsk;

    public void ShowAlert(string title, string message, string button) => ShowAlert(title, message, button, "");

    /// <summary>
    /// Blocks until the box is closed. False stands for the first button, true for the other one,
    /// and null for no answer: closed without a choice, failed or not allowed.
    /// </summary>
    public bool? ShowAlert(string title, string message, string button, string other)
    {
        const SDL_MessageBoxButtonFlags enter = SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT,
            escape = SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT;
        // SDL gets bare pointers, so the arrays have to stay pinned until the box has returned.
        fixed (byte* titleText = Text(title), messageText = Text(message), buttonText = Text(button),
            otherText = Text(other))
        {
            // The first button keeps the default ID 0. If it is alone, it answers both Return and
            // Escape; beside a second one, Escape chooses that.
            var buttons = stackalloc SDL_MessageBoxButtonData[]
            {
                new() { flags = other == "" ? enter | escape : enter, text = buttonText },
                new() { flags = escape, buttonID = 1, text = otherText },
            };
            var box = new SDL_MessageBoxData
            {
                title = titleText, message = messageText, numbuttons = other == "" ? 1 : 2, buttons = buttons,
            };
            int pressed = -1;
            IsAsking = true;
            // With MayNotAsk set, no box is opened and nothing logged; pressed stays -1, which
            // gives null.
            bool hasFailed = !MayNotAsk && !SDL_ShowMessageBox(&box, &pressed);
            IsAsking = false;
            if (hasFailed) EngineLog.Error($"{title}: {message} ({SDL_GetError()})");
            return pressed switch { 0 => false, 1 => true, _ => null };
        }

        // SDL reads up to the zero byte. It also keeps the array of an empty text from being
        // empty, which would be pinned as a null pointer.
        static byte[] Text(string text) => Encoding.UTF8.GetBytes(text + '\0');
    }

    public void ShowNotice(string title, string text)
    {
        string icon = Path.GetFullPath(Path.Combine(Assets.Folder, "art", "icon.png"));
        if (System.OperatingSystem.IsWindows()) WindowsNotice.Show(window.WindowsHandle, title, text);
        else SystemNotice.Show("Purlpaws", title, text, icon);
    }

    public void SetIcon(string path) => window.SetIcon(path);

    /// <summary>Puts a text on the clipboard, from where it goes into any chat.</summary>
    public bool ShareText(string text) => SDL_SetClipboardText(text);

    /// <summary>Puts a photo into the album, and opens that if the system can.</summary>
    public bool SharePhoto(string path)
    {
        // Once the photo is saved the answer is true, even if the album then fails to open.
        if (SavePhoto(path) != PhotoAnswer.Saved) return false;
        Open(new Uri(Album));
        return true;
    }

    public PhotoAnswer SavePhoto(string path)
    {
        try
        {
            // A refused permission is told apart from other failures, and only the latter are
            // logged here.
            SafeFile.CopyInto(Album, path);
            return PhotoAnswer.Saved;
        }
        catch (UnauthorizedAccessException)
        {
            return PhotoAnswer.NotPermitted;
        }
        catch (IOException error)
        {
            EngineLog.Error($"The photo {path} could not be saved in {Album}: {error.Message}");
            return PhotoAnswer.Failed;
        }
    }

    /// <summary>
    /// DoNotVerify gives the path even if the pictures folder does not exist. An empty one would
    /// leave a relative path, which SharePhoto could not turn into a Uri.
    /// </summary>
    static string Album => Path.Combine(Environment.GetFolderPath(
        Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.DoNotVerify), "Purlpaws");

    struct TimeSpec
    {
        /// <summary>
        /// The system writes into this memory, so the order and the native width of both fields
        /// have to stay.
        /// </summary>
        public nint Seconds, Nanoseconds;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int ReadClock(int clock, TimeSpec* time);

    [LibraryImport("kernel32", EntryPoint = "GetTickCount64")]
    private static partial ulong ReadWindowsClock();

    /// <summary>
    /// Passing null and 0 for the new value only reads. The result is 0 on success.
    /// </summary>
    [LibraryImport("libc", EntryPoint = "sysctlbyname", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int ReadSystemValue(string name, byte* value, nint* length, void* newValue, nint newLength);
}
