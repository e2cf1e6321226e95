/*
 * Fills the places round a level button with a pattern tag, a chest or a garment. The places are
 * looked up in the button's slot, its parent node, at each call, and a slot without the fitting
 * place makes the call do nothing. A chest hands its click to ChestOpening, a garment on a pillow
 * to the garment itself. The tag and Clothes belong to the pooled button, so Reset clears them
 * before it is used again.
 */
using static Purlpaws.LevelsExtraRewardsConfig;

namespace Purlpaws;

// What waits beside a level. Its places are children of the button's slot.
public sealed partial class LevelButton
{
    public const string PatternCorner = "partReward", LeftCorner = "mapClothesLeft", RightCorner = "mapClothesRight";

    const int RewardOverFace = 10;

    public MapClothes? Clothes { get; private set; }

    /// <summary>
    /// Searches inactive nodes too, because the reward view may still be switched off when it is
    /// filled.
    /// </summary>
    LevelRewardView? RewardView => Node.Parent?.GetBelow<LevelRewardView>(inactive: true);

    /// <summary>The tag that carries <see cref="partReward"/>.</summary>
    Node RewardMark => partReward.Node.Parent!;

    /// <summary>The place of a reward beside the button; only patterns have one.</summary>
    public Node? GetRewardCorner(ERewardType rewardType) =>
        rewardType == ERewardType.PatternPart ? Node.Parent?.Find(PatternCorner) : null;

    public void SetRewardItem(Sprite? sprite, ERewardType rewardType)
    {
        if (GetRewardCorner(rewardType) is not { } corner) return;
        (RewardMark.Active, RewardMark.Position, RewardMark.Rotation) = (true, corner.Position, corner.Rotation);
        partReward.Sprite = sprite;
        // Scales the picture to a width of 96: a sprite 192 wide gets 0.5. A null sprite has no
        // size, so the scale stays as it was.
        if (sprite != null) partReward.Node.LocalScale = new Vector2(MarkPictureSize / sprite.Size.X);
    }

    public void SetExtraReward(LevelExtraReward reward, bool isClaimed)
    {
        if (RewardView is not { } chest || Core.Get<ItemDB>()?.GetItem(reward.rewardItem) is not { } item) return;
        // The reward's own level must be behind the player: for level 10 this is true from current
        // level 11. With no profile the comparison with null gives false.
        bool isPassed = reward.level < Core.Get<ProfileAssistant>()?.CurrentLevel;
        chest.Node.Active = true;
        chest.Init(isPassed, hasParams: false, isClaimed, item, () => ChestOpening.Claim(chest, reward));
        // The reward's picture is loaded just for a chest that can be claimed now, passed and not
        // yet claimed.
        if (!isPassed || isClaimed || chest.Node.GetBelow<SimpleSpriteViewLoader>() is not { } loader) return;

        var mode = item.itemTag == ItemTag.PatternItem ? EItemPartViewMode.MapView : EItemPartViewMode.ChestView;
        loader.Setup(item, reward.quantity, mode, showSingleAmount: true);
        loader.SetLayerAndOrder(background.SortingLayer ?? DrawLayers.Default, chest.SortingOrder + RewardOverFace);
        // The view's nodes exist once it is loaded, so the layer is set then. Subscribing before
        // Load also catches a load that ends at once.
        loader.onViewLoaded += _ => loader.Node.SetLayerRecursively(MapParts.Layer);
        loader.Load();
    }

    /// <summary>A pillow always shows its garment; a stand only while that waits to be knitted.</summary>
    public async Task SetMapClothes(bool active, bool haveParams, Item item, bool claimed)
    {
        var pillow = RewardView;
        if (pillow == null && (!active || haveParams)) return;
        var right = Node.Parent?.Find(RightCorner);
        // The pillow's own place comes first, then the right corner, then the left.
        if ((pillow?.RewardParent ?? right ?? Node.Parent?.Find(LeftCorner)) is not { } corner) return;

        HideRewardMark();
        if (Helpers.CreateInstance<MapClothes>(Footprint.MapClothes, corner) is not { } clothes) return;
        Clothes = clothes;
        // Clothes is already set before the await below, so others can find the garment while it
        // is still loading.
        if (pillow != null)
        {
            clothes.OverrideOrder(pillow.SortingOrder, pillow.SortingOrder);
            pillow.Node.Active = true;
            pillow.Init(active, haveParams, claimed, item, clothes.OnClick);
        }
        await clothes.Init(item, active, right != null, level, withMovement: pillow == null);
    }

    void HideRewardMark() => (partReward.Sprite, RewardMark.Active) = (null, false);
}
