namespace Purlpaws.Quests;

/// <summary>Where a target view is shown.</summary>
public enum QuestLoadType { None = 0, QuestUi = 1, QuestPopup = 2 }

/// <summary>
/// The small picture of what a quest asks for. Its user calls <see cref="Setup"/>, listens to
/// <see cref="onViewLoaded"/>, and calls <see cref="LoadView"/> once. This base shows its template as it is.
/// </summary>
public class QuestTargetView : Component
{
    /// <summary>The side of the square that every target is drawn in.</summary>
    public const float Size = 220;

    object?[] _data = [];

    public event Action? onViewLoaded, onViewLoadFailed;

    /// <summary>Raised by a view with a button of its own.</summary>
    public event Action? onCustomClick;

    /// <summary>Holds all that is seen; users move it under their own anchor.</summary>
    public required Node mainViewContainer { get; init; }

    /// <param name="data">In any order: a quest or a condition, a progress, the target type, the load type.</param>
    public virtual void Setup(params object?[] data) => _data = data;

    public virtual void LoadView() => ItemLoadingSuccess();

    public virtual void StopLoading() { }

    /// <param name="layerName">The object layer.</param>
    /// <param name="rendererLayerName">The sorting layer of a loaded item.</param>
    /// <param name="orderId">Added to the sorting order of a loaded item.</param>
    public virtual void ReorderLoadedViews(string layerName, string rendererLayerName, int orderId) =>
        Node.SetLayerRecursively(layerName);

    protected virtual void ItemLoadingSuccess() => onViewLoaded.SafeInvoke();

    protected virtual void ItemLoadingError() => onViewLoadFailed?.Invoke();

    protected virtual void FireCustomClick() => onCustomClick.SafeInvoke();

    /// <summary>The first element of that type, else the type's default.</summary>
    protected T? GetData<T>() => _data.OfType<T>().FirstOrDefault();

    /// <summary>The trigger of the condition among the data, if it is of that type.</summary>
    protected T? GetTrigger<T>() where T : class => GetData<ConditionTrigger>()?.trigger as T;
}
