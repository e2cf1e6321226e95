namespace Purlpaws;

// The place behind the pet. The view holds one reference to the artwork that it shows.
public sealed partial class MainMenuUI
{
    const string WIDE_LOCATION = "iPad", NOT_WIDE_LOCATION = "iPhone";

    Node? _currentLocation;
    string _lastLocation = "";
    bool _isStill;

    /// <summary>
    /// The number of the last request for a place. When loads overlap, only the last one's place is shown.
    /// </summary>
    int _requests;

    /// <summary>The parent of the place that is shown. Its own parent is the whole background.</summary>
    public required Node parentForLocation { get; init; }

    /// <summary>The name of the place that is seen; null if there is none.</summary>
    public string? ShownLocation => _currentLocation.Alive() is { ActiveInHierarchy: true } ? _lastLocation : null;

    public void SetCurrentLocation(string? name)
    {
        if (string.IsNullOrEmpty(name)) return;
        _isStill = false;
        LoadLocation(name).Forget();
        parentForLocation.Active = true;
    }

    public void HideLocation()
    {
        _requests++;
        _currentLocation.Alive()?.Active = false;
    }

    /// <summary>Stops all figures of the place, also if it is still being loaded.</summary>
    public void StopLocationAnimation()
    {
        _isStill = true;
        foreach (var figure in parentForLocation.GetAllBelow<Skeleton>()) figure.ClearAll();
    }

    public void BackgroundSetActive(bool active) => parentForLocation.Parent?.Active = active;

    public void MoveLocationRoot(Vector2 offset) => _currentLocation.Alive()?.LocalPosition = offset;

    public void RestoreLocationRoot() => MoveLocationRoot(Vector2.Zero);

    async Task LoadLocation(string name)
    {
        if (Core.Get<PartiesDB>() is not { } places) return;
        int request = ++_requests;
        string variant = AspectHelper.IsWideScreen ? WIDE_LOCATION : NOT_WIDE_LOCATION;
        if (await places.GetLocationAsync(name, variant, default) is not { } scenery) return;
        if (request != _requests)
        {
            places.UnloadLocation(name);
            return;
        }
        ReleaseLocation();
        _currentLocation.Alive()?.Destroy();
        (_currentLocation, _lastLocation) = (scenery.Create(parentForLocation), name);
        _currentLocation.SetLayerRecursively(PhotoBoothUI.PhotoLayer);
        if (_isStill) StopLocationAnimation();
    }

    void ReleaseLocation()
    {
        _requests++;
        if (_lastLocation != "") Core.GetOrDefault<PartiesDB>()?.UnloadLocation(_lastLocation);
        _lastLocation = "";
    }
}
