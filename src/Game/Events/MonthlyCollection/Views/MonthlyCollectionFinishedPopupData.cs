namespace Purlpaws.MonthlyCollection.Views;

/// <param name="CollectionNameKey">The phrase of the finished collection's title.</param>
/// <param name="NextStart">When the next one begins.</param>
/// <param name="InfoBtnClick">Explains collections.</param>
public readonly record struct MonthlyCollectionFinishedPopupData(
    string? CollectionNameKey, DateTime NextStart, Action? InfoBtnClick)
{
    public bool IsValid => !string.IsNullOrEmpty(CollectionNameKey);
}
