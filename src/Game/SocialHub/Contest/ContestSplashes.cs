using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>
/// The splashes with the theme of a contest's week, which are shown at the game's start while the week runs.
/// </summary>
static class ContestSplashes
{
    static readonly Vector2 size = new(1088, 680);

    /// <summary>The weeks' pictures, each with the key of its title.</summary>
    public static Dictionary<string, string> Read() =>
        (ContestRounds.Read(ContentHost.StartDay)?.fashionWeeks ?? []).DistinctBy(static week => week.splashId)
        .ToDictionary(static week => week.splashId!, static week => week.name.localizationKey);

    public static SplashesDB Build(Dictionary<string, string> titles) => new()
    {
        Splashes = [.. titles.Select(static theme => Offer(theme.Key, theme.Value))],
    };

    static SplashContainer Offer(string picture, string title)
    {
        string template = $"Splash {picture}";
        if (!Templates.Exists(template)) Templates.Register(template, () =>
        {
            var splash = new Node(template).Add(new UIRect()).At(0, -160);
            splash.AddOrnament("Theme", picture, size);
            splash.AddOrnament("Banner", "contest/banner", new(1100, 220)).At(0, -size.Y / 2 - 60)
                .AddPhrase("Title", title, Theme.Title, new(800, 130));
            splash.AddTag("Event", "star_on", "home/contest").At(0, size.Y / 2).Scaled(1.4f);
            return splash.Node;
        });
        Assets.Offer(template, () => new SplashHolder(null, template, default));
        return new SplashContainer(new AssetReference(template), picture);
    }
}
