/*
 * Prepares an item's view for the place where it is shown. Setup stores the item, switches parts
 * and colliders by mode, picks the garment's piece, and then PlaceFor sets position, scale and
 * drawing layers. On the needles it also hangs a price tag on each layer that the item's knitting
 * settings know. The placements are one set per view, and ItemPlacements.Fit writes most of their
 * scales.
 */
using Mode = Purlpaws.EItemPartViewMode;

namespace Purlpaws;

// Which parts a screen sees, where the view stands there, and what it is drawn over.
public sealed partial class ItemView
{
    /// <summary>
    /// Used in place of the scale in wardrobeParams when the view itself is set up for the
    /// wardrobe.
    /// </summary>
    const float WardrobeScale = 0.6f;
    const int OrderInPanels = 2, OrderOverVictoryScreen = 37;

    public ViewModeParams knittingParams { get; } = new();
    public ViewModeParams chestParams { get; } = new();
    public ViewModeParams wardrobeParams { get; } = new();
    public ViewModeParams envelopeParams { get; } = new();
    public ViewModeParams questUiParams { get; } = new();
    public ViewModeParams catInfoParams { get; } = new();
    public ViewModeParams questBoxParams { get; } = new();
    public ViewModeParams questRewardedParams { get; } = new();
    public ViewModeParams upcomingEventParams { get; } = new();
    public ViewModeParams ongoingEventParams { get; } = new();
    public ViewModeParams shopBoxParams { get; } = new();
    public ViewModeParams winStreakParams { get; } = new();
    public ViewModeParams invitationPopupParams { get; } = new();

    // These two are for an image that shows the view's chest sprite.
    public OptionalViewModeParams seasonalPopupParams { get; } = new();
    public OptionalViewModeParams shopOfferParams { get; } = new();

    /// <summary>Shows the parts that are meant for that place, and places the view there.</summary>
    /// <param name="refGuid">Empty keeps the one that it has.</param>
    public void Setup(Item item, Mode viewMode, string? refGuid = "")
    {
        // Must precede PlaceFor, since PutOnNeedles looks up the layers in the model's knitting
        // settings.
        Model = item;
        if (!string.IsNullOrEmpty(refGuid)) this.refGuid = refGuid;
        foreach (var part in parts)
        {
            // One shared flag is enough: a part with CatView and ChestView shows in either mode
            // and is off in KnittingView.
            part.Node.Active = (part.partMode & viewMode) != 0;
            part.itemPartCollider?.Enabled = (viewMode & (Mode.CatView | Mode.KnittingView)) != 0;
            // Set on every part, also to false, so that the pale outlines go away when the view
            // leaves the needles.
            part.IsOnNeedles = viewMode == Mode.KnittingView;
        }
        Node.Get<Garment>()?.Show(viewMode == Mode.CatView ? GarmentPiece.Worn : GarmentPiece.Flat);
        PlaceFor(viewMode);
    }

    /// <summary>
    /// Returns the view's own placement object, so a change to it affects later setups too. CatView
    /// is the exception: it gets a new object holding the current local position. A type without an
    /// entry throws.
    /// </summary>
    public ViewModeParams GetViewParams(ViewType viewType) => viewType switch
    {
        ViewType.Knitting => knittingParams,
        ViewType.BuyPopup or ViewType.WardrobeBox => chestParams,
        ViewType.QuestBox => questBoxParams,
        ViewType.QuestPreviewReward => questUiParams,
        ViewType.QuestRewarded => questRewardedParams,
        ViewType.UpcomingEvent => upcomingEventParams,
        ViewType.OngoingEvent => ongoingEventParams,
        ViewType.CatInfo => catInfoParams,
        ViewType.Wardrobe => wardrobeParams,
        ViewType.WinStreak => winStreakParams,
        ViewType.ShopBox => shopBoxParams,
        ViewType.InvitationPopup => invitationPopupParams,
        ViewType.CatView => new ViewModeParams { offset = Node.LocalPosition },
        _ => throw new NotSupportedException($"ViewType {viewType} is not supported yet"),
    };

