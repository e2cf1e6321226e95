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
    const string Plain = "SugarDrop";

    static readonly string[] toys = ["bow", "comb", "rattle"];

    /// <summary>The toy of a level; the first one for a number that there isn't.</summary>
    public static string ToyOf(int index) => toys[(uint)index < (uint)toys.Length ? index : 0];

    /// <summary>The mark for a level's toy; one without a picture for a number that there isn't.</summary>
    public static string GetSugarName(int index)
    {
        if ((uint)index < (uint)toys.Length) return $"{Plain}_{toys[index]}";
        GameLogger.Match3.Error("Coulnd't get sugar name for {0}. Using name: {1}", index, Plain);
        return Plain;
    }

    public static void Register()
    {
        Templates.Register(Plain, static () => Build(Plain, toy: null));
        foreach (string toy in toys) Templates.Register($"{Plain}_{toy}", () => Build($"{Plain}_{toy}", toy));
    }

    static Node Build(string name, string? toy)
    {
        var mark = new Node(name) { Layer = Match3Scene.Layer };
        mark.Add(new SpriteRenderer { Sprite = Art.Get("board/toy_exit"), SortingLayer = DrawLayers.SlotFront });
        if (toy != null) GeneratorSignTemplates.AddPatch(mark, Art.Get("board/toy_" + toy));
        mark.Add<ToyDropMark>();
        return mark;
    }
}
