/*
 * Checks the licence page that PublishedGame writes next to a game, along with the faults it
 * reports. Each test lays out a small published game in its own temporary folder through Publish,
 * with a dependency file and package folders, and reads back the faults and the text of
 * LICENCES.txt. Notices that a package brings must be written before Publish is called.
 */
using System.Text.Json;

namespace Purlpaws.Tests;

public sealed class LicenceTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// xUnit creates the class anew for each test, so each one deletes only its own folder.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void No_game_is_published_with_a_library_whose_licence_nobody_has_named()
    {
        var (faults, _) = Publish("NVorbis/0.10.5", "Forgotten/1.0.0");
        Assert.Contains("Forgotten/1.0.0 has no licence: add it to SharedWork.cs", faults);
        Assert.DoesNotContain(faults, static fault => fault.Contains("NVorbis"));
    }

    [Fact]
    public void The_page_names_nothing_that_is_not_shipped()
    {
        var (faults, _) = Publish("NVorbis/0.10.5");
        Assert.Contains("NLayer isn't shipped: take it out of SharedWork.cs", faults);
    }

    [Fact]
    public void Every_copy_has_the_licences_and_whatever_notices_the_packages_bring()
    {
        Write("packages/nvorbis/0.10.5/LICENSE", "As you like it, but hum.");
        Write("packages/nvorbis/0.10.5/notices/THIRD-PARTY-NOTICES.TXT", "Hummed by others.");
        var (_, texts) = Publish("NVorbis/0.10.5");
        Assert.Contains("Permission is hereby granted, free of charge", texts);
        // The two texts were written without line ends, so the blank line between them and the
        // last line end come from the page.
        Assert.Contains("As you like it, but hum.\n\nHummed by others.\n", texts);
    }

    (List<string> Faults, string Texts) Publish(params string[] packages)
    {
        // Package folders are in lower case, as in NuGet's cache: NVorbis/0.10.5 becomes
        // packages/nvorbis/0.10.5, the path that the notices are written to.
        foreach (string package in packages)
            Directory.CreateDirectory(Path.Combine(folder, "packages", package.ToLowerInvariant()));
        // Imitates the part of a deps.json that names shipped libraries: targets, then a
        // framework, then each package with its runtime files, here lib/NVorbis.dll for
        // NVorbis/0.10.5.
        var needs = packages.ToDictionary(static package => package,
            static package =>
                new { runtime = new Dictionary<string, object> { [$"lib/{package.Split('/')[0]}.dll"] = new() } });
        Write("game/Purlpaws.deps.json", JsonSerializer.Serialize(new { targets = new { net = needs } }));

        var faults = new PublishedGame("linux-x64", folder).AddLicences(Path.Combine(folder, "packages"));
        return (faults, File.ReadAllText(Path.Combine(folder, "LICENCES.txt")));
    }

    void Write(string path, string text)
    {
        path = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
