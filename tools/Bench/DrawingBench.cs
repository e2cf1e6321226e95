/*
 * Draws one moving board in two ways, through Camera.DrawAll and through direct SkiaSharp calls on
 * the same surface, and reports how many times dearer the engine is. It then measures the engine's
 * work without pixels, the bytes of a frame, the steps without drawing and the weight of many idle
 * objects. Run builds the board once, and Move changes it before each busy picture. DrawByEngine
 * finds the nodes through the camera, while DrawByHand reads them from the static lists that
 * BuildBoard fills. Those lists are only added to, so Run counts on being called once in a
 * process.
 */
using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>A board in full motion, drawn by the engine and drawn by hand.</summary>
static class DrawingBench
{
    const int Width = 1080, Height = 1920;
    const int Columns = 9, Particles = 200, Texts = 12;

    static readonly string[] chips = ["red", "green", "blue", "yellow", "purple"];
    static readonly SKSurface surface = SKSurface.Create(new SKImageInfo(Width, Height));
    static readonly SKRect playArea = new(0, 0, Width, Height);

    static readonly List<SpriteRenderer> sprites = new();
    static readonly List<Label> labels = new();

    public static void Run()
    {
        GameLoop.Reset();
        Screen.SetWindow(Width, Height);
        new Node("Camera").Add(new Camera { FitsScreen = true });
        BuildBoard();

        // Move is called on both sides, so its cost is in both figures and each side draws a board
        // that has just changed.
        var (ours, bare) = Timer.Milliseconds(100, () => { Move(); DrawByEngine(); }, () => { Move(); DrawByHand(); });
        Console.WriteLine($"     engine {ours:0.00} ms, by hand {bare:0.00} ms");
        Timer.Report("cost of the engine's drawing", ours / bare, "times drawing by hand", 1.25);

        // This canvas takes the calls and draws nothing, so what remains is the time the engine
        // needs to go through the nodes and issue its calls.
        using var nothing = new SKNoDrawCanvas(Width, Height);
        Timer.Report("the engine's own part of it",
            Timer.Milliseconds(1000, () => { Move(); Camera.DrawAll(nothing, playArea); }), "ms", 0.5);

        // The first step with drawing stays outside the count, so what it makes only once is not
        // held against a limit of 0 bytes.
        GameLoop.Step(DrawByEngine);
        Timer.Report("idle frame", Timer.Bytes(100, () => GameLoop.Step(DrawByEngine)), "bytes", 0);
        Timer.Report("busy frame", Timer.Bytes(100, () => { Move(); GameLoop.Step(DrawByEngine); }), "bytes", 4096);
        // Turns milliseconds a step into steps a second, so here more is better: the 5,000 asked
        // for mean at most 0.2 ms a step.
        Timer.Report("steps without drawing", 1000 / Timer.Milliseconds(5000, () => { Move(); GameLoop.Step(); }),
            "a second", 5000, atLeast: true);

        // Has to be measured before the idle nodes exist, as it is subtracted from the time with
        // them.
        double before = Timer.Milliseconds(200, () => GameLoop.Step(DrawByEngine));
        var far = Art.Get("board/chips/red");
        // They stand from x = 5000 to 14,999, while the chips end at 660. As they are not put into
        // the sprites list, Move leaves them alone.
        for (int i = 0; i < 10_000; i++)
            new Node("Idle") { Position = new Vector2(5000 + i, 0) }.Add(new SpriteRenderer { Sprite = far });
        Timer.Report("10,000 idle objects", Timer.Milliseconds(200, () => GameLoop.Step(DrawByEngine)) - before,
            "ms a frame", 1);
        // Nothing is subtracted here: the limit is for the whole pass over board and idle objects,
        // without pixels.
        Timer.Report("the same while the board is busy",
            Timer.Milliseconds(1000, () => { Move(); Camera.DrawAll(nothing, playArea); }), "ms a frame", 3);
        GameLoop.Reset();
    }

    static void BuildBoard()
    {
        var board = new Node("Board");
        for (int i = 0; i < Columns * Columns; i++)
        {
            // Whole-number division centres the grid: column and row run from -4 to 4, so chip 0
            // lies at (-660, -660) and chip 40 at (0, 0).
            var place = new Vector2(i % Columns - Columns / 2, i / Columns - Columns / 2) * 165;
            // The colours come in the order 0, 2, 4, 1, 3, so neighbours in a row differ. The 5
            // has to match the number of chips.
            sprites.Add(new Node("Chip", board) { LocalPosition = place }
                .Add(new SpriteRenderer { Sprite = Art.Get($"board/chips/{chips[i * 7 % 5]}") }));
        }
        for (int i = 0; i < Particles; i++)
        {
            // Scattered without chance, so that every run draws the same picture: spark 0 lies at
            // (-700, -1300), spark 38 at (-694, -442).
            var place = new Vector2(i * 37 % 1400 - 700, i * 91 % 2600 - 1300);
            // Green takes the values 0, 0.25, 0.5 and 0.75, which gives four tints, none of them
            // white, so each spark needs a colour filter.
            var spark =
                new SpriteRenderer { Sprite = Art.Get("board/fx/star"), Color = new Color(1, i % 4 / 4f, 0.5f, 0.8f) };
            sprites.Add(new Node("Spark", board) { LocalPosition = place, LocalScale = new Vector2(0.3f) }.Add(spark));
        }
        for (int i = 0; i < Texts; i++)
            labels.Add(new Node("Text", board) { LocalPosition = new Vector2(0, 1200 - i * 60) }
                .Add(new Label { Text = "Moves 24" }));
    }

