/*
 * Checks the layout and drawing of labels: line breaks, alignment, automatic size, scripts from
 * the right, links, carets and fonts. Box widths are measured with WidthOf from the text that
 * should just fit, so the expectations don't depend on the numbers of a font. Add makes a label in
 * a rectangle, and LinesOf groups its characters by baseline to show where the lines broke. The
 * drawing tests render through Camera.DrawAll into a bitmap or surface and need a camera node
 * first. Tests of scripts that the system's fonts may lack are skipped there.
 */
using SkiaSharp;

namespace Purlpaws.Tests;

public class LabelTests : EngineTest
{
    [Theory]
    [InlineData("Match three skeins", "Match three", "Match three|skeins")]
    [InlineData("Match three skeins", "Match thre", "Match|three|skeins")]
    [InlineData("Match  three ", "Match", "Match|three")]
    [InlineData("Match\n\nthree", "Match three", "Match||three")]
    [InlineData("Kissen 10\u00a0000", "Kissen 10", "Kissen|10 000")]
    [InlineData("Strickschal", "Strick", "Strick|schal")]
    [InlineData("<size=96>Big</size> small", "Big small", "Big|small")]
    public void Lines_end_where_the_next_word_has_no_room(string text, string widest, string expected)
    {
        // The box is exactly as wide as the given text. "Match thre" is one letter short of "Match
        // three", so the second word moves down whole. "Strickschal" has no place to break and is
        // cut between letters. The size of 96 is twice the plain one, so "small" no longer fits
        // beside "Big".
        var label = Add(text, new Vector2(WidthOf(widest), 500));
        // LinesOf sees only characters that are drawn. Spaces are therefore taken out of the
        // expected text, and an empty line, written as two bars, leaves no trace.
        Assert.Equal(expected.Replace(" ", "").Replace("||", "|"), string.Join('|', LinesOf(label)));
    }

    [Fact]
    public void A_centred_text_leaves_no_word_alone_on_its_last_line()
    {
        // The box has room for everything but "bird". Filling line by line would leave that word
        // alone, so centred text moves two more words down. Aligned to the left, the same label is
        // filled line by line.
        var label = Add("Four in a row make a bird", new Vector2(WidthOf("Four in a row make a"), 500));
        Assert.Equal(["Fourinarow", "makeabird"], LinesOf(label));
        label.Alignment = Anchor.Left;
        Assert.Equal(["Fourinarowmakea", "bird"], LinesOf(label));
    }

    [Theory]
    [InlineData("A Sunday-Best Bow Tie", "A Sunday-Best Bow", "ASunday-Best|BowTie")]
    [InlineData("Tape-Measure", "Measure", "Tape-|Measure")]
    public void A_centred_text_cuts_a_compound_only_if_it_must(string text, string widest, string expected) =>
        Assert.Equal(expected, string.Join('|', LinesOf(Add(text, new Vector2(WidthOf(widest), 500)))));

    [Theory]
    [InlineData("แมว\u200bชอบ นอน\u200bกลาง\u200bของ", "แมวชอบ|นอนกลางของ")]
    [InlineData("แมว ชอบ\u200bนอน\u200bกลาง\u200bของ", "แมวชอบนอน|กลางของ")]
    [InlineData("แมว\u200bมา ๆ นอน\u200bกลาง\u200bของ\u200bเรา", "แมวมาๆนอน|กลางของเรา")]
    public void Centred_lines_of_Thai_end_at_a_pause_that_leaves_none_short(string text, string expected)
    {
        // Without a Thai font the letters would be replaced and their widths would mean nothing.
        Assert.SkipUnless(Label.CanShow("แมว"), "This system has no Thai letters");
        var label = Add(text, new Vector2(WidthOf("แมว ชอบนอนกลาง"), 500));
        Assert.Equal(expected, string.Join('|', LinesOf(label)).Replace("\u200b", ""));
    }

