namespace Purlpaws;

/// <summary>Shows the one toy that the current level gives.</summary>
public sealed class ToyProxy : Component
{
    public required Image image { get; init; }
    public required TextProxy counter { get; init; }

    /// <summary>The toy's picture; null, with a logged message, if the game has no such toy.</summary>
    public static async Task<Sprite?> PictureOf(ToysType toy)
    {
        if (Core.Get<Inventory>()?.GetToy(toy)?.item is { } item)
            return await ItemViewSettings.GetItemViewSprite(item, EItemPartViewMode.ChestView);
        GameLogger.Error("Can't find toy {0} in the inventory", toy);
        return null;
    }

    protected override void OnStart() =>
        this.WaitForSubsystem<Inventory>(static _ => Game.CurrentLevel != null, _ => Show().Forget());

    async Task Show()
    {
        var picture = await PictureOf((ToysType)Game.CurrentLevel!.sugarTypeIndex);
        if (picture != null && this.IsAlive()) (image.Sprite, image.Enabled, counter.text) = (picture, true, "x1");
    }
}
