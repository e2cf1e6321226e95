using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Purlpaws.Engine;

namespace Purlpaws.Desktop;

/// <summary>
/// Where the driver of the graphics card doesn't load, the X server refuses a request of SDL, and its library would end
/// the program for that. While the window opens, the log only tells of it, so that it opens without the card.
/// </summary>
sealed unsafe partial class Refusals : IDisposable
{
    readonly bool isX11 = SDL.SDL3.SDL_GetCurrentVideoDriver() == "x11";
    readonly nint usual;

    public Refusals()
    {
        delegate* unmanaged[Cdecl]<nint, ErrorEvent*, int> passOver = &PassOver;
        if (isX11) usual = SetErrorHandler((nint)passOver);
    }

    public void Dispose()
    {
        if (isX11) SetErrorHandler(usual);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int PassOver(nint display, ErrorEvent* error)
    {
        EngineLog.Info($"The X server refused request {error->Request}.{error->Part}: error {error->Code}");
        return 0;
    }

    readonly record struct ErrorEvent(
        int Type, nint Display, nint Resource, nint Serial, byte Code, byte Request, byte Part);

    [LibraryImport("libX11.so.6", EntryPoint = "XSetErrorHandler")]
    private static partial nint SetErrorHandler(nint handler);
}
