using System.Text;
using System.Text.RegularExpressions;

namespace Purlpaws.Tools;

// What the makers of its parts want to go with every copy.
sealed partial class PublishedGame
{
    /// <summary>Within a Mac's app, as people pass on only that.</summary>
    string LicencesFile => Path.Combine(IsMac(system) ? Path.Combine(home, "..", "Resources") : folder, "LICENCES.txt");

    /// <summary>
    /// Writes the whole texts of all licences into one file, and whatever notices the packages bring.
    /// </summary>
    /// <param name="packages">Where the packages lie unpacked.</param>
    /// <returns>What has no licence, and what is named among them but isn't there.</returns>
    public List<string> AddLicences(string packages)
    {
        string[] shipped = [.. NeededFiles().Select(static file => file.Package).Distinct()
            .Where(static package => !package.StartsWith("Purlpaws"))];
        List<string> faults = [.. shipped
            .Where(static package => !SharedWork.All.Any(work => work.ComesFrom(NameOf(package))))
            .Select(static package => $"{package} has no licence: add it to SharedWork.cs")];

        var page = new StringBuilder("Purlpaws is built on the work of others. These are their licences.\n");
        var owners = new Dictionary<string, string>();
        foreach (var work in SharedWork.All)
        {
            string[] sources = [.. shipped.Where(package => work.ComesFrom(NameOf(package)))];
            if (work.Packages.Length > 0 && sources.Length == 0)
                faults.Add($"{work.Name} isn't shipped: take it out of SharedWork.cs");

            page.Append($"\n\n{new string('=', 80)}\n{work.Name}\n{work.Terms}\n{work.Owner}\n");
            string? terms = TextOf(work.Terms);
            if (terms == null)
                faults.Add($"{work.Name} lacks a text: add \"{work.Terms}.txt\" to tools/Publish/licences");
            string[] texts =
                [.. sources.SelectMany(package => OwnTexts(packages, package)).Prepend(terms ?? "").Distinct()];
            // Notices can have thousands of lines, and packages share them.
            foreach (string owner in texts.Where(owners.ContainsKey).Select(text => owners[text]).Distinct())
                page.Append($"\nThe text is the same as for {owner}.\n");
            foreach (string text in texts)
                if (owners.TryAdd(text, work.Name)) page.Append($"\n{text}\n");
        }
        File.WriteAllText(LicencesFile, page.ToString());
        return faults;
    }

    static string NameOf(string package) => package.Split('/')[0];

    static IEnumerable<string> OwnTexts(string packages, string package) =>
        from file in Files(Path.Combine(packages, package.Replace("runtimepack.", "").ToLowerInvariant())).Order()
        where LegalFile().IsMatch(Path.GetFileName(file))
        select File.ReadAllText(file).ReplaceLineEndings("\n").Trim();

    static string? TextOf(string terms)
    {
        using var text = typeof(PublishedGame).Assembly.GetManifestResourceStream(terms);
        return text == null ? null : new StreamReader(text).ReadToEnd().Trim();
    }

    [GeneratedRegex(@"^(licen[cs]e|copying|notice|third-?party-?notices)[^.]*(\.(txt|md))?$", RegexOptions.IgnoreCase)]
    private static partial Regex LegalFile();
}
