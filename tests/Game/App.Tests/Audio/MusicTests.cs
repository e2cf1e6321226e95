/*
 * Checks how the music player moves between pieces and lists, and how the manager merges lists.
 * The player gets two audio sources, so that one piece can fade out while the next fades in.
 * Pieces are silent clips of a chosen length, and the tests read names, volumes and positions from
 * the sources while Play or GameLoop.Step moves time on. Most of the waits are worked out from the
 * lengths and the tempo of the pieces.
 */
namespace Purlpaws.Tests.App;

public class MusicTests : GameTest
{
    readonly MusicPlayer player;
    /// <summary>
    /// Shared with the player, so the tests see exactly what it does to them.
    /// </summary>
    readonly AudioSource[] sources;

    public MusicTests()
    {
        var node = new Node("Music");
        sources = [node.Add(new AudioSource()), node.Add(new AudioSource())];
        player = node.Add(new MusicPlayer { _musicSources = sources });
    }

    /// <summary>
    /// The clip is all zeros and only its length counts. A tempo is in beats per minute: the
    /// default of 240 makes a beat of 0.25 seconds, 75 one of 0.8.
    /// </summary>
    static MusicFile Piece(string name, double seconds, float offset = 0, double tempo = 240) => new()
    {
        filename = name, clip = SoundClip.Of(name, new float[(int)(seconds * Audio.Rate)]), offset = offset,
        tempo = tempo,
    };

    static Playlist List(string name, params MusicFile[] loop) => new() { listName = name, loop = loop };

    /// <summary>The music that plays, and how loud.</summary>
    string Heard =>
        string.Join(' ', sources.Where(source => source is { IsPlaying: true, Clip: not null, Volume: > 0.01f })
            .Select(source => $"{source.Clip} {source.Volume:0.0}").Order());

    [Fact]
    public void A_list_gives_way_to_another_one_which_fades_in_on_the_beat()
    {
        player.Play(List("map", Piece("meadow", 60, tempo: 75)), reshuffle: true, forceReload: false);
        Play(3.03);
        Assert.Equal("meadow 1.0", Heard);

        // A list with the name of the one that plays must not restart it, so this piece may not be
        // heard.
        player.Play(List("map", Piece("never", 60)), reshuffle: true, forceReload: false);
        player.Play(List("level", Piece("march", 60)), reshuffle: true, forceReload: false);
        // The meadow starts at 0.2, so its beat after 3.03 falls on 0.2 + 4 × 0.8 = 3.4. The
        // crossfade begins there, and half of it later both pieces stand at 0.5. The 3.03 seconds
        // already played are taken off.
        Play(3.4 + player.crossFadeTime / 2 - 3.03);
        Assert.Equal("march 0.5 meadow 0.5", Heard);
        // The meadow has played since 0.2 and has a beat of 0.8 seconds; the march begins four beats later.
        double beats = (sources.Max(static source => source.Position) - sources.Min(static source => source.Position))
            / (double)Audio.Rate / 0.8;
        Assert.Equal(4, beats, 0.01);

        Play(2);
        Assert.Equal("march 1.0", Heard);
    }

    [Fact]
    public void A_sequence_is_played_once_and_then_the_loop_without_gaps()
    {
        // The odd 0.005 seconds make the pieces end between two frames, where a gap would be
        // easiest to cause.
        var list = List("win", Piece("a", 2.005), Piece("b", 2.005)) with
        {
            sequence = [Piece("fanfare", 3.005, offset: -1), Piece("cheer", 2.005)],
        };
        player.Play(list, reshuffle: false, forceReload: false);
        Play(0.3);

        var order = new List<string>();
        for (int frame = 0; frame < 13 * 60; frame++)
        {
            GameLoop.Step();
            // Asked in each frame: one of the two sources has to be sounding, also while the
            // pieces change.
            Assert.Contains(sources, static source => source is { IsPlaying: true, Position: > 0 });
            // Only a change of name is noted, so the list is the order of the pieces and not one
            // entry per frame.
            if (order.LastOrDefault() != player.CurrentFile!.filename) order.Add(player.CurrentFile.filename);
        }
        Assert.Equal("fanfare cheer a b a b a", string.Join(' ', order));
    }

    [Fact]
    public void A_list_begins_anew_after_another_one()
    {
        var (win, map) = (List("win", Piece("tune", 20), Piece("encore", 20)), List("map", Piece("meadow", 60)));
        player.Play(win, reshuffle: false, forceReload: false);
        // Past the 20 seconds of "tune", so "encore" is on when the list is left. Coming back must
        // begin with "tune" again.
        Play(22);
        player.Play(map, reshuffle: false, forceReload: false);
        Play(3);
        player.Play(win, reshuffle: false, forceReload: false);
        Play(3);
        Assert.Equal("tune 1.0", Heard);
        // After 3 seconds the piece stands between 2 and 3, which shows that it started from its
        // beginning.
        Assert.InRange(sources.First(static source => source.Clip?.Name == "tune").Position / (double)Audio.Rate, 2, 3);
    }

    [Fact]
    public void A_piece_that_waits_for_its_time_never_comes_once_the_list_has_changed()
    {
        player.Play(List("map", Piece("first", 5), Piece("second", 5)), reshuffle: false, forceReload: false);
        Play(5);
        // The player already names the second piece while the first is still sounding: the next
        // one is lined up ahead of its time.
        Assert.Equal("second", player.CurrentFile!.filename);

        player.Play(List("level", Piece("march", 60)), reshuffle: false, forceReload: false);
        Play(0.1);
        Assert.Contains("first", Heard);
        // By now the second piece would have begun; the change of list has to call it off as well.
        Play(2);
        Assert.Equal("march 1.0", Heard);
    }

    [Fact]
    public void Missing_files_are_passed_over_without_haste()
    {
        var lost = new MusicFile[] { new() { filename = "lost" }, new() { filename = "gone" } };
        player.Play(List("map", [.. lost, Piece("found", 60)]), reshuffle: false, forceReload: false);
        // The player does not rush through missing files: after 1 second it is at the second one,
        // and the piece that exists is heard within 2 more.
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
            [new Playlist { listName = "yard", relatedScenes = [Scene.Shop], loop = [new() { filename = "hens" }] }]);
        // Merging goes by name: "snow" and its scene join the yard, "hens" takes the new volume
        // instead of appearing twice, and "ball" becomes a list of its own.
        manager.MergePlaylist(
        [
            new Playlist
            {
                listName = "yard", relatedScenes = [Scene.QuestScreen],
                loop = [new() { filename = "snow", volume = 0.5f }],
            },
            new Playlist { listName = "yard", loop = [new() { filename = "hens", volume = 0.7f }] },
            new Playlist { listName = "ball", relatedScenes = [Scene.Photo], loop = [new() { filename = "waltz" }] },
        ]);

        var yard = manager.GetPlaylist(Scene.QuestScreen, "yard")!;
        Assert.Equal(["hens 0.7", "snow 0.5"], yard.loop.Select(file => $"{file.filename} {file.volume:0.0}"));
        // The very same object for both scenes, so the yard has been extended and not split in
        // two.
        Assert.Same(yard, manager.GetPlaylist(Scene.Shop, "yard"));
        Assert.Equal("ball", manager.GetPlaylist(Scene.Photo, "ball")!.listName);
        ExpectError("No playlist 'ball' has Map among its scenes");
        // The list exists but does not belong to this scene, so the error is reported and the
        // default list steps in.
        Assert.Equal("default", manager.GetPlaylist(Scene.Map, "ball")!.listName);
    }
}
