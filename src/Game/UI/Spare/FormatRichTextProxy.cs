using System.Globalization;

namespace Purlpaws;

/// <summary>Joins several texts in one, each in its own colour.</summary>
public sealed class FormatRichTextProxy : Component
{
    (string Text, Color Color)[] shown = [];

    public required Label _richText { get; init; }

    /// <summary>The text, with {0}, {1} and so on for the sources.</summary>
    public required string _format { get; init; }

    public required TextProxy?[] _sources { get; init; }

    /// <summary>The text as it was set, not as it is prepared for the label.</summary>
    public string Text
    {
        get => field ?? _richText.Text;
        set => ArabicText.Show(_richText, field = value);
    }

    protected override void OnStart()
    {
        shown = new (string, Color)[_sources.Length];
        Refresh();
        Compose();
    }

    protected override void OnFrame()
    {
        if (Refresh()) Compose();
    }

    bool Refresh()
    {
        bool changed = false;
        for (int i = 0; i < shown.Length; i++)
        {
            var now = _sources[i].Alive() is { } source ? (source.text, source.color) : ("", Color.White);
            changed |= now != shown[i];
            shown[i] = now;
        }
        return changed;
    }

    void Compose() => Text = string.Format(CultureInfo.InvariantCulture, _format,
        Array.ConvertAll(shown, static source => (object)$"<#{HexOf(source.Color)}>{source.Text}</color>"));

    static string HexOf(Color color) => $"{Byte(color.R):X2}{Byte(color.G):X2}{Byte(color.B):X2}";

    static int Byte(float share) => (int)MathF.Round(Math.Clamp(share, 0, 1) * 255);
}
