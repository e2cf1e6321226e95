using System.Collections;

namespace Purlpaws;

/// <summary>
/// How screens get the view of an item, and the materials that views are drawn with. With <c>forceInstantiate</c> the
/// caller gets a copy and destroys it; without, the shared template's own component, which it must leave as it is.
/// Each task that gives a view, or a part of one, has taken a reference: give it back with the <see cref="ItemDB"/>'s
/// <c>UnloadAsset</c>, under the GUID that was asked for.
/// </summary>
public sealed class ItemViewSettings : ScriptableSettings<ItemViewSettings>
{
    public static string DefaultItemViewRefGuid => GetInstance()._defaultItemViewRefGuid;
    public static Material GrayMaterial => GetInstance().Gray;
    public static Material DefaultSpriteMaterial => GetInstance().Plain;
    public static Material SpriteTexStencil => GetInstance().Stencil;

    /// <summary>The material for the parts of a view under a mask.</summary>
    public static Material MaskedMaterial => GetInstance().Masked;

    string _defaultItemViewRefGuid = "b31a060a-52a2-4580-b561-30f6bd69d8d3";

    // The names of the materials' effects.
    string _grayMaterial = "grey";
    string _defaultSpriteMaterial = "plain";
    string _spriteTexStencil = "plain";
    string _maskedMaterial = "plain";

    Material Gray => field ??= new Material(_grayMaterial);
    Material Plain => field ??= new Material(_defaultSpriteMaterial);
    Material Stencil => field ??= new Material(_spriteTexStencil);
    Material Masked => field ??= new Material(_maskedMaterial);

    static ItemDB Items => Core.GetOrDefault<ItemDB>() ?? throw new InvalidOperationException("There is no ItemDB yet");

    /// <summary>The task fails for an unknown item.</summary>
    public static async Task<ItemView?> GetItemViewAsync(string itemGUID, bool forceInstantiate) =>
        await GetItemViewAsync(KnownItem(itemGUID), forceInstantiate);

    public static async Task<ItemView?> GetItemViewAsync(Item item, bool forceInstantiate) =>
        HandOut(await Items.GetItemViewAsync(item.guid), forceInstantiate);

    public static async Task<ItemView?> GetItemViewAsync(
        string itemGUID, CancellationToken token, bool forceInstantiate) =>
        await GetItemViewAsync(KnownItem(itemGUID), token, forceInstantiate);

    /// <summary>A cancelled call gives null or ends cancelled, and holds nothing.</summary>
    public static async Task<ItemView?> GetItemViewAsync(Item item, CancellationToken token, bool forceInstantiate)
    {
        if (!forceInstantiate && token.IsCancellationRequested) return null;
        var items = Items;
        var view = await items.GetItemViewAsync(item.guid, token);
        if (!forceInstantiate || !token.IsCancellationRequested) return HandOut(view, forceInstantiate);

        if (view != null) items.UnloadAsset(item.guid);
        return null;
    }

    public static async Task<ItemView?> GetItemViewByViewGUIDAsync(
        string itemViewGUID, CancellationToken token, bool forceInstantiate) =>
        HandOut(await Items.GetItemViewByViewGUIDAsync(itemViewGUID, token), forceInstantiate);

    public static IEnumerator GetItemViewCor(string itemGUID, Action<ItemView>? onSuccess, bool forceInstantiate)
    {
        yield return GetItemViewCor(Core.Get<ItemDB>()?.GetItem(itemGUID), onSuccess, forceInstantiate);
    }

    /// <summary>The routine ends at once; the call comes when the view is loaded, and takes no reference.</summary>
    public static IEnumerator GetItemViewCor(Item? item, Action<ItemView>? onSuccess, bool forceInstantiate)
    {
        if (item == null) yield break;
        if (Core.GetOrDefault<ItemDB>() is not { } items)
        {
            EngineLog.Error($"Item DB is not loaded yet. Aborting loading item {item.name}");
            yield break;
        }
        items.GetItemView(item.guid,
            loaded => onSuccess?.Invoke(Required(HandOut(loaded.Get<ItemView>(), forceInstantiate))));
    }

    /// <summary>The picture of an item's first part that is meant for that place; null if none is.</summary>
    public static async Task<Sprite?> GetItemViewSprite(Item item, EItemPartViewMode partType) =>
        Required(await GetItemViewAsync(item, forceInstantiate: false)).GetPartSprite(partType);

    public static async Task<Sprite?> GetItemViewSprite(string itemGuid, EItemPartViewMode partType) =>
        Required(await GetItemViewAsync(itemGuid, forceInstantiate: false)).GetPartSprite(partType);

    public static async Task<Sprite?> GetItemViewSprite(
        string itemGuid, CancellationToken token, EItemPartViewMode partType) =>
        Required(await GetItemViewAsync(itemGuid, token, forceInstantiate: false)).GetPartSprite(partType);

    /// <summary>The first particle effect under a part for that place; null if there is none.</summary>
    public static async Task<Node?> GetItemViewParticle(string itemGuid, EItemPartViewMode partType) =>
        Required(await GetItemViewAsync(itemGuid, forceInstantiate: false)).GetPartcleInPart(partType);

    static Item KnownItem(string guid) =>
        Items.GetItem(guid) ?? throw new KeyNotFoundException($"The unknown item {guid} has no view");

    static ItemView? HandOut(ItemView? shared, bool asCopy) => asCopy ? Required(shared).Instantiate() : shared;

    static ItemView Required(ItemView? view) =>
        view ?? throw new InvalidOperationException("The item's view has not been loaded");
}
