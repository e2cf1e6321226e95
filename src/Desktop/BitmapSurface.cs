/*
 * Draws each frame with Skia into a surface in main memory, copies its pixels to an SDL texture
 * and presents that through an SDL renderer. Resize has to come before Show, as it makes the
 * surface and the texture, both of one size. Dispose frees these and then the renderer.
 */
using Purlpaws.Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Purlpaws.Desktop;

/// <summary>Draws into memory and shows that: slower, but it works without any graphics driver.</summary>
sealed unsafe class BitmapSurface : ISurface
{
    readonly SDL_Renderer* renderer;
    SDL_Texture* texture;
    SKSurface? surface;

    BitmapSurface(SDL_Renderer* renderer) => this.renderer = renderer;

    public static BitmapSurface? TryCreate(SDL_Window* window)
    {
        var renderer = SDL_CreateRenderer(window, (Utf8String)null);
        if (renderer == null) return null;
        EngineLog.Info("No graphics card to draw with; drawing in memory");
        return new BitmapSurface(renderer);
    }

    public void Resize(int width, int height)
    {
        Release();
        // The platform's own order of colours is several times as fast to draw in.
        surface = SKSurface.Create(new SKImageInfo(width, height));
        // Has to match the byte order of the surface, or red and blue would change places.
        var format = SKImageInfo.PlatformColorType == SKColorType.Bgra8888
            ? SDL_PIXELFORMAT_BGRA32 : SDL_PIXELFORMAT_RGBA32;
        texture = SDL_CreateTexture(renderer, format, SDL_TextureAccess.SDL_TEXTUREACCESS_STREAMING, width, height);
    }

    public void Show(Action<SKCanvas> draw, Action<SKImage>? keep)
    {
        // Until Resize has succeeded, draw and keep are not called either.
        if (surface == null || texture == null) return;
        draw(surface.Canvas);
        if (keep != null)
        {
            // The copy lives only until keep returns.
            using var copy = surface.Snapshot();
            keep(copy);
        }
        using var pixels = surface.PeekPixels();
        SDL_UpdateTexture(texture, null, pixels.GetPixels(), pixels.RowBytes);
        SDL_RenderTexture(renderer, texture, null, null);
        SDL_RenderPresent(renderer);
    }

    public void Dispose()
    {
        Release();
        // Comes after Release, because destroying a renderer also frees its textures.
        SDL_DestroyRenderer(renderer);
    }

    void Release()
    {
        surface?.Dispose();
        if (texture != null) SDL_DestroyTexture(texture);
        texture = null;
    }
}