    [Theory]
    [InlineData(0, 1, -200, 100)]
    [InlineData(1, 1, 200, 100)]
    [InlineData(0.5f, 0.5f, 0, 0)]
    [InlineData(1, 0, 200, -100)]
    public void A_text_lies_where_its_alignment_says(float x, float y, float expectedX, float expectedY)
    {
        var label = Add("Knit", new Vector2(400, 200));
        label.Alignment = new Vector2(x, y);

        var characters = label.Characters;
        float left = characters[0].Corners[0].X, right = characters[^1].Corners[3].X;
        float line = label.Style.LineSpacing * label.Size;
        float capitals = Fonts.Own(FontWeight.ExtraBold).CapHeight * label.Size;
        float middle = characters[0].Baseline + capitals / 2;
        // The rectangle spans x -200 to 200 and y -100 to 100 about its node. The point at the
        // fraction x of the text's width must lie at the same fraction of the rectangle: its left
        // end at -200 for 0, its right end at 200 for 1.
        Assert.Equal(expectedX, left + (right - left) * x, 0.1f);
        // The middle of the capitals counts as the middle of the line. Half a line below it is the
        // bottom, and y times the line height leads from there to the aligned point.
        Assert.Equal(expectedY, middle - line / 2 + line * y, 0.1f);
    }

    [Fact]
    public void Without_a_rectangle_a_text_hangs_on_its_place_in_one_line()
    {
        var label = new Node("world")
            .Add(new Label("A long line that nothing makes wrap", TextStyle.Plain) { Alignment = Anchor.Left });
        Assert.Single(LinesOf(label));
        // The node's own place takes the part of the edge, so text aligned to the left begins at x
        // 0.
        Assert.Equal(0, label.Characters[0].Corners[0].X, 0.01f);
    }

    [Fact]
    public void A_fitted_rectangle_takes_its_text_in_one_line_and_follows_it()
    {
        var label = Add("", Vector2.Zero);
        label.Node.Add(new SizeFitter());
        foreach (string text in new[] { "To", "AVATAR 1,250", "Knit three pairs of socks for the cat" })
        {
            label.Text = text;
            // Runs the layout now, as no frame is stepped. A width only slightly too small would
            // wrap the last word, which the single line rules out.
            UILayout.RunNow();
            Assert.Equal(WidthOf(text), label.Node.Rect!.Width, 0.01f);
            Assert.Single(LinesOf(label));
        }
    }

    [Fact]
    public void Automatic_size_shrinks_until_the_text_fits_and_never_grows_beyond_the_set_size()
    {
        var label = Add("Donaudampfschiff", new Vector2(WidthOf("Donaudampf"), 100));
        label.AutoSize = true;
        label.LeastSize = 10;
        // About 10 of the 16 letters fit at the full size of 48, which suggests a size near 30.
        Assert.InRange(label.FittedSize, 20, 40);
        Assert.Single(LinesOf(label));

        label.Text = "Boot";
        Assert.Equal(48, label.FittedSize);

        label.Text = "Donaudampfschiff";
        label.LeastSize = 44;
        // The lower limit wins over fitting, so the text may be too wide here.
        Assert.Equal(44, label.FittedSize);

        label.Size = label.FittedSize;
        label.AutoSize = false;
        Assert.Equal(44, label.FittedSize);
    }

    [Fact]
    public void Prepared_texts_run_from_the_right_and_begin_on_the_first_line()
    {
        // The text is stored so that each next character stands to the left of the one before.
        // Drawn from the right, "cba 21" is seen as "12 abc", and the start of the string belongs
        // on the first line.
        var label = Add("cba 21 fed", new Vector2(WidthOf("cba 21 "), 200));
        (label.RightToLeft, label.Alignment) = (true, Vector2.One);
        Assert.Equal(["cba21", "fed"], LinesOf(label));
        var characters = label.Characters;
        for (int i = 1; i < 5; i++) Assert.True(characters[i].Corners[3].X <= characters[i - 1].Corners[0].X + 0.01f);
    }

