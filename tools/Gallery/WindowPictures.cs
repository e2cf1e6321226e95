/*
 * Draws the splash from a fresh stage, then the icons from small scenes of their own. DrawIcon is
 * the base of them all: the game's PNGs and the Windows sizes use its picture as it is, while
 * DrawMacIcon sets it into a wider empty margin.
 */
using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>What the program needs before the game can draw: the splash as it begins, and the window's icons.</summary>
static class WindowPictures
{
    const int Width = 1080, Height = 1920, Quality = 88;
    const int IconSize = 256;
    const string ProgramIcon = "bramble";

    /// <summary>How much of its square an icon fills among a Mac's others.</summary>
    const float MacFill = 0.8f;

    /// <param name="folder">For what the game itself reads.</param>
    /// <param name="program">For the icons of the program's file.</param>
    public static void Draw(string folder, string program)
    {
        // The stage must be gone before the first icon, because DrawIcon resets the game and would
        // pull it away from under the stage.
        using (var stage = new Stage(Width, Height))
        {
            using var splash = stage.Take();
            Save(splash, SKEncodedImageFormat.Jpeg, Path.Combine(folder, "splash.jpg"));
        }
        SaveIcon(ProgramIcon, "icon.png");
        IconFile.WriteWindows(Path.Combine(program, "Purlpaws.ico"),
            [.. IconFile.WindowsSizes.Select(static size => DrawIcon(ProgramIcon, size))]);
        IconFile.WriteMac(Path.Combine(program, "Purlpaws.icns"),
            [.. IconFile.MacSizes.Select(static one => DrawMacIcon(one.Size))]);
        // Save creates files but no folders, so this one has to exist before the loop.
        Directory.CreateDirectory(Path.Combine(folder, "icons"));
        foreach (var icon in AlternativeAppIconsAsset.GetInstance().appIcons)
            SaveIcon(icon.iconName, $"icons/{icon.iconName}.png");

        void SaveIcon(string pet, string file)
        {
            using var icon = DrawIcon(pet, IconSize);
            Save(icon, SKEncodedImageFormat.Png, Path.Combine(folder, file));
        }
    }

    /// <summary>The pet looks out of a button.</summary>
    static SKImage DrawIcon(string pet, int size)
    {
        const float wide = Screen.Width;
        ResetGame();
        // The window is taller than the icon, at 3:4: an icon of 256 gets a window of 341.
        Screen.SetWindow(size, size * 4 / 3);
        GameStart.RegisterPieces();
        CameraManager.Build().main.Background = Color.Clear;

        var screen = Kit.NewScreen("Icon");
        screen.AddImage("Button", Art.Get("ui/button_main_square"), new(wide * 1.1f));
        var cat = screen.AddRect("Cat").At(0, -wide * 0.68f);
        cat.Node.LocalScale = new Vector2(3.3f);
        cat.Node.Add(new Skeleton { Data = SkeletonData.Get($"pets/{pet}"), StartClip = "STATIC" });

        using var surface = SKSurface.Create(new SKImageInfo(size, size));
        var canvas = surface.Canvas;
        canvas.ClipRoundRect(new SKRoundRect(SKRect.Create(size, size), size * 0.2f), antialias: true);
        // Moves the tall picture up by a sixth of the size, so that the square shows its middle.
        // At 256 about 43 are cut off above and 43 below. The clip has to be set before this.
        GameLoop.Step(() => Camera.DrawAll(canvas, SKRect.Create(0, -size / 6f, size, size * 4 / 3f)));
        return surface.Snapshot();
    }

    /// <summary>
    /// Halving, cutting and doubling makes the inner size even, so an even size leaves equal
    /// margins. For 128 the inner icon is 102 with 13 free on each side. It is drawn at that size
    /// rather than scaled down, which keeps it sharp.
    /// </summary>
    static SKImage DrawMacIcon(int size)
    {
        int inner = (int)(size * MacFill / 2) * 2, free = (size - inner) / 2;
        using var icon = DrawIcon(ProgramIcon, inner);
        using var surface = SKSurface.Create(new SKImageInfo(size, size));
        surface.Canvas.DrawImage(icon, free, free, SKSamplingOptions.Default);
        return surface.Snapshot();
    }

    /// <summary>
    /// The quality matters for JPEG only; PNG loses nothing.
    /// </summary>
    static void Save(SKImage picture, SKEncodedImageFormat format, string file)
    {
        using var data = picture.Encode(format, Quality);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }
}
