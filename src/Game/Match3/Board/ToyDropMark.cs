namespace Purlpaws;

/// <summary>Beckons the toys to the cell where they leave the board.</summary>
sealed class ToyDropMark : Component
{
    const float NearEdge = 35, FarFromCell = 60;

    /// <summary>Bobs towards the edge of the board.</summary>
    public void PointTo(Side gravity)
    {
        Node.LocalPosition = NearEdge * gravity.Step();
        Node.LocalRotation = gravity.SideToAngle() + 90;
        Node.MoveLocalTo(FarFromCell * gravity.Step(), 1).WithEase(Ease.InOutSine).Loops(-1, yoyo: true);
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
        foreach (string toy in toys)
        {
            string name = NameOf(toy);
            Templates.Register(name, () =>
            {
                var mark = new Node(name) { Layer = Match3Scene.Layer };
                mark.Add(new SpriteRenderer { Sprite = Art.Get("board/target_mark"), SortingLayer = "Slots", SortingOrder = 8 });
                mark.Add<ToyDropMark>();
                return mark;
            });
        }
    }
}
