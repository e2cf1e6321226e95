namespace Purlpaws;

/// <summary>Something that the player leafs through, such as the pets.</summary>
public interface ISelectorHandler
{
    void PrepareToSelect();
    void OnSelectNext();
    void OnSelectPrevious();
    void SelectComplete();
}
