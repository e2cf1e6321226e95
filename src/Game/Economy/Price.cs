/*
 * Pairs an amount with its currency; being a record, it equals another price when both match.
 */
using System.Globalization;

namespace Purlpaws;

public enum PriceType
{
    Coins = 0,
    Diamonds = 1,

    /// <summary>Real money: buying such a thing does nothing.</summary>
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

    /// <summary>
    /// For a bare number whose currency doesn't matter.
    /// </summary>
    public Price(int cost) : this(cost, PriceType.None) { }

    public Price(int quantity, PriceType type)
    {
        amount = quantity;
        this.type = type;
    }

    /// <summary>
    /// The invariant culture keeps the decimal point in any language: "2.5 Coins".
    /// </summary>
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{amount} {type}");
}
