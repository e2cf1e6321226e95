/*
 * Shows a notice through the Windows shell by adding an icon that carries it, and removes that
 * icon again. The static field keeps what was handed over, because the removal has to name the
 * same window and Id. Show calls Hide first, so there is one icon at most.
 */
using System.Runtime.InteropServices;
using Purlpaws.Engine;

namespace Purlpaws.Desktop;

/// <summary>A message in the corner of the screen, which Windows ties to an icon beside the clock.</summary>
static unsafe partial class WindowsNotice
{
    const int Add = 0, Delete = 2;
    const int HasIcon = 0x02, HasTip = 0x04, HasNotice = 0x10;
    const int OwnIcon = 0x04, LargeIcon = 0x20;
    const int ProgramIcon = 32512;

    /// <summary>
    /// A Size of 0 means that there is nothing to remove; Show sets it, Hide resets it.
    /// </summary>
    static NotifyIconData shown;

    public static void Show(nint window, string title, string text)
    {
        // Id stays 0 for every notice, so Windows would refuse a second icon for the same window
        // while the first exists.
        Hide();
        // GetModule(0) is the handle of the running executable, so the icon comes from its own
        // resources.
        nint icon = LoadIcon(GetModule(0), ProgramIcon);
        shown = new NotifyIconData
        {
            Size = sizeof(NotifyIconData), Window = window, Flags = HasIcon | HasTip | HasNotice,
            Icon = icon, NoticeIcon = icon, NoticeFlags = OwnIcon | LargeIcon,
        };
        fixed (char* tip = shown.Tip, titleText = shown.Title, noticeText = shown.Text)
        {
            Write("Purlpaws", tip, 128);
            Write(title, titleText, 64);
            Write(text, noticeText, 256);
        }
        if (!Change(Add, ref shown)) EngineLog.Warning($"Windows doesn't show it, so nobody is told: {text}");
    }

    /// <summary>Removes the icon, which would otherwise stay beside the clock after the game.</summary>
    public static void Hide()
    {
        if (shown.Size != 0) Change(Delete, ref shown);
        shown = default;
    }

    /// <summary>
    /// Copies at most room - 1 characters, so the zero at the end of the new struct's buffer still
    /// closes the text: of a title with 70 characters, 63 remain.
    /// </summary>
    static void Write(string text, char* to, int room) =>
        text.AsSpan(0, Math.Min(text.Length, room - 1)).CopyTo(new Span<char>(to, room));

    /// <summary>Windows calls this NOTIFYICONDATAW.</summary>
    struct NotifyIconData
    {
        /// <summary>
        /// Windows reads this memory by position, so order, types and lengths must stay. Show
        /// repeats the three buffer lengths in its calls of Write.
        /// </summary>
        public int Size;
        public nint Window;
        public int Id, Flags, Callback;
        public nint Icon;
        public fixed char Tip[128];
        public int State, StateMask;
        public fixed char Text[256];
        public int Version;
        public fixed char Title[64];
        public int NoticeFlags;
        public Guid Guid;
        public nint NoticeIcon;
    }

    [LibraryImport("shell32", EntryPoint = "Shell_NotifyIconW")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool Change(int what, ref NotifyIconData data);

    [LibraryImport("user32", EntryPoint = "LoadIconW")]
    private static partial nint LoadIcon(nint module, nint id);

    [LibraryImport("kernel32", EntryPoint = "GetModuleHandleW")]
    private static partial nint GetModule(nint name);
}
