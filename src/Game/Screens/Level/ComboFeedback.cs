namespace Purlpaws;

/// <summary>Praises a swap that sets off a chain.</summary>
public sealed partial class ComboFeedback
{
    /// <summary>One possible praise, with its sound and the style in which it is written.</summary>
    public sealed class Feedback
    {
        public LocalizedString text = new();
        public string audioClipName = "";
        public string textId = "";
    }
}
