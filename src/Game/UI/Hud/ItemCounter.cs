namespace Purlpaws;

/// <summary>Shows how many of a thing the player owns; a plus offers more where there are none.</summary>
public sealed class ItemCounter : Component
{
    const float PlusSize = 170, NumberSize = 100;

    static ItemCounter() => Statics.OnReset(static () => refresh = null);

    TextProxy? label;

    /// <summary>Every counter and live label on the screen looks again.</summary>
    public static event Action? refresh;

    public InventoryItem? invItem { get; set; }

    /// <summary>The text around the number, which is {0}; empty for the bare number or a plus.</summary>
    public string format { get; init; } = "";

    public static void RefreshAll() => refresh.SafeInvoke();

    public void Refresh()
    {
        if (label == null || invItem == null) return;
        if (format == "") Show(label, invItem.quantity);
        else label.text = string.Format(format, invItem.quantity);
    }

    /// <summary>The bare number, or the plus.</summary>
    public static void Show(TextProxy text, int count)
    {
        text.text = count >= 1 ? $"{count}" : "+";
        text.Label?.Size = count >= 1 ? NumberSize : PlusSize;
    }

    protected override void OnCreate() => label = Node.Get<TextProxy>();

    protected override void OnEnable()
    {
        Refresh();
        refresh += Refresh;
    }

    protected override void OnDisable() => refresh -= Refresh;
}
