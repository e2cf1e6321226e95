/*
 * Changes the language on a screen that is already open and checks that nothing of the old one
 * stays behind. One test searches all texts for English phrases after a change to Japanese; the
 * other compares the places of elements after several changes with those in a game that began in
 * Arabic. Arrive brings a fresh game to a given screen and level, and Choose switches the language
 * at once. Both tests first make sure that they have something to compare, as an empty list would
 * pass.
 */
using System.Text.RegularExpressions;

namespace Purlpaws.Tests.UI;

/// <summary>The menu offers the languages on the map, at home and in levels, which stay open behind it.</summary>
public sealed class LanguageChangeTests : GameTest
{
    /// <summary>Screens, each with a level; the first level has a lesson.</summary>
    public static TheoryData<string, int> Screens =>
        new() { { SceneName.Cat, 1 }, { SceneName.Map, 30 }, { SceneName.Game, 1 }, { SceneName.Game, 10 } };

    [Theory]
    [MemberData(nameof(Screens))]
    public void Another_language_reaches_every_text_on_the_screen(string screen, int level)
    {
        Arrive(screen, level);
        var japanese = LocalizationAssistant.LoadLocal("Japanese");
        // A pet keeps its name.
        var english = LocalizationAssistant.LoadLocal("English")
            .Where(phrase => japanese[phrase.Key] != phrase.Value && !phrase.Key.StartsWith("cat_name/"))
            .Select(static phrase => Regex.Replace(phrase.Value, @"\{\d\}|%\w+%", "\0"))
            .Where(static text => text.Any(char.IsAsciiLetter))
            .Select(static text => $"^{Regex.Escape(text).Replace("\0", ".+")}$");
        // Placeholders become ".+", so "Won {0}!" also finds "Won 5!". Phrases without a letter
        // outside their placeholders were dropped, as their pattern would match nearly anything.
        var onlyEnglish = new Regex(string.Join('|', english));
        // English must be found before the change, or its absence afterwards would prove nothing.
        Assert.Contains(Shown(), onlyEnglish.IsMatch);

        Choose("Japanese");
        Assert.DoesNotContain(Shown(), onlyEnglish.IsMatch);

        // Also those that wait for their moment, such as a full plate's call.
        static IEnumerable<string> Shown() => Nodes.Roots.Where(static root => root.Active)
            .SelectMany(static root => root.GetAllBelow<TextProxy>(inactive: true)).Select(static text => text.text);
    }

    [Theory]
    [MemberData(nameof(Screens))]
    public void Who_changes_to_Arabic_finds_everything_where_it_is_for_those_who_began_in_it(string screen, int level)
    {
        Arrive(screen, level);
        // Going to Arabic, back and there again also shows mirroring that is undone badly or
        // applied twice.
        foreach (string language in (string[])["Arabic", "English", "Arabic"]) Choose(language);
        Play(1);
        var changed = Places();

        Arrive(screen, level, "Arabic");
        var places = Places();
        // Places are taken twice, 0.7 s apart, and the intersection keeps those that did not move
        // in between. Animated elements would differ by chance.
        Play(0.7);
        // Some things never rest.
        var resting = Places().Intersect(places).Where(place => changed.ContainsKey(place.Key)).ToList();
        // Guards against a comparison of next to nothing, for instance if paths no longer matched
        // between the two games.
        Assert.True(resting.Count > 50);
        Assert.All(resting, place => Assert.Equal(place, KeyValuePair.Create(place.Key, changed[place.Key])));
    }

    /// <summary>
    /// The language is chosen before the way to the screen begins, so the screen is built in it.
    /// Just level 1 of the game screen is entered as a lesson, and it waits for the lesson's
    /// overlay before things settle for 2 s.
    /// </summary>
    void Arrive(string screen, int level, string language = "English")
    {
        bool isLesson = screen == SceneName.Game && level == 1;
        var stage = StartGame(isLesson ? "12" : null, lessons: isLesson);
        Choose(language);
        if (isLesson) AwaitTurn();
        else stage.SkipToMap();

        if (screen == SceneName.Cat) HomeVisit.MoveIn();
        else if (screen == SceneName.Map) MapVisit.ArriveAt(level);
        else LevelWay.Enter(level);
        if (isLesson) Pupil.AwaitOverlay();
        Play(2);
    }

    static void Choose(string language) => Core.Get<LocalizationAssistant>()!.LearnLanguage(language);

    /// <summary>Where each element stands in its parent, by its path.</summary>
    static Dictionary<string, string> Places() => Nodes.All<UIRect>()
        .GroupBy(static rect => WayTo(rect.Node)).Where(static same => same.Count() == 1)
        .ToDictionary(static it => it.Key,
            static it => $"{Vector2.Round(it.First().AnchoredPosition)} from {it.First().AnchorMin}");

    /// <summary>
    /// Builds the path from the root down, such as "Screen/Panel/Ok". Siblings of one name share a
    /// path and can't be told apart, which is why Places leaves out paths that occur twice.
    /// </summary>
    static string WayTo(Node node) => node.Parent == null ? node.Name : $"{WayTo(node.Parent)}/{node.Name}";
}
