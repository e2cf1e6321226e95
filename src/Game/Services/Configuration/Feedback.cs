namespace Purlpaws;

/// <summary>One possible praise, with its sound and the style in which it is written.</summary>
public sealed class Feedback
{
    public LocalizedString text = new();
    public string audioClipName = "";
    public string textId = "";
}
