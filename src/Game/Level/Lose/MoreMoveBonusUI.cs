/*
 * Shows one extra that comes with bought moves as a tile with a picture and a count. The public
 * Setup calls turn a chip or a booster into its picture and share the private one, which fills the
 * tile and hangs it into the given row.
 */
namespace Purlpaws;

/// <summary>A booster or a special that comes with extra moves, and how many of it.</summary>
public sealed class MoreMoveBonusUI : Component
{
    public const float TileSize = 180;

    public required ItemTile Tile { get; init; }

    public Image _sprite => Tile.Picture;
    public TextProxy _countText => Tile.Count;

    public void Setup(ChipType chipType, int count, Node parent) => Setup(GetIconSprite(chipType), count, parent);

    public void Setup(BoosterType boosterType, int count, Node parent) =>
        Setup(GetIconSprite(boosterType), count, parent);

    /// <summary>
    /// Only the four specials have a picture here. Others, such as a simple chip, throw, so a new
    /// kind of reward needs a line in this switch.
    /// </summary>
    public static Sprite GetIconSprite(ChipType chipType) => Art.Get(chipType switch
    {
        ChipType.SimpleBomb => "board/flower",
        ChipType.CrossBomb => "board/button",
        ChipType.MultiColorBomb => "board/rainbow",
        ChipType.Bird => "board/bird",
        _ => throw Unsupported(nameof(chipType), chipType),
    });

    public static Sprite GetIconSprite(BoosterType boosterType) => Art.Get(boosterType switch
    {
        BoosterType.Pin => "items/booster_pin",
        BoosterType.Basket => "items/booster_basket",
        _ => throw Unsupported(nameof(boosterType), boosterType),
    });

    internal static void Register() => Templates.Register(Footprint.MoreMovesBonusUI, static () =>
    {
        var bonus = new Node(Footprint.MoreMovesBonusUI) { Layer = "UI" }
            .Add(new UIRect { Size = new(TileSize) });
        return bonus.Node.Add(new MoreMoveBonusUI { Tile = bonus.AddItem("Tile", TileSize) }).Node;
    });

    /// <summary>
    /// Returns the exception instead of throwing it, so that the switches can use it in a throw
    /// expression.
    /// </summary>
    static ArgumentException Unsupported(string parameter, Enum type) =>
        new($"unsuported {parameter} {type} in rewards for Extra Moves. See ExtraMovesSettings", parameter);

    void Setup(Sprite picture, int count, Node parent)
    {
        Tile.Show(picture, count);
        // After Show, which gets the bare count: the text must end up as "+3", not "3".
        _countText.text = $"+{count}";
        // The world position is dropped and the offset set to zero, so the tile lies at its
        // parent's origin wherever it was created.
        Node.SetParent(parent, keepWorld: false);
        Node.Rect!.AnchoredPosition = Vector2.Zero;
    }
}
