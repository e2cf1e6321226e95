namespace Purlpaws.Engine;

/// <summary>Names an asset by its GUID, so that data can point to it whatever its path.</summary>
public sealed record AssetReference(string Guid)
{
    /// <summary>The key to give to <see cref="Assets.Load{T}(string)"/>.</summary>
    public string Key => Guid;

    public bool IsKeyValid => System.Guid.TryParse(Guid, out _);
}
