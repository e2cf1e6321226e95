using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>What the program needs before the game can draw: the splash as it begins, and the window's icons.</summary>
static class WindowPictures
{
    const int Width = 1080, Height = 1920, Quality = 88;
    const int IconSize = 256;

    public static void Draw(string folder)
    {
        using (var stage = new Stage(Width, Height))
        {
            using var splash = stage.Take();
            Save(splash, SKEncodedImageFormat.Jpeg, Path.Combine(folder, "splash.jpg"));
        }
        SaveIcon("bramble", "icon.png");
        Directory.CreateDirectory(Path.Combine(folder, "icons"));
        foreach (var icon in AlternativeAppIconsAsset.GetInstance().appIcons)
            SaveIcon(icon.iconName, $"icons/{icon.iconName}.png");

        void SaveIcon(string pet, string file)
        {
            using var icon = DrawIcon(pet);
            Save(icon, SKEncodedImageFormat.Png, Path.Combine(folder, file));
        }
    }

    /// <summary>The pet looks out of a button.</summary>
    static SKImage DrawIcon(string pet)
    {
        const float wide = Screen.Width;
        ResetGame();
        Screen.SetWindow(IconSize, IconSize * 4 / 3);
        GameStart.RegisterPieces();
        CameraManager.Build().main.Background = Color.Clear;

        var screen = Kit.NewScreen("Icon");
        screen.AddImage("Button", Art.Get("ui/button_main_square"), new(wide * 1.1f));
        var cat = screen.AddRect("Cat").At(0, -wide * 0.68f);
        cat.Node.LocalScale = new Vector2(3.3f);
        cat.Node.Add(new Skeleton { Data = SkeletonData.Get($"pets/{pet}"), StartClip = "STATIC" });

        using var surface = SKSurface.Create(new SKImageInfo(IconSize, IconSize));
        var canvas = surface.Canvas;
        canvas.ClipRoundRect(new SKRoundRect(SKRect.Create(IconSize, IconSize), IconSize * 0.2f), antialias: true);
        GameLoop.Step(() => Camera.DrawAll(canvas, SKRect.Create(0, -IconSize / 6f, IconSize, IconSize * 4 / 3f)));
        return surface.Snapshot();
    }

    static void Save(SKImage picture, SKEncodedImageFormat format, string file)
    {
        using var data = picture.Encode(format, Quality);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }
}
