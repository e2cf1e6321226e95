namespace Purlpaws;

/// <summary>
/// Save documents on the disk, one file for each key. They are written beside the game's frames; the file before the
/// newest one is kept, and serves when the newest cannot be read. What the disk doesn't take stays here and counts as
/// the save, until it is written or the program ends.
/// </summary>
static class SaveFiles
{
    /// <summary>The documents that aren't on the disk yet, by path.</summary>
    static readonly Dictionary<string, PersistedData> waiting = new();
    static Task writing = Task.CompletedTask;
    static bool isWriteDue;
    static volatile bool hasFailed;
    static (string Path, Task<(PersistedData? Document, bool WasThere)> Reading)? ahead;

    static SaveFiles() => Statics.OnReset(static () => Finish());

    public static string Folder => Path.Combine(Folders.Data, "saves");

    /// <summary>The disk is full, or takes nothing for another reason. See <see cref="TryAgain"/>.</summary>
    public static bool HasFailed => hasFailed;

    /// <summary>Keeps the document as it is now. Of several that wait for the disk, the last one counts.</summary>
    public static void Write(string key, PersistedData document)
    {
        var snapshot = Snapshot.Of(document);
        lock (waiting) waiting[PathOf(key)] = snapshot;
        TryAgain();
    }

    /// <summary>Writes what could not be written before.</summary>
    public static void TryAgain()
    {
        lock (waiting)
        {
            if (isWriteDue || waiting.Count == 0) return;
            isWriteDue = true;
            writing = writing.ContinueWith(static _ => WriteWaiting(), TaskScheduler.Default);
        }
    }

    /// <summary>Returns when everything has had its turn; false if something could not be written.</summary>
    public static bool Finish()
    {
        Task last;
        lock (waiting) last = writing;
        last.Wait();
        return !hasFailed;
    }

    /// <summary>For the test harness: what isn't written by now is lost, as when the program ends.</summary>
    internal static void Forget()
    {
        Finish();
        waiting.Clear();
        hasFailed = false;
    }

    public static bool Exists(string key)
    {
        Finish();
        return Unwritten(key) != null || File.Exists(PathOf(key)) || File.Exists(Predecessor(PathOf(key)));
    }

    /// <summary>Begins to read, so that the next <see cref="Read"/> has less to wait for.</summary>
    public static void ReadAhead(string key)
    {
        string path = PathOf(key);
        ahead = (path, Task.Run(() => ReadNewest(path)));
    }

    /// <summary>The save with that key; null if there is none, or none that can be read. Throws if another program
    /// keeps it for itself: whoever began anew would overwrite it.</summary>
    public static PersistedData? Read(string key) => Read(key, out _);

    /// <param name="isLost">There was one, and what is left of it can't be read.</param>
    public static PersistedData? Read(string key, out bool isLost)
    {
        Finish();
        var begun = ahead;
        ahead = null;
        isLost = false;
        if (Unwritten(key) is { } newest) return Snapshot.Of(newest);
        var found = begun is var (path, reading) && path == PathOf(key)
            ? reading.GetAwaiter().GetResult() : ReadNewest(PathOf(key));
        isLost = found.WasThere && found.Document == null;
        return found.Document;
    }

    /// <summary>Puts a document in the place of another one. A full disk doesn't matter here.</summary>
    public static void Move(string key, string newKey)
    {
        Finish();
        string from = PathOf(key), to = PathOf(newKey);
        lock (waiting)
        {
            waiting.Remove(to);
            if (waiting.Remove(from, out var unwritten)) waiting[to] = unwritten;
        }
        try
        {
            // The newest file last: a game that ends in between finds it where it was.
            Replace(Predecessor(to), Predecessor(from));
            Replace(to, from);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The save {from} cannot be moved to {to}: {error.Message}");
        }
    }

    static void Replace(string path, string newer)
    {
        if (File.Exists(newer)) SafeFile.Replace(path, newer);
        else File.Delete(path);
    }

    static string PathOf(string key) => Path.Combine(Folder, key + ".json");
    static string Predecessor(string path) => path + ".before";

    static PersistedData? Unwritten(string key)
    {
        lock (waiting) return waiting.GetValueOrDefault(PathOf(key));
    }

    static void WriteWaiting()
    {
        KeyValuePair<string, PersistedData>[] documents;
        lock (waiting)
        {
            isWriteDue = false;
            documents = [.. waiting];
        }
        bool isWritten = true;
        foreach (var (path, document) in documents) isWritten &= TryWrite(path, document);
        hasFailed = !isWritten;
    }

    static bool TryWrite(string path, PersistedData document)
    {
        try
        {
            SafeFile.Write(path, file => DotNetJsonParser.Serialize(file, document, DotNetJsonParser.saveSettings),
                Predecessor(path), SafeFile.LongPatience);
        }
        catch (Exception error)
        {
            // Each further attempt would say the same.
            if (!hasFailed) EngineLog.Error($"The save cannot be written to {path}: {error.Message}");
            return false;
        }
        lock (waiting)
        {
            // A newer one may have come meanwhile.
            if (waiting.GetValueOrDefault(path) == document) waiting.Remove(path);
        }
        return true;
    }

    static (PersistedData? Document, bool WasThere) ReadNewest(string path)
    {
        // What can't be read is moved away.
        bool wasThere = File.Exists(path) || File.Exists(Predecessor(path));
        return (TryRead(path) ?? TryRead(Predecessor(path)), wasThere);
    }

    static PersistedData? TryRead(string path)
    {
        if (!File.Exists(path)) return null;
        try
        {
            using var file = SafeFile.OpenRead(path, SafeFile.LongPatience);
            var document = DotNetJsonParser.Deserialize<PersistedData>(file, DotNetJsonParser.saveSettings);
            // The copy has no nulls in its lists, whatever the file says.
            return Snapshot.Of(document) ?? throw new InvalidDataException("It is empty");
        }
        // Whatever is wrong with a save, it must not keep the game from starting.
        catch (Exception error) when (!SafeFile.IsHeld(error))
        {
            SafeFile.SetAside(path, error.Message);
            return null;
        }
    }
}
