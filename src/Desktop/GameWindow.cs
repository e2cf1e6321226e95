using Purlpaws.Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Purlpaws.Desktop;

/// <summary>The window: its events become the game's input, its surface shows the game's pictures.</summary>
sealed unsafe class GameWindow : IDisposable
{
    readonly SDL_Window* window;
    readonly ISurface surface;

    GameWindow(SDL_Window* window, ISurface surface)
    {
        this.window = window;
        this.surface = surface;
        TakeSize();
    }

    /// <summary>Opens the window on the graphics card, or without one where there is none; null if there is no screen.</summary>
    public static GameWindow? Open(int? width, int? height)
    {
        SDL_SetAppMetadata("Purlpaws", null, "purlpaws");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            EngineLog.Error($"There is no screen to open a window on: {SDL_GetError()}");
            return null;
        }

        var (w, h) = width is { } givenWidth && height is { } givenHeight ? (givenWidth, givenHeight) : FittingSize();
        const SDL_WindowFlags flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;

        GpuSurface.AskForStencil();
        var window = SDL_CreateWindow("Purlpaws", w, h, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        ISurface? surface = window == null ? null : GpuSurface.TryCreate(window);
        if (surface == null)
        {
            if (window != null) SDL_DestroyWindow(window);
            window = SDL_CreateWindow("Purlpaws", w, h, flags);
            surface = window == null ? null : BitmapSurface.TryCreate(window);
        }
        if (surface == null)
        {
            EngineLog.Error($"The window cannot be drawn to: {SDL_GetError()}");
            return null;
        }

        SDL_SetWindowMinimumSize(window, 270, 360);
        SDL_StartTextInput(window);
        return new GameWindow(window, surface);
    }

    /// <summary>A 9:16 window that leaves some of the screen free.</summary>
    static (int Width, int Height) FittingSize()
    {
        SDL_Rect bounds;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &bounds)) return (720, 1280);
        int height = Math.Clamp(bounds.h * 9 / 10, 640, 1920);
        return (height * 9 / 16, height);
    }

    /// <summary>Hands what has happened to the game; false once the window is to close.</summary>
    public bool PumpEvents()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
        {
            switch (e.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT:
                    return false;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                    TakeSize();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                    Device.TellFocus(true);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                    Device.TellFocus(false);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                    Device.TellPause(true);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                    Device.TellPause(false);
                    break;
                case SDL_EventType.SDL_EVENT_LOW_MEMORY:
                    Device.TellLowMemory();
                    break;

                // A touch also arrives as a mouse, which is the one pointer that the game knows.
                case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                    Input.FeedMove(ToScreen(e.motion.x, e.motion.y));
                    break;
                case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP
                    when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                    Input.FeedPress(e.button.down, ToScreen(e.button.x, e.button.y));
                    break;
                case SDL_EventType.SDL_EVENT_KEY_DOWN:
                    if (e.key.key == SDL_Keycode.SDLK_ESCAPE || e.key.key == SDL_Keycode.SDLK_AC_BACK)
                    {
                        if (!e.key.repeat) Input.FeedBack();
                    }
                    else if (EditKeyOf(e.key.key) is { } edit)
                    {
                        Input.FeedEdit(edit);
                    }
                    break;
                case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                    Input.FeedText(e.text.GetText() ?? "");
                    break;
            }
        }
        return true;
    }

    /// <summary>Draws and shows a picture; <paramref name="keep"/> gets a copy of it.</summary>
    public void Show(Action<SKCanvas, SKRect> draw, Action<SKImage>? keep)
    {
        var area = Screen.PlayArea;
        surface.Show(canvas => draw(canvas, new SKRect(area.X, area.Y, area.Right, area.Top)), keep);
    }

    public void Dispose()
    {
        surface.Dispose();
        SDL_DestroyWindow(window);
        SDL_Quit();
    }

    void TakeSize()
    {
        int width, height;
        if (!SDL_GetWindowSizeInPixels(window, &width, &height)) return;
        Screen.SetWindow(width, height);
        surface.Resize(width, height);
    }

    Vector2 ToScreen(float x, float y) => Screen.FromWindow(new Vector2(x, y) * SDL_GetWindowPixelDensity(window));

    static EditKey? EditKeyOf(SDL_Keycode key) => key switch
    {
        SDL_Keycode.SDLK_BACKSPACE => EditKey.Backspace,
        SDL_Keycode.SDLK_DELETE => EditKey.Delete,
        SDL_Keycode.SDLK_LEFT => EditKey.Left,
        SDL_Keycode.SDLK_RIGHT => EditKey.Right,
        SDL_Keycode.SDLK_HOME => EditKey.Home,
        SDL_Keycode.SDLK_END => EditKey.End,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => EditKey.Enter,
        _ => null,
    };
}