    [Fact]
    public void A_name_in_a_text_from_the_right_reads_from_the_left_and_wraps_in_its_order()
    {
        var label = Add("ba \u2066Sir Tom Paws\u2069", new Vector2(WidthOf("ba Sir Tom Pa"), 200));
        (label.RightToLeft, label.Alignment) = (true, Vector2.One);
        var seen = label.Characters.ToArray()
            .OrderByDescending(static sign => sign.Baseline).ThenBy(static sign => sign.Corners[0].X);
        Assert.Equal("SirTomabPaws", string.Concat(seen.Select(sign => label.Text[sign.Index])));
    }

    [Theory]
    [InlineData("ねこ〜％‼ヶゞ", "1")]
    [InlineData("ねこの\u200b毛糸", "4")]
    [InlineData("青いセーター", "1 2")]
    [InlineData("รอบ ๆ ตัว", "6")]
    [InlineData("ไหมพรม\u200bเมล็ดแดง", "7")]
    public void Lines_begin_only_where_readers_of_the_script_expect_it(string text, string places) =>
        Assert.Equal(places, string.Join(' ',
            Enumerable.Range(0, text.Length).Where(index => LineBreaks.IsAllowedBefore(text, index))));

    [Fact]
    public void A_style_can_be_exchanged_without_loss_of_text_size_or_colour()
    {
        var plain = new TextStyle { Size = 60, Color = Color.Black };
        var label = new Node("price").Add(new Label("<#FF0000>12</color> coins", plain) { Size = 50 });
        // The size was set on the label and stays at 50. The colour was not, so it follows the new
        // style.
        label.Style = plain with { Size = 90, Color = Color.White, OutlineWidth = 0.1f };
        Assert.Equal(50, label.Size);
        Assert.Equal(Color.White, label.Color);
        Assert.Equal(["12coins"], LinesOf(label));
    }

    [Fact]
    public void A_link_is_found_under_a_point_that_a_camera_shows()
    {
        var camera = new Node("camera").Add(new Camera { FitsScreen = true });
        // Camera and label both stand away from the origin, so leaving out either one's place in
        // the conversion would miss the link.
        camera.Node.Position = new Vector2(500, 300);
        var label = new Node("text")
            .Add(new Label("Read <link=\"https://purlpaws.example/a?b=1\">our rules</link> first", TextStyle.Plain));
        label.Node.Position = new Vector2(600, 200);

        string? At(int character)
        {
            var found = label.Characters[character];
            // Takes the middle of the character between two opposite corners and leads it from the
            // label to the world and on to the screen, where LinkAt expects it.
            return label.LinkAt(camera.WorldToScreen(label.Node.FromLocal((found.Corners[0] + found.Corners[2]) / 2)),
                camera);
        }
        Assert.Null(At(0));
        // Characters holds no spaces: "Read" takes 0 to 3, the link's eight letters 4 to 11, and
        // "first" begins at 12.
        Assert.Equal("https://purlpaws.example/a?b=1", At(4));
        Assert.Null(At(12));
        Assert.Null(label.LinkAt(Vector2.Zero, camera));
    }

    [Fact]
    public void A_caret_stands_behind_what_was_typed_spaces_too()
    {
        var label = Add("", new Vector2(600, 200));
        // With tags on, "<size=9>" would vanish from the text. Typed text has to show all its 8
        // characters.
        label.ReadsTags = false;
        label.Alignment = Anchor.Left;
        var start = label.CaretAt(0);
        Assert.Equal(0, Vector2.Distance(new Vector2(-300, 0), start), 0.01f);

        label.Text = "I <3 ";
        Assert.Equal(0, Vector2.Distance(start, label.CaretAt(0)), 0.01f);
        Assert.Equal(start.X + WidthOf("I <3"), label.CaretAt(4).X, 0.01f);
        // The dot behind the space makes the space count in the measured width. Taking the dot's
        // own width off again leaves the place behind the space.
        Assert.Equal(start.X + WidthOf("I <3 .") - WidthOf("."), label.CaretAt(5).X, 0.01f);

        label.Text = "<size=9>";
        Assert.Equal(8, label.Characters.Length);
    }

