namespace Purlpaws.EventSystem.Triggers;

// What the player shows to others.

/// <summary>A photo or a selfie is shared.</summary>
public sealed class PhotoSharedTrigger : BaseTrigger
{
    public bool anyType;
    public PhotoType photoType;

    protected override object? KeyFields => (photoType, anyType);

    protected override void OnStart() =>
        Listen<ExternalEventBus>(bus => bus.onPhotoShared += OnPhotoShared, bus => bus.onPhotoShared -= OnPhotoShared);

    void OnPhotoShared(PhotoType type) => FireIf(anyType || type == photoType);
}

/// <summary>A link is shared.</summary>
public sealed class ShareTrigger : BaseTrigger
{
    protected override void OnStart() =>
        Listen<ExternalEventBus>(bus => bus.onShare += Fire, bus => bus.onShare -= Fire);
}

/// <summary>A look is entered in the contest.</summary>
public sealed class FashionWeekSubmitTrigger : BaseTrigger
{
    protected override void OnStart() =>
        Listen<ExternalEventBus>(bus => bus.onFwSubmit += Fire, bus => bus.onFwSubmit -= Fire);
}

/// <summary>A vote in the contest is accepted.</summary>
public sealed class FashionWeekVoteTrigger : BaseTrigger
{
    protected override void OnStart() =>
        Listen<ExternalEventBus>(bus => bus.onVote += Fire, bus => bus.onVote -= Fire);
}
