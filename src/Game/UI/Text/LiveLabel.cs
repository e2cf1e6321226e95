namespace Purlpaws;

/// <summary>
/// A text with numbers of the game in it, such as "{moves}". Each placeholder is bound to a word of the shared table
/// (see <c>LiveLabel.Words</c>); the text is set anew only when one of them has changed.
/// </summary>
public sealed partial class LiveLabel : Component, INeedLocalization
{
    /// <summary>A placeholder, and the word that it shows.</summary>
    public sealed class Mask
    {
        public string key = "";
        public string value = "";

        /// <summary>The value that was last inserted.</summary>
        internal string? Shown;
    }

    double lastTime;
    TextProxy? proxy;
    Label? label;

    static LiveLabel() => Statics.OnReset(static () => CurrentMovesOffset = 0);

    /// <summary>Moves that the session has and the counter doesn't show yet, as a negative number.</summary>
    public static int CurrentMovesOffset { get; set; }

    /// <summary>The text with its placeholders; see <see cref="localized"/>.</summary>
    public string text { get; set; } = "";

    /// <summary>The text is that of <see cref="key"/> in the language tables.</summary>
    public bool localized { get; init; }

    public string key { get; init; } = "";

    public Mask[] masks { get; init; } = [];

    /// <summary>
    /// Whether the label looks for changes of its words by itself, every <see cref="delay"/> seconds of real time.
    /// </summary>
    public bool update { get; set; }

    public float delay { get; init; } = 0.2f;

    /// <summary>Keeps the text as it is, whatever its words say by now.</summary>
    public bool block { get; set; }

    /// <summary>Whether the label pulses when its text changes.</summary>
    public bool doAnim { get; set; } = true;

    public Vector2 animScale { get; init; } = new(1, 1.25f);
    public float animDuration { get; init; } = 0.15f;

    /// <summary>Writes through the text proxy; if false, into the label, without pulse or event.</summary>
    public bool _independent { get; init; } = true;

    /// <summary>Raised after the text has changed.</summary>
    public event Action<LiveLabel>? onUpdate;

    public List<string> RequriedLocalizationKeys() => INeedLocalization.KeysFor<FieldTarget>("targetmodename_");

    public void UpdateLabel() => UpdateLabel(force: false);

    public void UpdateLabel(bool force)
    {
        if (block || proxy == null && label == null || !ReadWords() && !force) return;
        string shown = localized ? LocalizedString.Of(key) : text;
        foreach (var mask in masks) shown = shown.Replace($"{{{mask.key}}}", mask.Shown);
        label?.Text = shown;
        if (proxy == null || proxy.text == shown) return;

        proxy.text = shown;
        if (doAnim) Pulse();
        onUpdate.SafeInvoke(this);
    }

    protected override void OnCreate()
    {
        if (_independent) proxy = Node.Get<TextProxy>();
        else label = Node.Get<Label>();
    }

    protected override void OnEnable()
    {
        ItemCounter.refresh += UpdateLabel;
        UpdateLabel(force: true);
    }

    protected override void OnDisable() => ItemCounter.refresh -= UpdateLabel;

    protected override void OnFrame()
    {
        if (!update || block || Time.Unscaled - lastTime < delay) return;
        lastTime = Time.Unscaled;
        UpdateLabel();
    }

    /// <returns>Whether any of them says something new.</returns>
    bool ReadWords()
    {
        bool changed = false;
        foreach (var mask in masks)
        {
            string word = words[mask.value].Word;
            changed |= mask.Shown != word;
            mask.Shown = word;
        }
        return changed;
    }

    void Pulse()
    {
        Tweens.Kill(this);
        Node.LocalScale = Vector2.One;
        Node.ScaleTo(animScale, animDuration).Loops(2, yoyo: true).On(Clock.Unscaled).Id(this);
    }
}
