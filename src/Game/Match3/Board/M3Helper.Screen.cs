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

    /// <summary>A face for a moment of play.</summary>
    public static CatEmoji ToCatEmoji(GameScreenEventType moment) => moment switch
    {
        BirdCreate or FlowerCreate or ButtonCreate or UseBoosterPin or UseBoosterHorn or UseBoosterCross =>
            Either(CatEmoji.EMOTION_4_PLEASED, CatEmoji.EMOTION_6_HAPPY),
        Victory => CatEmoji.EMOTION_6_HAPPY,
        MulticolorCreate or UseSpecialChip => Either(CatEmoji.EMOTION_1_OOOH, CatEmoji.EMOTION_1_OOOH_SMALL),
        UseBoosterBasket or MultiMatch or ChainReaction or MixUse => CatEmoji.EMOTION_5_EXPLODE,
        TargetUpdate => CatEmoji.EMOTION_3_RIGHT_EYE,
        Idle => Either(CatEmoji.EMOTION_2_GRUMPY, CatEmoji.EMOTION_3_LEFT_RIGHT_EYE),
        EmptyMove => CatEmoji.EMOTION_2_GRUMPY,
        GotStar => CatEmoji.EMOTION_3_LEFT_EYE,
        _ => throw new NotSupportedException($"Event type {moment} is not supported yet."),
    };

    /// <summary>The digits of a number from the left; of a negative one, all are negative.</summary>
    public static int[] SplitInts(int value) => SplitInts(value, $"{Math.Abs((long)value)}".Length);

    /// <summary>
    /// The last digits of a number, <paramref name="length"/> in all; the first entry holds whatever is left over.
    /// </summary>
    public static int[] SplitInts(int value, int length)
    {
        if (length < 1) throw new ArgumentException("Length can't be zero or negative");
        int[] digits = new int[length];
        for (int i = length - 1; i > 0; i--) (value, digits[i]) = Math.DivRem(value, 10);
        digits[0] = value;
        return digits;
    }

    static CatEmoji Either(CatEmoji first, CatEmoji second) => RandomSource.Shared.Next() > 0.5f ? first : second;
}
