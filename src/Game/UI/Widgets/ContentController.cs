namespace Purlpaws;

/// <summary>Tells the owner of a list's cell when to show its content, when to load it and when to let it go.</summary>
public sealed class ContentController : Component
{
    public event Action<ContentController>? onBecameVisible;
    public event Action<ContentController>? onBecameInvisible;

    /// <summary>The list is slow enough for loading to be worth it.</summary>
    public event Action<ContentController>? onRequested;

    public object? userData { get; set; }
    public bool IsVisible { get; set; }
    public bool Requested { get; set; }

    /// <summary>The owner shows the content.</summary>
    public bool IsPreloaded { get; set; }

    public void RequestToLoad()
    {
        if (Requested) return;
        Requested = true;
        onRequested?.Invoke(this);
    }

    /// <summary>Shows the content before the cell can be seen.</summary>
    public void Preload()
    {
        IsPreloaded = true;
        onBecameVisible?.Invoke(this);
    }

    public void Unload()
    {
        IsPreloaded = false;
        onBecameInvisible?.Invoke(this);
    }

    public void OnBecameVisible()
    {
        IsVisible = true;
        if (!IsPreloaded) Preload();
    }

    public void OnBecameInvisible()
    {
        IsVisible = Requested = false;
        if (IsPreloaded) Unload();
    }
}
