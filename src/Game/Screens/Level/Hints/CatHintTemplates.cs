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

        /// <summary>Lying, between the pet and the board.</summary>
        BelowPet,

        /// <summary>Lying, before a lesson's words, on their paper.</summary>
        InWords,
    }

    /// <summary>The width of all upright pictures, and the height of all that lie on a paper of their own.</summary>
    public const float UprightWidth = 272, LyingHeight = 168;

    const float Margin = 14, LargestCell = 120, ResultSize = 130, ArrowSize = 44;
    const float CellInWords = 66, LongestInWords = 280, ResultInWords = 96, ArrowInWords = 32;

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

    /// <summary>Whether the chips of such a move lie in one row, which needs no height.</summary>
    public static bool IsRow(CatHintType type) => CellsOf(type).All(static cell => cell.Y == 0);

    static Node Build(CatHintType type, string name, Place place)
    {
        var paper = NewPaper(name, CellsOf(type), place, out var chips, out var result);
        Skeleton? special = null;
        if (type == FishCombo)
        {
            foreach (var chip in chips) chip.AddImage("Fish", Art.Get("board/chips/fish"));
            result.AddImage("Plate", Art.Get("ui/plate"), new(ChipSize, ChipSize * 0.55f));
        }
        else if (Makes(type) is { } chip)
            special = result.Add(new Skeleton
            {
                Data = SkeletonData.Get(ChipTemplates.FigureOf(chip)), StartClip = "static",
            });
        else
        {
            result.AddImage("Burst", Art.Get("board/fx/burst"), new(ChipSize)).Color = Theme.Colors.Reward;
            result.AddImage("Flash", Art.Get("board/fx/burst"), new(0.55f * ChipSize));
        }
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

    static Vector2[] CellsOf(CatHintType type) => type switch
    {
        FourInARow or SimpleFlower => four,
        FiveInARow => five,
        TwoXTwo => square,
        CrossCombo or CrossComboT => cross,
        CatHintType.Mix => two,
        SimpleButton => corner,
        _ => three,
    };

    /// <summary>The special that such a move makes; null if it only clears chips.</summary>
    static ChipType? Makes(CatHintType type) => type switch
    {
        FourInARow => ChipType.SimpleBomb,
        FiveInARow => ChipType.MultiColorBomb,
        TwoXTwo => ChipType.Bird,
        CrossCombo or CrossComboT => ChipType.CrossBomb,
        _ => null,
    };

    /// <summary>Chips, an arrow and the result: one after another as the player reads, or one below the other.</summary>
    static Node NewPaper(string name, Vector2[] cells, Place place, out Node[] chips, out Node result)
    {
        bool isUpright = place == Place.BesidePet, hasPaper = place != Place.InWords;
        var span = new Vector2(cells.Max(static it => it.X), cells.Max(static it => it.Y));
        float cell = place switch
        {
            Place.BesidePet => (UprightWidth - 2 * Margin) / (span.X + 1),
            Place.BelowPet => MathF.Min(LargestCell, (LyingHeight - 2 * Margin) / (span.Y + 1)),
            _ => MathF.Min(CellInWords, LongestInWords / (span.X + 1)),
        };
        var (resultSize, arrowSize) = hasPaper ? (ResultSize, ArrowSize) : (ResultInWords, ArrowInWords);
        var picture = (span + Vector2.One) * cell;
        float shape = isUpright ? picture.Y : picture.X, length = shape + arrowSize + resultSize;
        var along = isUpright ? new Vector2(0, -1) : new Vector2(Kit.ReadingWay, 0);

        var paper = new Node(name) { Layer = "UI" };
        paper.Add(new UIRect
        {
            Size = place switch
            {
                Place.BesidePet => new(UprightWidth, length + 2 * Margin),
                Place.BelowPet => new(length + 2 * Margin, LyingHeight),
                _ => new(length, MathF.Max(picture.Y, resultSize)),
            },
        });
        paper.Add(new Canvas());
        if (hasPaper) paper.AddImage("Paper", Art.Get("ui/bubble")).Fill();

        var middle = along * (shape - length) / 2;
        chips = Array.ConvertAll(cells, it => AddPlace(middle + (it - span / 2) * cell, cell));
        result = AddPlace(along * (length - resultSize) / 2, resultSize);
        var at = along * (shape + arrowSize / 2 - length / 2);
        var arrow = paper.AddIcon("Arrow", "play", arrowSize).At(at.X, at.Y);
        (arrow.Color, arrow.Node.LocalRotation) = (Theme.Colors.Second, isUpright ? -90 : along.X < 0 ? 180 : 0);
        return paper;

        Node AddPlace(Vector2 at, float width)
        {
            var chip = paper.AddRect("Chip").At(at.X, at.Y).Node;
            chip.LocalScale = new Vector2(width / ChipSize);
            return chip;
        }
    }

    static Vector2[] Row(int length) => [.. Enumerable.Range(0, length).Select(static x => new Vector2(x, 0))];
}
