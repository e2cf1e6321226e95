/*
 * Checks playback by looking at the mixed samples themselves. With Audio.Connect called, a test
 * acts as the device: each Listen or Audio.Mix pulls the next stretch of sound and moves the sound
 * clock on. Without it, Play steps frames and the clock follows those. Most clips are flat, so a
 * change of level in the mix comes from the engine and not from the clip. Clips read from a file
 * are decoded in the background, so Decode has to wait for them before their samples are compared.
 */
namespace Purlpaws.Tests;

public class SoundTests : EngineTest
{
    /// <summary>A source this loud plays its clip as it is: the make-up gain is taken back.</summary>
    static readonly float plain = 1 / Mixer.Linear(Audio.MakeUpDecibels);

    static AudioSource Source(SoundClip? clip = null) =>
        new Node("source").Add(new AudioSource { Clip = clip, Volume = plain });

    /// <summary>
    /// A clip of one constant value. Its length in seconds is the number of samples divided by
    /// Audio.Rate.
    /// </summary>
    static SoundClip Flat(int samples, float value = 0.5f) =>
        SoundClip.Of("flat", Enumerable.Repeat(value, samples).ToArray());

    /// <summary>The left side of the next part of the mix.</summary>
    static float[] Listen(int samples)
    {
        // The mix holds left and right in turn, so it needs two floats a sample, and the even
        // places are the left side.
        float[] stereo = new float[samples * 2];
        Audio.Mix(stereo);
        return stereo.Where((_, i) => i % 2 == 0).ToArray();
    }

    static string FilePath => Path.Combine(AppContext.BaseDirectory, "Sound", "left_then_right.ogg");

    /// <summary>
    /// Waits for the decoder at most ten seconds. Filled has to complete for a broken file as well,
    /// or the tests of such files fail here.
    /// </summary>
    static void Decode(SoundClip clip) =>
        Assert.True(SpinWait.SpinUntil(() => clip.Samples!.Filled.IsCompleted, 10_000));

    /// <summary>
    /// Gives -1 if nothing is louder than 0.001, which the tests use as the sign of silence.
    /// </summary>
    static int FirstSound(float[] mix) => Array.FindIndex(mix, sample => Math.Abs(sample) > 0.001f);

    [Fact]
    public void Two_sources_in_turn_play_without_a_gap()
    {
        Audio.Connect();
        var (first, second) = (Source(Flat(1000)), Source(Flat(1500)));
        first.PlayAt(0.01);
        second.PlayAt(0.01 + first.Clip!.Length);
        // The two parts meet at sample 700, inside the first clip, so the timing must also hold
        // from one call of the mixer to the next.
        float[] mix = [.. Listen(700), .. Listen(3300)];

        int start = FirstSound(mix);
        // 0.01 seconds are 441 samples at 44100 a second. The sound may come up to 200 samples
        // later, but not earlier.
        Assert.InRange(start, 441, 441 + 200);
        // 1000 and 1500 samples make 2500 without a dip between them. A gap or an overlap at the
        // seam would leave the level of 0.5.
        Assert.All(mix.Skip(start).Take(2500), sample => Assert.Equal(0.5f, sample, 3));
        Assert.All(mix.Skip(start + 2500), sample => Assert.Equal(0, sample, 3));
    }

    [Fact]
    public void A_volume_fades_on_the_sound_clock_even_while_no_frame_comes()
    {
        Audio.Connect();
        var source = Source(Flat(Audio.Rate));
        source.Play();
        source.FadeVolume(0, start: 0.2, seconds: 0.4);

        // 70 blocks of 441 samples are 0.7 seconds, and no game frame is stepped meanwhile. The
        // clip lasts a whole second, so the silence at the end is due to the fade.
        float[] mix = Enumerable.Range(0, 70).SelectMany(static _ => Listen(441)).ToArray();

        Assert.Equal(0.5f, mix[(int)(0.15 * Audio.Rate)], 2);
        // 0.4 seconds is halfway through the fade from 0.2 to 0.6, so half of 0.5 is left.
        Assert.Equal(0.25f, mix[(int)(0.4 * Audio.Rate)], 0.02f);
        Assert.Equal(0, mix[^1], 3);
        Assert.Equal(0, source.Volume);
    }

