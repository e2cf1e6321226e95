using System.Xml.Linq;

namespace Purlpaws.Tools;

/// <summary>
/// Writes what a content host serves as plain files, so that any web server can be one. Players may be downloading
/// meanwhile: each file appears whole, the catalog after its bundles, and what older catalogs name stays.
/// </summary>
/// <param name="host">The web server's folder.</param>
public sealed class HostFolder(string host)
{
    /// <summary>The system's name in the host's paths. All systems get the same content, below this name.</summary>
    const string System = "android";

    /// <summary>Publishes what is in <see cref="Assets.Folder"/>. Null, or why nothing has been written.</summary>
    /// <param name="today">The documents of events hold the rounds around it.</param>
    public string? Write(DateTime today, Action<string> report)
    {
        var build = new ContentBuild(Assets.Folder);
        string version = ServerApi.DlcVersion.value, catalog = Path.Combine(System, version, $"catalog_{version}");
        byte[] stamp = build.WriteStamp();
        if (Path.Combine(host, $"{catalog}.hash") is var served && File.Exists(served))
        {
            var (ours, theirs) = (CatalogStamp.Read(stamp), CatalogStamp.Read(File.ReadAllBytes(served)));
            if (ours.Hash != theirs.Hash && ours.Version <= theirs.Version)
                return $"The host has other content as {theirs.Version}, and players only take a later version than "
                    + $"they have. Raise the one in {ContentBuild.VersionFile}";
        }

        foreach (var bundle in build.Bundles)
        {
            string path = Path.Combine(System, ServerApi.BundlesFolder.value, bundle.Hash, $"{bundle.Name}.bundle");
            if (new FileInfo(Path.Combine(host, path)) is { Exists: true } file && file.Length == bundle.Size) continue;
            Put(path, build.WriteBundle(bundle.Name, bundle.Hash)!);
            report($"{bundle.Name}: {bundle.Size / 1024 + 1} KB");
        }
        var dated = new DatedDocuments();
        foreach (string path in DatedDocuments.Paths)
            Put(path, dated.Fill(Assets.Folder, path, File.ReadAllBytes(Path.Combine(Assets.Folder, path)), today));
        foreach (string path in ContentFiles.List("censor/*")) Put(path, File.ReadAllBytes(ContentFiles.Locate(path)));
        foreach (string language in TextCheck.Languages)
            Put($"texts/{language}.xml", JoinTexts(language, build.Version));

        Put($"{catalog}.json", build.WriteCatalog());
        Put($"{catalog}.hash", stamp);
        report($"Content {build.Version} is in {host}");
        return null;
    }

    static byte[] JoinTexts(string language, Version version)
    {
        var phrases = LocalizationAssistant.LoadLocal(language).Select(static phrase =>
            new XElement("phrase", new XAttribute("key", phrase.Key), new XAttribute("text", phrase.Value)));
        var table = new MemoryStream();
        new XDocument(new XElement("language", new XAttribute("version", version), phrases)).Save(table);
        return table.ToArray();
    }

    void Put(string path, byte[] bytes) => SafeFile.Write(Path.Combine(host, path), bytes);
}
