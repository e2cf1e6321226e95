using Purlpaws.Match3;

namespace Purlpaws.Pooling;

public static partial class PoolManager
{
    /// <summary>
    /// How many chips of each type are made ahead when a level starts; of types with colours, so many in each colour.
    /// </summary>
    static readonly (ChipType Type, int Count)[] chipsAhead =
    [
        (ChipType.SimpleChip, 24), (ChipType.SimpleBomb, 8), (ChipType.CrossBomb, 8), (ChipType.Bird, 16),
        (ChipType.Duck, 32), (ChipType.MultiColorBomb, 4), (ChipType.Thimble, 32), (ChipType.Chick, 16),
        (ChipType.ExtraMoves, 16), (ChipType.Stone, 32),
        (ChipType.PyramidRing, 16), (ChipType.HorBomb, 8), (ChipType.VertBomb, 8),
    ];

    /// <summary>Told of every chip that is made, once in its life.</summary>
    public static event Action<Chip>? OnPoolChipCreated { add => Chip.Made += value; remove => Chip.Made -= value; }

    /// <summary>
    /// Takes a chip from its pool. Until it gets a cell it is a child of the board, so that it is removed with it.
    /// </summary>
    public static Chip? GetChip(ChipType type, ChipColor color) => Get<Chip>(TemplateOf(type, color), Slot.folder);

    public static IBlock? GetBlock(BlockType type, Node? parent = null) =>
        Get<IBlock>(M3Helper.GetPrefabName(type), parent);

    public static WallInstance? GetWall(WallType type) => Get<WallInstance>(M3Helper.GetPrefabName(type));

    /// <summary>Orders the pieces that a level is going to need; they are made over the next moments.</summary>
    public static void OnLevelProfileLoaded(LevelProfile profile)
    {
        Fill("SlotEmpty", 81);
        Fill("ScoreBubble", 32);
        if (profile.ducksProbability > 0) Fill("SoapBubble", 32);

        var colors = profile.GetInititalColors().Union(profile.GetOnUpdateColors()).Where(Chip.IsColored).ToList();
        foreach (var (type, count) in chipsAhead)
        {
            if (IsSingleColorType(type) && Occurs(type, profile)) Fill(TemplateOf(type, ChipColor.None), count);
            else if (!IsSingleColorType(type)) colors.ForEach(color => Fill(TemplateOf(type, color), count));
        }
        Fill("fx-chip-destroy", 16);
        Fill("fx-multicolor-shot", 32);
        foreach (string color in colors.Select(M3Helper.GetSimpleChipDestroyFxColorName))
        {
            Fill("fx-destroy-" + color, 12);
            Fill("fx-scraps-" + color, 12);
        }
    }

    static bool IsSingleColorType(ChipType type) => type is ChipType.MultiColorBomb or ChipType.Duck or ChipType.Thimble
        or ChipType.Chick or ChipType.ExtraMoves or ChipType.PyramidRing or ChipType.Stone;

    static bool Occurs(ChipType type, LevelProfile profile) => type switch
    {
        ChipType.Duck => profile.ducksProbability > 0,
        ChipType.Chick => profile.targetChicksCount > 0,
        ChipType.Thimble => profile.thimbleFrequencyStep > 0,
        ChipType.PyramidRing => profile.targetPyramidsCount > 0,
        _ => true,
    };

    static string TemplateOf(ChipType type, ChipColor color) =>
        Match3Settings.FindChipInfo(type)?.TemplateFor(color) ?? Types.ChipTypeToName(type);
}
