using static Purlpaws.CatHintUI;
using static Purlpaws.CatHintUI.CatHintType;

namespace Purlpaws;

/// <summary>Pictures of a move: its chips, and what they make.</summary>
static class CatHintTemplates
{
    /// <summary>Where a picture stands, which decides how it is laid out.</summary>
    public enum Place
    {
        /// <summary>Between the pet and the frame on its left.</summary>
        BesidePet,

        /// <summary>Between the pet and the board.</summary>
        BelowPet,

        /// <summary>Before a lesson's words, on their paper.</summary>
        InWords,
    }

    /// <summary>How large the parts of a picture are; its chips fit into a room.</summary>
    readonly record struct Sizes(float Cell, Vector2 Room, float Result, float Arrow);

    const float TailAt = 14;

    /// <summary>The size of a chip, which leaves some room in its field of 192.</summary>
    const float ChipSize = CrossComboCatHintUI.ChipOffset;

    static readonly Sizes inBubble = new(130, new(510, 340), 124, 84), inWords = new(96, new(430, 288), 112, 62);
    static readonly Vector2 tailSize = new(64, 48);

    /// <summary>The paper round a picture. Its lower edge has the shadow.</summary>
    static readonly Edges margins = new(30, 30, 28, 36);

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

    /// <summary>Chips, arrow and result: one after another as the player reads, or a row above its result.</summary>
    static Node NewPaper(string name, Vector2[] cells, Place place, out Node[] chips, out Node result)
    {
        var sizes = place == Place.InWords ? inWords : inBubble;
        var span = new Vector2(cells.Max(static it => it.X), cells.Max(static it => it.Y));
        bool isStacked = span.Y == 0 && place != Place.BelowPet;
        float cell = Math.Min(sizes.Cell, Math.Min(sizes.Room.X / (span.X + 1), sizes.Room.Y / (span.Y + 1)));
        var picture = (span + Vector2.One) * cell;
        float shape = isStacked ? picture.Y : picture.X, length = shape + sizes.Arrow + sizes.Result;
        float breadth = MathF.Max(isStacked ? picture.X : picture.Y, sizes.Result);
        var along = isStacked ? new Vector2(0, -1) : new Vector2(Kit.ReadingWay, 0);

        var paper = new Node(name) { Layer = "UI" };
        var edges = place == Place.InWords ? Edges.None : margins;
        paper.Add(new UIRect
        {
            Size = (isStacked ? new Vector2(breadth, length) : new(length, breadth))
                + new Vector2(edges.Across, edges.Down),
        });
        paper.Add(new Canvas());
        if (place != Place.InWords) AddBubble(paper, isBeside: place == Place.BesidePet);
        var inside = paper.AddRect("Inside").Fill(edges);

        var middle = along * (shape - length) / 2;
        chips = Array.ConvertAll(cells, it => AddPlace(middle + (it - span / 2) * cell, cell));
        result = AddPlace(along * (length - sizes.Result) / 2, sizes.Result);
        var at = along * (shape + sizes.Arrow / 2 - length / 2);
        var arrow = inside.AddIcon("Arrow", "play", sizes.Arrow).At(at.X, at.Y);
        (arrow.Color, arrow.Node.LocalRotation) = (Theme.Colors.Second, isStacked ? -90 : along.X < 0 ? 180 : 0);
        return paper;

        Node AddPlace(Vector2 at, float width)
        {
            var chip = inside.AddRect("Chip").At(at.X, at.Y).Node;
            chip.LocalScale = new Vector2(width / ChipSize);
            return chip;
        }
    }

    /// <summary>Adds the paper, with a tail to the pet.</summary>
    static void AddBubble(Node paper, bool isBeside)
    {
        var bubble = paper.AddImage("Paper", Art.Get("ui/bubble")).Fill();
        var tail = bubble.AddOrnament("Tail", "ui/bubble_tail", tailSize);
        if (isBeside) tail.At(Anchor.Right, TailAt, 0).Node.LocalRotation = 90;
        else tail.At(Anchor.Top, 0, TailAt).Node.LocalRotation = 180;
    }

    static Vector2[] Row(int length) => [.. Enumerable.Range(0, length).Select(static x => new Vector2(x, 0))];
}
