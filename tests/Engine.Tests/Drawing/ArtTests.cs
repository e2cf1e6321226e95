/*
 * Checks how SVG files become sprites: palettes, borders, refused or broken files, the cache of
 * finished pixels, sharpness, work on other threads, and the freeing and moving of pixels. Each
 * test has its own temporary folder, to which the constructor points the static Art.Folder. Most
 * tests write a file, show it with Display in the middle of the view, and read colours with At,
 * whose coordinates start from that middle. Dispose has to undo the static settings and wait for
 * running threads before it deletes the folder.
 */
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Purlpaws.Tests;

public class ArtTests : DrawingTest
{
    readonly string folder = Directory.CreateTempSubdirectory("art").FullName;
    readonly string artBefore = Art.Folder;

    public ArtTests()
    {
        Art.Folder = folder;
        // The ball is drawn in the two colours of "red", in the same order but with other upper
        // and lower case, so colours must be matched regardless of case.
        Write("palettes.json", """{ "red": ["#ff8080", "#FF0000"], "blue": ["#ff0000", "#0000ff"] }""");
        Write("board/ball.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40">
              <rect width="20" height="40" fill="#FF8080"/><rect x="20" width="20" height="40" fill="#ff0000"/>
            </svg>
            """);
    }

    public override void Dispose()
    {
        Art.UsesThreads = Art.IsHidden = false;
        // Waits for the threads that still make art: they would put it into the folder of the next test.
        Art.SharpenNow(Art.Loaded, 0);
        Art.Folder = artBefore;
        Art.CacheFolder = null;
        Directory.Delete(folder, true);
        base.Dispose();
    }

    [Fact]
    public void A_palette_exchanges_all_colours_at_once()
    {
        Display("board/ball");
        Assert.Equal(("ff8080", "ff0000"), (At(-10, 0), At(10, 0)));

        Display("board/ball@blue");
        // The left half is #ff8080, which becomes #ff0000. Were the colours exchanged one after
        // the other, the second exchange would turn that into #0000ff as well, and both halves
        // would be blue.
        Assert.Equal(("ff0000", "0000ff"), (At(-10, 0), At(10, 0)));
        Assert.Empty(Log);
    }

    [Theory]
    [InlineData("12", 12, 12, 12, 12)]
    [InlineData("1 2 3 4", 1, 2, 3, 4)]
    public void Art_says_which_frame_is_not_stretched(string border, float left, float right, float top, float bottom)
    {
        Write("panel.svg", $"<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 40 40' data-border='{border}'/>");
        // One number holds for all four sides; four are read as left, right, top, bottom.
        Assert.Equal(new Edges(left, right, top, bottom), Art.Get("panel").Border);
    }

    [Theory]
    [InlineData("board/missing", "There is no art 'board/missing'")]
    [InlineData("broken", "The art 'broken'")]
    [InlineData("cut", "The art 'cut'")]
    public void Missing_and_broken_art_is_named_once_and_stands_out(string name, string message)
    {
        Write("broken.svg", "this is no picture");
        Write("cut.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40"><rect width="20" """);

        Display(name);
        // Shown twice, yet Assert.Single below allows only one message, so a failure has to be
        // remembered by name.
        Display(name);

        Assert.StartsWith(message, Assert.Single(Log).Text);
        // The background is black, so any other colour proves that something visible takes the
        // place of the art.
        Assert.NotEqual("000000", At(0, 5));
    }

