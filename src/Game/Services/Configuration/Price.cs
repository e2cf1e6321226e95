using System.Globalization;

namespace Purlpaws;

public enum PriceType
{
    Coins = 0,
    Diamonds = 1,

    /// <summary>The price is real money: the store refuses to sell such a package.</summary>
    Store = 2,

    None = 4,
    Coupons = 5,
}

/// <summary>What something costs.</summary>
public sealed record Price
{
    public float amount;
    public PriceType type;

    public Price() { }

    public Price(int cost) : this(cost, PriceType.None) { }

    public Price(int quantity, PriceType type)
    {
        amount = quantity;
        this.type = type;
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{amount} {type}");
}

/// <summary>Where a price is shown.</summary>
public enum PriceContext
{
    Shop = 0,
    FashionShop = 1,
    Popups = 2,
    Game = 3,
}

/// <summary>Why a package is cheaper.</summary>
public enum DiscountType
{
    None = 0,
    FromShopPackage = 1,
    FromAbility = 2,
    FromNewlyUnlocked = 3,
    FromDailyShop = 4,
}

/// <summary>What a package costs this player now. Pass its <see cref="DiscountAmount"/> to the purchase.</summary>
/// <param name="DiscountAmount">Per cent.</param>
public sealed record PackagePrice(
    float PriceWithoutDiscount, float PriceWithDiscount, int DiscountAmount, PriceType PriceType,
    DiscountType DiscountType)
{
    public string PriceWithDiscountStr => Whole(PriceWithDiscount);
    public string PriceWithoutDiscountStr => Whole(PriceWithoutDiscount);

    static string Whole(float amount) => ((int)Math.Round(amount)).ToString(CultureInfo.InvariantCulture);
}
