/*
 * Checks what AudioAssistant lets be heard, by asking it for sounds through its static methods and
 * then looking at the audio sources and the mixer it was given. The constructor builds a fresh
 * node, mixer and set of sounds for each test. Effects are judged by Playing, the count of sources
 * that sound, and the dip of the music by Master, the decibels of the master volume. Play moves
 * the game's time on, so each wait has to be read against the clip lengths set in the constructor,
 * such as 0.5 seconds for a ring.
 */
namespace Purlpaws.Tests.App;

public class SoundTests : GameTest
{
    readonly Mixer mixer = new();
    readonly Node node;

    public SoundTests()
    {
        var master = mixer.Add("MasterVolume");
        node = new Node("Audio");
        node.Add(new AudioAssistant
        {
            sounds =
            [
                .. Enumerable.Range(0, 12).Select(static i => Sound($"ring{i}", 0.5)),
                Sound("purr", 0.5), Sound("fanfare", 1, important: true, dips: true),
                Sound("hurray", 0.3, important: true, dips: true),
                Sound("bell", 1, important: true), Sound("lost", 0.5, on: false),
            ],
            sfx = node.Add(new AudioSource()),
            importantSfx = node.Add(new AudioSource()),
            _musicMixer = mixer,
            musicSourceA = node.Add(new AudioSource { Group = mixer.Add("MusicA_Volume", master) }),
            musicSourceB = node.Add(new AudioSource { Group = mixer.Add("MusicB_Volume", master) }),
        });
    }

    /// <summary>
    /// The clip is silence of the wanted length: half a second gives half of Audio.Rate samples.
    /// Being important and dipping the music are set apart, so that "bell" can be the one without
    /// the other.
    /// </summary>
    static Sound Sound(string name, double seconds, bool important = false, bool dips = false, bool on = true) => new()
    {
        name = name,
        clips = [SoundClip.Of(name, new float[(int)(seconds * Audio.Rate)])],
        mixerGroup = important ? "important" : null,
        fadeMusic = dips,
        enabled = on,
    };

    int Playing => node.GetAllBelow<AudioSource>().Count(static source => source.IsPlaying);

    [Fact]
    public void An_important_sound_is_heard_among_many_and_need_not_dip_the_music()
    {
        // Twelve rings are asked for but ten get a place, and the bell comes on top of them, which
        // makes 11.
        for (int i = 0; i < 12; i++) AudioAssistant.Shot($"ring{i}");
        AudioAssistant.Shot("bell");
        Assert.Equal(11, Playing);
        Assert.True(mixer.TryGet("MasterVolume", out float decibels) && decibels == 0);
    }

    [Fact]
    public void A_button_clicks_whatever_it_is_made_to_do()
    {
        var button = new Node("Button").Add(new Button());
        button.Node.Add(new ButtonClickSound { sfx = "ring1" });
        // With no wired action and no listeners left, the sound can only come from the
        // ButtonClickSound beside the button.
        button.Wired = null;
        button.RemoveListeners();
        button.Click();
        Assert.Equal(1, Playing);
    }

    [Fact]
    public void The_same_sound_starts_once_in_a_moment_and_ten_at_most_are_heard()
    {
        // Of these four calls one is heard: the second comes in the same moment as the first,
        // "lost" is disabled and "unknown" is not in the list.
        AudioAssistant.Shot("ring0");
        AudioAssistant.Shot("ring0");
        AudioAssistant.Shot("lost");
        AudioAssistant.Shot("unknown");
        Assert.Equal(1, Playing);

        // After 0.1 seconds the first ring still sounds and a second may join it, but a third, a
        // single step later, is again too early.
        Play(0.1);
        AudioAssistant.Shot("ring0");
        GameLoop.Step();
        AudioAssistant.Shot("ring0");
        Assert.Equal(2, Playing);
        // Two places are taken, so eight of these eleven start.
        for (int i = 1; i < 12; i++) AudioAssistant.Shot($"ring{i}");
        Assert.Equal(10, Playing);
        // What matters is heard among all others.
        AudioAssistant.Shot("fanfare");
        Assert.Equal(11, Playing);

        // Two seconds outlast the rings and the fanfare, so the places are free again and only the
        // new ring counts.
        Play(2);
        AudioAssistant.Shot("ring11");
        Assert.Equal(1, Playing);
    }

    [Fact]
    public void A_loop_lasts_until_it_is_stopped_and_leaves_nothing_behind()
    {
        AudioAssistant.PlayLoop("purr");
        // The ring's clip lasts 0.5 seconds but is repeated for 2, so it sounds at 1.8 and is gone
        // at 2.2, while the purr has no end set.
        AudioAssistant.PlayLoop("ring1", time: 2);
        Play(1.8);
        Assert.Equal(2, Playing);
        Play(0.4);
        Assert.Equal(1, Playing);

        AudioAssistant.StopClip("purr");
        Play(0.1);
        Assert.Equal(0, Playing);

        // What plays next on the loop's source is neither repeated nor ended by the loop's name.
        for (int i = 0; i < 10; i++) AudioAssistant.Play($"ring{i}");
        AudioAssistant.StopLoop("purr", force: true);
        // The rings last 0.5 seconds: at 0.3 all ten must have survived the stop, and at 0.6 none
        // may have begun again.
        Play(0.3);
        Assert.Equal(10, Playing);
        Play(0.3);
        Assert.Equal(0, Playing);
    }

    [Fact]
    public void A_loop_that_was_stopped_early_doesnt_take_the_next_one_with_it()
    {
        // This loop would have ended at 1 second. It is stopped at 0.5 and the next starts at 0.6,
        // so a leftover timer would fall into the second loop's time.
        AudioAssistant.PlayLoop("purr", time: 1);
        Play(0.5);
        AudioAssistant.StopLoop("purr", force: true);
        Play(0.1);
        AudioAssistant.PlayLoop("purr");
        Play(2);
        Assert.Equal(1, Playing);
    }

    [Fact]
    public void Music_steps_back_for_an_important_sound_and_returns()
    {
        AudioAssistant.Shot("fanfare");
        // The fanfare lasts 1 second. The volume is at its lowest then, on its way back at 1.8 and
        // exactly 0 at 2.8.
        Play(1);
        Assert.Equal(-12, Master, 0.1);
        Play(0.8);
        Assert.InRange(Master, -11, -1);
        Play(1);
        Assert.Equal(0, Master);
    }

    [Fact]
    public void Two_fanfares_never_play_at_once()
    {
        AudioAssistant.Shot("fanfare");
        Play(0.2);
        AudioAssistant.Shot("hurray");
        Assert.Equal(1, Playing);
        // At 0.6 seconds the fanfare would still sound had it only been joined by "hurray", which
        // lasts 0.3. Silence shows that it was replaced.
        Play(0.4);
        Assert.Equal(0, Playing);
    }

    [Fact]
    public void A_glance_at_another_window_doesnt_bring_the_music_back_into_a_fanfare()
    {
        AudioAssistant.Shot("fanfare");
        Play(0.5);
        Device.TellFocus(false);
        Assert.Equal(-12, Master, 0.1);
        Play(3);
        Assert.Equal(0, Master);
    }

    /// <summary>
    /// NaN matches no expected number or range, so a missing volume fails a test instead of passing
    /// for 0 decibels.
    /// </summary>
    float Master => mixer.TryGet("MasterVolume", out float decibels) ? decibels : float.NaN;
}