    /// <summary>
    /// The pieces are small but costly. In the third, each group uses the next one twice, so 40
    /// levels would unfold into 2^40 copies. In the fifth, a line about 56.6 long is cut into
    /// lengths of 0.0001, some 566,000 dashes and gaps.
    /// </summary>
    [Theory]
    [InlineData("<g>", 10_000, "</g>", "nested too deeply")]
    [InlineData("<g id='a'><use href='#a'/></g>", 1, "", "in itself")]
    [InlineData("<g id='{0}'><use href='#{1}'/><use href='#{1}'/></g>", 40, "", "too many pieces")]
    [InlineData("<mask id='{0}'/><rect width='40' height='40' mask='url(#{0})'/>", 100, "", "too many pieces")]
    [InlineData("<path stroke='red' stroke-dasharray='.0001' d='M0 0L40 40'/>", 1, "", "too many dashes")]
    [InlineData("<style>@import 'http://127.0.0.1/a.css';</style>", 1, "", "<style>")]
    public void Art_that_would_end_or_hold_up_the_game_is_refused(string piece, int times, string end, string reason)
    {
        // {0} becomes the piece's own name and {1} that of the next one, n0 to n1 and so on, which
        // links the pieces into a chain. The closing tags are repeated as often, so that deep
        // nesting is still well-formed XML.
        var pieces = Enumerable.Range(0, times).Select(i => piece.Replace("{0}", $"n{i}").Replace("{1}", $"n{i + 1}"));
        Write("guest.svg", $"""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40">
              {string.Concat(pieces)}{string.Concat(Enumerable.Repeat(end, times))}
            </svg>
            """);
        Display("guest");
        Assert.Contains(reason, Assert.Single(Log).Text);
    }

    [Theory]
    [InlineData("<use href='{0}/secret.svg#all'/>")]
    [InlineData("<image width='40' height='40' href='{0}/secret.svg'/>")]
    public void Art_shows_nothing_of_other_files(string piece)
    {
        Write("secret.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40">
              <rect id="all" width="40" height="40" fill="#ff0000"/>
            </svg>
            """);
        Write("guest.svg", $"""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40">
              {piece.Replace("{0}", new Uri(folder).AbsoluteUri)}
            </svg>
            """);
        Display("guest");
        // The other file is red all over, so red here would mean that its content was drawn
        // through the reference.
        Assert.NotEqual("ff0000", At(10, 0));
    }

    [Fact]
    public void A_name_doesn_t_lead_out_of_the_art()
    {
        // Write still uses the outer folder, so the secret file lies one level above the folder
        // that art may come from.
        Art.Folder = Path.Combine(folder, "board");
        Write("secret.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 7 7"/>""");
        // Path.Combine drops its first part when the second is absolute, so a full path needs
        // refusing as much as "../". The size of 7 belongs to the secret file alone and would give
        // it away.
        Assert.All(["../secret", Path.Combine(folder, "secret")],
            static name => Assert.NotEqual(new Vector2(7), Art.Get(name).Size));
        Assert.Equal(2, Log.Count);
    }

    [Fact]
    public void Finished_pixels_are_kept_and_remade_when_damaged_or_outdated()
    {
        Paint("#ff0000");
        Art.CacheFolder = Path.Combine(folder, "cache");
        Display("patch");

        // What lies in the cache is what is shown at the next start.
        byte[] whole = Plain(SKColors.Lime, 19, 19).ToPng();
        // The kept pixels become green while the SVG stays red, so the colour shown tells which of
        // the two was used.
        ReplaceKept(whole);
        Restart();
        Display("patch");
        Assert.Equal("00ff00", At(10, 0));

        // Half a PNG can't be trusted to show anything, so the art has to be drawn again from the
        // red SVG.
        ReplaceKept(whole[..(whole.Length / 2)]);
        Restart();
        Display("patch");
        Assert.Equal("ff0000", At(10, 0));

        // Only the source changes here. Blue appears only if kept pixels are recognised as
        // belonging to the earlier content.
        Paint("#0000ff");
        Restart();
        Display("patch");
        Assert.Equal("0000ff", At(10, 0));

        void Paint(string color) => Write("patch.svg", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 40 40'>"
            + $"<rect width='40' height='40' fill='{color}'/></svg>");
    }

    [Fact]
    public void Art_is_kept_though_its_file_is_held_for_a_moment()
    {
        Art.CacheFolder = Path.Combine(folder, "cache");
        Display("board/ball");
        string[] kept = Directory.GetFiles(Art.CacheFolder);
        foreach (string file in kept) File.Delete(file);

        Restart();
        // ToList puts the obstacles in place now, before the art is drawn again; Select alone
        // would wait until somebody reads it.
        var held = kept.Select(Obstacle.At).ToList();
        Display("board/ball");
        held.ForEach(static obstacle => obstacle.Dispose());

        // Although the former places were taken while drawing, a kept file has to be there in the
        // end, and without a message.
        Assert.NotEmpty(Directory.GetFiles(Art.CacheFolder!));
        Assert.Empty(Log);
    }

