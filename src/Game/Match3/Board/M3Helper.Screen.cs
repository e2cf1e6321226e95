using static Purlpaws.GameScreenEventType;

namespace Purlpaws;

public static partial class M3Helper
{
    /// <summary>The picture of the level's goal; null, with a message, if there is none.</summary>
    public static TargetImageLoader? GetTargetImageLoader()
    {
        var screen = Core.GetOrDefault<ILevelScreen>();
        var loader = screen?.TargetImageFor(ChipColor.None)?.Get<TargetImageLoader>();
        if (screen == null) GameLogger.Match3.Info("GameUI not found!");
        else if (loader == null) GameLogger.Match3.Info("Couldn't find fly target image");
        return loader;
    }

    /// <summary>
    /// Where the goal's picture is on the screen, for those that fly there; the origin if there is none.
    /// </summary>
    public static Vector2 GetTargetImagePosition() => GetTargetImageLoader()?.Node.Position ?? Vector2.Zero;

    /// <param name="powerupEvent">The special is used, not made.</param>
    public static GameScreenEventType ToGameScreenEventType(ChipType powerup, bool powerupEvent = false)
    {
        var made = powerup switch
        {
            ChipType.SimpleBomb => FlowerCreate,
            ChipType.CrossBomb or ChipType.HorBomb or ChipType.VertBomb => ButtonCreate,
            ChipType.MultiColorBomb => MulticolorCreate,
            ChipType.Bird => BirdCreate,
            _ => throw new NotSupportedException(
                $"Can't convert {powerup} to GameScreenEventType, it is not supported yet."),
        };
        return powerupEvent ? UseSpecialChip : made;
    }
}
