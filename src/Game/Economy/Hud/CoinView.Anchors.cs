namespace Purlpaws;

/// <summary>How one borrower aligns the counters, and the key under which it saves the alignment before.</summary>
public sealed record CoinViewAnchor(string key, Vector2 anchor);

public sealed partial class CoinView
{
    /// <summary>
    /// The places where the bar is shown. The counters stand at the right, so that none jumps when a screen or a popup
    /// comes; only over a level, which has its own head, they stand between its plates. In Arabic all is mirrored.
    /// </summary>
    public static class Anchor
    {
        public static readonly Vector2 Center = Engine.Anchor.Center, Left = Engine.Anchor.Left;
        public static readonly Vector2 Right = Engine.Anchor.Right, Default = Right;

        public static readonly CoinViewAnchor UIBuyCoins = new("uiBuyCoins", Right);
        public static readonly CoinViewAnchor AchievementPopup = new("achievementPopup", Right);
        public static readonly CoinViewAnchor GameLostUI = new("gameLostUI", Center);
        public static readonly CoinViewAnchor AchievementUI = new("achievementUI", Right);
        public static readonly CoinViewAnchor ShopController = new("shopController", Right);
        public static readonly CoinViewAnchor ShopPopup = new("shopPopup", Right);
        public static readonly CoinViewAnchor MissingYarnPopup = new("missingYarnPopup", Right);
        public static readonly CoinViewAnchor MapEventUI = new("mapEventUI", Right);
        public static readonly CoinViewAnchor QuestUI = new("questUI", Right);
        public static readonly CoinViewAnchor QuestTimedPopup = new("questTimedPopup", Right);
        public static readonly CoinViewAnchor Game_QuitLevel = new("gameQuitLevel", Center);
        public static readonly CoinViewAnchor NoMoreMoves = new("gameQuitLevel", Center);
        public static readonly CoinViewAnchor Game_BuyPreBooster = new("gameBuyPreBooster", Center);
        public static readonly CoinViewAnchor Game_BoostersPopup = new("gameBoostersPopup", Center);
        public static readonly CoinViewAnchor Game_TimedPopup = new("gameTimedPopup", Center);
        public static readonly CoinViewAnchor WardrobeItemPopup = new("wardrobeItemPopup", Right);
        public static readonly CoinViewAnchor PhotoAlbumShare = new("photoAlbumShare", Right);
        public static readonly CoinViewAnchor TimeKnittingPopup = new("timeKnittingPopup", Right);
        public static readonly CoinViewAnchor MapClothesTimedPopup = new("mapClothesTimedPopup", Right);
        public static readonly CoinViewAnchor TimedKnittingKnit = new("timedKnittingKnit", Right);
        public static readonly CoinViewAnchor FashionPowerCollect = new("fashionPowerCollect", Right);
        public static readonly CoinViewAnchor QuestPopup = new("questPopup", Right);
        public static readonly CoinViewAnchor Map = new("map", Right);
        public static readonly CoinViewAnchor Wardrobe = new("wardrobe", Right);
        public static readonly CoinViewAnchor Toys = new("toys", Right);
        public static readonly CoinViewAnchor BuyYarnPopup = new("buyYarnPopup", Right);
    }
}
