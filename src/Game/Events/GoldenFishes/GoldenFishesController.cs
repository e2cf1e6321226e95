namespace Purlpaws;

/// <summary>The golden fishes' events.</summary>
public partial class GoldenFishesController : SingleCoreController
{
    /// <summary>The current document of the events has come.</summary>
    public bool IsRemoteReady { get; private protected set; }
}
