/*
 * Gathers the spots of a preview bench and finds the right one for a ViewType. DisableAllViews
 * clears the bench, UpdateCatView points the shared CatView holder at one of the pets, and
 * GetViewByType returns the holder whose SetupView then shows the spot. UIViewHelper maps the same
 * ViewType to the mode in which an item's parts are displayed, so a new type has to be considered
 * in both switches.
 */
namespace Purlpaws;

/// <summary>A bench for those who make items: it has a spot for each place in which the game shows one.</summary>
public sealed class ItemsPreviewController : Component
{
    public required UIViewHolder Knitting, BuyPopup, QuestBox, QuestPreviewReward, QuestRewarded, UpcomingEvent;
    public required UIViewHolder EventBox, CatInfo, WardrobeBox, WinStreak, ShopBox;
    public required WardrdrobeHolder Wardrobe;
    public required InvitationHolder InvitationPopup;
    public required CatViewHolder CatView;

    /// <summary>Each carries the view of another pet.</summary>
    public required Node[] CatViewArray;

    /// <summary>
    /// The CatView holder is missing from the list because its view is one of the pets once
    /// UpdateCatView has assigned it, and those are switched off through CatViewArray.
    /// </summary>
    public void DisableAllViews()
    {
        UIViewHolder[] spots =
        [
            Knitting, BuyPopup, QuestBox, QuestPreviewReward, QuestRewarded, UpcomingEvent, EventBox, CatInfo, Wardrobe,
            WardrobeBox, WinStreak, ShopBox, InvitationPopup,
        ];
        foreach (var view in spots.Select(static spot => spot.View).Concat(CatViewArray)) view.Active = false;
    }

    public void UpdateCatView(int index)
    {
        // An index out of range lands on the nearest end: with four pets, -1 gives 0 and 9 gives
        // 3. The array needs at least one pet, as Math.Clamp throws when the maximum is -1.
        var pet = CatViewArray[Math.Clamp(index, 0, CatViewArray.Length - 1)];
        // Nothing happens for the pet already in use, and one without a CatView component leaves
        // the holder as it was. Neither case switches a view on; that is left to SetupView.
        if (pet != CatView.View && pet.Get<CatView>() is { } view) CatView.AssingCatView(view);
    }

    /// <summary>The wardrobe has a spot for each slot, so it is not to be had this way.</summary>
    public UIViewHolder GetViewByType(ViewType type) => type switch
    {
        ViewType.Knitting => Knitting,
        ViewType.BuyPopup => BuyPopup,
        ViewType.QuestBox => QuestBox,
        ViewType.QuestPreviewReward => QuestPreviewReward,
        ViewType.QuestRewarded => QuestRewarded,
        ViewType.UpcomingEvent => UpcomingEvent,
        ViewType.OngoingEvent => EventBox,
        ViewType.CatInfo => CatInfo,
        ViewType.WardrobeBox => WardrobeBox,
        ViewType.WinStreak => WinStreak,
        ViewType.ShopBox => ShopBox,
        ViewType.InvitationPopup => InvitationPopup,
        ViewType.CatView => CatView,
        _ => throw new NotImplementedException($"{type} is not yet implemented."),
    };
}

/// <summary>Which placement of which view is being worked on.</summary>
public sealed class ItemViewSettingsSetter : Component
{
    public ViewType ViewToRedact;
    public string PathToAsset = "";
}

/// <summary>An item that stands on the bench.</summary>
public sealed record WearableSpawner(Node? _spawned, Node _root, Item _itemData,
    ItemsPreviewController _viewsController, ViewType _viewType, CellBoundType _invitationSlot, string _path);

public static class UIViewHelper
{
    /// <summary>
    /// Types not named here, ViewType.CatView among them, fall back to the CatView mode. A
    /// forgotten new type thus passes silently here, while GetViewByType throws.
    /// </summary>
    public static EItemPartViewMode GetItemViewMode(ViewType type) => type switch
    {
        ViewType.Knitting => EItemPartViewMode.KnittingView,
        ViewType.BuyPopup or ViewType.WardrobeBox => EItemPartViewMode.ChestView,
        ViewType.QuestBox => EItemPartViewMode.QuestBox,
        ViewType.QuestPreviewReward => EItemPartViewMode.QuestUI,
        ViewType.QuestRewarded => EItemPartViewMode.QuestReward,
        ViewType.UpcomingEvent => EItemPartViewMode.UpcomingEvent,
        ViewType.OngoingEvent => EItemPartViewMode.OngoingEvent,
        ViewType.CatInfo => EItemPartViewMode.CatInfo,
        ViewType.Wardrobe => EItemPartViewMode.WardrobeView,
        ViewType.WinStreak => EItemPartViewMode.WinStreak,
        ViewType.ShopBox => EItemPartViewMode.ShopBox,
        ViewType.InvitationPopup => EItemPartViewMode.InvitationPopup,
        _ => EItemPartViewMode.CatView,
    };
}