    /// <summary>
    /// Turns each sprite by a degree and shifts it by half a unit, even ones to the right and odd
    /// ones to the left. The shifts add up: after 100 calls a sprite is 50 units from where it was.
    /// </summary>
    static void Move()
    {
        for (int i = 0; i < sprites.Count; i++)
        {
            var node = sprites[i].Node;
            node.LocalRotation += 1;
            node.LocalPosition += new Vector2((i & 1) == 0 ? 0.5f : -0.5f, 0);
        }
        // On a busy board something comes or goes in every frame, and the drawing order is made anew.
        sprites[0].Node.MoveLast();
    }

    static void DrawByEngine() => Camera.DrawAll(surface.Canvas, playArea);

    static readonly SKPaint paint = new() { IsAntialias = true };
    static readonly SKPaint ink = new() { IsAntialias = true, Color = SKColors.White };
    static readonly SKFont font = new(SKTypeface.FromFile(
        Path.Combine(AppContext.BaseDirectory, "fonts", "OpenSans-ExtraBold.ttf")), 48)
    { Subpixel = true };
    /// <summary>
    /// Laid out once and drawn for every label, so it has to say the same as the labels in
    /// BuildBoard. Static fields are set from top to bottom, so font must stay above it.
    /// </summary>
    static readonly SKTextBlob text = SKTextBlob.Create("Moves 24", font)!;
    static readonly Dictionary<Color, SKColorFilter> tints = new();

    /// <summary>Draws the board with as few calls as it takes, for comparison.</summary>
    static void DrawByHand()
    {
        var canvas = surface.Canvas;
        const float scale = Width / Screen.Width;
        canvas.ResetMatrix();
        canvas.Clear(SKColors.Black);
        foreach (var sprite in sprites)
        {
            // Only local values are read, which gives the engine's picture as long as the parent
            // node itself is neither moved, turned nor scaled.
            var node = sprite.Node;
            var (sin, cos) = MathF.SinCos(node.LocalRotation * MathF.PI / 180);
            float size = node.LocalScale.X * scale;
            var at = node.LocalPosition;
            // The engine's y grows upwards and the canvas's downwards, hence the minus before at.Y
            // and the signs of the sines: at 90 degrees the right side of an image points to the
            // top.
            canvas.SetMatrix(new SKMatrix(cos * size, sin * size, Width / 2 + at.X * scale,
                -sin * size, cos * size, Height / 2 - at.Y * scale, 0, 0, 1));
            // Opacity goes through the paint and the other three channels through the filter,
            // which Tint makes opaque; otherwise alpha would be applied twice.
            paint.ColorF = new SKColorF(1, 1, 1, sprite.Color.A);
            paint.ColorFilter = sprite.Color == Color.White ? null : Tint(sprite.Color);
            var half = sprite.Sprite!.Size / 2;
            var sampling = size < 0.3f ? new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest)
                : new SKSamplingOptions(SKFilterMode.Linear);
            canvas.DrawImage(sprite.Sprite.Image, sprite.Sprite.Part,
                new SKRect(-half.X, -half.Y, half.X, half.Y), sampling, paint);
        }
        foreach (var label in labels)
        {
            // The x of a label is left out, as BuildBoard puts them all at 0; half the text's
            // width is taken off below to centre it.
            canvas.SetMatrix(new SKMatrix(scale, 0, Width / 2,
                0, scale, Height / 2 - label.Node.LocalPosition.Y * scale, 0, 0, 1));
            canvas.DrawText(text, -text.Bounds.Width / 2, 18, ink);
        }
    }

    /// <summary>
    /// Makes a filter the first time a colour is asked for and keeps it, so later frames pay for a
    /// lookup only.
    /// </summary>
    static SKColorFilter Tint(Color color)
    {
        if (!tints.TryGetValue(color, out var filter))
            tints[color] = filter = SKColorFilter.CreateBlendMode(color.WithAlpha(1).ToBytes(), SKBlendMode.Modulate);
        return filter;
    }
}