    [Fact]
    public void Kept_pixels_never_take_the_room_that_the_next_start_needs()
    {
        ((SteppedDevice)Device.Services).FreeMegabytes = 60;
        Art.CacheFolder = Path.Combine(folder, "cache");
        Display("board/ball");
        // With 60 megabytes free, not even the folder may be made. With 1000 free, the same art is
        // kept.
        Assert.False(Directory.Exists(Art.CacheFolder));

        ((SteppedDevice)Device.Services).FreeMegabytes = 1000;
        // Without this the ball would still be loaded, and nothing would be drawn that could be
        // kept.
        Restart();
        Display("board/ball");
        Assert.NotEmpty(Directory.GetFiles(Art.CacheFolder!));
    }

    [Fact]
    public void Art_is_made_sharper_when_the_window_grows()
    {
        var sprite = Art.Get("board/ball");
        Assert.Equal(new Vector2(40, 40), sprite.Size);
        float before = sprite.Part.Width;

        // The sprite fetched above is sharpened in place: its Part, measured in pixels, grows,
        // while its Size in units stays 40 by 40, so nobody has to fetch it again.
        Screen.SetWindow(1440, 2560);

        float after = sprite.Part.Width;
        Assert.True(after > before * 1.9f);
        Assert.Equal(new Vector2(40, 40), sprite.Size);

        // Drawn at 2.5 pixels a unit.
        Display("board/ball");
        Nodes.Named("Art")!.LocalScale = new Vector2(2.5f);
        Draw();
        Assert.True(sprite.Part.Width > after * 1.9f);
    }

    [Fact]
    public void A_pattern_is_made_as_sharp_as_the_cloth_is_large()
    {
        var tile = Art.Get("board/ball");
        float before = tile.Part.Width;
        var cloth = Show(SKColors.White);
        cloth.Material = new Material("pattern");
        // The tile is no sprite of a renderer here but only a texture of the material, so its
        // sharpness has to follow from the scale of the cloth that uses it.
        cloth.Material.SetTexture("_PatternTex", tile);
        cloth.Node.LocalScale = new Vector2(4);
        Draw();
        Assert.True(tile.Part.Width > before * 1.9f);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(0.2f)]
    [InlineData(0.08f)]
    public void Small_versions_show_the_whole_picture_and_no_neighbours(float scale)
    {
        Write("large.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 160 160">
              <rect width="80" height="160" fill="#00ff00"/><rect x="80" width="80" height="160" fill="#0000ff"/>
            </svg>
            """);
        // Loaded first, so that there is other art whose pixels could show at the edges of the
        // large picture.
        Display("board/ball");
        Display("large");
        Nodes.Named("Art")!.LocalScale = new Vector2(scale);
        Draw();

        // Half the picture's width on the screen. At a scale of 0.08 this is 6.4: the colours are
        // read at 4.4 from the middle, 2 inside the corners, and black is expected at 8.4, 2
        // outside.
        float edge = 80 * scale;
        Assert.Equal(("00ff00", "0000ff"), (At(2 - edge, 2 - edge), At(edge - 2, edge - 2)));
        Assert.Equal(("000000", "000000"), (At(-edge - 2, 0), At(edge + 2, 0)));
    }

    [Fact]
    public void Nothing_shines_through_where_pictures_join()
    {
        Write("cloth.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 80 80">
              <rect width="80" height="80" fill="#ff0000"/>
            </svg>
            """);
        foreach (int side in (int[])[-1, 1])
        {
            new Node("Cloth") { LocalPosition = new Vector2(side * 40, 0) }
                .Add(new SpriteRenderer { Sprite = Art.Get("cloth") });
        }
        // They join in the middle of a pixel, at which rounding errors decide.
        for (float zoom = 0.2f; zoom < 2; zoom += 0.01f)
        {
            // Size is half the visible height, so this shows one unit as zoom pixels. Moving the
            // camera by 0.5 / zoom units then shifts the picture by exactly half a pixel, whatever
            // the zoom.
            Camera.Size = Height / 2 / zoom;
            Camera.Node.Position = new Vector2(-0.5f / zoom, 0);
            Draw();
            // Where the two edges cover a pixel only in part, the black behind them would darken
            // the red.
            Assert.Equal(("ff0000", "ff0000", "ff0000"), (At(-1, 0), At(0, 0), At(1, 0)));
        }
    }

