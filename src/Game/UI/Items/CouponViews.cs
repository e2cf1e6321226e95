namespace Purlpaws.MonthlyCollection.Views;

/// <summary>
/// The monthly collection, as coupons know it: each one gives them another look. It is a service once it is ready.
/// </summary>
public interface IRunningCollection
{
    event Action? OnNewMonthlyCollection;

    /// <summary>The index of the running collection in the document.</summary>
    int CurrentPackIndex { get; }
}

/// <summary>Something that looks as a collection's coupons do.</summary>
public abstract class BaseMonthlyCollectionCouponView<T> : Component
{
    IRunningCollection? _running;
    bool _isManualViewUpdate;

    public bool IsInited { get; private set; }

    /// <summary>Whose coupons they are, by its place in the document; null for the current collection.</summary>
    public int? Collection { get; set; }

    /// <summary>
    /// If true, another object calls <see cref="UpdateView"/>. If false, the view follows each new collection by
    /// itself.
    /// </summary>
    public bool IsManualViewUpdate
    {
        get => _isManualViewUpdate;
        set
        {
            _isManualViewUpdate = value;
            if (!value) Follow();
        }
    }

    public abstract BaseCouponConfig<T>? Config { get; }

    public abstract void UpdateView();

    protected T? GetDataElement()
    {
        if (Config is { } config) return config.GetDataElement(GetClampedIndex());
        GameLogger.Error("Coupon views config is null!");
        return default;
    }

    protected int GetCurrentPackIndex() => Collection ?? _running?.CurrentPackIndex ?? 0;

    protected int GetClampedIndex() => Config is { Count: > 0 and var count }
        ? GetCurrentPackIndex() % count : GetCurrentPackIndex();

    protected override void OnStart() => this.WaitForSubsystem<IRunningCollection>(running =>
    {
        _running = running;
        IsInited = true;
        if (IsManualViewUpdate) return;
        Follow();
        UpdateView();
    });

    protected override void OnDestroy() => _running?.OnNewMonthlyCollection -= UpdateView;

    void Follow()
    {
        _running?.OnNewMonthlyCollection -= UpdateView;
        _running?.OnNewMonthlyCollection += UpdateView;
    }
}

public sealed class MonthlyCollectionCouponImage : BaseMonthlyCollectionCouponView<Sprite>
{
    public Image? _image { get; set; }
    public CouponImagesConfig? _config { get; init; } = CouponImagesConfig.Default;

    public override BaseCouponConfig<Sprite>? Config => _config;

    public override void UpdateView()
    {
        if (GetDataElement() is { } sprite) _image?.Sprite = sprite;
    }

    protected override void OnCreate() => _image ??= Node.Get<Image>();
}

public sealed class MonthlyCollectionCouponSpine : BaseMonthlyCollectionCouponView<string>
{
    public Skeleton? _skeletonGraphic { get; set; }
    public required CouponSpineConfig? _config { get; init; }

    public override BaseCouponConfig<string>? Config => _config;

    public override void UpdateView()
    {
        if (GetDataElement() is { Length: > 0 } skin) _skeletonGraphic?.Skin = skin;
    }

    protected override void OnCreate() => _skeletonGraphic ??= Node.Get<Skeleton>();
}
