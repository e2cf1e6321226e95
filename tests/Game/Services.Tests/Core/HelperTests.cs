/*
 * Checks the helpers for prices, scores, names, versions, files, crash reports, bad words and
 * enciphered text. Most tests are tables of input and expected result, chosen at the borders where
 * rounding, overflow or parsing could go wrong. Those on files and word lists write their own
 * content first and then read it through the helper. The version tests set the app's version in
 * Device.Facts, because the helpers compare with that and take only the other version as an
 * argument.
 */
using System.Diagnostics;

namespace Purlpaws.Tests;

public class HelperTests : GameTest
{
    /// <summary>
    /// The results fit a price rounded half to even before the discount: 99.5 becomes 100 and then
    /// 85, and 2.5 becomes 2. What the discount leaves is rounded down, so 9.5 becomes 9.
    /// </summary>
    [Theory]
    [InlineData(100, 15, 85)]
    [InlineData(99.5, 15, 85)]
    [InlineData(2.5, 0, 2)]
    [InlineData(10, 5, 9)]
    [InlineData(100, 100, 0)]
    public void A_discount_is_rounded_in_the_players_favour(float price, int discount, int result) =>
        Assert.Equal(result, Helpers.CalculatePriceWithDiscount(price, discount));

    /// <summary>
    /// A score of 1000 with 3 extra at 50 percent each gives 1000 * 1.5 = 1500. The last case would
    /// be 5,000,000,000 and stops at the largest int instead of wrapping round to a negative
    /// number.
    /// </summary>
    [Theory]
    [InlineData(1000, 3, 1500)]
    [InlineData(1000, -3, 0)]
    [InlineData(100_000, 100_000, int.MaxValue)]
    public void A_score_bonus_is_never_negative_however_large_the_scores(int score, int extra, int bonus) =>
        Assert.Equal(bonus, Helpers.CalcExtraScorePercent(score, extra, 50));

    [Theory]
    [InlineData("MyItemName", "my_item_name")]
    [InlineData("ABC", "a_b_c")]
    [InlineData("foo-bar", "foo_bar")]
    public void Names_in_camel_case_become_snakes(string name, string snake) =>
        Assert.Equal(snake, name.CamelToSnakePattern());

    [Fact]
    public void Words_are_joined_and_written_anew()
    {
        Assert.Equal("hello_world", "Hello World".ToLowerSnakeCase());
        Assert.Equal("Hello_World", "hello-wORLD".ToUpperSnakeCase('-'));
        // Both spaces are kept: the words are changed in place, not split and joined.
        Assert.Equal("A  B", "a  b".ToTitleCase());
        // A length beyond the end is cut to what is there, and a start beyond the end gives an
        // empty text.
        Assert.Equal("cdef", "abcdef".SafeSubstring(2, 10));
        Assert.Equal("", "abc".SafeSubstring(5, 2));
    }

    [Fact]
    public void An_enumeration_is_read_by_its_exact_names_only()
    {
        Assert.Equal(ItemTag.CatItem, Helpers.ParseEnum("CatItem", ItemTag.None));
        Assert.Equal(ItemTag.None, Helpers.ParseEnum("catitem", ItemTag.None));
        // Enum.TryParse by itself accepts a number as text, so the helper has to refuse it.
        Assert.Equal(ItemTag.None, Helpers.ParseEnum("7", ItemTag.None));
    }

    /// <summary>
    /// The relation is that of the app's 1.12 to the target. A third number is ignored, a missing
    /// second one is allowed, and 9 is less than 12 because the parts are compared as numbers. For
    /// "?" all three comparisons are false.
    /// </summary>
    [Theory]
    [InlineData("1.12.7", "=")]
    [InlineData("1.13", "<")]
    [InlineData("2", "<")]
    [InlineData("1.9.99", ">")]
    [InlineData("1.a", "?")]
    [InlineData("1..2", "?")]
    public void Versions_compare_by_their_first_two_numbers(string target, string relation)
    {
        Device.Facts = Device.Facts with { AppVersion = "1.12" };
        Assert.Equal(relation == "=", VersionHelpers.IsAppVersionEquals(target));
        Assert.Equal(relation == "<", VersionHelpers.IsAppVersionLowerThan(target));
        Assert.Equal(relation is "<" or "=", VersionHelpers.IsAppVersionLowerOrEqualsThan(target));
    }

    [Fact]
    public void A_document_counts_its_patches_within_a_release()
    {
        Device.Facts = Device.Facts with { AppVersion = "1.12.3" };
        // Within the app's own release 1.12 the patch goes from 4 to 5. A document from 1.11
        // starts again at 1.12.0.
        Assert.Equal(("1.12.5", "1.12.0"),
            (VersionHelpers.IncrementVersion("1.12.4"), VersionHelpers.IncrementVersion("1.11.9")));
    }

    public sealed class Notes
    {
        /// <summary>
        /// The default of 1 tells a freshly made object from the 5 that was written.
        /// </summary>
        public int count = 1;
    }

