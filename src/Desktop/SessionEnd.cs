using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Purlpaws.Engine;
using static SDL.SDL3;

namespace Purlpaws.Desktop;

/// <summary>
/// When the player logs off, Windows and the X server give a program with a window neither a signal nor a second frame:
/// what has to reach the disk gets there at once.
/// </summary>
static unsafe partial class SessionEnd
{
    const int WindowProcedure = -4;
    const uint EndSession = 0x16;

    static nint usualProcedure;

    public static void Watch(GameWindow window)
    {
        if (System.OperatingSystem.IsWindows())
        {
            delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint> procedure = &TakeMessage;
            usualProcedure = SetWindowLong(window.WindowsHandle, WindowProcedure, (nint)procedure);
        }
        else if (SDL_GetCurrentVideoDriver() == "x11")
        {
            SetErrorHandler(&LoseServer);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    static nint TakeMessage(nint window, uint message, nint isCertain, nint reason)
    {
        if (message == EndSession && isCertain != 0) End();
        return CallWindowProcedure(usualProcedure, window, message, isCertain, reason);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int LoseServer(nint display)
    {
        End();
        return 0;
    }

    /// <summary>Ends the game at once, without another frame.</summary>
    public static void End()
    {
        EngineLog.Info("The session ends, and the game with it");
        Device.TellQuit();
        Environment.Exit(0);
    }

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLong(nint window, int index, nint value);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProcedure(nint procedure, nint window, uint message, nint first, nint second);

    [LibraryImport("libX11.so.6", EntryPoint = "XSetIOErrorHandler")]
    private static partial nint SetErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);
}
