/*
 * Pairs an alignment for the bar's counters with the key that lets a borrower undo it.
 * SaveAndApplyAnchor stores the current alignment under the key and then sets the new one, but
 * does neither if the key is already in use. RestoreAnchor sets the stored alignment and frees the
 * key. SetAnchor uses the alignment alone and saves nothing.
 */
namespace Purlpaws;

/// <summary>How one borrower aligns the counters, and the key under which it saves the alignment before.</summary>
public sealed record CoinViewAnchor(string key, Vector2 anchor);

public sealed partial class CoinView
{
    /// <summary>
    /// The places where the bar is shown. The counters stand in its middle, in the shop and the wardrobe at the
    /// right. In Arabic all is mirrored.
    /// </summary>
    public static class Anchor
    {
        /// <summary>
        /// These must stay above the entries: static fields are initialised in the order of the
        /// text, so an entry placed higher would read (0, 0).
        /// </summary>
        public static readonly Vector2 Center = Engine.Anchor.Center, Left = Engine.Anchor.Left;
        public static readonly Vector2 Right = Engine.Anchor.Right, Default = Center;

        public static readonly CoinViewAnchor UIBuyCoins = new("uiBuyCoins", Center);
        public static readonly CoinViewAnchor AchievementPopup = new("achievementPopup", Center);
        public static readonly CoinViewAnchor GameLostUI = new("gameLostUI", Center);
        public static readonly CoinViewAnchor AchievementUI = new("achievementUI", Center);
        public static readonly CoinViewAnchor ShopController = new("shopController", Right);
        /// <summary>
        /// Different keys let borrowers nest if they restore in reverse. From the centre,
        /// ShopController saves Center and sets Right, then ShopPopup saves Right and sets Center;
        /// undoing the popup gives Right, then the shop Center.
        /// </summary>
        public static readonly CoinViewAnchor ShopPopup = new("shopPopup", Center);
        public static readonly CoinViewAnchor MissingYarnPopup = new("missingYarnPopup", Center);
        public static readonly CoinViewAnchor MapEventUI = new("mapEventUI", Center);
        public static readonly CoinViewAnchor QuestUI = new("questUI", Center);
        public static readonly CoinViewAnchor QuestTimedPopup = new("questTimedPopup", Center);
        public static readonly CoinViewAnchor Game_QuitLevel = new("gameQuitLevel", Center);
        /// <summary>
        /// Shares its key, and so its slot, with Game_QuitLevel: while either holds it, applying
        /// the other changes nothing, and restoring either one frees it.
        /// </summary>
        public static readonly CoinViewAnchor NoMoreMoves = new("gameQuitLevel", Center);
        public static readonly CoinViewAnchor Game_BuyPreBooster = new("gameBuyPreBooster", Center);
        public static readonly CoinViewAnchor Game_BoostersPopup = new("gameBoostersPopup", Center);
        public static readonly CoinViewAnchor Game_TimedPopup = new("gameTimedPopup", Center);
        public static readonly CoinViewAnchor WardrobeItemPopup = new("wardrobeItemPopup", Center);
        public static readonly CoinViewAnchor PhotoAlbumShare = new("photoAlbumShare", Center);
        public static readonly CoinViewAnchor TimeKnittingPopup = new("timeKnittingPopup", Center);
        public static readonly CoinViewAnchor MapClothesTimedPopup = new("mapClothesTimedPopup", Center);
        public static readonly CoinViewAnchor TimedKnittingKnit = new("timedKnittingKnit", Center);
        public static readonly CoinViewAnchor FashionPowerCollect = new("fashionPowerCollect", Center);
        public static readonly CoinViewAnchor QuestPopup = new("questPopup", Center);
        public static readonly CoinViewAnchor Map = new("map", Center);
        public static readonly CoinViewAnchor Wardrobe = new("wardrobe", Right);
        public static readonly CoinViewAnchor Toys = new("toys", Center);
        public static readonly CoinViewAnchor BuyYarnPopup = new("buyYarnPopup", Center);
    }
}
