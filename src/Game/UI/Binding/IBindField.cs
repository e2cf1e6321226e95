namespace Shell;

/// <summary>A part of a view that is filled by its key.</summary>
public abstract class IBindField : Component
{
    /// <summary>The object's name unless given.</summary>
    public string key { get; init; } = "";

    public string Key => key.Length > 0 ? key : Node.Name;

    /// <returns>Whether the value has arrived.</returns>
    public abstract bool Bind(object? value);
}

/// <summary>Writes values of one type to one kind of thing.</summary>
public abstract class BindFieldBase<T, V> : IBindField where V : class
{
    bool isDefaultKnown;
    V? _view;

    /// <summary>The component that shows the value; by default the one on the same object.</summary>
    public V? view { get => _view ??= FindView(); init => _view = value; }

    /// <summary>Whether binding null shows the default value; otherwise it changes nothing.</summary>
    public bool allowNull { get; init; } = true;

    /// <summary>Whether the default value is what the template shows.</summary>
    public bool autoDefaultValue { get; init; } = true;
    public T? defaultValue { get; set; }

    public override bool Bind(object? value)
    {
        KeepDefault();
        return value != null ? SetData(value) : allowNull && SetData(defaultValue);
    }

    /// <summary>Writes one value; false if there is no view to write to.</summary>
    public virtual bool SetData(object? value)
    {
        if (view == null) return false;
        KeepDefault();
        Write(view, value == null ? default : Processor != null ? Processor.Process(value) : (T)value);
        return true;
    }

    /// <summary>Converts bound values. Without one, they have to be of the field's type.</summary>
    protected virtual FieldProcessor<T>? Processor => null;

    protected virtual V? FindView() => Node.Get<V>();

    protected virtual T? Read(V view) => default;

    protected abstract void Write(V view, T? value);

    protected override void OnCreate() => KeepDefault();

    void KeepDefault()
    {
        if (isDefaultKnown || view == null) return;
        isDefaultKnown = true;
        if (autoDefaultValue) defaultValue = Read(view);
    }
}
