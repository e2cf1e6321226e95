/*
 * Follows text on its way to sound, from speaker buttons and map signs through the speech service
 * or the system's voice to the mixer. Before each test the constructor brings the game to the map
 * and switches speech on. Serve starts a loopback server and points the speech settings at it, so
 * that server.Calls shows what was sent and Said lists the texts. Request steps the game until one
 * clip is there, and Loudest measures what the mixer makes of it. Tests of the system's voice are
 * skipped where there is none.
 */
using System.Text;
using Purlpaws.Tests.Services;

namespace Purlpaws.Tests.Accessibility;

public class SpeechTests : GameTest
{
    /// <summary>
    /// The answer with status 403 repeats this text, so the check of the log there can notice if it
    /// is passed on.
    /// </summary>
    const string Key = "secret-key";

    /// <summary>A short beep as an MP3 file.</summary>
    static readonly string beep = """
        //MoxAAMkALlH0MYAuAXJftgOAD4Pg+D7xBB8HwQBAEKROD4Pn4gDHB/wQg47v6Pf0e/////4PgQEAQkAfP6FXSYd//6JzIf//MoxAgN4LKw
        AZt4AIL+MmBDpsCQFiA2Q5CoQcmFgPYcpOQkqX0A8KrsSuV0H///969taF8ShIGvxKdBpf//+gZ0plBbeGAa//MoxAsPeHJEAd5IAQKGBKDI
        YQICxhBBmmLcd6cuhgx+zn+GV2XEY6wtZiaEjmAGH6YOQEZgHAAp3KxQ9AI8Cv///KMsSQdA//MoxAgOAHJEAO/4gQA5gCChgIFJgiKRhgWZ
        knFRhzyzkY+eFtGA7AS5jkKG1IuZNLZkMDBgRT6bWRWNEv//+u5Cu1QjgDgA//MoxAsOsHo4AO/6gCQwdE0xEIwyJRs04zQxld/eM1sEUDBp
        wXUzhOU1agYyHKAxlBcFBYX7Wo47uRinwv//+hYwVABC4AAI//MoxAsPOH40AO/6gB4aFUMJ8yGAgz5CE40E4y7UF+NjKAqjCiwPEy5UExG7
        4wJUwYEkdBQgAFR564YllHe7///8Y0u1B4wR//MoxAkOKHJEAM/4ZQwkzLkMAaASzAQQKQwLYIJMRRVRTJRAq8wKcB8MSDM2HUDIxuMeA0IC
        SlrjRW/sYv//+o19PhA4QgcC//MoxAsOuHo0AO/4gEMzBoYDEMrTIRVDS/2TGDpi8zNEUnMGsBrDfjuPQ/E1IlTPwSBxDFgQn20x343SZ8Of
        9SAF2LsEIBoC//MoxAsP2HZEAV4QAQQACAOYDYJ5gzgCmEIGUYoBshybIdn7GguZJYlZgiiImKKSeOiGmD2BCCgDxEAAlxLKeIEKawzh0WG/
        //MoxAYN4MawAZqIAPFGVomppf4FCn/XK1GCM/4E0M2T46hQQoLlwuMmTJFSKmXpvy8XkUTH5YGhKd/ER4FaTEFNRTMuMTAw//MoxAkAAANI
        AcAAAKqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqqq
        """.ReplaceLineEndings("");

    public SpeechTests()
    {
        StartGame().SkipToMap();
        AccessibilitySamples.Settings.ViewModel.SetTtsEnabled(true);
    }

    static ITTSService Speech => Core.Get<ISpecAbilitiesServiceInstaller>()!.TTSServiceInstance!;

