namespace Purlpaws;

/// <summary>Builds what lies over and under chips: a figure, and the component that plays it.</summary>
static class BlockerTemplates
{
    /// <summary>In front of the chips.</summary>
    public const int SortingOrder = 10;

    public static void Register()
    {
        Add("Block", "box", static art => new Block { art = art });
        Add("Branch", "moth", static art => new Branch { art = art });
        Add("Net", "net", static art => new Net { art = art });
        Add("Egg", "egg", static art => new Egg { art = art });
        Add("SoapBubble", "bubble", static art => new SoapBubble { art = art });
        Add("SingleLayerJelly", "pillow", static art =>
        {
            (art.SortingLayer, art.SortingOrder) = ("Slots", 5);
            return new Jelly { art = art };
        });
    }

    static void Add(string name, string figure, Func<Skeleton, Component> makePiece) => Templates.Register(name, () =>
    {
        var piece = new Node(name) { Layer = Match3Scene.Layer };
        var data = SkeletonData.Get("board/" + figure);
        var art = new Node("Art", piece).Add(new Skeleton { Data = data, SortingLayer = "Chips", SortingOrder = SortingOrder });
        piece.Add(makePiece(art));
        return piece;
    });
}
