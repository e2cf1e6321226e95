namespace Purlpaws;

/// <summary>
/// Stands for the text on its object, so that code can set it without knowing the label, and texts that are read from
/// right to left are prepared in one place.
/// </summary>
public class TextProxy : Component
{
    string? _value;
    bool _useLanguageAdjustments = true;
    Label? label;

    /// <summary>Mirror every change of this one.</summary>
    public List<TextProxy> nestedTexts { get; } = new();

    /// <summary>If there is no list of nested texts, all proxies below are used.</summary>
    public bool autoAssignNestedTexts { get; init; } = true;

    /// <summary>
    /// Whether the text is adjusted to the language. Switch that off for texts that are shown letter for letter.
    /// </summary>
    public bool useLanguageAdjustments
    {
        get => _useLanguageAdjustments;
        set
        {
            _useLanguageAdjustments = value;
            if (_value != null) ShowOnLabel(_value);
        }
    }

    /// <summary>Told every text that is set, also one that equals the last.</summary>
    public event Action<string>? OnValueChange;

    /// <summary>The text as it was set, not as it has to be prepared for the label.</summary>
    public string text
    {
        get => _value ?? Label?.Text ?? "";
        set
        {
            _value = value;
            ShowOnLabel(value);
            foreach (var nested in nestedTexts) nested.Alive()?.text = value;
            OnValueChange.SafeInvoke(value);
        }
    }

    public virtual Color color
    {
        get => Label?.Color ?? Color.White;
        set
        {
            Label?.Color = value;
            foreach (var nested in nestedTexts) nested.Alive()?.color = value;
        }
    }

    public float Alpha
    {
        get => color.A;
        set
        {
            if (value != color.A) color = color.WithAlpha(value);
        }
    }

    /// <summary>The one on this object, else the first below.</summary>
    public Label? Label => label ??= Node.Get<Label>() ?? Node.GetBelow<Label>();

    /// <summary>Whether the pointer meets the text.</summary>
    public void SetRaycastTarget(bool catches)
    {
        Label?.CatchesTouches = catches;
        foreach (var nested in nestedTexts) nested.Alive()?.SetRaycastTarget(catches);
    }

    /// <summary>Looks for the nested texts; done once by itself.</summary>
    public virtual void Reload()
    {
        if (nestedTexts.Count > 0 || !autoAssignNestedTexts) return;
        Node.CollectBelow(nestedTexts);
        nestedTexts.Remove(this);
    }

    protected override void OnCreate() => Reload();

    void ShowOnLabel(string value)
    {
        if (Label != null) ArabicText.Show(Label, value, useLanguageAdjustments);
    }
}