    [Fact]
    public void Known_lists_are_made_ready_on_other_threads()
    {
        GameLoop.Start();
        Art.UsesThreads = true;
        Assert.All(Enumerable.Range(0, 20), i =>
            Write($"many/{i}.svg", File.ReadAllText(Path.Combine(folder, "board/ball.svg"))));

        var loading = Art.Preload(Enumerable.Range(0, 20).Select(i => $"many/{i}"));
        // The threads need real time and the loop needs steps to take in their results, so both
        // alternate. The limit of 4000 rounds, at least 20 seconds, makes a stuck load fail the
        // test instead of hanging it.
        for (int i = 0; i < 4000 && !loading.IsCompleted; i++)
        {
            Thread.Sleep(5);
            GameLoop.Step();
        }

        Assert.True(loading.IsCompletedSuccessfully);
        Display("many/7");
        Assert.Equal("ff0000", At(10, 0));
    }

    [Fact]
    public void No_frame_waits_for_composed_art()
    {
        GameLoop.Start();
        Art.UsesThreads = true;
        using var mayDraw = new ManualResetEventSlim();
        // The source is held back until mayDraw is set, so the first Draw surely comes before the
        // art is ready. If Draw did wait, the ten seconds would run out and the red would fail the
        // check, not block the test for good.
        var slow = Art.Compose("slow", new(40), new(0.5f), () =>
        {
            mayDraw.Wait(TimeSpan.FromSeconds(10));
            return File.ReadAllText(Path.Combine(folder, "board/ball.svg"));
        });
        new Node("Art").Add(new SpriteRenderer { Sprite = slow });
        Draw();
        Assert.NotEqual("ff0000", At(10, 0));

        mayDraw.Set();
        for (int i = 0; i < 4000 && At(10, 0) != "ff0000"; i++)
        {
            Thread.Sleep(5);
            GameLoop.Step();
            Draw();
        }
        Assert.Equal("ff0000", At(10, 0));
    }

    [Fact]
    public void While_all_is_hidden_no_frame_waits_for_art()
    {
        GameLoop.Start();
        Art.UsesThreads = Art.IsHidden = true;
        Display("board/ball");
        // Threads are on and everything is hidden, so this frame has to come without the ball,
        // which is shown only after the loop below has waited for it.
        Assert.NotEqual("ff0000", At(10, 0));

        for (int i = 0; i < 4000 && Art.IsAwaited; i++)
        {
            Thread.Sleep(5);
            GameLoop.Step();
        }
        Draw();
        Assert.Equal("ff0000", At(10, 0));
    }

    [Fact]
    public void A_stepped_game_doesn_t_wait_for_what_an_earlier_one_has_sent_for()
    {
        GameLoop.Start();
        Art.UsesThreads = true;
        Art.Preload(["board/ball"]).Forget();
        // Nobody is left to hear that the pixels are there.
        GameLoop.Reset();
        // Reset has to forget the pixels still under way, since no step of the earlier game will
        // take them in.
        Assert.False(Art.IsAwaited);
    }

