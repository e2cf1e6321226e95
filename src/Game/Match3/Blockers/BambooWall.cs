/*
 * Chooses how a bamboo wall ends by looking at the bamboo around it. OnInited only subscribes;
 * once the slots are there, Join unsubscribes and looks once, treating a top wall as lying across
 * and any other as upright. Knots are made by walls lying across, and Release destroys them.
 */
namespace Purlpaws.Match3;

/// <summary>The wall that lasts. Its ends are bound off where no other bamboo goes on, and tied where one meets
/// it.</summary>
public sealed class BambooWall : WallInstance
{
    readonly List<Node> knots = new(2);

    public required Skeleton art { get; init; }

    /// <summary>Waits for the neighbours, which aren't there yet.</summary>
    protected override void OnInited() => Slot.OnSlotsInitialized += Join;

    public override void Release()
    {
        // Needed when the wall goes before the slots are ready; after Join there is nothing left
        // to remove.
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
        // Uprights that meet the left end are right edges of the cells to the left, one below this
        // line and one above.
        bool knotLeft = HasBambooAt(Side.Left, Side.Right) || HasBambooAt(Side.TopLeft, Side.Right);
        bool knotRight = HasBambooAt(Side.Null, Side.Right) || HasBambooAt(Side.Top, Side.Right);
        bool goesOnLeft = knotLeft || HasBambooAt(Side.Left, Side.Top);
        bool goesOnRight = knotRight || HasBambooAt(Side.Right, Side.Top);
        // With an upright at the left end only, this plays "horizontal_none_right" and ties one
        // knot, at -1.
        art.Play($"horizontal_{(goesOnLeft ? "none" : "left")}_{(goesOnRight ? "none" : "right")}");
        if (knotLeft) SpawnCrossBamboo(-1);
        if (knotRight) SpawnCrossBamboo(1);
    }

    void JoinUpright()
    {
        // Bamboo lying across also counts as going on, but the knot is left to that wall, so a
        // crossing isn't tied twice.
        bool goesOnAbove = HasBambooAt(Side.Null, Side.Top) || HasBambooAt(Side.Top, Side.Right)
            || HasBambooAt(Side.Right, Side.Top);
        bool goesOnBelow = HasBambooAt(Side.Bottom, Side.Top) || HasBambooAt(Side.Bottom, Side.Right)
            || HasBambooAt(Side.BottomRight, Side.Top);
        art.Play($"vertical_{(goesOnAbove ? "none" : "top")}_{(goesOnBelow ? "none" : "bottom")}");
    }

    /// <summary>Is there bamboo on that edge of the cell beside this wall's own?</summary>
    bool HasBambooAt(Side beside, Side edge) =>
        Slot.GetSlot(coord + beside)?.GetWall(edge).wallType == WallType.BambooWall;

    void SpawnCrossBamboo(int end)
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
