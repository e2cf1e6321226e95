namespace Purlpaws;

/// <summary>
/// The cameras that draw one picture together: the board or the map, the pet over it, and the screens over all. What is
/// carried from one to another keeps its place in the picture.
/// </summary>
public sealed partial class CameraManager : SingleCoreController
{
    /// <summary>The object layer that only the board's camera shows.</summary>
    public const string BoardLayer = "Board";

    /// <summary>The object layer of what lies behind the board.</summary>
    public const string BackdropLayer = "Backdrop";

    /// <summary>The camera that shows the screens.</summary>
    public required Camera main { get; init; }

    public required Camera mapCamera { get; init; }

    public required Camera board { get; init; }

    /// <summary>Shows the pet between the board and the screens.</summary>
    public required Camera cat { get; init; }

    public Camera[] MainCameras => [board, mapCamera, main];

    /// <summary>How much larger the board shows than the screens.</summary>
    public float boardCameraScale => main.Size / board.Size;

    /// <summary>Makes the cameras; they live as long as the game.</summary>
    public static CameraManager Build()
    {
        var root = new Node("CameraManager");
        root.KeepAcrossScenes();
        var cameras = new CameraManager
        {
            board = Add("Board Camera", new Camera { Shows = Layers.Mask(BoardLayer) }),
            mapCamera = Add("Map Camera", new Camera { FitsScreen = true, Shows = Layers.Mask("Map") }),
            cat = Add("Cat Camera", new Camera { FitsScreen = true, Order = 1, Shows = Layers.Mask("CatView") }),
            main = Add("Main Camera", new Camera
            {
                FitsScreen = true,
                Order = 2,
                Shows = ~Layers.Mask(BoardLayer, BackdropLayer, "Map", "CatView"),
            }),
        };
        cameras.CommonSetUp();
        return root.Add(cameras);

        Camera Add(string name, Camera camera) => new Node(name, root).Add(camera);
    }

    /// <summary>Shows only the main camera, for screens that cover everything.</summary>
    public void CommonSetUp() => SetUp(shown: main);

    public void MapSetUp() => SetUp(main, mapCamera);

    public void BoardSetUp() => SetUp(main, board, cat);

    void SetUp(params ReadOnlySpan<Camera> shown)
    {
        ReadOnlySpan<Camera> all = [main, mapCamera, board, cat];
        foreach (var camera in all) camera.Enabled = shown.Contains(camera);
        main.Clears = shown.Length == 1 ? CameraClear.Color : CameraClear.Nothing;
    }
}
