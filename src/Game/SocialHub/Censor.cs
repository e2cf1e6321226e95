using System.Collections;
using System.Text.RegularExpressions;

namespace Purlpaws;

/// <summary>
/// Masks bad words in the names that other players gave. The words stand in <c>content/censor</c>, a file a
/// language; a star is any ending. The server may have newer ones.
/// </summary>
public static class Censor
{
    static Dictionary<string, string>? lists;
    static Regex? badWords;
    static ListUpdates? updates;

    static Censor() => Statics.OnReset(static () => (lists, badWords) = (null, null));

    /// <summary>The words of each language, a line for each.</summary>
    static Dictionary<string, string> Lists =>
        lists ??= ContentFiles.In(Path.Combine(Assets.Folder, "censor"), "*.txt")
            .ToDictionary(static path => Path.GetFileNameWithoutExtension(path), File.ReadAllText);

    public static string CheckWithCensor(string text) =>
        (badWords ??= ReadWords()).Replace(text, static word => new string('*', word.Length));

    /// <summary>Fetches newer lists, at once and every few hours while players see each other's names.</summary>
    public static void PrepareCensorResources()
    {
        updates.Alive()?.Node.Destroy();
        updates = new Node("Censor").Add(new ListUpdates());
        updates.Node.KeepAcrossScenes();
    }

    public static IEnumerator UpdateResources()
    {
        string address = ServerApi.CensorResourceUrl.value;
        if (address == "") yield break;

        yield return Helpers.WaitForSubsystemCor<Client>();
        foreach (string name in Lists.Keys.ToList())
        {
            var request = Request<string>.Get($"{address}{name}.txt")
                .SetTextParser(static text => text)
                .SetCacheableDownloadHandler();
            yield return Core.Get<Client>()!.SendRoutine(request);
            if ((request.isError ? request.CachedText : request.result) is not { } list) continue;
            Lists[name] = list;
            badWords = null;
        }
    }

    static Regex ReadWords()
    {
        var words = Lists.Values
            .SelectMany(static list =>
                list.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            .Select(static word => Regex.Escape(word.TrimEnd('*')) + (word.EndsWith('*') ? @"\w*" : ""));

        // Whole words only: many an innocent name has a bad one inside.
        return new Regex($@"\b(?:{string.Join('|', words)})\b",
            RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);
    }

    sealed class ListUpdates : Component
    {
        static bool DoPlayersMeet => Core.GetOrDefault<IFashionWeekController>()?.ActiveFashionWeek != null
            || Core.GetOrDefault<IGoldenFishesSchedule>() is { IsEventLive: true };

        protected override void OnStart() => StartRoutine(Run());

        static IEnumerator Run()
        {
            while (true)
            {
                yield return UpdateResources();
                do yield return Wait.RealSeconds(ProjectParameters.CensorUpdateCheckInterval);
                while (!DoPlayersMeet);
            }
        }
    }
}
