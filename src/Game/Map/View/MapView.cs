namespace Purlpaws;

/// <summary>
/// One world as a strip of locations before the map camera. The locations' templates are laid out end to end, and each
/// is created only when it comes near the screen. The <see cref="Map"/> owns the view and drives it.
/// </summary>
public sealed partial class MapView : Component
{
    const float mapSize = 1536, defaultHeight = 4096;

    /// <summary>Room below the first location for the bottom bar.</summary>
    const float BottomPanelMagicOffset = 250;

    readonly Dictionary<string, MapLocation> locationsMap = new();

    /// <summary>The templates, from the bottom to the top. They stand where their instances do.</summary>
    List<MapLocation> locationsEntries = [];

    /// <summary>The number of levels in the earlier worlds.</summary>
    int levelOffset;

    float camSizeMax, camTopCorner, camBottomCorner;
    Clouds? _dlcLoadClound;
    readonly CancellationTokenSource _cts = new();

    // Both are there once the view is created.
    Node content = null!;
    public Camera MapCamera { get; private set; } = null!;

    public MapView() => hand = new(this);

    /// <summary>A location's instance has been created and placed.</summary>
    public event Action<MapLocation>? onCreateLocation;

    /// <summary>The player's avatar; null until it is loaded.</summary>
    public PlayerAvatar? avatar { get => field.Alive(); private set; }

    /// <summary>The screen has put the camera where the visit begins.</summary>
    public bool mapCameraInitialized { get; set; }

    /// <summary>The instances that have been created.</summary>
    public List<MapLocation> currentLocations => [.. locationsMap.Values];

    public bool HasClouds => _dlcLoadClound.IsAlive();

    internal float CameraY { get => MapCamera.Node.Position.Y; set => MapCamera.Node.Position = new Vector2(0, value); }

    public List<MapLocation> GetLocations() => currentLocations;

    /// <param name="levelOffset">The number of levels in the earlier worlds.</param>
    /// <param name="side">The way that the player flies: up to the world's first location, or down to its last.</param>
    public void Setup(int levelOffset, List<MapLocation> mapLocations, ZeppelinController.Side side)
    {
        Reset();
        (this.levelOffset, locationsEntries) = (levelOffset, [.. mapLocations]);
        var joint = Vector2.Zero;
        foreach (var template in locationsEntries)
        {
            template.Node.Position = joint + new Vector2(0, template.Height / 2);
            joint = template.nextLocationConnector.Position;
        }
        Enable(side);
    }

    public void Enable(ZeppelinController.Side side)
    {
        content.Active = MapCamera.Node.Active = true;
        UpdateCameraSize();
        CameraY = 2 * camSizeMax - defaultHeight;
        CreateLocation(ArrivalOf(side));
    }

    public MapLocation? CreateLocation(MapLocation? locationTemplate)
    {
        if (!locationTemplate.IsAlive())
        {
            EngineLog.Error("Creating location is NULL!");
            return null;
        }
        var location = Template.Of(locationTemplate.Node).Create(content).Get<MapLocation>()!;
        location.Node.Position = locationTemplate.Node.Position;
        foreach (var button in location.ZeppelinButtons) SetupZeppelin(button).Forget();
        locationsMap.TryAdd(location.locationGUID, location);
        onCreateLocation?.Invoke(location);
        PrepareArt(location);
        return location;
    }

    public void ReleaseLocationButtons()
    {
        foreach (var location in locationsMap.Values) location.ReleaseButtons();
    }

    /// <summary>
    /// Covers the map with clouds. If clouds are there already, it does nothing, and doesn't call back.
    /// </summary>
    /// <param name="force">They are there at once.</param>
    public async Task ShowDLCClouds(bool force, Action? onComplete = null)
    {
        if (HasClouds || Helpers.CreateInstance<Clouds>(Clouds.Path, MapCamera.Node) is not { } clouds) return;
        _dlcLoadClound = clouds;
        await Art.Preload(clouds.anim.Data.ArtNames);
        if (!clouds.IsAlive() || clouds.IsLeaving) return;
        if (force) clouds.ShowImmediately(onComplete);
        else clouds.Show(onComplete);
    }

