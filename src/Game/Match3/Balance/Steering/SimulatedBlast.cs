namespace Sorrel;

/// <summary>A cell that a blast reaches, and which of its walls the blast goes through.</summary>
readonly record struct BlastCell(int Cell, int Walls)
{
    public const int RightWall = 1, TopWall = 2, BothWalls = RightWall | TopWall;
}

/// <summary>Lists the cells of one blast on a simulated board, in the order in which they are struck.</summary>
ref struct SimulatedBlast(FieldState state, Span<BlastCell> buffer)
{
    readonly Span<BlastCell> cells = buffer;
    int count;

    /// <summary>The blast of a single special; none for a type that has none.</summary>
    public Span<BlastCell> SetPowerupLoop(ChipType type, int centre)
    {
        if (type == ChipType.SimpleBomb) return SetSimpleBombLoop(centre, radius: 1);

        var (x, y) = Coord.FromIndex(centre, state.height);
        int walls = 0;
        if (type is ChipType.HorBomb or ChipType.CrossBomb)
        {
            Walk(x - 1, y, -1, 0);
            Walk(x + 1, y, 1, 0);
            walls |= BlastCell.RightWall;
        }
        if (type is ChipType.VertBomb or ChipType.CrossBomb)
        {
            Walk(x, y - 1, 0, -1);
            Walk(x, y + 1, 0, 1);
            walls |= BlastCell.TopWall;
        }
        if (walls != 0) Add(x, y, walls);
        return cells[..count];
    }

    /// <summary>A square, which nothing stops; the walls around it stay.</summary>
    public Span<BlastCell> SetSimpleBombLoop(int centre, int radius)
    {
        var (centreX, centreY) = Coord.FromIndex(centre, state.height);
        int right = Math.Min(centreX + radius, state.width - 1), top = Math.Min(centreY + radius, state.height - 1);
        for (int x = Math.Max(centreX - radius, 0); x <= right; x++)
        {
            for (int y = Math.Max(centreY - radius, 0); y <= top; y++)
                Add(x, y, (x < right ? BlastCell.RightWall : 0) | (y < top ? BlastCell.TopWall : 0));
        }
        return cells[..count];
    }

    /// <summary>Three rows and three columns; nothing stops them in the nine cells where they cross.</summary>
    public Span<BlastCell> SetCrossBombMixLoop(int centre)
    {
        var (x, y) = Coord.FromIndex(centre, state.height);
        for (int row = y + 1; row >= y - 1; row--) Walk(x, row, -1, 0, unstoppable: 2);
        for (int row = y + 1; row >= y - 1; row--) Walk(x + 1, row, 1, 0, unstoppable: 1);
        for (int column = x - 1; column <= x + 1; column++) Walk(column, y + 2, 0, 1);
        for (int column = x - 1; column <= x + 1; column++) Walk(column, y - 2, 0, -1);
        return cells[..count];
    }

    /// <summary>Up to the edge of the board, or to a thimble, which is struck too.</summary>
    /// <param name="unstoppable">In so many cells at the start a thimble doesn't stop it.</param>
    void Walk(int x, int y, int stepX, int stepY, int unstoppable = 0)
    {
        for (; (uint)x < state.width && (uint)y < state.height; x += stepX, y += stepY)
        {
            Add(x, y, stepX != 0 ? BlastCell.RightWall : BlastCell.TopWall);
            if (unstoppable-- <= 0 && state.IsCrossExplosionBlocker(x * state.height + y)) return;
        }
    }

    void Add(int x, int y, int walls) => cells[count++] = new BlastCell(x * state.height + y, walls);
}
