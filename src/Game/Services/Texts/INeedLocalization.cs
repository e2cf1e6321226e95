namespace Purlpaws;

/// <summary>Puts keys together while the game runs, so that no search of the code finds them.</summary>
public interface INeedLocalization
{
    /// <summary>All keys that this may show.</summary>
    List<string> RequriedLocalizationKeys();

    /// <summary>A key for each value of an enumeration.</summary>
    static List<string> KeysFor<T>(string prefix) where T : struct, Enum =>
        [.. Enum.GetNames<T>().Select(name => prefix + name)];
}