    /// <summary>Removes the clouds. If there are none, it doesn't call back.</summary>
    public void HideDLCClouds(Action? onComplete = null) => _dlcLoadClound.Alive()?.HideAndDestroy(onComplete);

    public void SetCloudsLayer(string layerName) =>
        Helpers.SetRendererSortingLayer(_dlcLoadClound.Alive()?.Node, layerName);

    /// <summary>Ends trips and loads, and clears the camera, which outlives the view.</summary>
    public void PrepareToExit()
    {
        if (avatar == null) EngineLog.Info("PrepareToExit: Cancelling avatar loading");
        Close();
    }

    protected override void OnCreate()
    {
        content = new Node("Map", Node) { Layer = MapParts.Layer };
        MapCamera = Core.GetOrDefault<CameraManager>()?.mapCamera ?? new Node("MapCamera", Node).Add(new Camera
        {
            Clears = CameraClear.Color,
            Shows = Layers.Mask(MapParts.Layer, "MapButton"),
        });
        UpdateCameraSize();
        CameraY = camSizeMax;
        UIAssistant.onScreenResize += UpdateCameraSize;
        LoadAvatar().Forget();
    }

    protected override void OnDisable() => Reset();

    protected override void OnDestroy()
    {
        if (avatar == null && !_cts.IsCancellationRequested) EngineLog.Info("OnDestroy: Cancelling avatar loading");
        UIAssistant.onScreenResize -= UpdateCameraSize;
        Close();
    }

    async Task LoadAvatar()
    {
        try
        {
            avatar = await Helpers.CreateInstanceAsync<PlayerAvatar>(Footprint.MapPlayerAvatar, _cts.Token);
            avatar?.Node.SetParent(Node);
            avatar?.LeanOn = GetAvatarLean;
            EngineLog.Info("Awake: avatar loaded");
        }
        catch (OperationCanceledException)
        {
            EngineLog.Info("Awake: avatar loading successfully canceled");
        }
    }

    /// <summary>
    /// The camera shows the map's width, and never what lies beyond the world's ends. At an end it stays there.
    /// </summary>
    void UpdateCameraSize()
    {
        bool isAtTop = CameraY >= camTopCorner, isAtBottom = CameraY <= camBottomCorner;
        MapCamera.Size = camSizeMax = mapSize * Screen.Height / 2 / Screen.Width;
        camBottomCorner = camSizeMax - BottomPanelMagicOffset;
        camTopCorner = (locationsEntries.LastOrDefault()?.Top ?? 0) - camSizeMax;
        if (isAtBottom) CameraY = camBottomCorner;
        else if (isAtTop) CameraY = camTopCorner;
    }

    MapLocation? ArrivalOf(ZeppelinController.Side side) =>
        side == ZeppelinController.Side.Down ? locationsEntries.LastOrDefault() : locationsEntries.FirstOrDefault();

    MapLocation? InstanceOf(MapLocation? template) =>
        template == null ? null : locationsMap.GetValueOrDefault(template.locationGUID);

    MapLocation? GetOrCreate(MapLocation? template) =>
        template == null ? null : InstanceOf(template) ?? CreateLocation(template);

    void Reset()
    {
        foreach (var template in locationsEntries) template.Alive()?.Node.Position = Vector2.Zero;
        foreach (var location in locationsMap.Values) location.Node.Destroy();
        locationsMap.Clear();
        heldScenery.Clear();
        content.Active = false;
        hand.LetGo();
        StopMoving();
    }

    void Close()
    {
        _cts.Cancel();
        _toCenterRoutine?.Stop();
        StopMoving();
        _transmissionZeppelin.Alive()?.Node.Destroy();
        _dlcLoadClound.Alive()?.Node.Destroy();
        (_transmissionZeppelin, _dlcLoadClound) = (null, null);
        locationsEntries.Clear();
    }
}
