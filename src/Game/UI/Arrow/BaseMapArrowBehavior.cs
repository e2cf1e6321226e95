namespace Purlpaws;

/// <summary>One way to place and move the arrow of the <see cref="MapArrowProvider"/>.</summary>
public interface IMapArrowBehavior : IDisposable
{
    void SetMapObject(Node arrow);
    void Show();
    void Hide();

    /// <summary>Puts the arrow where this behaviour begins.</summary>
    void Reset();

    /// <summary>Called when another behaviour takes over the arrow.</summary>
    void ForceStop();
}

/// <summary>An arrow that stands still.</summary>
public abstract class BaseMapArrowBehavior : IMapArrowBehavior
{
    string _settedLayer = MapParts.Layer;

    protected Node? MapObject { get => field.Alive(); private set; }

    public Vector2 InitialPosition { get; private set; }

    /// <summary>The arrow's angle in degrees: at 0 it points down, at -90 to the left.</summary>
    public float InitialRotation { get; private set; } = -90;

    public BaseMapArrowBehavior SetInitialPosition(Vector2 position)
    {
        InitialPosition = position;
        return this;
    }

    public BaseMapArrowBehavior SetInitialRotation(float degrees)
    {
        InitialRotation = degrees;
        return this;
    }

    /// <param name="layerName">The object layer, and so the camera.</param>
    public BaseMapArrowBehavior SetLayer(string layerName)
    {
        _settedLayer = layerName;
        return this;
    }

    public virtual void SetMapObject(Node arrow) => MapObject = arrow;

    public virtual void Reset()
    {
        if (MapObject is not { } arrow)
        {
            EngineLog.Error("MapObject is null!");
            return;
        }
        (arrow.Position, arrow.Rotation, arrow.LocalScale) = (InitialPosition, InitialRotation, Vector2.One);
        arrow.SetLayerRecursively(_settedLayer);
        // Over the screen and its bar, and under popups, whatever the last behaviour has made of it.
        Helpers.SetRendererLayerAndOrder(arrow, DrawLayers.Popup, -1);
    }

    public virtual void Show() => MapObject?.Active = true;
    public virtual void Hide() => MapObject?.Active = false;
    public virtual void ForceStop() => Hide();
    public virtual void Dispose() { }
}

/// <summary>An arrow that a tween moves.</summary>
public abstract class TweenerMapArrowBehaviour : BaseMapArrowBehavior
{
    protected Tween? ActiveTweener { get; set; }

    public Vector2 TargetPosition { get; protected set; }

    public TweenerMapArrowBehaviour SetTargetPosition(Vector2 position)
    {
        TargetPosition = position;
        return this;
    }

    public override void ForceStop() => ActiveTweener?.Kill();
    public override void Dispose() => ActiveTweener?.Kill();

    public override void Hide()
    {
        ActiveTweener?.Kill();
        ActiveTweener = null;
        base.Hide();
    }
}
