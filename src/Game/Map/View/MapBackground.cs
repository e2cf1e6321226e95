namespace Purlpaws;

/// <summary>Takes a picture of the map whenever the player leaves it, for screens that want it behind them.</summary>
public sealed class MapBackgroundTextureHolder : Component
{
    /// <summary>
    /// The picture's pixels for each unit. Few are enough, because it is only ever seen behind something.
    /// </summary>
    const float Sharpness = 0.5f;

    SceneManager? screens;

    public bool HasScreenShot => RTexture != null;

    /// <summary>The picture of the map; null until the map has been left.</summary>
    public RenderImage? RTexture { get; private set; }

    protected override void OnStart()
    {
        screens = Node.Get<SceneManager>();
        screens?.SceneLoading += OnSceneLoading;
    }

    protected override void OnDestroy()
    {
        screens?.SceneLoading -= OnSceneLoading;
        RTexture?.Dispose();
    }

    void OnSceneLoading(Scene? from, Scene to)
    {
        if (from != Scene.Map || Core.GetOrDefault<CameraManager>() is not { } cameras) return;
        CameraHelper.RenderLayer(cameras.mapCamera, RTexture ??= RenderImage.OfScreen(Sharpness), MapParts.Layer);
    }
}

/// <summary>
/// Shows the map behind a screen as the player has left it, or a room if they have not been there. No screen has it
/// yet.
/// </summary>
public sealed class MapBackgroundHelper : Component
{
    public const string PlaceholderResourceName = "game-bg-placeholder";

    /// <summary>The canvas with the picture, which the board's camera shows.</summary>
    public Canvas? _canvas { get; init; }

    public required RawImage _targetImage { get; init; }
    public Node? _placeholder { get; set; }

    internal static Node BuildPlaceholder()
    {
        var room = new Node(PlaceholderResourceName).Fill();
        room.AddImage("Room", Art.Get(Backdrops.Home));
        return room;
    }

    protected override void OnCreate()
    {
        if (_canvas != null && Core.Exists<CameraManager>()) Node.Add(new AssignBoardCamera { canvas = _canvas });
        if (Core.GetOrDefault<SceneManager>()?.Node.Get<MapBackgroundTextureHolder>() is not { } holder) return;

        _targetImage.Texture = holder.RTexture?.Sprite;
        _targetImage.Node.Active = holder.HasScreenShot;
        if (holder.HasScreenShot)
        {
            _placeholder.Alive()?.Destroy();
        }
        else if (!_placeholder.IsAlive())
        {
            _placeholder = Helpers.CreateInstance(PlaceholderResourceName, _targetImage.Node.Parent);
            _placeholder?.SetLayerRecursively(_targetImage.Node.Layer);
        }
    }
}
