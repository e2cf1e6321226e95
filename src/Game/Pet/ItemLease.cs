namespace Purlpaws;

/// <summary>On the copy of an item's view: gives the asset's reference back once, when told or at its end.</summary>
sealed class ItemLease(string itemGuid) : Component
{
    bool isHeld = true;

    /// <summary>A copy of the item's view that needs no more than to be destroyed.</summary>
    public static async Task<ItemView?> Load(Item item, CancellationToken token)
    {
        var copy = await ItemViewSettings.GetItemViewAsync(item, token, forceInstantiate: true);
        copy?.Node.Add(new ItemLease(item.guid));
        if (copy == null) token.ThrowIfCancellationRequested();
        return copy;
    }

    /// <summary>The shared view, to be left as it is, for as long as <paramref name="holder"/> lives.</summary>
    public static async Task<ItemView?> Borrow(Item item, Node holder, CancellationToken token)
    {
        if (await ItemViewSettings.GetItemViewAsync(item, token, forceInstantiate: false) is not { } shared)
            return null;
        var lease = new ItemLease(item.guid);
        if (!holder.IsAlive())
        {
            lease.GiveBack();
            return null;
        }
        // Not by OnDestroy: an object that is never switched on gets none.
        holder.Add(lease).DestroyToken.Register(lease.GiveBack);
        return shared;
    }

    public void GiveBack()
    {
        if (!isHeld || Core.GetOrDefault<ItemDB>() is not { } items) return;
        isHeld = false;
        items.UnloadAsset(itemGuid);
    }

    protected override void OnDestroy() => GiveBack();
}
