namespace Purlpaws;

/// <summary>Keeps a canvas in front of one of the cameras, so that it fills that camera's view.</summary>
public abstract class AssignCamera(Func<CameraManager, Camera> choose, string layer) : Component
{
    public required Canvas canvas { get; init; }

    protected override void OnCreate()
    {
        canvas.Node.SetLayerRecursively(layer);
        OnFrame();
    }

    protected override void OnFrame()
    {
        if (Core.GetOrDefault<CameraManager>() is not { } cameras || !canvas.IsAlive()) return;
        var camera = choose(cameras);
        canvas.Node.Position = camera.Node.Position;
        canvas.Node.LocalScale = new Vector2(camera.Size * 2 / Screen.Height);
    }
}

/// <summary>Draws a canvas with the board's camera, for what has to lie exactly on the board.</summary>
public sealed class AssignBoardCamera() : AssignCamera(static cameras => cameras.board, CameraManager.BoardLayer);

public sealed class AssignMainCamera() : AssignCamera(static cameras => cameras.main, "UI");
