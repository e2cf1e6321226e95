namespace Purlpaws;

// The hem is put together from pieces, each shown by a clip on a track of its own.
public sealed partial class BlockerZone
{
    static readonly (Side Side, char Letter)[] edges =
        [(Side.Top, 'T'), (Side.Right, 'R'), (Side.Bottom, 'B'), (Side.Left, 'L')];

    /// <summary>Clockwise from the upper right, as the tracks of each kind of corner piece are.</summary>
    static readonly (string Name, Side Across, Side Upright, Side Diagonal)[] corners =
    [
        ("RT", Side.Right, Side.Top, Side.TopRight), ("RB", Side.Right, Side.Bottom, Side.BottomRight),
        ("LB", Side.Left, Side.Bottom, Side.BottomLeft), ("LT", Side.Left, Side.Top, Side.TopLeft),
    ];

    void SetupAnimations()
    {
        art.SortingOrder = BlockerTemplates.SortingOrder;
        tag.SortingOrder = BlockerTemplates.SortingOrder + 2;
        art.Play("empty");
        art.Play("carpet_empty");
        for (int i = 0; i < edges.Length; i++)
            if (!IsBlockerInMyZone(edges[i].Side)) art.Play("line_center_" + edges[i].Letter, track: 1 + i);
        for (int i = 0; i < corners.Length; i++) ShowCorner(i);
    }

    void ShowCorner(int index)
    {
        var (name, across, upright, diagonal) = corners[index];
        bool hasAcross = IsBlockerInMyZone(across), hasUpright = IsBlockerInMyZone(upright);
        if (hasAcross && hasUpright) return;
        if (!hasAcross && !hasUpright)
        {
            art.Play("corner_in_" + name, track: 5 + index);
        }
        else if (IsBlockerInMyZone(diagonal))
        {
            // The hem turns outwards in the neighbour's cell, and has to lie over that.
            art.SortingOrder = BlockerTemplates.SortingOrder + 1;
            art.Play("corner_out_" + name + name[hasUpright ? 0 : 1], track: (hasUpright ? 9 : 13) + index);
        }
        else
        {
            art.Play("line_corner_" + name + name[hasUpright ? 1 : 0], track: (hasUpright ? 17 : 21) + index);
        }
    }

    bool IsBlockerInMyZone(Side side) => root?.coords.Contains(slot.coord + side) == true;
}
