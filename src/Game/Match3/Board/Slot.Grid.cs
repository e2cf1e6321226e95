namespace Purlpaws;

public sealed partial class Slot
{
    static Slot() => Statics.OnReset(ClearRaw);

    /// <summary>The board, [column, row]; null is a hole.</summary>
    public static Slot?[,] all { get; private set; } = new Slot?[0, 0];

    /// <summary>All cells of the board, column by column; null is a hole.</summary>
    public static Slot?[] allIndexed { get; private set; } = [];

    public static int AllWidth => all.GetLength(0);
    public static int AllHeight => all.GetLength(1);

    /// <summary>How many cells the board has, without the holes.</summary>
    public static int AllCount { get; private set; }

    /// <summary>The object that all cells are children of.</summary>
    public static Node? folder { get; private set; }

    /// <summary>
    /// The parent of pieces that have left the board and fly over the screen. It is destroyed with the board.
    /// </summary>
    internal static Node? flights { get; private set; }

    /// <summary>All cells of a new board exist and know each other, and so do their walls.</summary>
    public static event Action? OnSlotsInitialized;

    /// <summary>An empty board of that size.</summary>
    internal static void InitGrid(int width, int height)
    {
        ClearRaw();
        all = new Slot?[width, height];
        allIndexed = new Slot?[width * height];
        folder = new Node("Slots")
        {
            Layer = Match3Scene.Layer, Position = new Vector2(0, ProjectParameters.BoardOffset),
        };
        flights = new Node("Flights");
    }

    internal static void AddToGrid(Slot slot)
    {
        all[slot.coord.x, slot.coord.y] = allIndexed[slot.index] = slot;
        AllCount++;
    }

    /// <summary>Makes a call later, if this board is still there.</summary>
    internal static void CallLater(float seconds, Action call)
    {
        if (folder != null) Tweens.After(seconds, call).LivingWith(folder);
    }

    /// <summary>Lets walls and the parts of obstacles find each other, when the board has its obstacles.</summary>
    internal static void InitializeCreatedField()
    {
        OnSlotsInitialized?.Invoke();
        Core.Map<SessionEventBus>(static bus => bus.MultiBlockerInitReady());
    }

    /// <summary>Where a cell stands in the <see cref="folder"/>, which has its centre at zero.</summary>
    internal static Vector2 PlaceOf(int2 coord) =>
        ProjectParameters.SlotOffset * new Vector2(coord.x - (AllWidth - 1) / 2f, coord.y - (AllHeight - 1) / 2f);

    public static Slot? GetSlot(int2 pos) => GetSlot(pos.x, pos.y);

    public static Slot? GetSlot(int x, int y) =>
        (uint)x < (uint)AllWidth && (uint)y < (uint)AllHeight ? all[x, y] : null;

    public static Slot? GetSlot(int index) => (uint)index < (uint)allIndexed.Length ? allIndexed[index] : null;

    public static bool SlotExist(int2 pos) => GetSlot(pos) != null;
    public static bool SlotExist(int x, int y) => GetSlot(x, y) != null;

    /// <summary>What the balancers ask of a cell; for a hole and beyond the board an entry that answers -1.</summary>
    public static SlotCacheData GetCacheSlot(int x, int y) => GetSlot(x, y)?.cacheData ?? SlotCacheData.Null;

    public static bool HasSlotAbove(int2 pos)
    {
        for (int y = pos.y + 1; y < AllHeight; y++)
            if (GetSlot(pos.x, y) != null) return true;
        return false;
    }

    /// <summary>Cells in board order: column by column from the left, each from the bottom up. Without a chip condition
    /// empty cells count too, with one only cells that have such a chip.</summary>
    public static List<Slot> GetAll(Func<Slot, bool>? slotPredicate = null, Func<Chip, bool>? chipPredicate = null,
        bool ignoreTube = true) =>
        GetAllNonAlloc(new List<Slot>(), slotPredicate, chipPredicate, chipPredicate == null, ignoreTube);

    /// <summary>Like <see cref="GetAll"/>, but fills the caller's list, which is emptied first and returned.</summary>
    /// <param name="includeWithoutChip">Empty cells count too, also with a chip condition.</param>
    public static List<Slot> GetAllNonAlloc(List<Slot> result, Func<Slot, bool>? slotPredicate = null,
        Func<Chip, bool>? chipPredicate = null, bool includeWithoutChip = true, bool ignoreTube = true)
    {
        result.Clear();
        foreach (var slot in allIndexed)
        {
            if (slot == null || ignoreTube && slot.isTube || slotPredicate?.Invoke(slot) == false) continue;
            if (slot.chip is { } chip ? chipPredicate?.Invoke(chip) != false : includeWithoutChip) result.Add(slot);
        }
        return result;
    }

    /// <summary>Fills the list with the cells on which an obstacle of that kind stands.</summary>
    public static List<Slot> GetAllBlocks(List<Slot> result, BlockType blockType, bool includeWithoutChip = true,
        bool ignoreTube = true)
    {
        GetAllNonAlloc(result, static slot => slot.hasBlock, chipPredicate: null, includeWithoutChip, ignoreTube);
        for (int i = result.Count - 1; i >= 0; i--)
            if (result[i].block!.type != blockType) result.RemoveAt(i);
        return result;
    }

    public static void ForEach(Action<Slot> action)
    {
        foreach (var slot in allIndexed)
            if (slot != null) action(slot);
    }

    public static int GetJellyCount() => allIndexed.Count(static slot => slot?.jelly != null);

    public static bool IsAnyChipDestroying() => Array.Exists(allIndexed, static slot => slot?.chip?.destroying == true);

    public static void DirtyAllChips()
    {
        foreach (var slot in allIndexed) slot?.SetDirty();
    }

    /// <summary>Forgets the board. Its cells have to be released before, or go with the scene.</summary>
    public static void ClearRaw()
    {
        folder?.Destroy();
        flights?.Destroy();
        all = new Slot?[0, 0];
        allIndexed = [];
        AllCount = 0;
        folder = flights = null;
        activeSlot = lastActiveSlot = null;
        OnSlotsInitialized = null;
    }
}
