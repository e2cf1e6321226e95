using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using System.Runtime.InteropServices;
using Purlpaws.Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Purlpaws.Desktop;

/// <summary>The window: its events become the game's input, its surface shows the game's pictures.</summary>
sealed unsafe class GameWindow : IDisposable
{
    /// <summary>The window that looks for events right now, between two steps of the game.</summary>
    static GameWindow? looking;

    readonly SDL_Window* window;
    readonly ISurface surface;
    readonly SDL_Cursor* hand = SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER);
    (int Width, int Height) size;
    /// <summary>What fits the main screen; null if somebody has asked for another size, or may have.</summary>
    (int Width, int Height)? ownSize;
    ExceptionDispatchInfo? failure;
    bool showsHand;

    GameWindow(SDL_Window* window, ISurface surface)
    {
        this.window = window;
        this.surface = surface;
        TakeSize();
        SDL_AddEventWatch(&WatchDrag, 0);
    }

    /// <summary>Opens the window on the graphics card, or without one where there is
    /// none; null if neither works.</summary>
    /// <param name="usesCard">False draws in memory, to see what the game takes without its driver.</param>
    public static GameWindow? Open(int? width, int? height, bool usesCard = true)
    {
        SDL_SetAppMetadata("Purlpaws", null, "purlpaws");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            EngineLog.Error($"There is no screen to open a window on: {SDL_GetError()}");
            return null;
        }
        using var refusals = new Refusals();

        var (w, h) = width is { } givenWidth && height is { } givenHeight
            ? (givenWidth, givenHeight) : FittingSize(SDL_GetPrimaryDisplay());
        const SDL_WindowFlags flags =
            SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;

        if (!usesCard)
        {
            SDL_SetHint(SDL_HINT_RENDER_DRIVER, "software"u8);
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        }
        GpuSurface.AskForStencil();
        var window = usesCard ? SDL_CreateWindow("Purlpaws", w, h, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL) : null;
        ISurface? surface = window == null ? null : GpuSurface.TryCreate(window);
        if (surface == null)
        {
            if (window != null) SDL_DestroyWindow(window);
            window = SDL_CreateWindow("Purlpaws", w, h, flags);
            surface = window == null ? null : BitmapSurface.TryCreate(window);
            // Under X11, SDL makes the window anew with each driver that it tries, and each time higher by the title
            // bar, until that is above the screen.
            const int centre = (int)SDL_WINDOWPOS_CENTERED;
            if (surface != null) SDL_SetWindowPosition(window, centre, centre);
        }
        if (surface == null)
        {
            EngineLog.Error($"The window cannot be drawn to: {SDL_GetError()}");
            return null;
        }

        SDL_SetWindowMinimumSize(window, 270, 360);
        // Whoever thinks about a move for long may find the screen dark, as with any other program.
        SDL_EnableScreenSaver();
        var opened = new GameWindow(window, surface) { ownSize = width == null ? (w, h) : null };
        // A Mac takes the first size in points, which can be several pixels each.
        if (width != null && SDL_GetWindowPixelDensity(window) != 1) opened.Resize(w, h);
        return opened;
    }

    /// <summary>A 3:4 window that leaves some of the screen free.</summary>
    static (int Width, int Height) FittingSize(SDL_DisplayID screen)
    {
        SDL_Rect bounds;
        // Under X11, the free area may be the main screen's alone, and none is left of any other.
        bool isKnown = SDL_GetDisplayUsableBounds(screen, &bounds) && bounds.h > 0;
        if (!isKnown && !SDL_GetDisplayBounds(screen, &bounds)) return (720, 960);
        // In whole parts, so that the play area fills the window to the pixel.
        int part = Math.Clamp(Math.Min(bounds.h / 4, bounds.w / 3) * 9 / 10, 120, 480);
        return (3 * part, 4 * part);
    }

    public bool IsMinimised { get; private set; }

    /// <summary>
    /// Keeps the game going while the player drags the window or its edge: on Windows and on a Mac, whoever looks for
    /// events waits until the button is let go.
    /// </summary>
    public Action? WhileDragged { get; set; }

    public nint WindowsHandle =>
        SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);

    /// <summary>Tells the game what has happened; false once the window is to close.</summary>
    public bool PumpEvents()
    {
        OfferKeyboard();
        ChooseCursor();
        looking = this;
        bool isOpen = true;
        SDL_Event e;
        while (isOpen && SDL_PollEvent(&e))
        {
            isOpen = e.Type != SDL_EventType.SDL_EVENT_QUIT;
            TakeWindowEvent(e);
            TakePointer(e);
            TakeKey(e);
        }
        looking = null;
        ownSize = null;
        failure?.Throw();
        return isOpen;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool WatchDrag(nint state, SDL_Event* e)
    {
        const int isDragged = 1;
        if (e->Type != SDL_EventType.SDL_EVENT_WINDOW_EXPOSED || e->window.data1 != isDragged
            || looking is not { } window)
            return true;
        // A message box looks for events, too, but in the middle of a step.
        looking = null;
        try
        {
            window.TakeSize();
            window.WhileDragged?.Invoke();
            looking = window;
        }
        catch (Exception error)
        {
            // Thrown through the system's own code, it would leave the game hanging instead of ending it.
            window.failure = ExceptionDispatchInfo.Capture(error);
        }
        return true;
    }

    void TakeWindowEvent(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                TakeSize();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED:
                FitOtherScreen();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED or SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                Device.TellFocus(e.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED);
                // Once the window is minimised, nobody tells that the button was let go.
                if (e.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST) Input.FeedLoss();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED when !IsMinimised:
            // Also told after a full screen, when the game was never away.
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED when IsMinimised:
                IsMinimised = !IsMinimised;
                Device.TellPause(IsMinimised);
                break;
            case SDL_EventType.SDL_EVENT_LOW_MEMORY:
                Device.TellLowMemory();
                break;
        }
    }

    /// <summary>A touch also arrives as a mouse, which is the one pointer that most of the game knows.</summary>
    void TakePointer(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Input.FeedMove(ToScreen(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP
                when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Input.FeedPress(e.button.down, ToScreen(e.button.x, e.button.y), e.button.timestamp / 1e9);
                // A finger that has lifted rests on nothing, and what it has touched would stay lit.
                if (!e.button.down && e.button.which == SDL_TOUCH_MOUSEID) PointAtNothing();
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.FeedWheel(new Vector2(e.wheel.x, e.wheel.y));
                break;
            // Otherwise the button at the edge would go on answering a pointer that has left.
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE when !Input.Held:
                PointAtNothing();
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                TakeTouch(e.tfinger, TouchPhase.Began);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                TakeTouch(e.tfinger, TouchPhase.Moved);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                TakeTouch(e.tfinger, TouchPhase.Ended);
                break;
        }
    }

    static void PointAtNothing() => Input.FeedMove(Input.Position with { Y = -1 });

    static void TakeTouch(in SDL_TouchFingerEvent finger, TouchPhase phase)
    {
        var window = new Vector2(Screen.WindowWidth, Screen.WindowHeight);
        Input.FeedTouch((int)finger.fingerID, phase, Screen.FromWindow(new Vector2(finger.x, finger.y) * window));
    }

    static void TakeKey(in SDL_Event e)
    {
        if (e.Type == SDL_EventType.SDL_EVENT_TEXT_INPUT) Input.FeedText(e.text.GetText() ?? "");
        if (e.Type != SDL_EventType.SDL_EVENT_KEY_DOWN) return;
        bool isBack = e.key.key is SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK;
        if (isBack && !e.key.repeat) Input.FeedBack();
        if (EditKeyOf(e.key) is { } edit) Input.FeedEdit(edit);
    }

    /// <summary>
    /// Lets the system compose letters, or show a keyboard of its own, only while a text field has the focus.
    /// </summary>
    void OfferKeyboard()
    {
        var field = TextInput.Focused;
        if (field != null == SDL_TextInputActive(window)) return;
        if (field == null)
        {
            SDL_StopTextInput(window);
            return;
        }
        SDL_StartTextInput(window);
        // The system shows kana while they are composed. Without a place it would do so in a corner of the window.
        var (area, density) = (field.InWindow, SDL_GetWindowPixelDensity(window));
        var place = new SDL_Rect
        {
            x = (int)(area.X / density), y = (int)(area.Y / density),
            w = (int)(area.Width / density), h = (int)(area.Height / density),
        };
        SDL_SetTextInputArea(window, &place, 0);
    }

    /// <summary>A hand over what can be clicked.</summary>
    void ChooseCursor()
    {
        if (hand == null || showsHand == UIEvents.IsPointerOverControl) return;
        showsHand = !showsHand;
        SDL_SetCursor(showsHand ? hand : SDL_GetDefaultCursor());
    }

    /// <summary>Sets the icon in the window's bar and in the list of windows, or in a Mac's Dock.</summary>
    public void SetIcon(string file)
    {
        using var picture = SKBitmap.Decode(file);
        if (picture == null) return;
        using var icon = FitIcon(picture);
        var format = icon.ColorType == SKColorType.Bgra8888 ? SDL_PIXELFORMAT_BGRA32 : SDL_PIXELFORMAT_RGBA32;
        var surface = SDL_CreateSurfaceFrom(icon.Width, icon.Height, format, icon.GetPixels(), icon.RowBytes);
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }

    /// <summary>
    /// Windows would make a large icon small by leaving out pixels. In a Mac's Dock, icons leave some of their square
    /// free, and a full one looks too large.
    /// </summary>
    SKBitmap FitIcon(SKBitmap picture)
    {
        int side = System.OperatingSystem.IsWindows() ? (int)(32 * SDL_GetWindowDisplayScale(window)) : picture.Width;
        float margin = System.OperatingSystem.IsMacOS() ? side * 0.1f : 0;
        var icon = new SKBitmap(picture.Info.WithSize(side, side));
        using var canvas = new SKCanvas(icon);
        canvas.Clear();
        using var image = SKImage.FromBitmap(picture);
        canvas.DrawImage(image, new SKRect(margin, margin, side - margin, side - margin),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return icon;
    }

    /// <summary>Draws and shows a picture; <paramref name="keep"/> gets a copy of it.</summary>
    public void Show(Action<SKCanvas, SKRect> draw, Action<SKImage>? keep)
    {
        var area = Screen.PlayArea;
        surface.Show(canvas => draw(canvas, new SKRect(area.X, area.Y, area.Right, area.Top)), keep);
    }

    public void Dispose()
    {
        if (System.OperatingSystem.IsWindows()) WindowsNotice.Hide();
        surface.Dispose();
        SDL_DestroyCursor(hand);
        SDL_DestroyWindow(window);
        SDL_Quit();
    }

    /// <summary>Sets the size of the window in pixels.</summary>
    public void Resize(int width, int height)
    {
        float density = SDL_GetWindowPixelDensity(window);
        SDL_SetWindowSize(window, (int)(width / density), (int)(height / density));
    }

    /// <summary>
    /// Many Linux desktops open the window where the pointer is. On a screen smaller than the main one, its lower part,
    /// with the menu, would be out of sight. A size that the desktop has chosen, such as a tile's, stays.
    /// </summary>
    void FitOtherScreen()
    {
        int width, height;
        if (ownSize == null || !SDL_GetWindowSize(window, &width, &height) || ownSize != (width, height)) return;
        var fitting = FittingSize(SDL_GetDisplayForWindow(window));
        if (fitting.Height < height) SDL_SetWindowSize(window, fitting.Width, fitting.Height);
    }

    /// <summary>
    /// Fits a smaller screen right after the first picture, when desktops tell which screen it is. The game looks for
    /// events only once it is up, a second or more later, and half of the splash would be out of sight until then.
    /// </summary>
    /// <returns>True if the window's size has changed, and that picture is to be drawn again.</returns>
    public bool FitFirstScreen()
    {
        using var screens = SDL_GetDisplays();
        if (ownSize == null || screens is not { Count: > 1 }) return false;
        var before = size;
        // The desktop needs a moment to place the window, and another one to resize it.
        SDL_SyncWindow(window);
        FitOtherScreen();
        SDL_SyncWindow(window);
        TakeSize();
        return size != before;
    }

    void TakeSize()
    {
        int width, height;
        if (!SDL_GetWindowSizeInPixels(window, &width, &height) || size == (width, height)) return;
        size = (width, height);
        Screen.SetWindow(width, height);
        surface.Resize(width, height);
    }

    Vector2 ToScreen(float x, float y) => Screen.FromWindow(new Vector2(x, y) * SDL_GetWindowPixelDensity(window));

    static EditKey? EditKeyOf(in SDL_KeyboardEvent press) => press.key switch
    {
        SDL_Keycode.SDLK_BACKSPACE => EditKey.Backspace,
        SDL_Keycode.SDLK_DELETE => EditKey.Delete,
        SDL_Keycode.SDLK_LEFT => EditKey.Left,
        SDL_Keycode.SDLK_RIGHT => EditKey.Right,
        SDL_Keycode.SDLK_HOME => EditKey.Home,
        SDL_Keycode.SDLK_END => EditKey.End,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => EditKey.Enter,
        SDL_Keycode.SDLK_A when (press.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0 =>
            EditKey.MarkAll,
        _ => null,
    };
}
