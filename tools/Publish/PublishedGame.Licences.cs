using System.Text;
using System.Text.RegularExpressions;

namespace Purlpaws.Tools;

// What the makers of its parts want to go with every copy.
sealed partial class PublishedGame
{
    /// <summary>Within a Mac's app, as people pass on only that.</summary>
    string LicencesFile => Path.Combine(IsMac(system) ? Path.Combine(home, "..", "Resources") : home, "LICENCES.txt");

    /// <summary>Writes the whole texts of all licences into one file: the packages' own, where they have them.</summary>
    /// <param name="packages">Where the packages lie unpacked.</param>
    /// <returns>What has no licence, and what is named among them but isn't there.</returns>
    public List<string> AddLicences(string packages)
    {
        string[] shipped = [.. NeededFiles().Select(static file => file.Package).Distinct()
            .Where(static package => !package.StartsWith("Purlpaws"))];
        List<string> faults = [.. shipped.Where(static package => !SharedWork.All.Any(work => work.ComesFrom(NameOf(package))))
            .Select(static package => $"{package} has no licence: add it to SharedWork.cs")];

        var page = new StringBuilder("Purlpaws is built on the work of others. These are their licences.\n");
        var owners = new Dictionary<string, string>();
        foreach (var work in SharedWork.All)
        {
            string[] sources = [.. shipped.Where(package => work.ComesFrom(NameOf(package)))];
            if (work.Packages.Length > 0 && sources.Length == 0)
                faults.Add($"{work.Name} isn't shipped: take it out of SharedWork.cs");

            page.Append($"\n\n{new string('=', 80)}\n{work.Name}\n{work.Terms}\n{work.Owner}\n");
            var texts = sources.SelectMany(package => OwnTexts(packages, package)).ToList();
            if (!texts.Exists(static text => text.IsLicence))
            {
                if (CommonText(work.Terms) is { } common) texts.Insert(0, (common, true));
                else faults.Add($"{work.Name} lacks its licence's text: add \"{work.Terms}.txt\" to tools/Publish/licences");
            }
            // Notices can have thousands of lines, and packages share them.
            var told = texts.Select(static text => text.Text).Distinct()
                .Select(text => owners.TryAdd(text, work.Name) ? text : $"The text is the same as for {owners[text]}.");
            foreach (string text in told.Distinct()) page.Append($"\n{text}\n");
        }
        File.WriteAllText(LicencesFile, page.ToString());
        return faults;
    }

    static string NameOf(string package) => package.Split('/')[0];

    static IEnumerable<(string Text, bool IsLicence)> OwnTexts(string packages, string package) =>
        from file in Files(Path.Combine(packages, package.Replace("runtimepack.", "").ToLowerInvariant())).Order()
        let kind = LegalFile().Match(Path.GetFileName(file))
        where kind.Success
        select (File.ReadAllText(file).ReplaceLineEndings("\n").Trim(), kind.Groups["licence"].Success);

    static string? CommonText(string terms)
    {
        using var text = typeof(PublishedGame).Assembly.GetManifestResourceStream(terms);
        return text == null ? null : new StreamReader(text).ReadToEnd().Trim();
    }

    [GeneratedRegex(@"^((?<licence>licen[cs]e|copying)|notice|third-?party-?notices)[^.]*(\.(txt|md))?$", RegexOptions.IgnoreCase)]
    private static partial Regex LegalFile();
}
