namespace Shell;

/// <summary>Fills the parts of a view by their keys, so that code needs no reference to each of them.</summary>
public sealed class BindView : Component
{
    List<IBindField>? _fields;

    /// <summary>All fields on this object and below it.</summary>
    public IReadOnlyList<IBindField> fields => _fields ?? FillFields();

    /// <summary>A key that isn't given puts its field back to what the template shows.</summary>
    public bool useDefaultNull { get; init; }

    public event Action<BindView, BindParams>? OnBeforeBind, OnBind;

    /// <returns>False if the key of a field isn't given, unless <see cref="useDefaultNull"/> is on.</returns>
    public bool Bind(BindParams values)
    {
        OnBeforeBind?.Invoke(this, values);
        bool isWhole = true;
        foreach (var field in fields)
        {
            if (!field.IsAlive()) continue;
            if (values.values.TryGetValue(field.Key, out object? value)) field.Bind(value);
            else if (useDefaultNull) field.Bind(null);
            else isWhole = false;
        }
        OnBind?.Invoke(this, values);
        return isWhole;
    }

    /// <summary>Fills the first field with that key.</summary>
    public bool Bind(string key, object? value) => GetField(key)?.Bind(value) ?? false;

    public bool Bind(string key, Action action) => Bind(key, (object)action);

    public IBindField? GetField(string key)
    {
        foreach (var field in fields)
            if (field.IsAlive() && field.Key == key) return field;
        return null;
    }

    public T? GetField<T>(string key) where T : IBindField => (T?)GetField(key);

    /// <summary>Looks for the fields again, after some were added.</summary>
    public IReadOnlyList<IBindField> FillFields() => _fields = Node.GetAllBelow<IBindField>(inactive: true);

    /// <summary>Logs the keys, for whoever writes the code for a template.</summary>
    public void PrintFields()
    {
        foreach (var field in fields) EngineLog.Info($"Field: {field.Key}");
    }
}
