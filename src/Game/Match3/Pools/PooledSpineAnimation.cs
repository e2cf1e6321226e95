namespace Purlpaws.Pooling;

/// <summary>A figure for short appearances, always taken in its set-up pose and fully visible.</summary>
public sealed class PooledSpineAnimation : Component, IPoolObject
{
    public required Skeleton Animation { get; init; }

    public void OnGet()
    {
        Animation.Initialize();
        Animation.Alpha = 1;
    }

    public void Release()
    {
        Tweens.Kill(Animation);
        PoolManager.ReleaseOrDestroy(this);
    }
}
