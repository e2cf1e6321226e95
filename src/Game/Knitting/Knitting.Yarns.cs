using Purlpaws.DLC;
using Entry = Purlpaws.KnittingUI.KnittingButtonEntry;

namespace Purlpaws;

// What stands on the wheel, and what the garment begins with.
public sealed partial class Knitting
{
    /// <summary>The patterns, the newest first, and then the plain colours.</summary>
    public List<Entry> Coils { get; private set; } = [];

    public static Entry CreateCoilEntry(ChipColor color, int count) => new()
    {
        color = color,
        particleColor = ColorViewSettings.GetColor(color),
        count = count,
        knittingCommand = new DrawCommand(color),
    };

    /// <summary>
    /// Makes the wheel's entry of a pattern. If its view can't be loaded, the entry has neither material nor GUID.
    /// </summary>
    /// <param name="holder">The view stays loaded as long as this lives.</param>
    public static async Task<Entry> CreatePatternEntry(string guid, int count, Node holder, CancellationToken token)
    {
        var entry = new Entry { count = count, knittingCommand = new PatternCommand(guid) };
        var view = Core.Get<ItemDB>()?.GetItemSafe(guid) is { } item
            ? await ItemLease.Borrow(item, holder, token) : null;
        if (view?.GetItemPart(PartNames.PatternUI)?.partRenderer is { } thread)
            (entry.patternMaterial, entry.patternGUID) = (thread.Material, guid);
        if (view?.GetItemPart(PartNames.PatternParticle)?.partRenderer is { } spark) entry.particleColor = spark.Color;
        return entry;
    }

    public Entry? GetPattern(string patternGuid) => Coils.Find(entry => entry.patternGUID == patternGuid);
    public Entry? GetCoil(ChipColor color) => Coils.Find(entry => entry.color == color);

    async Task FillKnittingButtonsInitial()
    {
        var patterns = Inventory.GetAvailablePatternCoils()
            .ConvertAll(owned => CreatePatternEntry(owned.baseGUID, owned.quantity, _knittingUI.Node, _cts.Token));
        Coils = [.. Inventory.GetAvailableColorCoils()
            .Select(static coil => CreateCoilEntry(coil.Key, coil.Value.quantity))];
        foreach (var pattern in patterns) Coils.Add(await pattern);
        Coils.Reverse();
        _knittingUI.FillKnittingButtons(Coils, updateCounters: true);
    }

    void FillKnittingButtons(bool updateCounters)
    {
        foreach (var entry in Coils) entry.count = YarnOf(entry.color, entry.patternGUID)?.quantity ?? 0;
        _knittingUI.FillKnittingButtons(Coils, updateCounters);
    }

    /// <summary>Lays the garment on the table in the yarns that are suggested for it.</summary>
    async Task RandomColoring()
    {
        var yarns = Coils.FindAll(static entry => entry.color != ChipColor.None || entry.patternGUID != "");
        if (yarns.Count == 0 || KnittingItem == null) return;
        var layers = KnittingItem.knittingSettings.values.OrderByDescending(static layer => layer.layerCost).ToList();
        var coloring = new SuggestedColoring(yarns, layers, Belongings.GetInventoryItemsByBaseGUID(KnittingItem.guid));
        foreach (var layer in layers)
        {
            var yarn = coloring.Next();
            var part = _knittingItemView?.GetItemPart(layer.LayerNameTrimmed);
            InitKnittingCommand(CommandFor(yarn.color, yarn.patternGUID));
            await InternalApplyKnitting(part, Vector2.Zero, resetButtons: true, swapText: false);
            _knittingUI.SelectKnittingButton(yarn.color, yarn.patternGUID);
        }
        // The stitches wait until the player sees the table.
        foreach (var layer in Layers) layer.KnitIn(KnitInTime).Paused();
    }

    static IKnittingCommand CommandFor(ChipColor color, string? patternGuid) =>
        string.IsNullOrEmpty(patternGuid) ? new DrawCommand(color) : new PatternCommand(patternGuid);
}
