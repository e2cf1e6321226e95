namespace Purlpaws;

public sealed class HeadVersionCollectionNoTypeException(string message) : Exception(message);

/// <summary>
/// What the backend has of the player's save: a version for each part, raised whenever the part is stored. It may hold
/// fewer than all parts if the backend named fewer.
/// </summary>
public sealed class HeadVersionCollection
{
    public const string Important = nameof(PersistedData.importantData),
        Character = nameof(PersistedData.characterData),
        MapProgress = nameof(PersistedData.mapProgressData),
        QuestProgress = nameof(PersistedData.questProgressData);

    static readonly OrderedDictionary<string, Type> typesByKey = new()
    {
        [Important] = typeof(ImportantData),
        [Character] = typeof(CharacterData),
        [MapProgress] = typeof(MapProgressData),
        [QuestProgress] = typeof(QuestProgressData),
    };

    readonly Dictionary<Type, int> _typesCache = new();
    readonly Dictionary<Type, string?> senders = new();

    /// <summary>All parts at version 0.</summary>
    public HeadVersionCollection()
    {
        foreach (var type in typesByKey.Values) _typesCache[type] = 0;
    }

    /// <summary>Collects the versions. Of a key that stands twice, the later version counts.</summary>
    public HeadVersionCollection(IEnumerable<VersionKeyPair> pairs)
    {
        foreach (var pair in pairs)
        {
            if (typesByKey.TryGetValue(pair.key, out var type))
                (_typesCache[type], senders[type]) = (pair.version, pair.device);
            else
                GameLogger.Backend.Error("Error creating HeadVersionCollection. No type for {0}", pair.key);
        }
    }

    /// <summary>The names of the parts that the backend keeps.</summary>
    public static IEnumerable<string> Keys => typesByKey.Keys;

    /// <summary>The backend has no save of this player.</summary>
    public bool IsEmpty => _typesCache.Values.All(static version => version < 1);

    public bool HoldsAllParts => _typesCache.Count == typesByKey.Count;

    public int GetHeadVersion(Type part) => _typesCache.TryGetValue(part, out int version)
        ? version : throw new HeadVersionCollectionNoTypeException($"GetHeadVersion. No version for type {part}");

    public void SetHeadVersion(Type part, int version)
    {
        if (!_typesCache.ContainsKey(part))
            throw new HeadVersionCollectionNoTypeException($"SetHeadVersion. No version for type {part}");
        if (version != _typesCache[part]) senders[part] = null;
        _typesCache[part] = version;
    }

    public VersionKeyPair[] ToVersionPair() =>
        typesByKey.Select(entry => new VersionKeyPair(entry.Key, GetHeadVersion(entry.Value))).ToArray();

    /// <summary>The versions for a device to remember, with who sent them.</summary>
    public VersionKeyPair[] ToVersionsAndSenders()
    {
        var pairs = ToVersionPair();
        foreach (var pair in pairs) pair.device = senders.GetValueOrDefault(typesByKey[pair.key]);
        return pairs;
    }

    /// <summary>
    /// Whether a device that was last in step at those versions still is. After an upload whose answer was lost, a part
    /// may be one ahead, unless the backend says that another device than <paramref name="deviceId"/> sent it.
    /// </summary>
    public bool EqualsToVersionPairs(VersionKeyPair[]? pairs, bool syncRequested, string? deviceId = null)
    {
        if (pairs == null || pairs.Length != _typesCache.Count) return false;
        foreach (var pair in pairs)
        {
            if (!typesByKey.TryGetValue(pair.key, out var type)) return false;
            int head = GetHeadVersion(type);
            string? sender = senders.GetValueOrDefault(type);
            bool isOthers = deviceId != null && sender != null && sender != deviceId;
            bool isOwnUpload = syncRequested && head == pair.version + 1 && !isOthers;
            // A backend that was restored from a backup gives the same numbers again, to whoever sends first.
            bool isSame = head == pair.version && (sender == null || pair.device == null || sender == pair.device);
            if (!isSame && !isOwnUpload) return false;
        }
        return true;
    }

    /// <summary>Takes over the new versions of the parts that an upload has changed.</summary>
    public void PatchWithResponse(PatchResponseMessage response, string sender)
    {
        foreach (var (key, part) in response.ByKey())
            if (part.version != 0) (_typesCache[typesByKey[key]], senders[typesByKey[key]]) = (part.version, sender);
    }

    public override string ToString() =>
        string.Concat(_typesCache.Select(static entry => $"{entry.Key.Name}:{entry.Value} "));
}
