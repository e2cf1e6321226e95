using System.Text.Json.Serialization;

namespace Purlpaws.SaveData;

/// <summary>An offer of the shop that was opened to the player.</summary>
public sealed class ShopOfferInstanceData
{
    public enum OfferState
    {
        Idle = 0,
        Active = 1,

        /// <summary>It is too soon to open the offer again.</summary>
        Cooldown = 2,
    }

    public string offerDataGuid = "";
    public int priorityDecrementDelta;
    public DateTime startAt;
    public DateTime endAt;
    public DateTime cooldownEndAt;
    public DateTime lastAppearAt;
    public int activationsCount;
    public int purchasesCount;
    public string[] additionalParams = [];

    [JsonIgnore]
    public OfferState State
    {
        get
        {
            var now = UnbiasedTime.Now;
            return now < endAt ? OfferState.Active : now < cooldownEndAt ? OfferState.Cooldown : OfferState.Idle;
        }
    }

    /// <summary>Zero for an offer that isn't open.</summary>
    [JsonIgnore]
    public TimeSpan TimeToEnd => State == OfferState.Active ? endAt - UnbiasedTime.Now : TimeSpan.Zero;
}

/// <summary>All opened offers, and the version of the shop's offers that they belong to.</summary>
public sealed class ShopOffers
{
    public string dataVersion = "0";
    public ShopOfferInstanceData[] offerInstances = [];

    public void Clear() => offerInstances = [];

    /// <summary>A copy with the same offers in a list of its own.</summary>
    public ShopOffers Copy() => new() { dataVersion = dataVersion, offerInstances = [.. offerInstances] };
}
