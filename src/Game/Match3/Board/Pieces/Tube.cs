namespace Purlpaws;

/// <summary>A cell that chips pass through without a stop.</summary>
public sealed class Tube : Component, IPoolObject
{
    const float SwallowTime = 0.3f;

    Tween? swallow;

    public Slot? slot { get; set; }

    /// <summary>The pictures behind and before the chips that pass through.</summary>
    public TubeLook[] Looks { get; init; } = [];

    /// <summary>Blows into the mouth, so that all see where chips go.</summary>
    public Particles? Draft { get; init; }

    /// <summary>Chooses the tube's pictures. Call it after <see cref="Slot.CacheGravity"/>.</summary>
    public void Init()
    {
        var gravity = slot!.slotGravity.gravityDirection;
        var before = slot[gravity.MirrorSide()];
        Node.LocalRotation = gravity.SideToAngle() - Side.Bottom.SideToAngle();
        foreach (var look in Looks)
        {
            look.HasMouth = before is not { isTube: true };
            look.HasExit = slot[gravity] is not { isTube: true };
        }
        if (before is { isFarEnter: true }) Draft?.Play();
    }

    /// <summary>Lets the tube swallow a chip, unless it is just doing so.</summary>
    public void Move()
    {
        if (swallow is { IsDone: false }) return;
        Node.LocalScale = new Vector2(1.16f, 1);
        swallow = Node.ScaleTo(1, SwallowTime).WithEase(Ease.OutBack);
    }

    public void Release()
    {
        slot = null;
        Draft?.Stop();
        Draft?.Clear();
        Node.LocalScale = Vector2.One;
        PoolManager.ReleaseOrDestroy(this);
    }
}
