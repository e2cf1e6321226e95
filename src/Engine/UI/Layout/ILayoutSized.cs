namespace Purlpaws.Engine;

/// <summary>An element that knows how large it would like to be: a text, a picture.</summary>
public interface ILayoutSized
{
    /// <summary>The width it needs at its widest, and the height it needs at the width it has now.
    /// Layout reads the width first, sets it, then reads the height.</summary>
    Vector2 PreferredSize { get; }
}