    [Fact]
    public void The_service_gets_the_bare_text_and_its_answer_reaches_the_mixer()
    {
        // Status 201 has to count as success just as 200 does in the other tests.
        using var server = Serve(Answer.Text(201, $$"""{ "audioContent": "{{beep}}" }"""));
        var clip = Request("<b>Good</b> cat", "German");

        var call = Assert.Single(server.Calls);
        Assert.Equal(("POST", "/v1/text:synthesize", Key), (call.Method, call.Address, call.Header("X-Goog-Api-Key")));
        // The tags are gone from the text, and "German" has become a language code and the name of
        // a voice.
        Assert.Equal("""{"input":{"text":"Good cat"},"voice":{"languageCode":"de-DE","name":"de-DE-Standard-A"},"""
            + """"
            "audioConfig":{"audioEncoding":"MP3","pitch":0,"speakingRate":1}}
            """", Encoding.UTF8.GetString(call.Body));
        // The lower bound shows that real sound was decoded, not merely that some clip came back.
        Assert.InRange(Loudest(clip), 0.2f, 1);
    }

    [Theory]
    [InlineData(403, """{ "error": { "code": 403, "message": "No secret-key", "status": "DENIED" } }""", "DENIED")]
    [InlineData(503, "", "Code: '503'")]
    [InlineData(200, "{}", "No sound came")]
    [InlineData(200, """{ "audioContent": "bm8gc291bmQ=" }""", "")]
    [InlineData(0, "", "No answer in time")]
    public void A_bad_answer_ends_the_request_with_a_line_that_keeps_the_key(int status, string body, string line)
    {
        using var server = Serve(Answer.Text(status, body));
        // Status 0 marks the case in which the server stalls instead of answering, so that the
        // request has to end by its own time limit.
        if (status == 0) server.Mishaps = _ => Mishap.Stall;
        ExpectError(line);

        // A failure arrives as a null clip; an exception would come out of Request and fail the
        // test.
        Assert.Null(Request("Good cat"));
        Assert.DoesNotContain(Log, entry => entry.Text.Contains(Key));
    }

    /// <summary>
    /// "&lt;b&gt;" has no words left once its tag is stripped, and "english" in lower case names no
    /// voice.
    /// </summary>
    [Theory]
    [InlineData("<b>", "English", "Text to convert is null or empty!")]
    [InlineData("Good cat", "english", "Voice data is invalid!")]
    public void Nothing_is_asked_without_words_or_a_voice(string text, string language, string line)
    {
        ExpectError(line);
        Assert.Null(Request(text, language));
    }

    [Fact]
    public void Without_a_service_the_system_speaks_also_what_looks_like_a_command()
    {
        Assert.SkipUnless(SystemVoice.Exists, "This system has no voice");
        // The text looks like an option followed by a second command. Audible sound shows that it
        // was spoken instead of being carried out.
        Assert.InRange(Loudest(Request("--version; exit 1")), 0.1f, 1);
    }

    [Theory]
    [InlineData("German", true)]
    [InlineData("Japanese", false)]
    [InlineData("Thai", false)]
    public void Nothing_offers_to_read_a_language_that_the_voice_makes_gibberish_of(string language, bool isSpoken)
    {
        Assert.SkipUnless(SystemVoice.Exists && System.OperatingSystem.IsLinux(), "Other voices know better");
        Core.Get<LocalizationAssistant>()!.LearnLanguage(language);
        AccessibilitySamples.Settings.ShowSettingsWindow().Forget();
        Play(1);
        var window = Nodes.First<SpecialAbilitiesSettingsWindow>()!;
        // Just one of the two may be there: the notice that there is no voice, or the speaker
        // button.
        Assert.Equal((!isSpoken, isSpoken), (window.NoVoice.Active, Nodes.Named("Speaker") != null));
    }

    [Fact]
    public void The_speakers_on_the_map_follow_its_language()
    {
        Assert.SkipUnless(SystemVoice.Exists && System.OperatingSystem.IsLinux(), "Other voices know better");
        MapVisit.ArriveAt(40);
        // Distinct folds all speakers into one value, so [true] means that there is at least one
        // and that every one is shown.
        Assert.Equal([true], Speakers());
        Core.Get<LocalizationAssistant>()!.LearnLanguage("Japanese");
        Assert.Equal([false], Speakers());

        static IEnumerable<bool> Speakers() => Nodes.All<MapButtonMultipleTextToSpeech>()
            .Select(static sign => sign._buttonView.Active).Distinct();
    }

    [Fact]
    public void A_voice_that_is_no_longer_wanted_ends_its_program()
    {
        Assert.SkipUnless(SystemVoice.Exists, "This system has no voice");
        // The token cancels after 300 milliseconds. The text has 34 * 30,000 = 1,020,000
        // characters, so the voice should still be busy by then.
        using var request = new CancellationTokenSource(300);
        string epic = string.Concat(Enumerable.Repeat("Once upon a time there was a cat. ", 30_000));
        Assert.ThrowsAny<OperationCanceledException>(() => SystemVoice.Record(epic, "en", request.Token));
    }

    [Fact]
    public void A_popup_is_read_from_its_title_on_until_it_closes()
    {
        using var server = Serve(Answer.Text(200, $$"""{ "audioContent": "{{beep}}" }"""));
        AccessibilitySamples.Settings.ShowSettingsWindow().Forget();
        Play(1);
        Tap("Speaker");
        // The popup is closed in the middle of its reading, after the second text has been asked
        // for.
        LoopbackServer.PlayUntil(() => server.Calls.Count == 2);
        Assert.Contains("Sight and sound", Encoding.UTF8.GetString(server.Calls[0].Body));

        Nodes.First<SpecialAbilitiesSettingsWindow>()!.Node.Destroy();
        // The count is checked only after five seconds of real time, since right after Destroy a
        // reader that goes on would not have sent its next text yet.
        double end = Time.Real + 5;
        LoopbackServer.PlayUntil(() => Time.Real > end);
        Assert.Equal(2, server.Calls.Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_voice_breaks_off_when_its_popup_closes_or_speech_is_switched_off(bool closes)
    {
        using var server = Serve(Answer.Text(200, $$"""{ "audioContent": "{{beep}}" }"""));
        var voice = Core.Get<TextToSpeechVoiceSource>()!;
        AccessibilitySamples.Settings.ShowSettingsWindow().Forget();
        Play(1);
        Tap("Speaker");
        // The voice must be heard first, or the silence asserted below would prove nothing.
        LoopbackServer.PlayUntil(() => voice.IsSpeaking);

        if (closes) Nodes.First<SpecialAbilitiesSettingsWindow>()!.Node.Destroy();
        else AccessibilitySamples.Settings.ViewModel.SetTtsEnabled(false);
        GameLoop.Step(2);
        Assert.False(voice.IsSpeaking);
    }

    [Fact]
    public void Who_is_asked_last_is_heard_to_the_end()
    {
        using var server = Serve(Answer.Text(200, $$"""{ "audioContent": "{{beep}}" }"""));
        var (behind, front) = (Speaker("one", "two", "three"), Speaker("four", "five"));
        behind.PlayAll().Forget();
        // The second speaker starts only when the first is heard, so "one" has surely been sent by
        // then.
        LoopbackServer.PlayUntil(() => Core.Get<TextToSpeechVoiceSource>()!.IsSpeaking);
        front.PlayAll().Forget();
        double end = Time.Real + 5;
        LoopbackServer.PlayUntil(() => Time.Real > end);

        // "two" and "three" are never sent, because the second speaker takes over during "one".
        // Said splits the body at its quotes: in {"input":{"text":"one"} the pieces are {, input,
        // :{, text, : and one, so the text has index 5.
        Assert.Equal(["one", "four", "five"], Said(server));

        static ButtonMultipleTextToSpeech Speaker(params string[] texts)
        {
            var page = Kit.NewScreen("Page");
            foreach (string text in texts) page.AddText(text, text, Theme.Heading);
            page.AddSpeaker(page);
            return page.Node.Get<ButtonMultipleTextToSpeech>()!;
        }
    }

    [Fact]
    public void The_voice_says_what_is_seen_and_puts_its_signs_into_words()
    {
        using var server = Serve(Answer.Text(200, $$"""{ "audioContent": "{{beep}}" }"""));
        var page = Kit.NewScreen("Page");
        page.AddText("Amount", "", Theme.Heading).AsTimes().text = "*20";
        var faded = page.AddRect("Faded");
        // Alpha 0 on the parent hides the text below it, which must therefore not be spoken.
        faded.Node.Add(new CanvasGroup { Alpha = 0 });
        faded.AddText("Hint", "Not yet", Theme.Heading);
        page.AddText("Progress", "2/6", Theme.Heading);
        page.AddText("Time", "<size=+20>05</size>h", Theme.Heading);
        // A text made of this sign alone has nothing to say and is passed over.
        page.AddText("Dots", ":", Theme.Heading);
        var count = page.AddRow("Count");
        // This has the three parts read as one text, "0 of 3", instead of one by one.
        count.IsNumber = true;
        foreach (string part in (string[])["0", "/", "3"]) count.AddText("Part", part, Theme.Heading);
        page.AddText("Last", "Collect", Theme.Heading);
        page.AddSpeaker(page);
        page.Node.Get<ButtonMultipleTextToSpeech>()!.PlayAll().Forget();
        // "Collect" is the last text on the page, so once it is sent all the others have had their
        // turn.
        LoopbackServer.PlayUntil(() => Said(server).Contains("Collect"));
        // The first entry is a verbatim string with the JSON escape of the multiplication sign,
        // since Said does not decode the body. "2/6" becomes "2 of 6", and "05" with a small h
        // becomes "Hours: 5", without tags or leading zero.
        Assert.Equal([@"\u00D720", "2 of 6", "Hours: 5", "0 of 3", "Collect"], Said(server));
    }

    [Fact]
    public void A_quest_is_read_from_its_goal_on()
    {
        using var server = Serve(Answer.Text(200, $$"""{ "audioContent": "{{beep}}" }"""));
        var popup = QuestStage.Open(QuestStage.Named("digging").guid, Quest.State.Active);
        Play(2);
        Tap("Speaker");
        LoopbackServer.PlayUntil(() => server.Calls.Count == 4);
        // One other text is sent ahead of this one, which puts it at index 1.
        Assert.Equal(popup._tittle.text, Said(server)[1]);
        Assert.Contains(popup._story.text, Said(server));
    }

    [Fact]
    public void Who_closes_a_quest_while_it_is_read_does_nothing_wrong()
    {
        using var server = Serve(Answer.Text(200, $$"""{ "audioContent": "{{beep}}" }"""));
        var popup = QuestStage.Open(QuestStage.Named("digging").guid, Quest.State.Active);
        Play(2);
        Tap("Speaker");
        LoopbackServer.PlayUntil(static () => Core.Get<TextToSpeechVoiceSource>()!.IsSpeaking);
        // The popup goes while its text is being spoken, and the second played afterwards lets the
        // interrupted reading run into the missing nodes.
        popup.Node.Destroy();
        Play(1);
    }

    [Fact]
    public void A_tap_on_a_sign_of_the_map_has_it_read_out()
    {
        using var server = Serve(Answer.Text(200, $$"""{ "audioContent": "{{beep}}" }"""));
        MapVisit.ArriveAt(40);
        var map = Nodes.First<MapView>()!;
        map.ScrollToTop(force: true);
        Play(1);
        // The point lies 200 units above the position of the sign's node. The map's camera
        // converts it, so the map has to be scrolled into place before.
        TapAt(map.MapCamera.WorldToScreen(Nodes.First<MapClickListener>()!.Node.Position + new Vector2(0, 200)));
        LoopbackServer.PlayUntil(() => server.Calls.Count == 1);
        Assert.Contains("Win all levels", Encoding.UTF8.GetString(server.Calls[0].Body));
    }

    [Fact]
    public void An_enciphered_key_is_not_in_the_file_and_comes_back()
    {
        string file = Path.GetTempFileName();
        var cipher = new LanguageConfigCryptoService(new string('k', 32), new string('v', 16));
        TTSConfigBinarySerializerUtility.SaveConfig(new() { apiKey = Key }, cipher, file);
        // The file is read twice, as raw text and through the cipher, before it is deleted.
        var (text, loaded) = (File.ReadAllText(file), TTSConfigBinarySerializerUtility.LoadConfig(cipher, file));
        File.Delete(file);

        Assert.DoesNotContain(Key, text);
        Assert.Equal(Key, loaded!.apiKey);
    }

    /// <summary>
    /// The caller owns the server and disposes it. The game must have started, because the key goes
    /// into the configuration of a running service; the device is set online so that the service is
    /// used.
    /// </summary>
    static LoopbackServer Serve(Answer answer)
    {
        var server = new LoopbackServer(_ => answer);
        SpeechSettings.GetInstance().Host = server.Address;
        Core.Get<ILanguageVoiceConfigProvider>()!.Config!.apiKey = Key;
        ((SteppedDevice)Device.Services).IsOnline = true;
        return server;
    }

    /// <summary>The texts that have been sent, as JSON writes them.</summary>
    static string[] Said(LoopbackServer server) =>
        [.. server.Calls.Select(static call => Encoding.UTF8.GetString(call.Body).Split('"')[5])];

    /// <summary>
    /// The game is stepped until the request is complete, and only then is the result read. Without
    /// a language the service chooses one itself.
    /// </summary>
    static SoundClip? Request(string text, string? language = null)
    {
        var request = Speech.RequestAudioClip(text, language);
        LoopbackServer.PlayUntil(() => request.IsCompleted);
        return request.Result;
    }

    /// <summary>The loudest sample that the sound device gets in half a second, with the music off.</summary>
    static float Loudest(SoundClip? clip)
    {
        // Other sources would be mixed in as well, and their peaks would be taken for the clip's.
        foreach (var source in Nodes.All<AudioSource>()) source.Stop();
        Audio.Connect();
        Core.Get<TextToSpeechVoiceSource>()!.PlayClip(clip).Forget();
        // Stereo takes two floats for each moment, so Audio.Rate floats last half a second.
        var stereo = new float[Audio.Rate];
        Audio.Mix(stereo);
        Audio.Disconnect();
        // Silence gives 0, which is below the lower bounds that the tests use.
        return stereo.Max();
    }
}
