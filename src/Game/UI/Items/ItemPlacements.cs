namespace Purlpaws;

/// <summary>
/// How large a view is on each screen. Every picture is fitted into the screen's box, with its middle on the parent's
/// place, so that no item needs numbers of its own.
/// </summary>
public static class ItemPlacements
{
    public static readonly Vector2 Needles = new(1120, 860);
    public static readonly Vector2 Chest = new(420), Card = new(340), Cell = new(240);
    public static readonly Vector2 Shelf = new(300, 228);

    internal static float Scale(Vector2 box, Vector2 size) => Math.Min(box.X / size.X, box.Y / size.Y);

    internal static void Fit(ItemView view, Vector2 size)
    {
        Into(Needles, view.knittingParams);
        Into(Chest, view.chestParams, view.envelopeParams);
        Into(Card, view.shopBoxParams, view.questRewardedParams, view.invitationPopupParams, view.catInfoParams);
        Into(Shelf, view.wardrobeParams);
        Into(Cell, view.questUiParams, view.questBoxParams, view.upcomingEventParams,
            view.ongoingEventParams, view.winStreakParams);

        void Into(Vector2 box, params ReadOnlySpan<ViewModeParams> placements)
        {
            foreach (var placement in placements) placement.scale = Scale(box, size);
        }
    }
}
