namespace Purlpaws;

/// <summary>
/// Owns the one arrow that points at things, on any screen, and hides it when that is left. One behaviour moves it at a
/// time.
/// </summary>
public sealed class MapArrowProvider : SingleCoreController
{
    Node? _arrowPointer;
    IMapArrowBehavior? _mapArrowBehavior;

    public void Show(IMapArrowBehavior behavior)
    {
        // Not kept across scenes: it goes with what it has pointed at.
        if ((_arrowPointer = _arrowPointer.Alive() ?? Helpers.CreateInstance(Footprint.MapArrow)) == null) return;
        _mapArrowBehavior?.ForceStop();
        _mapArrowBehavior = behavior;
        behavior.SetMapObject(_arrowPointer);
        behavior.Reset();
        behavior.Show();
    }

    public void Hide() => _mapArrowBehavior?.Hide();

    /// <summary>Unturned, it points down.</summary>
    internal static Node BuildArrow() => MapParts.Root("MapArrow").AddMapPicture("Picture", "arrow", 0).Node.Root;

    protected override void OnRegister()
    {
        EventReflection.Setup();
        this.WaitForSubsystem<SceneManager>(screens => screens.SceneLoading += OnSceneLoading);
    }

    protected override void OnUnregister()
    {
        Core.GetOrDefault<SceneManager>()?.SceneLoading -= OnSceneLoading;
        _arrowPointer.Alive()?.Destroy();
        _mapArrowBehavior?.Dispose();
    }

    void OnSceneLoading(Scene? from, Scene to) => Hide();
}
