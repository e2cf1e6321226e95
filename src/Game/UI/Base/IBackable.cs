namespace Purlpaws;

/// <summary>Something that can answer the back key; see <see cref="UIManager.RegisterBackable"/>.</summary>
public interface IBackable
{
    /// <summary>Whether it takes the key now. If not, the key is lost.</summary>
    bool CanBack { get; }

    /// <summary>Whether it also gets the next key.</summary>
    bool CanBackMore { get; }

    void Back();
}
