/*
 * Takes objects from the pool, hangs them under a cell's node and links them to the Slot;
 * FieldAssistant itself keeps no reference. The cells must exist before this runs, and their
 * gravity must be set, since drop marks and portals are given its direction as they are made.
 * Hidden objects and conveyors span several cells: a root entry names the main cell and lists the
 * parts, wrong level data is logged instead of thrown, and Init comes last, when the parts are in
 * place.
 */
namespace Purlpaws;

// What the level puts into cells besides chips and obstacles.
public sealed partial class FieldAssistant
{
    /// <summary>Lays a piece of a bag's tape; nothing on a hole.</summary>
    public static void CreateTape(int2 coord)
    {
        if (Slot.GetSlot(coord) is not { } slot) return;
        slot.tapePart = PoolManager.Get<TapePart>(nameof(ContentName.Tape), slot.Node);
        slot.tapePart?.slot = slot;
        slot.tapePart?.Node.Name = $"Tape_{coord.x} x {coord.y} y ";
    }

    static void CreateGenerators(LevelProfile level, Slot slot, LevelSlotData data)
    {
        var makes = data.generatorFlags;
        slot.slotGenerator = new SlotGenerator(slot)
        {
            initialSpawnList = M3Helper.ParseGeneratorSpawnList(data.generatorQueueConfig, level.GetOnUpdateColors()),
            canSpawnChips = makes.HasFlag(GeneratorFlags.Chips),
            canSpawnThimbles = makes.HasFlag(GeneratorFlags.Thimbles),
            canSpawnToys = makes.HasFlag(GeneratorFlags.Toys),
            showSpawnIcon = makes.HasFlag(GeneratorFlags.DrawIcon),
            bonusSpawnType = M3Helper.GetBonusSpawnType(makes),
            bonusGenerateCount = data.bonusGenerateCount,
            bonusFrequencyStep = data.bonusFrequencyStep,
            isRandomBomb = makes.HasFlag(GeneratorFlags.HorVertLines),
            colorFlags = data.generatorColors,
        };
        // Comes after the initializer, so the flags, showSpawnIcon among them, are already set.
        slot.slotGenerator.ShowSign();
    }

    static void CreateToyDropSlotMark(LevelProfile level, Slot slot)
    {
        // Set apart from the mark, so the cell counts as a drop cell even if no picture is found
        // for it.
        slot.sugarDropSlot = true;
        slot.sugarDropMark = ContentAssistant.GetItem(ToyDropTemplates.GetSugarName(level.sugarTypeIndex), slot.Node);
        slot.sugarDropMark?.Get<ToyDropMark>()?.PointTo(slot.slotGravity.gravityDirection);
    }

    static void CreateTube(Slot slot)
    {
        // Without a tube the cell stays as it was, with its ground still visible.
        if (PoolManager.Get<Tube>("Tube", slot.Node) is not { } tube) return;
        tube.slot = slot;
        slot.tube = tube;
        slot.look?.HideGround();
    }

    static void CreatePortal(Slot slot, int portalId)
    {
        slot.portal = PoolManager.Get<Portal>("Portal", slot.Node);
        slot.portal?.Init(portalId, slot.slotGravity.gravityDirection);
    }

    static void CreatePillow(Slot slot, int level)
    {
        if (PoolManager.Get<Jelly>("SingleLayerJelly", slot.Node) is not { } jelly) return;
        slot.jelly = jelly;
        // The level has to be in place before Initialize runs.
        jelly.level = level;
        jelly.Initialize();
    }

    static void CreateBubble(Slot slot, int level)
    {
        if (PoolManager.Get<SoapBubble>("SoapBubble", slot.Node) is not { } bubble) return;
        slot.soapBubble = bubble;
        bubble.Slot = slot;
        bubble.Level = level;
    }

    static void CreateHiddenObject(HiddenObjectRootData root)
    {
        if (root.parts.Length == 0)
        {
            GameLogger.Match3.Error("HiddenObject parts are empty!");
            return;
        }
        if (Slot.GetSlot(root.coord) is not { } first)
        {
            GameLogger.Match3.Error("Slot {0} not found!", root.coord);
            return;
        }
        // The first part alone decides the type for the whole object.
        var (_, type, index) = root.parts[0];
        var sock = PoolManager.Get<HiddenObject>("HiddenObject", first.Node);
        sock?.Node.Name = $"HiddenObject_{root.coord.x}_{root.coord.y}_{type}_{index}";
        foreach (var part in root.parts)
        {
            // Each cell gets a copy whose coord is the root's, so any part leads back to the main
            // cell: with the root at (2,4), the part at (3,4) stores (2,4). The level's own data
            // keeps its coordinates. A missing cell is logged and the other parts still go in.
            if (Slot.GetSlot(part.coord) is { } slot) slot.hiddenObject = part with { coord = root.coord };
            else GameLogger.Match3.Error("Slot for HiddenObject part at {0} is missing!", part.coord);
        }
        sock?.Init(root, type);
    }

    static void CreateConveyor(ConveyorRootData root)
    {
        if (root.parts.Length == 0)
        {
            GameLogger.Match3.Error("Conveyor parts are empty!");
            return;
        }
        if (Slot.GetSlot(root.coord) is not { } first)
        {
            GameLogger.Match3.Error("Slot {0} not found!", root.coord);
            return;
        }
        var pieces = new List<Conveyor>(root.parts.Length);
        foreach (var part in root.parts)
        {
            if (Slot.GetSlot(part.coord) is { } slot && MakeBelt(slot) is { } piece) pieces.Add(piece);
            else GameLogger.Match3.Error("Slot for Conveyour part at {0} is missing!", part.coord);
        }
        // The root's belt is not made yet and counts as the one in the message, so a single usable
        // part is enough. Leaving here means the root gets no belt.
        if (pieces.Count == 0)
        {
            GameLogger.Match3.Error("Invalid Conveyor configuration. Minimum parts: 2. Actual number of parts: 1");
            return;
        }
        // Of all the belts, this method stores only the root's on its cell; the others are passed
        // to Init as a list, in the order of the level's parts.
        first.conveyor = MakeBelt(first);
        first.conveyor?.Init(root, pieces);
    }

    static Conveyor? MakeBelt(Slot slot)
    {
        var piece = PoolManager.Get<Conveyor>("Conveyor", slot.Node);
        if (piece != null) piece.slot = slot;
        return piece;
    }
}
