/*
 * Checks how MusicPlayer fades from list to list, orders its pieces and copes with missing files,
 * and how PlaylistManager merges lists by name. The constructor puts two audio sources and the
 * player on one node. A test starts a list, lets game time pass and then reads from the sources
 * what is sounding, or from the player which file is current.
 */
namespace Purlpaws.Tests.App;

public class MusicTests : GameTest
{
    readonly MusicPlayer player;
    readonly AudioSource[] sources;

    public MusicTests()
    {
        var node = new Node("Music");
        sources = [node.Add(new AudioSource()), node.Add(new AudioSource())];
        player = node.Add(new MusicPlayer { _musicSources = sources });
    }

    /// <summary>
    /// The samples are all zero, since the tests look at position and volume and not at the sound
    /// itself.
    /// </summary>
    static MusicFile Piece(string name, double seconds, float offset = 0) =>
        new() { filename = name, clip = SoundClip.Of(name, new float[(int)(seconds * Audio.Rate)]), offset = offset };

    static Playlist List(string name, params MusicFile[] loop) => new() { listName = name, loop = loop };

    /// <summary>What plays, and how loud.</summary>
    string Heard =>
        string.Join(' ', sources.Where(source => source is { IsPlaying: true, Clip: not null, Volume: > 0.01f })
            .Select(source => $"{source.Clip} {source.Volume:0.0}").Order());

    [Fact]
    public void A_list_gives_way_to_another_one_which_fades_in_on_the_beat()
    {
        player.Play(List("map", Piece("meadow", 60)), reshuffle: true, forceReload: false);
        // 3.03 s is no multiple of 0.125 s, so the change is asked for between two steps of the
        // grid that is checked below.
        Play(3.03);
        Assert.Equal("meadow 1.0", Heard);

        // This list has the name of the one that plays and no reload is forced, so "never" must
        // not turn up in what is heard.
        player.Play(List("map", Piece("never", 60)), reshuffle: true, forceReload: false);
        player.Play(List("level", Piece("march", 60)), reshuffle: true, forceReload: false);
        // The extra 0.1 s leaves room for the wait before the fade; rounding to one decimal
        // absorbs what is left over.
        Play(0.1 + player.crossFadeTime / 2);
        Assert.Equal("march 0.5 meadow 0.5", Heard);
        // The distance between the two pieces, counted in steps of 0.125 s. A distance of 3 s
        // gives 24 and passes, while 3.03 s would give 24.24 and fail.
        double apart = (sources[1].Position - sources[0].Position) / (double)Audio.Rate / 0.125;
        Assert.Equal(Math.Round(apart), apart, 0.01);

        Play(2);
        Assert.Equal("march 1.0", Heard);
    }

    [Fact]
    public void A_sequence_is_played_once_and_then_the_loop_without_gaps()
    {
        var list = List("win", Piece("a", 2.005), Piece("b", 2.005)) with
        {
            sequence = [Piece("fanfare", 3.005, offset: -1), Piece("cheer", 2.005)],
        };
        player.Play(list, reshuffle: false, forceReload: false);
        // Gets past the start, because the loop below demands a sounding source from its first
        // frame on.
        Play(0.3);

        var order = new List<string>();
        // Even at full length, fanfare, cheer and two rounds of a and b add up to 13.03 s. At 13.3
        // s the third "a" is therefore on.
        for (int frame = 0; frame < 13 * 60; frame++)
        {
            GameLoop.Step();
            // Checked after each step, so even a single frame without a source that has moved on
            // from zero fails.
            Assert.Contains(sources, static source => source is { IsPlaying: true, Position: > 0 });
            if (order.LastOrDefault() != player.CurrentFile!.filename) order.Add(player.CurrentFile.filename);
        }
        Assert.Equal("fanfare cheer a b a b a", string.Join(' ', order));
    }

    [Fact]
    public void A_piece_that_waits_for_its_time_never_comes_once_the_list_has_changed()
    {
        player.Play(List("map", Piece("first", 5), Piece("second", 5)), reshuffle: false, forceReload: false);
        Play(5);
        // The player already names the second piece as current, though the first is still heard
        // below. This is the waiting piece that the change of list has to call off.
        Assert.Equal("second", player.CurrentFile!.filename);

        player.Play(List("level", Piece("march", 60)), reshuffle: false, forceReload: false);
        Play(0.1);
        Assert.Contains("first", Heard);
        Play(2);
        Assert.Equal("march 1.0", Heard);
    }

    [Fact]
    public void Missing_files_are_passed_over_without_haste()
    {
        // These have a name but no clip. After 1 s the player has come no further than the second,
        // so it does not rush through the list, and after 3 s it plays the third.
        var lost = new MusicFile[] { new() { filename = "lost" }, new() { filename = "gone" } };
        player.Play(List("map", [.. lost, Piece("found", 60)]), reshuffle: false, forceReload: false);
        Play(1);
        Assert.Equal("gone", player.CurrentFile!.filename);
        Play(2);
        Assert.Equal("found 1.0", Heard);
    }

    [Fact]
    public void Later_lists_add_to_those_of_their_name()
    {
        var manager = new Node("Playlists").Add(new PlaylistManager());
        manager.MergePlaylist(
        [
            new Playlist
            {
                listName = "map", relatedScenes = [Scene.QuestScreen],
                loop = [new() { filename = "snow", volume = 0.5f }],
            },
            new Playlist { listName = "map", loop = [new() { filename = "map", volume = 0.7f }] },
            new Playlist { listName = "ball", relatedScenes = [Scene.Photo], loop = [new() { filename = "waltz" }] },
        ]);

        // Both entries called "map" come out as one list that holds the files of each.
        var map = manager.GetPlaylist(Scene.QuestScreen, "map")!;
        Assert.Equal(["map 0.7", "snow 0.5"], map.loop.Select(file => $"{file.filename} {file.volume:0.0}"));
        // "map" is given out for the shop as well, though its scenes name only the quest screen.
        // "ball" is found for its own scene, and elsewhere the default list takes its place.
        Assert.Same(map, manager.GetPlaylist(Scene.Shop, "map"));
        Assert.Equal("ball", manager.GetPlaylist(Scene.Photo, "ball")!.listName);
        Assert.Equal("default", manager.GetPlaylist(Scene.Map, "ball")!.listName);
    }
}
