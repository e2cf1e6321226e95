using Side = Purlpaws.ZeppelinController.Side;
using State = Purlpaws.ZeppelinController.State;

namespace Purlpaws;

/// <summary>The landing place at one end of a world. The <see cref="MapView"/> puts a craft or a sign on it.</summary>
public sealed class ZeppelinButton : Component
{
    public Action<ZeppelinButton>? onZeppelinClick;

    public ZeppelinType zeppelinType { get; init; }

    /// <summary>The direction in which the zeppelin flies from here.</summary>
    public Side movingSide { get; init; }

    /// <summary>Builds the frame in which an elevator waits.</summary>
    public bool _spawnPlaceholder { get; init; }
    public Node? _placeholderParent { get; init; }

    /// <summary>The state of the world to which the zeppelin flies.</summary>
    public State state { get; private set; }
    public float downloadProgress { get; private set; }

    /// <summary>The craft that stands here; null before it is made and once it has taken off.</summary>
    public ZeppelinController? _controller => Node.GetBelow<ZeppelinController>().Alive();

    public void OnClick() => onZeppelinClick?.Invoke(this);

    public void SetState(State newState)
    {
        state = newState;
        _controller?.SetState(movingSide, newState);
    }

    /// <param name="progress">From 0 to 1.</param>
    public void SetDownloadingProgress(float progress)
    {
        if (state != State.Downloading) return;
        downloadProgress = progress;
        _controller?.progressImage.Fill = progress;
    }

    protected override void OnCreate()
    {
        if (_spawnPlaceholder) Helpers.CreateInstance(Footprint.ElevatorPlaceholderPrefab, _placeholderParent ?? Node);
    }

    protected override void OnCall(string operation, object? with)
    {
        if (operation == MapView.ClickCall) OnClick();
    }
}

/// <summary>Scenery that is there only while the way to the next world is open, or only while it is not.</summary>
public sealed class ZeppelinObjectsController : Component
{
    Map? _mapSubsystem;

    public bool _activeOnAvailable { get; init; }
    public Node?[] _gameObjects { get; init; } = [];

    protected override void OnStart() => this.WaitForSubsystem<Map>(map =>
    {
        _mapSubsystem = map;
        UpdateObjects();
        map.OnCreateLocationEv += UpdateObjects;
    });

    protected override void OnDestroy() => _mapSubsystem?.OnCreateLocationEv -= UpdateObjects;

    void UpdateObjects()
    {
        // A new world's first location comes in the frame in which the old world goes.
        if (!this.IsAlive()) return;
        bool areShown = _mapSubsystem?.IsZeppelinAvailable() == _activeOnAvailable;
        foreach (var thing in _gameObjects)
        {
            if (thing.IsAlive()) thing.Active = areShown;
            else EngineLog.Error("Some object is null!");
        }
    }
}