    [Fact]
    public void Without_a_device_sounds_last_as_long_and_the_clock_follows_the_frames()
    {
        var source = Source(Flat(Audio.Rate / 2));
        source.Play();
        // The sound clock must not follow the time scale: at scale 0 it still reaches 0.4, and the
        // clip of half a second is over by 0.6.
        Time.Scale = 0;
        Play(0.4);
        Assert.True(source.IsPlaying);
        Assert.Equal(0.4, Audio.Clock, 6);
        Assert.Equal(0.4 * Audio.Rate, source.Position, 6);
        Play(0.2);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void What_began_in_silence_is_heard_once_a_device_is_plugged_in()
    {
        var source = Source(SoundClip.Open(FilePath));
        source.Play();
        Play(0.1);

        // The source has already run for 0.1 seconds unheard. The device takes it up from there,
        // while the left side of the file still sounds.
        Audio.Connect();
        Decode(source.Clip!);
        Assert.InRange(Listen(4000).Max(), 0.4f, 1);
    }

    [Fact]
    public void A_file_plays_on_the_sides_and_for_the_time_it_was_made_for()
    {
        Audio.Connect();
        var source = Source(SoundClip.Open(FilePath));
        Assert.Equal(0.6, source.Clip!.Length, 6);
        Decode(source.Clip);
        source.Play();
        float[] stereo = new float[(int)(0.7 * Audio.Rate) * 2];
        Audio.Mix(stereo);

        Assert.Equal([true, false], Loud(0.1));
        Assert.Equal([false, true], Loud(0.4));
        Assert.Equal([false, false], Loud(0.61));

        bool[] Loud(double second)
        {
            // Two floats make one moment, so the start is doubled, and 4000 floats are about 45
            // milliseconds. The last part, from 0.61, ends near 0.655 and stays within the 0.7
            // seconds mixed.
            var part = stereo.Skip((int)(second * Audio.Rate) * 2).Take(4000).ToArray();
            return [part.Where((_, i) => i % 2 == 0).Max() > 0.4f, part.Where((_, i) => i % 2 == 1).Max() > 0.4f];
        }
    }

    [Fact]
    public void A_recording_of_another_rate_keeps_its_length_and_its_pitch()
    {
        Audio.Connect();
        var clip = SoundClip.Open(Path.Combine(AppContext.BaseDirectory, "Sound", "tone_at_48000.ogg"));
        Assert.Equal(0.5, clip.Length, 3);
        Decode(clip);
        Source(clip).Play();
        float[] mix = Listen(Audio.Rate / 2);
        // Counts the waves by their upward crossings of zero: 480 a second for half a second make
        // 240. Played at 44100 without conversion, the tone would drop to 441 a second and the
        // count to about 220.
        Assert.Equal(480 * 0.5, mix.Zip(mix.Skip(1)).Count(pair => pair.First < 0 && pair.Second >= 0), 2d);
        Assert.Equal(0.5f, mix.Max(), 0.03f);
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("no sound")]
    [InlineData("damaged")]
    [InlineData("half")]
    public void A_broken_file_is_named_once_and_silent(string kind)
    {
        Audio.Connect();
        string path = Path.Combine(Folders.Data, "purr.ogg");
        byte[] bytes = File.ReadAllBytes(FilePath);
        // Each kind breaks at another point: no file, no sound data in it, a hole of zeros in the
        // middle, or the last 500 bytes cut off.
        if (kind == "damaged") Array.Clear(bytes, 100, 1000);
        if (kind == "half") bytes = bytes[..^500];
        if (kind != "missing") File.WriteAllBytes(path, kind == "no sound" ? "meow"u8.ToArray() : bytes);

        var source = Source(SoundClip.Open(path));
        source.Play();
        Decode(source.Clip!);
        // Even what could be decoded before the fault must not be heard, and the source must still
        // come to its end.
        Assert.Equal(-1, FirstSound(Listen(Audio.Rate)));
        Assert.False(source.IsPlaying);
        // Opening, playing and decoding together may write one line only.
        Assert.Contains("purr.ogg", Assert.Single(Log).Text);
    }

    [Fact]
    public void A_file_that_ends_too_soon_doesn_t_keep_the_decoder_busy_for_ever()
    {
        Audio.Connect();
        // A decoder that kept asking for more data would never complete Filled, and the wait in
        // Decode would run out.
        Decode(SoundClip.Open(FilePath.Replace("left_then_right", "endless")));
        Assert.Contains("endless.ogg cannot be played", Log[^1].Text);
    }

    [Fact]
    public void A_sound_can_be_called_off_before_its_time()
    {
        Audio.Connect();
        var source = Source(Flat(1000));
        source.PlayAt(0.02);
        // A source counts as playing from the moment it is scheduled, before any sound comes.
        Assert.True(source.IsPlaying);
        source.Stop();
        Assert.False(source.IsPlaying);
        // The sound would have filled samples 882 to 1882, so 4000 cover all of it.
        Assert.Equal(-1, FirstSound(Listen(4000)));
    }

    [Fact]
    public void One_shots_on_one_source_sound_together_and_end_with_it()
    {
        Audio.Connect();
        var source = Source();
        var clip = Flat(20000, 0.1f);
        for (int i = 0; i < 3; i++) source.PlayOnce(clip);
        // Three shots of 0.1 add up to 0.3. The clip has 20000 samples, so the silence further
        // down comes from switching the node off and not from its end.
        Assert.Equal(0.3f, Listen(1000)[^1], 3);
        source.Node.Active = false;
        Assert.Equal(0, Listen(5000)[^1], 3);
        Assert.False(source.IsPlaying);
    }

    [Theory]
    [InlineData("stop")]
    [InlineData("pause")]
    [InlineData("mute")]
    [InlineData("volume")]
    [InlineData("move")]
    [InlineData("loop")]
    public void Nothing_clicks(string change)
    {
        Audio.Connect();
        // A wave that stands high at its end and low at its start.
        var source = Source(SoundClip.Of("ramp", Enumerable.Range(0, 3000).Select(i => i / 3000f - 0.5f).ToArray()));
        source.Loop = change == "loop";
        source.Play();
        // After 2500 samples the ramp stands at 2600, about 0.37. A hard stop would jump by that
        // much, and a move to the start by about 0.87.
        source.Position = 100;
        var mix = Listen(2500).ToList();
        switch (change)
        {
            case "stop": source.Stop(); break;
            case "pause": source.Pause(); break;
            case "mute": source.Mute = true; break;
            case "volume": source.Volume = 0; break;
            case "move": source.Position = 0; break;
        }
        // A loop needs 400 samples more to reach its seam, where the wave falls from 0.5 to -0.5.
        // The others get only 300, so that the clip's own end at 3000 isn't part of the test.
        mix.AddRange(Listen(change == "loop" ? 2500 : 300));
        float highest = mix.Zip(mix.Skip(1), (a, b) => Math.Abs(a - b)).Max();
        Assert.InRange(highest, 0, 0.03f);
    }

    [Fact]
    public void A_loop_ends_after_its_pass_once_it_is_switched_off()
    {
        var source = Source(Flat(Audio.Rate));
        source.Loop = true;
        source.Play();
        // 2.5 seconds is the middle of the third pass. That pass still runs out, so the source
        // plays at 2.9 and is silent at 3.1.
        Play(2.5);
        Assert.True(source.IsPlaying);
        source.Loop = false;
        Play(0.4);
        Assert.True(source.IsPlaying);
        Play(0.2);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_paused_sound_goes_on_where_it_was()
    {
        var source = Source(Flat(Audio.Rate));
        source.Play();
        Play(0.5);
        source.Pause();
        // The pause is longer than the whole clip, so a position that moved on during it would
        // leave nothing to resume.
        Play(3);
        Assert.False(source.IsPlaying);
        source.Resume();
        Play(0.4);
        Assert.True(source.IsPlaying);
        Play(0.2);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_hushed_game_fades_out_and_goes_on_where_it_was()
    {
        Audio.Connect();
        var source = Source(Flat(Audio.Rate));
        source.Play();
        Listen(1000);

        Audio.Hush(true);
        float[] end = Listen(Audio.Rate / 2);
        Assert.All(end.Zip(end.Skip(1)), static pair => Assert.InRange(pair.First - pair.Second, -0.001f, 0.001f));
        // Half the level after 0.15 seconds means a fade of 0.3.
        Assert.Equal(0.25f, end[(int)(0.15 * Audio.Rate)], 0.01f);
        Assert.Equal(0, end[^1]);

        double clock = Audio.Clock;
        Assert.All(Listen(Audio.Rate), static sample => Assert.Equal(0, sample));
        // Once the fade is over the clock stands still. If the clip ran on through this silent
        // second, it would be over, and the 0.5 below would not come back.
        Assert.Equal(clock, Audio.Clock);
        Audio.Hush(false);
        Assert.Equal(0.5f, Listen((int)(0.35 * Audio.Rate))[^1], 2);
    }

    [Fact]
    public void At_the_end_the_mix_fades_at_once_and_a_device_that_is_gone_holds_up_nobody()
    {
        Audio.Connect();
        Source(Flat(Audio.Rate)).Play();
        Listen(1000);

        // Has to return although nobody pulls any sound meanwhile: this thread does the mixing and
        // reaches Listen only afterwards.
        Audio.End();
        float[] end = Listen(Audio.Rate / 50);
        Assert.All(end.Zip(end.Skip(1)), static pair => Assert.InRange(pair.First - pair.Second, -0.001f, 0.002f));
        // A 200th of a second is half of a fade of 0.01 seconds, far shorter than the one of Hush.
        // It drops by about 0.0011 a sample, hence the wider limit above.
        Assert.Equal(0.25f, end[Audio.Rate / 200], 0.01f);
        Assert.Equal(0, end[^1]);
    }

    [Fact]
    public void A_loud_moment_is_turned_down_without_cutting_its_peaks()
    {
        Audio.Connect();
        var wave = SoundClip.Of("wave", Enumerable.Range(0, Audio.Rate).Select(i => MathF.Sin(i * 0.05f)).ToArray());
        var source = Source();
        for (int i = 0; i < 8; i++) source.PlayOnce(wave);
        float[] mix = Listen(20000);
        Assert.InRange(mix.Max(), 0.9f, 0.98f);
        // Eight waves reach a sum of 8. Cut off at the top, they would stay there for about 9200
        // of the 20000 samples, so a small count shows that the peaks kept their round form.
        Assert.True(mix.Count(sample => sample > 0.969f) < 1000, "The peaks are flat");
    }

    [Fact]
    public void A_volume_that_is_no_number_silences_a_sound_only_while_it_lasts()
    {
        Audio.Connect();
        var source = Source(Flat(Audio.Rate));
        source.Play();
        // Arithmetic on NaN gives NaN again. If it got into a gain that is carried from sample to
        // sample, the source would stay broken after the volume is set back.
        source.Volume = float.NaN;
        Assert.Equal(0, Listen(5000)[^1], 3);
        source.Volume = plain;
        Assert.Equal(0.5f, Listen(5000)[^1], 3);
    }

    [Fact]
    public void A_mixer_turns_groups_up_and_down_by_name()
    {
        Audio.Connect();
        var mixer = new Mixer();
        var master = mixer.Add("MasterVolume");
        var source = Source(Flat(Audio.Rate * 10));
        // -6.0206 decibels halve the level, so 0.5 becomes 0.25.
        source.Group = mixer.Add("MusicA_Volume", master, decibels: -6.0206f);
        source.Play();
        Assert.Equal(0.25f, Listen(5000)[^1], 3);

        // The logarithm of 0 is negative infinity, which must mean silence and must be given back
        // unchanged.
        Assert.True(mixer.Set("MasterVolume", 20 * MathF.Log10(0)));
        Assert.Equal(0, Listen(5000)[^1], 3);
        Assert.True(mixer.TryGet("MasterVolume", out float silence) && float.IsNegativeInfinity(silence));

        mixer.Set("MusicA_Volume", 0);
        // Release returns a group to the level it was added with. Had MusicA_Volume kept its 0
        // decibels, the mix would be at 0.5, and with the master still down at 0.
        Assert.True(mixer.Release("MasterVolume") && mixer.Release("MusicA_Volume"));
        Assert.Equal(0.25f, Listen(5000)[^1], 3);
        // Names must match in full: the beginning of a known name is unknown to all three calls.
        Assert.False(mixer.Set("Master", 0) || mixer.TryGet("Master", out _) || mixer.Release("Master"));
    }
}
