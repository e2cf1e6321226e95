namespace Purlpaws.Engine;

/// <summary>One load of an asset, or other work of the asset system. Give it back with <see cref="Release"/>; the asset
/// goes with the last one.</summary>
public abstract class AssetHandle : IWaitable
{
    private protected readonly AssetOperation operation;
    bool released;

    private protected AssetHandle(AssetOperation operation)
    {
        this.operation = operation;
        operation.Take();
    }

    /// <summary>The handle still holds its asset. False once it has been released, or its asset has gone.</summary>
    public bool IsValid => !released && operation.Holders > 0;

    public AssetStatus Status => operation.Status;
    public bool IsDone => Status != AssetStatus.None || !IsValid;

    /// <summary>The progress of the load, from 0 to 1.</summary>
    public float Fraction => Status == AssetStatus.Succeeded ? 1 : operation.Fraction;

    public Exception? Error => operation.Error;

    /// <summary>Releases the asset; a second call does nothing.</summary>
    public void Release()
    {
        if (!IsValid) return;
        released = true;
        operation.GiveBack();
    }
}

/// <inheritdoc/>
public sealed class AssetHandle<T> : AssetHandle where T : class
{
    internal AssetHandle(AssetOperation operation) : base(operation) => Task = Await();

    public T? Result => IsValid && Status == AssetStatus.Succeeded ? operation.Result as T : null;

    /// <summary>Gives the asset, or null if it could not be loaded; it never throws.</summary>
    public Task<T?> Task { get; }

    async Task<T?> Await()
    {
        await operation.Ended;
        return Result;
    }
}