    [Fact]
    public void A_moved_character_is_drawn_there_until_the_text_changes()
    {
        new Node("camera").Add(new Camera { FitsScreen = true });
        var label = new Node("text").Add(new Label("ll", TextStyle.Plain) { Size = 200 });
        var right = label.Characters[1];
        var middle = (right.Corners[0] + right.Corners[2]) / 2;
        var moved = middle + new Vector2(300, 400);
        Assert.True(IsInked(label, middle));

        // The ref is needed to change the label's own character and not a copy of it.
        ref var character = ref label.Characters[1];
        foreach (ref var corner in character.Corners) corner += new Vector2(300, 400);
        // A new colour makes the label draw anew but must not undo the moved corners. Only a new
        // text lays the characters out again.
        label.Color = Color.Parse("FFFF00");
        Assert.False(IsInked(label, middle));
        Assert.True(IsInked(label, moved));

        label.Text = "lll";
        Assert.False(IsInked(label, moved));
    }

    [Fact]
    public void What_no_font_shows_gets_a_stand_in_and_one_line_in_the_log()
    {
        // Codes that are not in use.
        Assert.Equal(WidthOf("a·b"), WidthOf("a\u0378b"));
        Assert.Equal(WidthOf("·"), WidthOf("\u0379"));
        Assert.Equal(WidthOf("a·b"), WidthOf("a\u0378b"));
        // Two unknown codes were measured, one of them twice, and a single line covers them all.
        Assert.Single(Log, entry => entry.Text.Contains("No font"));
    }

    [Fact]
    public void Invisible_signs_take_no_room() =>
        Assert.Equal(WidthOf("ab"), WidthOf("\u200fa\u200b\ufe0fb\r"));

