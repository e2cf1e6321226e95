namespace Purlpaws;

// Single parts of the bar's state, saved by hand. Counters and properties have one slot each, which the next to save
// overwrites. So views borrow the bar through a CoinViewLoan instead, which gives back everything, and by itself.
public sealed partial class CoinView
{
    readonly Dictionary<string, Vector2> _anchors = new();
    CoinViewProperties? _savedProps;
    Setups? _savedSetups;

    public void SaveSetups() => _savedSetups = GetSetupFlags();

    public void RestoreSetups()
    {
        if (_savedSetups is { } saved) ApplySetupFlags(saved);
    }

    public void SaveProperties() => _savedProps = GetProperties();

    public void RestoreProperties()
    {
        if (_savedProps != null) SetProperties(_savedProps);
    }

    /// <returns>False if that key holds an alignment already; the first one stays.</returns>
    public bool SaveAnchor(string key) => _anchors.TryAdd(key, Alignment);

    public void SaveAndApplyAnchor(CoinViewAnchor anchor)
    {
        if (SaveAnchor(anchor.key)) SetAnchor(anchor.anchor);
    }

    public void RestoreAnchor(CoinViewAnchor anchor) => RestoreAnchor(anchor.key);

    public void RestoreAnchor(string key)
    {
        if (_anchors.Remove(key, out var alignment)) SetAnchor(alignment);
    }
}
