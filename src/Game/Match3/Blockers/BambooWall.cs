namespace Purlpaws.Match3;

/// <summary>The wall that lasts. Its ends are bound off where no other bamboo goes on, and tied where one meets
/// it.</summary>
public sealed class BambooWall : WallInstance
{
    readonly List<Node> knots = new(2);

    public required Skeleton art { get; init; }

    /// <summary>The neighbours aren't there yet.</summary>
    protected override void OnInited() => Slot.OnSlotsInitialized += Join;

    public override void Release()
    {
        Slot.OnSlotsInitialized -= Join;
        foreach (var knot in knots) knot.Destroy();
        knots.Clear();
        base.Release();
    }

    void Join()
    {
        Slot.OnSlotsInitialized -= Join;
        if (side == Side.Top) JoinAcross();
        else JoinUpright();
    }

    void JoinAcross()
    {
        bool knotLeft = Has(Side.Left, Side.Right) || Has(Side.TopLeft, Side.Right);
        bool knotRight = Has(Side.Null, Side.Right) || Has(Side.Top, Side.Right);
        bool goesOnLeft = knotLeft || Has(Side.Left, Side.Top);
        bool goesOnRight = knotRight || Has(Side.Right, Side.Top);
        art.Play($"horizontal_{(goesOnLeft ? "none" : "left")}_{(goesOnRight ? "none" : "right")}");
        if (knotLeft) Tie(-1);
        if (knotRight) Tie(1);
    }

    void JoinUpright()
    {
        bool goesOnAbove = Has(Side.Null, Side.Top) || Has(Side.Top, Side.Right) || Has(Side.Right, Side.Top);
        bool goesOnBelow = Has(Side.Bottom, Side.Top) || Has(Side.Bottom, Side.Right)
            || Has(Side.BottomRight, Side.Top);
        art.Play($"vertical_{(goesOnAbove ? "none" : "top")}_{(goesOnBelow ? "none" : "bottom")}");
    }

    /// <summary>Is there bamboo on that edge of the cell beside this wall's own?</summary>
    bool Has(Side beside, Side edge) => Slot.GetSlot(coord + beside)?.GetWall(edge).wallType == WallType.BambooWall;

    void Tie(int end)
    {
        var knot = new Node("Knot", Node) { LocalPosition = new Vector2(end * ProjectParameters.SlotOffset / 2, 0) };
        var rope = new Skeleton
        {
            Data = art.Data, SortingLayer = art.SortingLayer, SortingOrder = art.SortingOrder + 1,
        };
        knot.Add(rope).Play("rope_static");
        knots.Add(knot);
    }
}
