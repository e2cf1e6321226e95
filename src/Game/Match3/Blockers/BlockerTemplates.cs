namespace Purlpaws;

/// <summary>Builds what lies over and under chips: a figure, and the component that plays it.</summary>
static class BlockerTemplates
{
    /// <summary>The drawing order of obstacles, in front of the chips.</summary>
    public const int SortingOrder = 10;

    /// <summary>
    /// The drawing order of an <see cref="IReorderable"/>: even the last one of a full board is still in front of
    /// chips.
    /// </summary>
    public const int ReorderableOrder = SortingOrder + 200;

    /// <summary>
    /// The drawing order of an obstacle that leaves: over what lay under it, which is on its cell already, but not over
    /// soap.
    /// </summary>
    public const int LeavingOrder = ReorderableOrder + 5;

    public static void Register()
    {
        Add<Block>("Block", "box");
        Add<Branch>("Branch", "moth");
        // The net adjusts its speed by itself.
        Add<Net>("Net", "net", followsSpeed: false);
        Add<Egg>("Egg", "egg", order: ReorderableOrder);
        Add<PinCushion>("PinCushion", "pincushion", followsSpeed: false);
        Add<SoapBubble>("SoapBubble", "bubble");
        // The pillow lies under the chips.
        Add<Jelly>("SingleLayerJelly", "pillow", DrawLayers.Slots);

        Soap.Register();
        ClockBlock.Register();
        Basket.Register();
        BagController.Register();
        Firework.Register();
        VineRoot.Register();
        BeadBoxSmall.Register();
        Cake.Register();
        BlockerZone.Register();
        Pyramid.Register();
        ChargedNeedle.Register();
        HiddenObject.Register();
    }

    /// <summary>A piece that is one figure and nothing more, but for the shape of a coloured obstacle.</summary>
    public static void Add<T>(string name, string figure, string layer = DrawLayers.Chips, int order = SortingOrder,
        bool followsSpeed = true) where T : Component, new() =>
        Templates.Register(name, () =>
        {
            var piece = new Node(name) { Layer = Match3Scene.Layer };
            AddFigure(piece, figure, layer, order, followsSpeed);
            if (piece.Add<T>() is IBlock block && BlockHelper.RequireColor(M3Helper.GetBlockTypeValue(name)))
                block.AddShape(order);
            return piece;
        });

    /// <summary>A figure of the board as a new child. The first one of a piece is its <c>art</c>.</summary>
    public static Skeleton AddFigure(Node parent, string figure, string layer = DrawLayers.Chips,
        int order = SortingOrder, bool followsSpeed = true)
    {
        var data = SkeletonData.Get("board/" + figure);
        var art = new Node("Art", parent).Add(new Skeleton { Data = data, SortingLayer = layer, SortingOrder = order });
        if (followsSpeed) art.Node.Add(new SkeletonAnimationTimeScaleInitializer { Figure = art });
        return art;
    }
}
