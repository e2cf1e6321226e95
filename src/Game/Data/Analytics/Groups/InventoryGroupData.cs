namespace Purlpaws.Analytic.Data;

// Groups that count items: what the player has, has paid or has got. ItemCounting.cs fills them.

/// <summary>Currencies, yarn and boosters: the maps that all of these groups have.</summary>
public abstract class ItemGroupData : IPremium, IRequirements, IPowerups, IPayload
{
    public Dictionary<EPryceType, int> premium { get; set; } = new();
    public Dictionary<string, int> reqs { get; set; } = new();
    public Dictionary<string, int> powerups { get; set; } = new();

    public virtual void Clear()
    {
        premium.Clear();
        reqs.Clear();
        powerups.Clear();
    }

    public virtual bool IsEmpty() => premium.Count + reqs.Count + powerups.Count == 0;

    /// <summary>The payload shares the maps of this group, so it has to be sent before they are cleared.</summary>
    public virtual Payload ToPayload() => new() { ["premium"] = premium, ["reqs"] = reqs, ["powerups"] = powerups };
}

/// <summary>What the player has paid.</summary>
public sealed class InventorySpendGroupDataBase : ItemGroupData;

/// <summary>What a quest pays.</summary>
public sealed class RewardsGroupData : ItemGroupData;

/// <summary>What the player has.</summary>
public class InventoryGroupDataBase : ItemGroupData, IClothes
{
    public Dictionary<string, int> clothes { get; set; } = new();

    public override void Clear()
    {
        base.Clear();
        clothes.Clear();
    }

    public override bool IsEmpty() => base.IsEmpty() && clothes.Count == 0;
    public override Payload ToPayload() => base.ToPayload().Add("clothes", clothes);
}

/// <summary>What the player has got.</summary>
public class InventoryCollectGroupDataBase : InventoryGroupDataBase
{
    public virtual void LogItem(Item item, int quantity)
    {
        if (PremiumHelpers.KindOf(item.guid) is { } currency) this.AddPremium(currency, quantity);
        else if (item.itemTag is ItemTag.ShopItem or ItemTag.KnittingItem or ItemTag.Accessory)
            this.LogClothByName(item, quantity);
        else if (item.itemTag is ItemTag.CoilItem or ItemTag.PatternItem) this.LogReq(item, quantity);
        else if (item.itemTag == ItemTag.BoosterItem) this.LogPowerup(item, quantity);
    }

    public override Payload ToPayload() => IsEmpty() ? Payload.Empty : base.ToPayload();
}

/// <summary>What the player has got as a reward, which may be a pet.</summary>
public sealed class RewardCollectGroupData : InventoryCollectGroupDataBase, ICats
{
    public Dictionary<string, int> cats { get; set; } = new();

    public override void Clear()
    {
        cats.Clear();
        base.Clear();
    }

    public override bool IsEmpty() => cats.Count == 0 && base.IsEmpty();

    public override void LogItem(Item item, int quantity)
    {
        if (item.itemTag == ItemTag.CatItem) this.LogCat(item, quantity);
        else base.LogItem(item, quantity);
    }

    public override Payload ToPayload() => cats.Count == 0 ? base.ToPayload() : base.ToPayload().Add("cats", cats);
}

/// <summary>What happened during one visit of the knitting screen.</summary>
public sealed class KnittingCollectGroupDataBase : IPremium
{
    public Dictionary<EPryceType, int> premium { get; set; } = new();
    public string openFrom = "";
    public bool didKnit;
    public bool gotFree = true;
    public bool changedColor;
    public List<ChipColor> openColors = new();
    public List<ChipColor>? closeColors;

    public void Clear()
    {
        premium.Clear();
        openColors.Clear();
        closeColors = null;
        didKnit = changedColor = false;
        gotFree = true;
        openFrom = "";
    }
}
