namespace Purlpaws;

/// <summary>The golden fishes' events.</summary>
public partial class GoldenFishesController : SingleCoreController
{
    /// <summary>The current document of the events has come.</summary>
    public bool IsRemoteReady { get; private protected set; }

    /// <summary>The event that runs now.</summary>
    public GoldenFishesEventInfo? ActiveGoldenFishes
    {
        get;
        private protected set
        {
            field = value;
            ActiveGoldenFishUpdated?.Invoke();
        }
    }

    public event Action? ActiveGoldenFishUpdated;

    public bool IsMeParticipatedInActiveEvent { get; private protected set; }
    public bool CanCollectRewardsForPreviousEvent { get; private protected set; }
}

/// <summary>One event of the golden fishes.</summary>
public sealed partial class GoldenFishesEventInfo
{
    public DateTime End { get; init; }
}
