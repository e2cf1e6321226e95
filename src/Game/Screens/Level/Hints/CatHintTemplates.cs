using static Purlpaws.CatHintUI;
using static Purlpaws.CatHintUI.CatHintType;

namespace Purlpaws;

/// <summary>Pictures of a move: its chips, and what they make.</summary>
static class CatHintTemplates
{
    /// <summary>Where a picture stands, which decides how it is laid out.</summary>
    public enum Place
    {
        /// <summary>Upright, between the pet and the goals.</summary>
        BesidePet,

        /// <summary>Lying, between the pet's shelf and the board.</summary>
        BelowPet,

        /// <summary>Lying, before a lesson's words, on their paper.</summary>
        InWords,
    }

    /// <summary>The largest width of an upright picture.</summary>
    public const float UprightWidth = 3 * Cell + 2 * Margin;

    const float Cell = 78, LargeCell = 92, TallestRow = 368;
    const float CellInWords = 66, LongestInWords = 280;
    const float Margin = 14, ResultSize = 96, ArrowSize = 32;

    /// <summary>The size of a chip, which leaves some room in its field of 192.</summary>
    const float ChipSize = CrossComboCatHintUI.ChipOffset;

    /// <summary>The places of a match's chips, in cells.</summary>
    static readonly Vector2[] two = Row(2), three = Row(3), four = Row(4), five = Row(5),
        square = [new(0, 0), new(1, 0), new(0, 1), new(1, 1)],
        corner = [new(0, 2), new(0, 1), new(0, 0), new(1, 0), new(2, 0)],
        cross = [new(0, 0), new(1, 1), new(2, 2)];

    public static readonly CatHintUIEntry[] Entries =
        Array.ConvertAll(Enum.GetValues<CatHintType>()[1..], static type => new CatHintUIEntry(type, $"CatHint{type}"));

    public static void Register()
    {
        foreach (var (type, template) in Entries)
            foreach (var place in Enum.GetValues<Place>())
                Templates.Register(PathOf(template, place), () => Build(type, template, place));
    }

    public static string PathOf(string template, Place place) =>
        place == Place.BesidePet ? template : $"{template}{place}";

    static Node Build(CatHintType type, string name, Place place)
    {
        var (cells, makes) = type switch
        {
            FourInARow => (four, ChipType.SimpleBomb),
            FiveInARow => (five, ChipType.MultiColorBomb),
            TwoXTwo => (square, ChipType.Bird),
            CrossCombo or CrossComboT => (cross, ChipType.CrossBomb),
            CatHintType.Mix => (two, ChipType.None),
            SimpleFlower => (four, ChipType.None),
            SimpleButton => (corner, ChipType.None),
            _ => (three, ChipType.None),
        };
        var paper = NewPaper(name, cells, makes != ChipType.None || type == FishCombo, place, out var chips, out var result);
        if (type == FishCombo)
        {
            foreach (var chip in chips) chip.AddImage("Fish", Art.Get("board/chips/fish"));
            result!.AddImage("Plate", Art.Get("ui/plate"), new(ChipSize, ChipSize * 0.55f));
        }
        var special = makes == ChipType.None ? null : AddSpecial(result!, makes);
        paper.Add<CatHintUI>(type switch
        {
            FourInARow or FiveInARow or TwoXTwo =>
                new SimpleChipCatHintUI { _hintType = type, chips = chips, _resultChip = special },
            CrossCombo or CrossComboT =>
                new CrossComboCatHintUI { _hintType = type, chips = [chips[1]], _resultChip = special },
            CatHintType.Mix => new MixCatHintUI { _hintType = type, chips = chips },
            FishCombo => new FishCatHintUI { _hintType = type, chips = chips },
            _ => new SimpleFTUEHintUI { _hintType = type, chips = chips },
        });
        return paper;
    }

    /// <summary>Chips, an arrow and the result, one after another as the player reads. Long rows stand upright with the
    /// result beside them, the others have it below.</summary>
    static Node NewPaper(string name, Vector2[] cells, bool withResult, Place place, out Node[] chips, out Node? result)
    {
        bool isUpright = place == Place.BesidePet, isLong = cells.Max(static it => it.X) > 2;
        if (isUpright && isLong) cells = Array.ConvertAll(cells, static it => new Vector2(it.Y, it.X));
        var along = isUpright && !isLong ? new Vector2(0, -1) : new Vector2(Kit.ReadingWay, 0);

        var span = new Vector2(cells.Max(static it => it.X), cells.Max(static it => it.Y));
        float cell = place == Place.InWords ? MathF.Min(CellInWords, LongestInWords / (span.X + 1))
            : MathF.Max(span.X, span.Y) > 1 ? MathF.Min(Cell, TallestRow / (span.Y + 1)) : LargeCell;
        var picture = (span + Vector2.One) * cell;
        float length = withResult ? ArrowSize + ResultSize : 0;
        var across = new Vector2(MathF.Abs(along.Y), MathF.Abs(along.X));
        var size = picture + Vector2.Abs(along) * length;
        if (withResult) size = Vector2.Max(size, across * ResultSize);

        var paper = new Node(name) { Layer = "UI" };
        bool hasPaper = place != Place.InWords;
        paper.Add(new UIRect { Size = size + new Vector2(hasPaper ? 2 * Margin : 0) });
        paper.Add(new Canvas());
        if (hasPaper) paper.AddImage("Paper", Art.Get("ui/bubble")).Fill();

        var middle = -along * length / 2;
        chips = Array.ConvertAll(cells, it => AddPlace(middle + (it - span / 2) * cell, cell));
        result = null;
        if (!withResult) return paper;
        var end = along * (Vector2.Dot(size, Vector2.Abs(along)) / 2);
        result = AddPlace(end - along * ResultSize / 2, ResultSize);
        var at = end - along * (ResultSize + ArrowSize / 2);
        var arrow = paper.AddIcon("Arrow", "play", ArrowSize).At(at.X, at.Y);
        (arrow.Color, arrow.Node.LocalRotation) = (Theme.Colors.Second, along.Y < 0 ? -90 : along.X < 0 ? 180 : 0);
        return paper;

        Node AddPlace(Vector2 at, float width)
        {
            var chip = paper.AddRect("Chip").At(at.X, at.Y).Node;
            chip.LocalScale = new Vector2(width / ChipSize);
            return chip;
        }
    }

    static Skeleton AddSpecial(Node place, ChipType type) =>
        place.Add(new Skeleton { Data = SkeletonData.Get(ChipTemplates.FigureOf(type)), StartClip = "static" });

    static Vector2[] Row(int length) => [.. Enumerable.Range(0, length).Select(static x => new Vector2(x, 0))];
}