    [Fact]
    public void An_unreadable_file_is_set_aside()
    {
        ExpectError("notes.json cannot be read");
        string path = Path.Combine(Folders.Data, "notes", "notes.json");
        Assert.Equal(1, FileUtils.ReadJSON<Notes>(path).count);
        FileUtils.WriteJSON(path, new Notes { count = 5 });
        Assert.Equal(5, FileUtils.ReadJSON<Notes>(path).count);

        File.WriteAllText(path, "{ torn");
        Assert.Equal(1, FileUtils.ReadJSON<Notes>(path).count);
        // The folder holds exactly one file, still with the torn text: the broken content is kept,
        // and no default is written in its place.
        Assert.Equal("{ torn", File.ReadAllText(Assert.Single(Directory.GetFiles(Path.GetDirectoryName(path)!))));
    }

    [Fact]
    public void What_fails_unexpectedly_is_reported_once()
    {
        ExpectError("no crash", "the yarn is tangled");
        var reporter = new Node("Crash Reports").Add(new Notebook());
        reporter.Node.Add(new Report.CrashHandler { _reporters = [reporter] });
        EngineLog.Error("no crash");
        // Throwing and catching gives the exceptions a real stack trace. Their messages differ by
        // frame but their origin is the same, and that has to be enough to report them once. The
        // plain error before them makes no report.
        for (int frame = 0; frame < 3; frame++) EngineLog.Exception(Record.Exception(() => Fail(frame))!);

        string report = Assert.Single(reporter.reports);
        Assert.Contains("the yarn is tangled in frame 0", report);
        Assert.Contains($"ID:      {Device.Id}", report);

        static void Fail(int frame) => throw new InvalidOperationException($"the yarn is tangled in frame {frame}");
    }

    sealed class Notebook : Report.Reporter
    {
        public readonly List<string> reports = [];

        public override void Send(string message) => reports.Add(message);
    }

    /// <summary>
    /// A masked word keeps its length, one star for each letter.
    /// </summary>
    [Theory]
    [InlineData("Lady Bitchy the 3rd", "Lady ****** the 3rd")]
    [InlineData("Cassandra of Scunthorpe", "Cassandra of Scunthorpe")]
    public void Bad_words_are_masked_but_not_inside_good_ones(string name, string shown) =>
        Assert.Equal(shown, Censor.CheckWithCensor(name));

    [Fact]
    public void Newer_words_come_from_the_server()
    {
        using var content = new TemporaryContent();
        content.Write("settings/ServerApi.json", """{ "CensorResourceUrl": "content:/censor/" }""");
        content.Write("settings/ProjectParameters.json", "{}");
        content.Write("censor/english.txt", "humbug");
        Assert.Equal("****** and fiddlesticks", Censor.CheckWithCensor("Humbug and fiddlesticks"));

        content.Write("censor/english.txt", "humbug\r\nfiddle*");
        new Node("Client").Add(new Client());
        // The changed list takes effect only after this call and some running time. The star in
        // `fiddle*` then covers the rest of the word, so twelve letters are masked.
        Censor.PrepareCensorResources();
        Play(0.1);
        Assert.Equal("****** and ************", Censor.CheckWithCensor("Humbug and fiddlesticks"));

        // A careless line costs no time either.
        content.Write("censor/english.txt", "a*a*a*a*a*a*a*b");
        Censor.PrepareCensorResources();
        Play(0.1);
        var asked = Stopwatch.StartNew();
        // Without a b there is no match, but a matcher that backtracks would try an enormous
        // number of ways to share out sixty letters among the stars.
        Assert.Equal(new string('a', 60), Censor.CheckWithCensor(new string('a', 60)));
        Assert.InRange(asked.Elapsed.TotalSeconds, 0, 1);

        // Some languages have long lists.
        content.Write("censor/english.txt", string.Join('\n', Enumerable.Range(0, 5000).Select(i => $"humbug{i}*")));
        Censor.PrepareCensorResources();
        Play(0.1);
        Assert.Equal("*********** and fiddlesticks", Censor.CheckWithCensor("Humbug4999s and fiddlesticks"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("Mäuse im Wollkorb, zweiunddreißig Zeichen und mehr")]
    public void An_enciphered_text_needs_its_pass_phrase(string text)
    {
        string enciphered = AESStringCipher.Encrypt(text, "knit one");
        Assert.Equal(text, AESStringCipher.Decrypt(enciphered, "knit one"));
        // The same text and phrase give a different result each time, so what varies must travel
        // inside the text: Decrypt gets nothing else but the phrase.
        Assert.NotEqual(enciphered, AESStringCipher.Encrypt(text, "knit one"));
        Assert.Equal(0, Convert.FromBase64String(enciphered).Length % 32);

        // Now and then the wrong phrase gives nonsense in place of an error.
        string? guessed = null;
        // If decryption throws, `guessed` stays null, which differs from the text too, even from
        // the empty one.
        Record.Exception(() => guessed = AESStringCipher.Decrypt(enciphered, "purl one"));
        Assert.NotEqual(text, guessed);
    }
}
