namespace Purlpaws;

/// <summary>Hangs on the cell where toys leave the board, and beckons.</summary>
sealed class ToyDropMark : Component
{
    const float Reach = 14;

    public void PointTo(Side gravity)
    {
        Node.LocalPosition = ProjectParameters.SlotOffset / 2 * gravity.Step();
        Node.LocalRotation = gravity.SideToAngle() - Side.Bottom.SideToAngle();
        Node.MoveLocalTo(Node.LocalPosition + Reach * gravity.Step(), 1).WithEase(Ease.InOutSine).Loops(-1, yoyo: true);
    }
}

/// <summary>Builds the marks: one for each kind of toy.</summary>
static class ToyDropTemplates
{
    static readonly string[] toys = ["bow", "comb", "rattle"];

    /// <summary>The toy of a level; the first one for a number that there isn't.</summary>
    public static string ToyOf(int index) => toys[(uint)index < (uint)toys.Length ? index : 0];

    public static string NameOf(string toy) => "SugarDrop_" + toy;

    public static void Register()
    {
        foreach (string toy in toys) Templates.Register(NameOf(toy), () => Build(toy));
    }

    static Node Build(string toy)
    {
        var mark = new Node(NameOf(toy)) { Layer = Match3Scene.Layer };
        mark.Add(new SpriteRenderer { Sprite = Art.Get("board/toy_exit"), SortingLayer = "SlotFront" });
        new Node("Picture", mark) { LocalScale = new Vector2(0.35f) }.Add(new SpriteRenderer
        {
            Sprite = Art.Get("board/toy_" + toy), SortingLayer = "SlotFront", SortingOrder = 1,
        });
        mark.Add<ToyDropMark>();
        return mark;
    }
}