    [Fact]
    public void Art_that_was_drawn_ahead_is_found_in_the_cache()
    {
        GameLoop.Start();
        (Art.UsesThreads, Art.CacheFolder) = (true, Path.Combine(folder, "cache"));
        Write("ribbon.svg", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 90 10'><circle r='5'/></svg>");
        var ribbon = Art.Get("ribbon");
        var drawing = Art.DrawAhead([ribbon], 2);
        // The loop isn't stepped here, so drawing ahead has to finish on its own thread without
        // help from a frame.
        Assert.True(SpinWait.SpinUntil(() => drawing.IsCompleted, TimeSpan.FromSeconds(20)));
        Assert.Single(Directory.GetFiles(Art.CacheFolder!));

        Art.SharpenNow([ribbon], 2);
        // The same art at the same scale has to match the file already kept; a second file would
        // mean that it was drawn again under another name.
        Assert.Single(Directory.GetFiles(Art.CacheFolder!));
    }

    [Fact]
    public async Task Large_art_is_let_go_when_nobody_shows_it_any_more()
    {
        foreach (string name in new[] { "seen", "gone" })
            Write(name + ".svg", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 1400 1400'>"
                + "<rect width='1400' height='1400' fill='#ff0000'/></svg>");
        var gone = ShowOnce("gone");
        // Display destroys the node that showed "gone", so no renderer refers to that sprite any
        // longer.
        Display("seen");

        var freeing = Assets.FreeUnused();
        GameLoop.Step(2);
        await freeing;
        GC.Collect();

        // Only a collected sprite leaves the weak reference empty. The one still shown must
        // survive, and Art must go on handing out that same object.
        Assert.False(gone.TryGetTarget(out _));
        Assert.Same(Nodes.Named("Art")!.Get<SpriteRenderer>()!.Sprite, Art.Get("seen"));

        // Apart, so that the test itself doesn't hold on to it.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference<Sprite> ShowOnce(string name)
        {
            Display(name);
            return new WeakReference<Sprite>(Art.Get(name));
        }
    }

    [Fact]
    public void Small_art_moves_together_when_what_lay_around_it_is_gone()
    {
        const int someSheets = 30;
        for (int i = 0; i < someSheets; i++)
            Write($"many/{i}.svg", """
                <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 560 560">
                  <rect width="280" height="560" fill="#00ff00"/><rect x="280" width="280" height="560" fill="#0000ff"/>
                </svg>
                """);
        // Display replaces the node each time, so after this only the last picture is still shown.
        ShowOnce();
        // One or two of each sheet are still in use.
        string[] kept = [.. Enumerable.Range(0, someSheets / 5).Select(static i => $"many/{i * 5}")];
        // Every fifth picture is kept, six in all. The array of sprites keeps them in use while
        // the others are freed, and the places are noted to be compared after tidying.
        var (sprites, before) = (Array.ConvertAll(kept, Art.Get), Array.ConvertAll(kept, PlaceOf));

        Art.FreeUnused();
        GameLoop.Step(2);
        GC.Collect();
        // Each time one sheet less.
        for (int i = 0; i < 5; i++) Art.Tidy();

        // It is enough that one picture has changed its sheet or its place in it. The loop below
        // then checks that the moved pixels are still right, at two sizes.
        Assert.NotEqual(before, Array.ConvertAll(kept, PlaceOf));
        foreach (var sprite in sprites)
        {
            Display(sprite.Name);
            AssertShown(0.3f);
            AssertShown(0.1f);
        }

        static (SKImage, SKRect) PlaceOf(string name) => (Art.Get(name).Image, Art.Get(name).Part);

        void AssertShown(float scale)
        {
            Nodes.Named("Art")!.LocalScale = new Vector2(scale);
            Draw();
            // Half the width of 560 units: 84 pixels at a scale of 0.3 and 28 at 0.1. Black just
            // beyond the edge shows that no neighbour came along.
            float edge = 280 * scale;
            Assert.Equal(("00ff00", "0000ff"), (At(2 - edge, 2 - edge), At(edge - 2, edge - 2)));
            Assert.Equal("000000", At(edge + 2, 0));
        }

        // Apart, so that the test itself doesn't hold on to them.
        [MethodImpl(MethodImplOptions.NoInlining)]
        void ShowOnce()
        {
            for (int i = 0; i < someSheets; i++) Display($"many/{i}");
        }
    }

    /// <summary>
    /// Overwrites all files of the cache, so a test needs no knowledge of their names but may have
    /// only its own art in there.
    /// </summary>
    static void ReplaceKept(byte[] content)
    {
        foreach (string file in Directory.GetFiles(Art.CacheFolder!)) File.WriteAllBytes(file, content);
    }

    /// <summary>
    /// Setting the folder, even to the same one, makes Art forget what it has loaded, as after a
    /// new start. The files in the cache stay.
    /// </summary>
    void Restart() => Art.Folder = folder;

    void Display(string name)
    {
        // Removed at once, because the next Draw would otherwise still show the earlier art, and
        // Nodes.Named("Art") has to find the new node.
        Nodes.Named("Art")?.DestroyNow();
        new Node("Art").Add(new SpriteRenderer { Sprite = Art.Get(name) });
        Draw();
    }

    void Write(string name, string content)
    {
        string path = Path.Combine(folder, name);
        // Names may contain folders, such as many/7.svg, and WriteAllText doesn't create them.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, content);
    }
}
