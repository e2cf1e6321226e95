namespace Purlpaws.DLC;

/// <summary>A bundle could not be downloaded.</summary>
public sealed class DownloadGroupException(string location)
    : Exception($"Failed to download group. Failed for location {location}");

/// <summary>No catalog knows a key.</summary>
public sealed class NoResourceLocationsForKey(object failedKey)
    : Exception($"Unable to find ResourceLocation for key {failedKey}");

/// <summary>The catalogs could not be checked or updated.</summary>
public sealed class UpdateContentException(string message) : Exception(message);