    [Fact]
    public void Drawing_an_unchanged_text_allocates_nothing()
    {
        new Node("camera").Add(new Camera { FitsScreen = true });
        new Node("text").Add(new Label("<size=+20>12</size> moves",
            TextStyle.Plain with { Thickening = 0.03f, OutlineWidth = 0.05f }));
        using var surface = SKSurface.Create(new SKImageInfo(270, 480));
        // The first draws may fill caches, so they are not counted.
        for (int i = 0; i < 3; i++) Camera.DrawAll(surface.Canvas, new SKRect(0, 0, 270, 480));

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) Camera.DrawAll(surface.Canvas, new SKRect(0, 0, 270, 480));
        // 1000 bytes over 100 draws are 10 a draw, less than the smallest object takes. One object
        // a draw would already fail.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1000);
    }

    [Fact]
    public void Letters_are_kept_in_few_sizes()
    {
        new Node("camera").Add(new Camera { FitsScreen = true });
        var label = new Node("text").Add(new Label("12", TextStyle.Plain));
        using var surface = SKSurface.Create(new SKImageInfo(270, 480));
        for (int i = 0; i < 1000; i++)
        {
            // Runs through 1000 sizes from 20 to 119.9. If each got its own entry in Skia's cache,
            // the count would pass 500, so near sizes have to share one.
            label.Style = TextStyle.Plain with { Size = 20 + i / 10f };
            Camera.DrawAll(surface.Canvas, new SKRect(0, 0, 270, 480));
        }
        Assert.InRange(SKGraphics.GetFontCacheCountUsed(), 1, 500);
    }

    [Theory]
    [InlineData("審", 15)]
    [InlineData("審", 60)]
    [InlineData("i", 15)]
    public void A_letter_in_an_outline_is_not_thickened_where_its_gaps_would_close(string letter, int size)
    {
        Assert.SkipUnless(Label.CanShow(letter), "This system has no kanji");
        new Node("camera").Add(new Camera { FitsScreen = true });
        // The same light with and without thickening means that it was left out for these letters
        // and sizes.
        Assert.Equal(LightOf(letter, size, thickening: 0), LightOf(letter, size, thickening: 0.04f), 0.01f);
    }

    [Theory]
    [InlineData("食べる。")]
    [InlineData("لـ،")]
    public void A_word_and_its_signs_have_one_font(string text)
    {
        Assert.SkipUnless(Label.CanShow(text), "This system has no such letters");
        // Letters and punctuation must come from the same font, even where another font could show
        // the punctuation alone.
        Assert.Single(text.Select(static sign => Fonts.For(sign, FontWeight.ExtraBold)).Distinct());
    }

    [Fact]
    public void A_mark_stands_on_its_letter_in_prepared_Arabic()
    {
        var typeface = SKFontManager.Default.MatchFamily("DejaVu Sans");
        Assert.SkipUnless(typeface?.FamilyName == "DejaVu Sans", "This system lacks the font");
        var shaped = new ShapedText();
        const string text = "\ufead\u064f";
        // This first pass uses the engine's own choice of font. The second adds to the same
        // ShapedText, so the first letter shaped with DejaVu Sans is found at the index own.
        shaped.Shape(text, hasTags: false, FontWeight.ExtraBold, size: 1, isPrepared: true);
        int own = shaped.Letters.Length;

        new FontFace(typeface).Shape(text, 0, text.Length, isBackward: false, isPrepared: true, shaped);
        var letter = shaped.Letters[own];
        // The mark must join its letter as a second glyph, and each glyph must start in the left
        // half of the letter's width, not behind it.
        Assert.Equal(2, letter.GlyphCount);
        foreach (var place in shaped.OffsetsOf(letter)) Assert.InRange(place.X, 0, letter.Advance / 2);
    }

    static Label Add(string text, Vector2 size)
    {
        var node = new Node("text");
        node.Add(new UIRect { Size = size });
        return node.Add(new Label(text, TextStyle.Plain));
    }

    /// <summary>
    /// Without a rectangle nothing wraps, so this is the width of the text in one line at the plain
    /// size.
    /// </summary>
    static float WidthOf(string text) => new Node("measured").Add(new Label(text, TextStyle.Plain)).PreferredSize.X;

    /// <summary>The text of each line, without spaces.</summary>
    static List<string> LinesOf(Label label)
    {
        var lines = new List<string>();
        // NaN differs from every number, so the first character opens a line too.
        float baseline = float.NaN;
        // Index counts the text without its tags, so they have to go before the letters are looked
        // up.
        string words = System.Text.RegularExpressions.Regex.Replace(label.Text, "<[^>]*>", "");
        foreach (var character in label.Characters)
        {
            if (character.Baseline != baseline) lines.Add("");
            baseline = character.Baseline;
            lines[^1] += words[character.Index];
        }
        return lines;
    }

    /// <summary>How much of its square a white letter with a black outline fills.</summary>
    static float LightOf(string letter, int size, float thickening)
    {
        var node = new Node("letter");
        node.Add(new Label(letter, TextStyle.Plain with { Size = size, Thickening = thickening, OutlineWidth = 0.1f }));
        using var bitmap = new SKBitmap((int)Screen.Width, (int)Screen.Height);
        using var canvas = new SKCanvas(bitmap);
        Camera.DrawAll(canvas, new SKRect(0, 0, bitmap.Width, bitmap.Height));
        // Removed at once, or this letter would still be in the picture when the next one is
        // measured.
        node.DestroyNow();
        // Only the white parts have green in them. Divided by the square of the size, 225 full
        // pixels at size 15 give 1.
        return bitmap.Pixels.Sum(static pixel => pixel.Green / 255f) / (size * size);
    }

    static bool IsInked(Label label, Vector2 world)
    {
        using var bitmap = new SKBitmap((int)Screen.Width, (int)Screen.Height);
        using var canvas = new SKCanvas(bitmap);
        Camera.DrawAll(canvas, new SKRect(0, 0, bitmap.Width, bitmap.Height));
        // The world has its origin in the middle and y upwards, the bitmap in the upper left
        // corner and y downwards.
        var (x, y) = ((int)(bitmap.Width / 2 + world.X), (int)(bitmap.Height / 2 - world.Y));
        // The colour must match exactly, so a soft edge doesn't count as ink, and callers should
        // ask for a point well inside a stroke.
        return bitmap.GetPixel(x, y) == label.Color.ToBytes();
    }
}
