namespace Purlpaws;

/// <summary>The screen on which the pet lives; while it is the current one, it is a service under this type.</summary>
public interface IPetHome
{
    /// <summary>The player is choosing a pet or its place. Popups of achievements wait meanwhile.</summary>
    bool IsShowingCatEditingPopup { get; }

    void SetCatViewParent(CatView view, bool inWorldPositions);

    /// <summary>Shows the pet anew after <see cref="DestroyCatView"/>, in what it wears now.</summary>
    void SetupCatView();

    /// <summary>Gives the pet's view away, for a screen that dresses it.</summary>
    void DestroyCatView();

    void UpdateCatName();
    void ForceShowPhoto();
    void ShowArrowOnShare();
}
