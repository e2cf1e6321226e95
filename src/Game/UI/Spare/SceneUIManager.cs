namespace Purlpaws;

/// <summary>The screens that a scene brings with it, ready to be shown.</summary>
public sealed class SceneUIManager : Component
{
    public List<BaseUI> resources { get; init; } = new();

    public T? GetResource<T>() where T : BaseUI
    {
        foreach (var screen in resources)
            if (screen is T wanted && wanted.IsAlive()) return wanted;
        return null;
    }
}
