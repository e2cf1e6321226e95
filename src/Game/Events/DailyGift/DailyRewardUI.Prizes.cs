namespace Purlpaws;

// What the win screen shares: it opens the same prize balls.
public sealed partial class DailyRewardUI
{
    public const string BallSkeleton = "win/prize_ball";

    /// <summary>The skins of the balls, in their order.</summary>
    public static readonly string[] PrizeColours = ["blue", "green", "red", "purple", "orange", "yellow", "grey"];

    static readonly string[] _ballOpenAnims = ["ball_open_1", "ball_open_2", "ball_open_3"];

    public static string GetBallOpenAnimationName() => AnyOf(_ballOpenAnims);

    public static void SetPrizeColour(Skeleton ball, string skin) => ball.Skin = ball.StartSkin = skin;

    public static void SetPrizeColour(Skeleton ball, Skeleton like) => SetPrizeColour(ball, like.Skin);

    /// <summary>Shows an item as a prize over a popup, its lowest part at that order.</summary>
    /// <returns>The highest order that it takes.</returns>
    public static int SetupPrizeItem(Item item, ItemView view, int sortingOrder)
    {
        view.Setup(item, EItemPartViewMode.DailyRewardView);
        view.Node.SetLayerRecursively("UI");
        var parts = view.Node.GetAllBelow<Drawable>();
        int lowest = parts.Select(static part => part.SortingOrder).DefaultIfEmpty().Min();
        foreach (var part in parts)
            (part.SortingLayer, part.SortingOrder) = (DrawLayers.Popup, part.SortingOrder - lowest + sortingOrder);
        return parts.Select(static part => part.SortingOrder).Append(sortingOrder).Max();
    }
}
