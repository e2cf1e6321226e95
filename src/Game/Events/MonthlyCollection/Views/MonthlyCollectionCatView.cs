namespace Purlpaws.MonthlyCollection.Views;

/// <summary>The player's pet, as it sits beside rewards.</summary>
public sealed class MonthlyCollectionCatView : Component
{
    public required Node _catBodyParent { get; init; }

    protected override void OnStart() => Load().Forget();

    async Task Load()
    {
        var figure = await GiftCat.Load(DestroyToken);
        if (this.IsAlive()) figure?.Create(_catBodyParent);
    }
}
