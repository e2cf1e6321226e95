namespace Purlpaws;

/// <summary>The drawer of toys on the home screen, which shows its button once this is a service.</summary>
// TODO(map): ToyStorageController registers under this type
public interface IToyStorage
{
    /// <summary>The drawer is about to close.</summary>
    event Action? onPreHideUI;

    void ShowUI();
    void HideUI();
}
