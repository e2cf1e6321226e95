/*
 * Checks the texts of the game: the lookup in LocalizationAssistant with its fallbacks to English,
 * the choice of a language, the shaping of Arabic, and the tables that ship with the game. Tests
 * of the logic write small tables with Write, create an assistant with Start and switch it with
 * LearnLanguage. Tests of the shipped texts read the XML files beside the test program with
 * ReadShipped or Read, apart from the assistant. Tables are written before Start, so that the
 * assistant finds them.
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Purlpaws.Tests.UI;

public sealed partial class TextTests : GameTest
{
    readonly TemporaryContent content = new();

    /// <summary>
    /// The tables written by the test go first, then the game of the base class.
    /// </summary>
    public override void Dispose()
    {
        content.Dispose();
        base.Dispose();
    }

    [Fact]
    public void Another_language_is_on_the_screen_at_once_and_leaves_nothing_behind()
    {
        // What is shown depends on the fonts of the machine; without the letters the test is
        // skipped, not failed.
        Assert.SkipUnless(Label.CanShow("こんにちは"), "This system has no Japanese letters");
        Write("English", ("hello", "Hello"), ("left", "{0} left"), ("only", "Only here"));
        Write("German", ("hello", "Hallo"), ("left", "Noch {0}"));
        Write("Japanese", ("hello", "こんにちは"));
        var texts = Start();
        var (hello, left) = (NewText("hello"), NewText("left"));
        // The number is given once and has to survive each change of language: "Noch 3" in German,
        // then "3 left".
        left.Node.Get<LocalizedText>()!.Format(3);

        texts.LearnLanguage("German");
        Assert.Equal(("Hallo", "Noch 3"), (hello.text, left.text));
        texts.LearnLanguage("Japanese");
        // The Japanese table has neither "left" nor "only", so the English phrases stand in, and
        // no German is left over from before.
        Assert.Equal(("こんにちは", "3 left", "Only here"), (hello.text, left.text, texts["only"]));

        // A fresh start speaks it too.
        texts.Node.DestroyNow();
        Assert.Equal("Japanese", Start().current_language);
    }

    /// <summary>
    /// The first phrase never closes its brace, the second asks for argument 1 where only argument
    /// 0 is given. Both give way to the English "Only {0}" and so to "Only 3".
    /// </summary>
    [Theory]
    [InlineData("Only {0", "Only 3", "broken placeholder")]
    [InlineData("{1} moves", "Only 3", "broken placeholder")]
    [InlineData("Nur noch {0}", "Nur noch 3", "")]
    public void A_broken_phrase_gives_way_to_the_English_one(string german, string shown, string logged)
    {
        Write("English", ("moves", "Only {0}"));
        Write("German", ("moves", german));
        var texts = Start();
        texts.LearnLanguage("German");
        Assert.Equal(shown, texts.Format("moves", 3));
        // Works both ways: the sound phrase must leave no such entry in the log.
        Assert.Equal(logged != "", Log.Exists(entry => entry.Text.Contains("broken placeholder")));
    }

    [Fact]
    public void What_is_missing_shows_its_key_and_is_told_once()
    {
        var texts = Start();
        Assert.Equal(("no/such", "no/such"), (texts["no/such"], texts["no/such"]));
        Assert.Single(Log, entry => entry.Text.Contains("'no/such'"));

        // There is no such language, so English stays.
        texts.LearnLanguage("Klingon");
        Assert.Equal("English", texts.current_language);
    }

    /// <summary>
    /// A table with a DOCTYPE or one that breaks off is refused as a whole and gives null. Phrases
    /// count only directly below the root, so the nested "2" is passed over; of two phrases side by
    /// side with the same key, the last wins. A byte order mark and a phrase without text do no
    /// harm.
    /// </summary>
    [Theory]
    [InlineData("""<!DOCTYPE l [<!ENTITY a "b">]><l><phrase key="a" text="&a;" /></l>""", null)]
    [InlineData("""<l><phrase key="a" """, null)]
    [InlineData("\ufeff<l><phrase key='a' text='1' /><phrase key='b' /><x><phrase key='a' text='2' /></x></l>", "1")]
    [InlineData("""<l><phrase key="a" text="1" /><phrase key="a" text="2" /></l>""", "2")]
    public void Tables_from_outside_are_read_with_care(string table, string? text)
    {
        // An error is expected only where the table is refused.
        if (text == null) ExpectError("cannot be read");
        Assert.Equal(text, LocalizationAssistant.Load(table)?["a"]);
    }

    [Theory]
    [InlineData("Deutsch", "Deutsch")]
    // These codes are for private use, so no font has letters for them.
    [InlineData("\ue000\ue001", "English")]
    public void The_game_starts_in_no_language_that_this_machine_has_no_letters_for(string usual, string spoken)
    {
        // With the system language left out, default_language alone decides, and English steps in
        // if its own name cannot be written.
        var texts = new LocalizationAssistant
        {
            languages = ["English", usual], use_system_language_by_default = false, default_language = usual,
        };
        new Node("Texts").Add(texts);
        Assert.Equal(spoken, texts.current_language);
    }

    /// <summary>
    /// ForSystemBox works without a running assistant and takes the language from the preferences.
    /// "Grüße" counts as Latin and stays, Japanese turns into English. The curly apostrophe of the
    /// English phrase comes out as a straight one.
    /// </summary>
    [Theory]
    [InlineData("German", true, "Grüße")]
    [InlineData("Japanese", true, "Who's there?")]
    [InlineData("Japanese", false, "やあ")]
    public void Where_only_latin_letters_can_be_shown_others_give_way_to_english(string chosen, bool only, string told)
    {
        Assert.SkipUnless(Label.CanShow(told), "This system has no Japanese letters");
        Write("English", ("hello", "Who’s there?"));
        Write("German", ("hello", "Grüße"));
        Write("Japanese", ("hello", "やあ"));
        Preferences.SetText(LocalizationAssistant.LANGUAGE_KEY, chosen);
        Device.Facts = Device.Facts with { BoxesShowOnlyLatin = only };
        Assert.Equal(told, LocalizationAssistant.ForSystemBox("hello"));
    }

    /// <summary>
    /// U+202B is the Unicode mark that starts a stretch from right to left. The letters stay as
    /// written here, not joined as they are for labels.
    /// </summary>
    [Theory]
    [InlineData("Windows", "\u202bلعبة Tom مفتوحة")]
    [InlineData("macOS", "لعبة Tom مفتوحة")]
    public void Boxes_of_windows_are_told_that_arabic_begins_on_the_right(string system, string told)
    {
        Assert.SkipUnless(Label.CanShow(told), "This system has no Arabic letters");
        Write("Arabic", ("open", "لعبة {0} مفتوحة"));
        Preferences.SetText(LocalizationAssistant.LANGUAGE_KEY, "Arabic");
        Device.Facts = Device.Facts with { System = system };
        Assert.Equal(told, LocalizationAssistant.ForSystemBox("open", "Tom"));
    }

    [Fact]
    public void The_debug_panel_names_the_version_of_the_texts()
    {
        content.Write("texts/English/a.xml", """<language version="2.1-3"><phrase key="a" text="1" /></language>""");
        // This file has no version; the one from the other file must still be shown.
        content.Write("texts/English/b.xml", """<language><phrase key="b" text="2" /></language>""");
        var panel = new Node("Debug").Add(new DebugPanel());
        Start();
        // Values is looked up by a pair of texts, so both have to match.
        Assert.Equal("2.1-3", panel.Values[("Localization Version:", "Version Info")]);
    }

    [Fact]
    public void Newer_texts_come_from_the_content_host_but_not_too_late()
    {
        Write("English", ("hello", "Hello"));
        Write("German", ("hello", "Hallo"));
        // Points the client to a folder of the test's own content, where the remote table has the
        // name of its language.
        content.Write("settings/services/ServerApi.json", """{ "LocalizationUrl": "content:/remote" }""");
        content.Write("remote/German.xml", Table(("hello", "Servus")));
        var texts = Start();
        var hello = NewText("hello");

        // The German table is still on its way when the player goes back.
        texts.LearnLanguage("German");
        texts.LearnLanguage("English");
        // The client starts after the player is back in English. If a German table still arrives,
        // it must not touch the text on the screen.
        new Node("Services").Add<Client>();
        Play(0.5);
        Assert.Equal("Hello", hello.text);

        texts.LearnLanguage("German");
        Play(0.5);
        // "Servus" comes from the remote table and wins over the "Hallo" of the local one.
        Assert.Equal("Servus", hello.text);
    }

    /// <summary>
    /// The test offers only the Latin American Spanish, so es-MX finds it, while es-ES falls back
    /// to English. Upper and lower case don't matter, and null gives the fallback that is passed
    /// in.
    /// </summary>
    [Theory]
    [InlineData("pt-PT", "Portuguese", "pt-PT")]
    [InlineData("es-MX", "Spanish_LATAM", "es-419")]
    [InlineData("es-ES", "English", "en-US")]
    [InlineData("en-CA", "English", "en-US")]
    [InlineData("zh-Hant", "ChineseTraditional", "zh-Hant")]
    [InlineData("EN-us", "English", "en-US")]
    [InlineData(null, "English", "en-US")]
    public void A_locale_leads_to_a_language_on_offer(string? locale, string language, string code)
    {
        var found = LocaleConverter.Convert(locale, "en-US", "English",
            ["Portuguese", "Spanish_LATAM", "ChineseTraditional", "English"]);
        Assert.Equal((language, code), (found.Language, found.Code));
    }

    /// <summary>
    /// Letters become their joined forms. As the label runs from right to left, numbers are stored
    /// backwards, "12" as "21", and brackets are exchanged. Latin stretches stay in order between
    /// U+2066 and U+2069, the marks that isolate text from left to right; tags are left alone. In
    /// "Tom (2)" the brackets belong to the Latin stretch and stay, but around Arabic, as in "(2
    /// يا)", they are exchanged.
    /// </summary>
    [Theory]
    [InlineData("سلام", "ﺳﻼﻡ")]
    [InlineData("المستوى 12 (3%)", "ﺍﻟﻤﺴﺘﻮﻯ 21 )%3(")]
    [InlineData("حركات: +5", "ﺣﺮﻛﺎﺕ: 5+")]
    [InlineData("لعبة <color=#FF0000>Purlpaws</color>", "ﻟﻌﺒﺔ <color=#FF0000>\u2066Purlpaws\u2069</color>")]
    [InlineData("في\n/home/ana", "ﻓﻲ\n\u2066/home/ana\u2069")]
    [InlineData("يا Tom (2)!", "ﻳﺎ \u2066Tom (2)\u2069!")]
    [InlineData("يا (Tom) Bob", "ﻳﺎ )\u2066Tom\u2069( \u2066Bob\u2069")]
    [InlineData("Tom (2 يا)", "\u2066Tom\u2069 )2 ﻳﺎ(")]
    public void Arabic_is_joined_and_numbers_are_turned_for_the_way_from_the_right(string text, string prepared)
    {
        Start().LearnLanguage("Arabic");
        var proxy = new Node("Text").Add(new Label()).Node.Add(new TextProxy());
        proxy.text = text;
        Assert.Equal((prepared, true), (proxy.Label!.Text, proxy.Label.RightToLeft));

        // What is read from one text can be given to another.
        proxy.text = proxy.text + "";
        // The proxy gives back the text as it was set, not as it was prepared; otherwise it would
        // be prepared twice.
        Assert.Equal((text, prepared), (proxy.text, proxy.Label.Text));
        // Without Arabic letters the number is not turned and the label runs from the left, even
        // though the language is still Arabic.
        proxy.text = "12";
        Assert.Equal(("12", false), (proxy.Label.Text, proxy.Label.RightToLeft));
    }

    [Fact]
    public void Every_language_on_offer_has_its_texts() =>
        Assert.All(new LocalizationAssistant().languages, static language => Assert.NotEmpty(ReadShipped(language)));

    /// <summary>If a voice is missing, run "tools/Content voices".</summary>
    [Fact]
    public void Every_language_on_offer_has_a_locale_a_culture_and_a_voice()
    {
        var voices = TTSConfigBinarySerializerUtility.LoadConfig()!.data!;
        var texts = Start();
        Assert.All(GameLanguage.All, language =>
        {
            // The way back: the code of the voice has to lead to the language it was taken from.
            Assert.Equal(language.Name, LocaleConverter.GetLocaleMapping(language.Voice.languageCode, null)?.Language);
            texts.LearnLanguage(language.Name);
            Assert.NotEqual("en-GB", texts.CurrentCulture.Name); // stands in where there is none
            Assert.Contains(new LanguageVoiceData(language.Name, language.Voice), voices);
        });
    }

    [Fact]
    public void An_English_date_can_be_read_in_one_way_only()
    {
        var texts = Start();
        texts.LearnLanguage("English");
        // Day and month could each be taken for the other, so the month has to be a word; the
        // evening hour asks for a 24-hour clock.
        var time = new DateTime(2026, 4, 3, 21, 45, 0);
        Assert.Equal("3 Apr 2026, 21:45", string.Create(texts.CurrentCulture, $"{time:d}, {time:t}"));
    }

    [Fact]
    public void No_text_has_a_word_that_the_glossary_rules_out()
    {
        string glossary = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", "texts", "GLOSSARY.md"));
        // The part before the first heading is dropped. Each chapter is found by its heading,
        // which has to be the name of the language exactly, and a heading that occurs twice
        // throws.
        var chapters = glossary.Split("\n## ")[1..].ToDictionary(static chapter => chapter.Split('\n')[0].Trim());
        Assert.All(new LocalizationAssistant().languages, language =>
        {
            Assert.True(chapters.ContainsKey(language), $"GLOSSARY.md has no chapter '{language}'");
            var ruledOut =
                RuledOut().Matches(chapters[language]).Select(static match => WordPattern(match.Value)).ToList();
            // Without this, a chapter in which no word is found would let the language pass
            // unchecked.
            Assert.True(ruledOut.Count > 0, $"GLOSSARY.md rules out no word in '{language}'");
            // Zero-width spaces are taken out first, as they could split a word and hide it. Words
            // that begin with an ASCII character are found only as whole words, others anywhere in
            // the text.
            Assert.All(ReadShipped(language), phrase => Assert.All(ruledOut, word =>
                Assert.False(Regex.IsMatch(phrase.Value.Replace("\u200b", ""), word, RegexOptions.IgnoreCase),
                    $"{language}: {phrase.Key} says {word}")));
        });

        // Only some scripts have spaces between their words.
        static string WordPattern(string word) => char.IsAscii(word[0]) ? $@"\b{word}\b" : word;
    }

    [Fact]
    public void What_is_said_of_cats_and_of_dogs_has_the_same_placeholders()
    {
        var phrases = ReadShipped("English");
        // Each entry pairs the key of a phrase with the key of the one that replaces it; both are
        // looked up in the English texts, and a missing key throws.
        Assert.All(SplitAssetsSettings.GetAssetsList<LocalizedString>(AbRule.DogPetSelected)!, replaced =>
            Assert.Equal(TextCheck.PlaceholdersOf(phrases[replaced.assetName]),
                TextCheck.PlaceholdersOf(phrases[replaced.splitAsset.localizationKey])));
    }

    [Fact]
    public void Arabic_that_is_put_together_is_joined_too()
    {
        Start().LearnLanguage("Arabic");
        var source = new Node("Part").Add(new Label()).Node.Add(new TextProxy());
        int told = 0;
        source.OnValueChange += _ => told++;
        // Sets the same text twice. The event comes both times, which is why told is 2 below.
        source.text = source.text = "سلام";
        var whole = new Node("Whole").Add(new Label());
        whole.Node.Add(new FormatRichTextProxy { _richText = whole, _format = "{0}!", _sources = [source] });
        GameLoop.Step();
        // The part arrives in joined letters within a color tag, and the whole has to run from the
        // right as well.
        Assert.Equal(("<#FFFFFF>ﺳﻼﻡ</color>!", true, 2), (whole.Text, whole.RightToLeft, told));
    }

    [Fact]
    public void The_long_Thai_texts_say_where_their_words_end()
    {
        var tips = Read(Path.Combine(AppContext.BaseDirectory, "content", "texts", "Thai", "app.xml"));
        // Thai is written without spaces between words, so a line can break only where a text
        // marks it. Twenty Thai characters in a row, vowel and tone signs included, count as a
        // missing mark.
        Assert.All(tips.Values, static text => Assert.DoesNotMatch(@"\p{IsThai}{20}", text));
    }

    /// <summary>
    /// The last hyphen divides: "a-b-c" gives "a-b" and "c". Without a hyphen the second part is
    /// empty.
    /// </summary>
    [Theory]
    [InlineData("3.2-7", "3.2", "7")]
    [InlineData("3.2", "3.2", "")]
    [InlineData("a-b-c", "a-b", "c")]
    public void The_version_of_a_table_has_two_parts(string full, string version, string sub)
    {
        Assert.Equal(version, LocalizationVersionUtils.GetLocaleVersionValue(full));
        Assert.Equal(sub, LocalizationVersionUtils.GetLocaleSubVersionValue(full));
    }

    [Fact]
    public void Counters_and_rows_follow_the_language_that_the_player_picks()
    {
        var texts = Start();
        var menu = new Node("Menu").Add(new UIRect()).Node.Add(new DropDown
        {
            Caption = new Node("Caption").Add(new Label()),
            BuildPanel = static parent => parent.AddImage("Panel", null),
            BuildRow = static (parent, name) => parent.AddElement(name, Vector2.One, new Button()),
        });
        menu.Node.Add(new LanguagesDropdownMenu());
        string? refreshedIn = null;
        // Notes the language at the moment of the refresh, so "German" proves that the language
        // had changed before the counters were told.
        ItemCounter.refresh += () => refreshedIn = texts.current_language;
        GameLoop.Step();
        // The value is an index into the list of languages, so this relies on German being the
        // second.
        menu.Value = 1;
        Assert.Equal("German", refreshedIn);

        var row = new Node("Row").Add(new UIRect()).AddRow("Money");
        var (coin, gem) = (row.AddRect("Coin", Vector2.One), row.AddRect("Gem", Vector2.One));
        var back = new Node("Corner").Add(new UIRect()).AddIconButton("Back", ButtonKind.Plain, "back").At(-300, 0)
            .Mirrored();
        GameLoop.Step();
        Assert.True(coin.Node.Position.X < gem.Node.Position.X);
        Assert.Equal((-300, 1), (back.Node.LocalPosition.X, back.Icon.Node.LocalScale.X));
        menu.Value = texts.languages.ToList().IndexOf("Arabic");
        // The row is laid out anew in a step, so the places are compared after it.
        GameLoop.Step();
        Assert.True(coin.Node.Position.X > gem.Node.Position.X);
        // Mirrored turns both the offset and the icon around: -300 becomes 300, and the scale 1
        // becomes -1.
        Assert.Equal((300, -1), (back.Node.LocalPosition.X, back.Icon.Node.LocalScale.X));

        menu.Value = 0;
        // Checked without a step: the mirrored button has to turn back as soon as the language is
        // set.
        Assert.Equal((-300, 1), (back.Node.LocalPosition.X, back.Icon.Node.LocalScale.X));
    }

    /// <summary>
    /// Puts the files of one language together. ToDictionary throws if a key occurs twice, be it in
    /// one file or in two, so each test that reads shipped texts checks this too.
    /// </summary>
    static Dictionary<string, string> ReadShipped(string language) =>
        Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "content", "texts", language), "*.xml")
            .SelectMany(static file => Read(file)).ToDictionary();

    /// <summary>
    /// Goes by position, not by name: the key has to be the first attribute of a phrase and the
    /// text the last.
    /// </summary>
    static Dictionary<string, string> Read(string file) => XDocument.Load(file).Root!.Elements()
        .ToDictionary(static phrase => phrase.FirstAttribute!.Value, static phrase => phrase.LastAttribute!.Value);

    /// <summary>
    /// Finds what stands between two backticks without taking the backticks in. The gap between two
    /// quoted words also lies between backticks, and is left out because it begins with a space; so
    /// a space has to follow a closing backtick.
    /// </summary>
    [GeneratedRegex("(?<=`)[^` ][^`]*(?=`)")]
    private static partial Regex RuledOut();

    static LocalizationAssistant Start() => new Node("Texts").Add(new LocalizationAssistant());

    /// <summary>
    /// The node also carries the LocalizedText that fills in the phrase, which tests use to set its
    /// arguments.
    /// </summary>
    static TextProxy NewText(string key) => new Node("Screen").Add(new UIRect()).AddPhrase("Text", key, Theme.Text);

    void Write(string language, params (string Key, string Text)[] phrases) =>
        content.Write($"texts/{language}/test.xml", Table(phrases));

    static string Table(params (string Key, string Text)[] phrases) =>
        new XElement("language", phrases.Select(Phrase)).ToString();

    /// <summary>
    /// XAttribute escapes what XML reserves, so phrases may hold characters such as &lt; or &amp;.
    /// </summary>
    static XElement Phrase((string Key, string Text) phrase) =>
        new("phrase", new XAttribute("key", phrase.Key), new XAttribute("text", phrase.Text));
}
