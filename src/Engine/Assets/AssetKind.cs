namespace Purlpaws.Engine;

/// <summary>How assets of one type are found by their path, and loaded.</summary>
sealed record AssetKind(Func<string, bool> Exists, Func<string, object?> Load);
