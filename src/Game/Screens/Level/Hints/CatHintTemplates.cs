using static Purlpaws.CatHintUI;
using static Purlpaws.CatHintUI.CatHintType;

namespace Purlpaws;

/// <summary>What the pet holds up: chips on the left, and what they make on the right.</summary>
static class CatHintTemplates
{
    const float Cell = 128, Margin = 12, ResultSize = 112, ArrowSize = 52, ChipSize = 192;

    /// <summary>Of the chips: it fits between the goals and the moves, and leaves the pet's eyes free.</summary>
    static readonly Vector2 room = new(372, 174);

    /// <summary>Where the chips of a match lie, in cells.</summary>
    static readonly Vector2[] three = Row(3), four = Row(4), five = Row(5),
        square = [new(0, 0), new(1, 0), new(0, 1), new(1, 1)],
        corner = [new(0, 2), new(0, 1), new(0, 0), new(1, 0), new(2, 0)];

    public static readonly CatHintUIEntry[] Entries =
        Array.ConvertAll(Enum.GetValues<CatHintType>()[1..], static type => new CatHintUIEntry(type, $"CatHint{type}"));

    public static void Register()
    {
        foreach (var (type, template) in Entries) Templates.Register(template, () => Build(type, template));
    }

    static Node Build(CatHintType type, string name) => type switch
    {
        FourInARow => BuildMatch(name, type, four, ChipType.SimpleBomb),
        FiveInARow => BuildMatch(name, type, five, ChipType.MultiColorBomb),
        TwoXTwo => BuildMatch(name, type, square, ChipType.Bird),
        CrossCombo or CrossComboT => BuildCross(name, type),
        CatHintType.Mix => BuildChips(
            name, Row(2), places => new MixCatHintUI { _hintType = type, chips = places }),
        FishCombo => BuildFish(name),
        SimpleFlower => BuildLesson(name, type, four),
        SimpleButton => BuildLesson(name, type, corner),
        _ => BuildLesson(name, type, three),
    };

    static Node BuildMatch(string name, CatHintType type, Vector2[] cells, ChipType makes)
    {
        var bubble = NewBubble(name, cells, withResult: true, out var places, out var result);
        var special = AddSpecial(result!, makes);
        return bubble.Add(new SimpleChipCatHintUI { _hintType = type, chips = places, _resultChip = special }).Node;
    }

    static Node BuildCross(string name, CatHintType type)
    {
        var bubble = NewBubble(name, [new(0, 0), new(1, 1), new(2, 2)], withResult: true,
            out var places, out var result);
        return bubble.Add(new CrossComboCatHintUI
        {
            _hintType = type,
            chips = [places[1]],
            _resultChip = AddSpecial(result!, ChipType.CrossBomb),
        }).Node;
    }

    static Node BuildLesson(string name, CatHintType type, Vector2[] cells) =>
        BuildChips(name, cells, places => new SimpleFTUEHintUI { _hintType = type, chips = places });

    static Node BuildFish(string name)
    {
        var bubble = NewBubble(name, three, withResult: true, out var places, out var result);
        foreach (var place in places) place.AddImage("Fish", Art.Get("board/chips/fish"));
        result!.AddImage("Plate", Art.Get("ui/plate"), new(ChipSize, ChipSize * 0.55f));
        return bubble.Add(new FishCatHintUI { _hintType = FishCombo, chips = places }).Node;
    }

    static Node BuildChips(string name, Vector2[] cells, Func<Node[], CatHintUI> newView)
    {
        var bubble = NewBubble(name, cells, withResult: false, out var places, out _);
        return bubble.Add(newView(places)).Node;
    }

    static Node NewBubble(string name, Vector2[] cells, bool withResult, out Node[] places, out Node? result)
    {
        var span = new Vector2(cells.Max(static it => it.X), cells.Max(static it => it.Y));
        float step = MathF.Min(Cell, MathF.Min(room.X / (span.X + 1), room.Y / (span.Y + 1)));
        var picture = (span + Vector2.One) * step;
        float width = picture.X + (withResult ? ArrowSize + ResultSize : 0), left = -width / 2;

        var bubble = new Node(name) { Layer = "UI" };
        var paper = new Vector2(width, MathF.Max(picture.Y, ResultSize)) + new Vector2(2 * Margin);
        bubble.Add(new UIRect { Size = paper, Pivot = Anchor.Bottom });
        bubble.Add(new Canvas());
        bubble.AddImage("Paper", Art.Get("ui/bubble")).Fill();

        places = Array.ConvertAll(cells, cell =>
            AddPlace(new Vector2(left + picture.X / 2, 0) + (cell - span / 2) * step, step));
        result = withResult ? AddPlace(new(-left - ResultSize / 2, 0), ResultSize) : null;
        if (withResult) bubble.AddIcon("Arrow", "play", ArrowSize).At(left + picture.X + ArrowSize / 2, 0);
        return bubble;

        Node AddPlace(Vector2 at, float width)
        {
            var place = bubble.AddRect("Chip").At(at.X, at.Y).Node;
            place.LocalScale = new Vector2(width / ChipSize);
            return place;
        }
    }

    static Skeleton AddSpecial(Node place, ChipType type) =>
        place.Add(new Skeleton { Data = SkeletonData.Get(ChipTemplates.FigureOf(type)), StartClip = "static" });

    static Vector2[] Row(int length) => [.. Enumerable.Range(0, length).Select(static x => new Vector2(x, 0))];
}
