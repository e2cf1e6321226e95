namespace Purlpaws.Engine;

public enum AssetStatus { None, Succeeded, Failed }

/// <summary>One load of an asset. Give it back with <see cref="Release"/>; the asset goes with the last one.</summary>
public abstract class AssetHandle : IWaitable
{
    internal SharedAsset? Shared { get; private protected set; }

    /// <summary>False once it has been released.</summary>
    public bool IsValid { get; internal set; } = true;

    public AssetStatus Status { get; private protected set; }
    public bool IsDone => Status != AssetStatus.None || !IsValid;

    /// <summary>From 0 to 1.</summary>
    public float Fraction => IsDone ? 1 : 0;

    public Exception? Error { get; private protected set; }

    /// <summary>Gives the load back; a second call does nothing.</summary>
    public void Release() => Assets.Release(this);
}

/// <inheritdoc/>
public sealed class AssetHandle<T> : AssetHandle where T : class
{
    internal AssetHandle(Func<SharedAsset> load) => Task = Run(load);

    public T? Result => IsValid ? Shared?.Asset as T : null;

    /// <summary>Gives the asset, or nothing if it could not be loaded; it never throws.</summary>
    public Task<T?> Task { get; }

    async Task<T?> Run(Func<SharedAsset> load)
    {
        await Tasks.NextFrame();
        if (!IsValid) return null;
        try
        {
            Shared = load();
            Shared.Handles.Add(this);
            Status = AssetStatus.Succeeded;
        }
        catch (Exception error)
        {
            Error = error;
            Status = AssetStatus.Failed;
        }
        return Result;
    }
}

/// <summary>An asset and the loads that hold it.</summary>
sealed class SharedAsset(object asset)
{
    public object Asset => asset;
    public List<AssetHandle> Handles { get; } = new();
}
