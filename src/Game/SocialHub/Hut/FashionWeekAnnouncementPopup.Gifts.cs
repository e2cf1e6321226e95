/*
 * Chooses the gifts for the third act and puts them on the five cards. LoadViews fills the cards
 * as the act begins, then ShowGrownGifts replaces the first three when the clip reaches four and
 * five stars. Both read the week's rewards through GiftOf and set up a card through Fill.
 */
using static Purlpaws.FashionRewardViewLoader;

namespace Purlpaws;

public sealed partial class FashionWeekAnnouncementPopup
{
    const int LowestRating = 3, HighestRating = 5, Best = 4;

    public required IReadOnlyList<FashionRewardViewLoader> _loader { get; init; }

    /// <summary>First what three stars win, and beside it what only the best get.</summary>
    void LoadViews()
    {
        // The first gift is passed on even when missing, so Fill logs an error; the others are
        // skipped quietly.
        Fill(0, GiftOf(LowestRating, 0), EItemPartViewMode.DailyRewardView, LabelDisplayType.None);
        for (int i = 1; i <= Best; i++)
            if (GiftOf(HighestRating, i) is { } gift) Fill(i, gift, EItemPartViewMode.ChestView, LabelOf(gift));
    }

    /// <summary>Shows the gifts that are larger for more stars.</summary>
    void ShowGrownGifts(int rating)
    {
        // Where this rating has no gift, the card keeps the one it had.
        for (int i = 0; i < 3; i++)
            if (GiftOf(rating, i) is { } gift) Fill(i, gift, EItemPartViewMode.DailyRewardView, LabelDisplayType.None);
    }

    /// <summary>
    /// Null when there is no week, no reward for the rating, no such index or no item guid.
    /// </summary>
    IFashionWeekReward? GiftOf(int rating, int index) =>
        _fw?.GetRewards(rating)?.Rewards.ElementAtOrDefault(index) is { ItemGuid.Length: > 0 } gift ? gift : null;

    void Fill(int index, IFashionWeekReward? gift, EItemPartViewMode mode, LabelDisplayType label)
    {
        if (gift == null || index >= _loader.Count || Core.Get<ItemDB>()?.GetItemSafe(gift.ItemGuid) is not { } item)
        {
            EngineLog.Error($"Can't load item. Index is out of range [{index}/{_loader.Count}] or item is null.");
            return;
        }
        _loader[index].Setup(item, gift.Quantity, mode, index == Best ? ItemBgType.Blue : ItemBgType.Default, label);
        _loader[index].Load();
    }

    /// <summary>
    /// Exclusive wins when both labels would fit.
    /// </summary>
    static LabelDisplayType LabelOf(IFashionWeekReward gift) =>
        gift.IsExclusive ? LabelDisplayType.Exclusive
        : Core.Get<IGlobalConfig>()?.FashionWeek.CleanupItemsAtWeekStart?.Contains(gift.ItemGuid) == true
            ? LabelDisplayType.TimeLimited : LabelDisplayType.None;
}
