using Purlpaws.Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Purlpaws.Desktop;

/// <summary>Draws through OpenGL, straight into the window.</summary>
sealed unsafe class GpuSurface : ISurface
{
    const int StencilBits = 8;
    const uint Rgba8 = 0x8058;

    readonly SDL_Window* window;
    readonly SDL_GLContextState* gl;
    readonly GRContext context;
    GRBackendRenderTarget? target;
    SKSurface? surface;

    GpuSurface(SDL_Window* window, SDL_GLContextState* gl, GRContext context)
    {
        this.window = window;
        this.gl = gl;
        this.context = context;
        // When a Wayland session ends, SDL would wait for the monitor for ever, and the game neither save nor end.
        SDL_GL_SetSwapInterval(SDL_GetCurrentVideoDriver() == "wayland" ? 0 : 1);
        Gpu.Context = context;
    }

    /// <summary>Asks for a stencil buffer. This has to be called before the window is made.</summary>
    public static void AskForStencil() => SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, StencilBits);

    public static GpuSurface? TryCreate(SDL_Window* window)
    {
        var gl = SDL_GL_CreateContext(window);
        if (gl == null) return null;
        using var api = SDL_GL_MakeCurrent(window, gl) ? FindFunctions() : null;
        var context = api == null ? null : GRContext.CreateGl(api);
        if (context != null) return new GpuSurface(window, gl, context);
        SDL_GL_DestroyContext(gl);
        return null;
    }

    /// <summary>
    /// By itself, Skia finds OpenGL's functions on Windows, macOS and X11's GLX, but not on the EGL that Wayland has.
    /// SDL's search would end the program on GLX, which also "finds" the functions that only EGL has.
    /// </summary>
    static GRGlInterface? FindFunctions() => SDL_EGL_GetCurrentDisplay() == 0
        ? GRGlInterface.Create() : GRGlInterface.Create(static name => SDL_GL_GetProcAddress(name));

    public void Resize(int width, int height)
    {
        surface?.Dispose();
        target?.Dispose();
        target = new GRBackendRenderTarget(width, height, 0, StencilBits, new GRGlFramebufferInfo(0, Rgba8));
        surface = SKSurface.Create(context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        if (surface == null) EngineLog.Error($"No picture of {width}x{height} can be drawn");
    }

    public void Show(Action<SKCanvas> draw, Action<SKImage>? keep)
    {
        if (surface == null) return;
        draw(surface.Canvas);
        if (keep != null)
        {
            using var copy = surface.Snapshot();
            keep(copy);
        }
        context.Flush();
        SDL_GL_SwapWindow(window);
    }

    public void Dispose()
    {
        surface?.Dispose();
        target?.Dispose();
        Gpu.Context = null;
        context.Dispose();
        SDL_GL_DestroyContext(gl);
    }
}
