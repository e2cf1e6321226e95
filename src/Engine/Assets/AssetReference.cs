namespace Purlpaws.Engine;

/// <summary>The key of an asset, for data that points to it: its GUID, or its address.</summary>
public sealed record AssetReference(string Guid)
{
    /// <summary>The key to give to <see cref="Assets.Load{T}(string)"/>.</summary>
    public string Key => Guid;

    public bool IsKeyValid => System.Guid.TryParse(Guid, out _);
}
