/*
 * Describes a failed attempt to get mapped content as a value that can be inspected or logged. The
 * setters are private, so a filled error comes from the static factories, which pair a type with
 * the data that belongs to it and leave the rest at its default. ToString then picks its layout by
 * which data is present rather than by the type, None excepted.
 */
namespace Purlpaws;

public enum ContentCacheErrorType
{
    /// <summary>
    /// The default, so an error built with the plain constructor has this type, and its ToString
    /// throws.
    /// </summary>
    None = 0,
    EmptyDomainCache = 1,
    EmptyRemoteDomainContentMap = 2,
    DomainContentMapDownloadError = 3,
    CacheRequestError = 4,
    CacheRequestErrors = 5,
    RemoteRequestError = 6,
    RemoteRequestErrors = 7,
}

/// <summary>Why the content of a content map could not be had. Each type fills only what it needs.</summary>
public sealed class ContentCacheError
{
    public ContentCacheErrorType type { get; private init; }
    /// <summary>
    /// Keeps its default value in the request errors, where it says nothing about the content
    /// concerned.
    /// </summary>
    public Domain domain { get; private init; }
    public DomainContentMap? domainContentMap { get; private init; }
    public RequestError? requestError { get; private init; }
    public List<RequestError>? requestErrors { get; private init; }

    public static ContentCacheError EmptyDomainCache(Domain domain) =>
        new() { type = ContentCacheErrorType.EmptyDomainCache, domain = domain };

    public static ContentCacheError EmptyRemoteDomainContentMap(Domain domain) =>
        new() { type = ContentCacheErrorType.EmptyRemoteDomainContentMap, domain = domain };

    public static ContentCacheError DomainContentMapDownloadError(Domain domain, DomainContentMap map) =>
        new() { type = ContentCacheErrorType.DomainContentMapDownloadError, domain = domain, domainContentMap = map };

    public static ContentCacheError CacheRequestError(RequestError error) =>
        new() { type = ContentCacheErrorType.CacheRequestError, requestError = error };

    /// <summary>
    /// Keeps the caller's list itself, so later changes to that list show up in the error.
    /// </summary>
    public static ContentCacheError CacheRequestErrors(List<RequestError> errors) =>
        new() { type = ContentCacheErrorType.CacheRequestErrors, requestErrors = errors };

    public static ContentCacheError RemoteRequestError(RequestError error) =>
        new() { type = ContentCacheErrorType.RemoteRequestError, requestError = error };

    public static ContentCacheError RemoteRequestErrors(List<RequestError> errors) =>
        new() { type = ContentCacheErrorType.RemoteRequestErrors, requestErrors = errors };

    public override string ToString()
    {
        if (type == ContentCacheErrorType.None) throw new NotImplementedException($"type: {type}");
        // Two errors a and b give the type and a colon, then a and b on indented lines of their
        // own.
        if (requestErrors != null) return $"{type}:\n  {string.Join("\n  ", requestErrors)}";
        if (requestError != null) return $"{type}: {requestError}";
        // Only the domain types get this far; a map, if present, is appended as JSON.
        return domainContentMap == null ? $"{type}: {domain}"
            : $"{type}: {domain}\n{DotNetJsonParser.Serialize(domainContentMap)}";
    }
}
