namespace SocialHub.FashionHut;

/// <summary>Asks whether a new look shall take the place of the one that already takes part.</summary>
public sealed class FashionWeekResubmitWarningPopup : AnimatedUI, IBackable
{
    /// <summary>The player has said yes. The popup stays until its owner closes it.</summary>
    public event Action? OnResubmitApprovedResult;

    /// <summary>Where the owner puts the network spinner.</summary>
    public required UIRect networkIndicatorRoot { get; init; }

    public bool CanBack => true;
    public bool CanBackMore => false;

    public void Back() => HideAndDestroy();

    internal void Approve() => OnResubmitApprovedResult.SafeInvoke();
}
