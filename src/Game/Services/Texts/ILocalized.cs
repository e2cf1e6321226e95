namespace Purlpaws;

/// <summary>A part of the screen that follows the language.</summary>
public interface ILocalized
{
    void Refresh();
}
