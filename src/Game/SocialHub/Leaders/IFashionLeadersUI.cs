namespace Purlpaws;

/// <summary>The stage on which the leaders are shown, one at a time.</summary>
public interface IFashionLeadersUI
{
    event Action? onExitClick, onNextClick, onPrevClick, onInfoClick, onPhotoClick;

    /// <summary>Reports the swipes.</summary>
    PointerHandler pointerHandler { get; }

    void HideAndDestroy(Action? callback);
    void Show(Action? callback, params object?[] args);
    void ShowLoading();
    void HideLoading();

    /// <summary>Brings the leader's pet in, from the right (in Arabic the left) if it is the next one.</summary>
    /// <param name="onComplete">Called once, also if the pet can't be had; not after a later call.</param>
    Task ShowLeader(LeaderLook leader, bool isNext, Action? onComplete);

    /// <summary>Lets the pet on the stage leave, to the left (in Arabic the right) for the next one.</summary>
    void RemoveLeader(bool forNext);

    void LockInput();
    void UnlockInput();
    void ShowButtons();
    void HideNextButton();
    void HidePrevButton();

    Node catHolder { get; }
}

/// <summary>One of the looks that can be leafed through.</summary>
public sealed class LeaderLook
{
    public LeaderLook(CatLook look, float stars) : this(0, 0, look, stars) { }

    public LeaderLook(int index, int indexOfTens, CatLook look, float stars) =>
        (Index, IndexOfTens, Look, Stars) = (index, indexOfTens, look.AsViewerLikes(), stars);

    /// <summary>The look's place among those that have been loaded, from 1.</summary>
    public int Index { get; }

    /// <summary>The page of ten looks that it was loaded with, from 0.</summary>
    public int IndexOfTens { get; }

    public CatLook Look { get; }
    public float Stars { get; }
}
