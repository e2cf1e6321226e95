namespace Purlpaws.Tools;

/// <summary>The samples of screens and popups, at 3:4 and at 9:16.</summary>
static class ScreenPictures
{
    /// <param name="names">Samples, or screens for all their samples; none for all.</param>
    /// <returns>False if a name is unknown or a sample has a fault.</returns>
    public static bool Draw(string folder, string[] names, string[] languages)
    {
        if (Array.Find(names, name => !SampleSet.All.Any(sample => IsCalled(sample, name))) is { } unknown)
        {
            Console.WriteLine($"There is no sample '{unknown}'. There are:");
            foreach (var sample in SampleSet.All) Console.WriteLine($"  {sample.Name}");
            return false;
        }

        var report = new List<string>();
        int pictures = 0;
        foreach (var sample in SampleSet.All)
        {
            if (names.Length > 0 && !Array.Exists(names, name => IsCalled(sample, name))) continue;
            foreach (var (window, language) in WindowShape.Both.SelectMany(_ => languages, ValueTuple.Create))
            {
                string file = Path.Combine(folder, $"{sample.Name}-{window.Name}-{language}.png");
                report.AddRange(sample.Show(window, language, file).Select(fault => $"{file}: {fault}"));
                pictures++;
            }
        }
        report.ForEach(Console.WriteLine);
        Console.WriteLine($"{pictures} pictures in {folder}, {report.Count} faults");
        return report.Count == 0;
    }

    static bool IsCalled(Sample sample, string name) =>
        name.Equals(sample.Name, StringComparison.OrdinalIgnoreCase)
        || name.Equals(sample.Screen, StringComparison.OrdinalIgnoreCase);
}
