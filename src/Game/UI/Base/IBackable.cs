namespace Purlpaws;

/// <summary>Something that can answer the back key; see <see cref="UIManager.RegisterBackable"/>.</summary>
public interface IBackable
{
    /// <summary>Whether the view answers the back key now. If not, the press is lost.</summary>
    bool CanBack { get; }

    /// <summary>Whether the view also gets the next press of the back key.</summary>
    bool CanBackMore { get; }

    void Back();
}
