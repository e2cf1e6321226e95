namespace Purlpaws;

/// <summary>Where a part of an item's view is to be seen.</summary>
[Flags]
public enum EItemPartViewMode
{
    None = 0,
    CatView = 1,
    ChestView = 1 << 1,
    UIView = 1 << 2,
    KnittingView = 1 << 3,
    WardrobeView = 1 << 4,
    EnvelopeView = 1 << 5,
    DailyRewardView = 1 << 6,
    MapView = 1 << 7,
    VictoryScreen = 1 << 8,
    QuestUI = 1 << 9,
    CatInfo = 1 << 10,
    QuestBox = 1 << 11,
    UpcomingEvent = 1 << 12,
    OngoingEvent = 1 << 13,
    ShopBox = 1 << 14,
    WinStreak = 1 << 15,
    QuestReward = 1 << 16,
    InvitationPopup = 1 << 17,
}

/// <summary>The screens for which a view has a placement.</summary>
public enum ViewType
{
    Knitting = 0,
    BuyPopup = 1,
    QuestBox = 2,
    QuestPreviewReward = 3,
    QuestRewarded = 4,
    UpcomingEvent = 5,
    OngoingEvent = 6,
    CatInfo = 7,
    Wardrobe = 8,
    WardrobeBox = 9,
    WinStreak = 10,
    ShopBox = 11,
    InvitationPopup = 12,
    CatView = 13,
}

public enum EKnittingState { Knitting = 0, FinishKnitting = 1 }

/// <summary>Where a view stands on one kind of screen.</summary>
public class ViewModeParams
{
    public Vector2 offset;
    public float scale = 1;

    /// <summary>Degrees, added to the view's own rotation.</summary>
    public float ZRotation;

    public ViewModeParams(ViewModeParams? other = null)
    {
        if (other != null) Set(other);
    }

    public void Set(ViewModeParams other) => (offset, scale, ZRotation) = (other.offset, other.scale, other.ZRotation);

    /// <summary>Removes what is the same in the reference, so that only the difference is left.</summary>
    public void Compensate(ViewModeParams reference)
    {
        offset -= reference.offset;
        ZRotation -= reference.ZRotation;
        scale /= reference.scale;
    }
}

public sealed class OptionalViewModeParams : ViewModeParams
{
    public bool enabled;
}
