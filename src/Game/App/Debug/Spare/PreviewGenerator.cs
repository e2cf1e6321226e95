using System.Collections;

namespace Purlpaws;

/// <summary>For test scenes: takes a picture of a template, or at a click of what its camera sees.</summary>
public sealed class PreviewGenerator : Component
{
    RenderImage? _renderTexture;

    /// <summary>The parent of the templates that are drawn.</summary>
    public required Node root { get; init; }

    public required Camera previewCam { get; init; }
    public Vector2 previewSize { get; init; } = new(512);

    public void Run() => StartRoutine(TakePicture(subject: null));

    public void Capture(Template template)
    {
        var subject = template.Create();
        (subject.Position, subject.Rotation) = (root.Position, 0);
        StartRoutine(TakePicture(subject));
    }

    public static void SaveTexture(Sprite texture, string filename)
    {
        string path = Path.Combine(Folders.Data, filename);
        File.WriteAllBytes(path, texture.ToPng());
        EngineLog.Info($"saved: {path}");
    }

    protected override void OnCreate() =>
        (previewCam.Target, previewCam.Enabled) = (_renderTexture = new((int)previewSize.X, (int)previewSize.Y), false);

    protected override void OnFrame()
    {
        if (Input.WentDown) Run();
    }

    protected override void OnDestroy() => _renderTexture?.Dispose();

    IEnumerator TakePicture(Node? subject)
    {
        // A new figure takes its pose in its first frame.
        yield return null;
        previewCam.DrawNow();
        subject?.Destroy();
        SaveTexture(_renderTexture!.Read(withAlpha: true), "test.png");
    }
}