    /// <summary>
    /// Expects exactly one mode. A combination of flags matches no case and leaves placement and
    /// layers as they were, although Setup's test of the parts would accept it.
    /// </summary>
    void PlaceFor(Mode viewMode)
    {
        switch (viewMode)
        {
            case Mode.CatView: ShowOn(DrawLayers.Cat); break;
            case Mode.KnittingView: PutOnNeedles(); break;
            case Mode.VictoryScreen: PutOnVictoryScreen(); break;

            case Mode.ChestView: Place(chestParams, DrawLayers.UI); break;
            case Mode.CatInfo: Place(catInfoParams, DrawLayers.UI); break;
            case Mode.ShopBox: Place(shopBoxParams, DrawLayers.UI); break;
            case Mode.WinStreak: Place(winStreakParams, DrawLayers.UI); break;
            // The fixed scale goes into a new object, so wardrobeParams keeps the fitted scale
            // that GetViewParams hands out.
            case Mode.WardrobeView: Place(new(wardrobeParams) { scale = WardrobeScale }, DrawLayers.UI); break;
            case Mode.EnvelopeView: Place(envelopeParams, DrawLayers.Popup); break;
            // The map borrows the envelope's placement but has its own object layer.
            case Mode.MapView: Place(envelopeParams, DrawLayers.Default, objectLayer: "Map"); break;

            case Mode.QuestUI: PlaceInPanel(questUiParams); break;
            case Mode.QuestBox: PlaceInPanel(questBoxParams); break;
            case Mode.UpcomingEvent: PlaceInPanel(upcomingEventParams); break;
            case Mode.OngoingEvent: PlaceInPanel(ongoingEventParams); break;
            case Mode.QuestReward: PlaceInPanel(questRewardedParams); break;
            case Mode.InvitationPopup: PlaceAndTurn(invitationPopupParams, DrawLayers.UI); break;
        }
    }

    /// <summary>
    /// Switches the contour off unless the caller asks to keep it, which only the needles do.
    /// </summary>
    void ShowOn(string sortingLayer, string objectLayer = "UI", bool withContour = false)
    {
        Node.SetLayerRecursively(objectLayer);
        Helpers.SetRendererSortingLayer(Node, sortingLayer);
        if (!withContour) DisableContour();
    }

    void Place(ViewModeParams placement, string sortingLayer, string objectLayer = "UI", bool withContour = false)
    {
        Node.LocalPosition = placement.offset;
        Node.LocalScale = new Vector2(placement.scale);
        ShowOn(sortingLayer, objectLayer, withContour);
    }

    void PlaceAndTurn(ViewModeParams placement, string sortingLayer)
    {
        Place(placement, sortingLayer);
        // Added to the rotation that the view already has, whereas Place sets position and scale
        // outright.
        Node.LocalRotation += placement.ZRotation;
    }

    void PlaceInPanel(ViewModeParams placement)
    {
        PlaceAndTurn(placement, DrawLayers.BottomPanel);
        // Comes after the sorting layer is set, and orders the view within that layer.
        Helpers.ChangeRendererSortOrder(Node, OrderInPanels);
    }

    void PutOnVictoryScreen()
    {
        // The offset moves the parts inside the view, so the view's scale applies to it: an offset
        // of 100 at scale 0.5 shifts a part by 50. The view's own position stays untouched.
        foreach (var part in parts) part.Node.LocalPosition += knittingParams.offset;
        Node.LocalScale = new Vector2(knittingParams.scale);
        ShowOn(DrawLayers.Popup);
        // Passed as a delta, so that the parts keep their order among themselves.
        Helpers.ChangeRendererSortOrder(Node, OrderOverVictoryScreen, delta: true);
    }

    void PutOnNeedles()
    {
        // Must come before the tags are hung. They end up outside the view, so a later move or
        // scaling of it would not carry them along.
        Place(knittingParams, DrawLayers.Default, withContour: true);
        // Without the price service the garment is still placed, only without tags.
        if (Core.GetOrDefault<IKnittingPrices>() is not { } table) return;
        foreach (var part in parts)
        {
            // Parts that match no layer by trimmed name, or a view without knitting settings, get
            // no tag.
            if (Model?.knittingSettings?.Find(part.PartNameTrimmed) is not { } layer) continue;
            int cost = table.GetItemPartPrice(layer.LayerNameTrimmed);
            HangTag(table.CreatePriceTag(new Price(cost, PriceType.None)), part);
        }
    }

    /// <summary>
    /// Hangs the tag on the part first, because its offset and angle are given in the part's space,
    /// and only then moves it out to the view's parent.
    /// </summary>
    static void HangTag(IPartPriceTag tag, ItemPartView part)
    {
        tag.Node.SetParent(part.Node);
        tag.Node.LocalPosition = part.knittingParams.priceTagOffset;
        tag.Node.LocalRotation = part.knittingParams.priceTagAngle;
        // Beside the view, so that it does not shake and grow with it.
        tag.Node.SetParent(part.Node.Parent?.Parent);
        // Links both ways: the part passes its yarn or pattern on to the tag, and the tag's proxy,
        // if it has one, leads back to the part.
        part.priceTag = tag;
        tag.Node.Get<ItemPartProxy>()?.itemPartView = part;
    }
}
