/*
 * Collects the looks for a text report. The static setters pass looks to one instance, made on
 * first use, which updates its proxies in place; GetStrings reads them. The player's own cat is
 * not stored but built anew from the profile and the inventory for each report.
 */
namespace Purlpaws;

/// <summary>Remembers looks that the player has seen, for the debug panel's report.</summary>
public sealed class CatLookMemorizer
{
    const int VotingCats = 3;

    static CatLookMemorizer? instance;

    readonly CatLookProxy _lastLeaderCat = CatLookProxy.Empty;
    CatLookProxy[] _votingCats = NewProxies(VotingCats);

    static CatLookMemorizer() => Statics.OnReset(static () => instance = null);

    static CatLookMemorizer _Instance => instance ??= new CatLookMemorizer();

    static CatLookProxy _myCat =>
        Core.GetOrDefault<ProfileAssistant>() is { } profile && Core.GetOrDefault<Inventory>() is { } inventory
            ? new CatLookProxy(new CatLook(profile.userProfile.persistedData.characterData, inventory))
            : CatLookProxy.Empty;

    public static void SetVotingCats(CatLook[] looks) => _Instance.UpdateVotingCats(looks);
    public static void SetLastLeaderCat(CatLook look) => _Instance.UpdateLastLeaderCat(look);

    public static string GetStrings() => $"my cat: {_myCat.GetString()}\n"
        + string.Concat(_Instance._votingCats.Select(static (cat, i) => $"voting cat {i + 1}: {cat.GetString()}\n"))
        + $"last leader cat: {_Instance._lastLeaderCat.GetString()}";

    void UpdateVotingCats(CatLook[] looks)
    {
        // Zip stops at the shorter side, so the array must first fit: with 3 proxies and 5 looks
        // the last two would be lost. Fewer looks also replace the array, so no cat of an earlier
        // vote stays in the report.
        if (looks.Length != _votingCats.Length) _votingCats = NewProxies(looks.Length);
        foreach (var (proxy, look) in _votingCats.Zip(looks)) proxy.UpdateCat(look);
    }

    void UpdateLastLeaderCat(CatLook look) => _lastLeaderCat.UpdateCat(look);

    /// <summary>
    /// Empty makes a new object at each call. The slots need that, since UpdateCat changes a proxy
    /// in place and a shared one would show the same cat everywhere.
    /// </summary>
    static CatLookProxy[] NewProxies(int count) =>
        [.. Enumerable.Range(0, count).Select(static _ => CatLookProxy.Empty)];
}

/// <summary>A look or its text; the other is made when it is asked for.</summary>
public sealed class CatLookProxy
{
    CatLook? catLook;
    string? catLookString;

    public CatLookProxy(CatLook look) => catLook = look;
    public CatLookProxy(string text) => catLookString = text;

    public static CatLookProxy Empty => new("");

    public void UpdateCat(CatLook? look)
    {
        // Emptying the text makes GetString build it again from the new look; an unchanged look
        // keeps the text already made.
        if (look != catLook) (catLook, catLookString) = (look, "");
    }

    public void UpdateCat(string text)
    {
        if (text != catLookString) (catLook, catLookString) = (null, text);
    }

    /// <summary>
    /// Empty text counts as not made yet. With no look either, the result is null, which the report
    /// prints as nothing.
    /// </summary>
    public string? GetString() =>
        string.IsNullOrEmpty(catLookString) ? catLookString = catLook?.ToString() : catLookString;

    public CatLook? GetCatLook() =>
        catLook ??= string.IsNullOrEmpty(catLookString) ? null : CatLook.ParseFrom(catLookString);
}
