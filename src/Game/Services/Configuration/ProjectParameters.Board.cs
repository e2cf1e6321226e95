/*
 * Supplies tuning numbers for the board. Each static property reads a private field of the
 * settings object that Own gives, so callers need not hold that object. Fields of a plain type
 * have no configuration key; ConfigFloat and ConfigBool fields carry one and turn into their plain
 * type when the property returns them. A new number needs both the field and its property.
 */
namespace Purlpaws;

// How the board moves, and what chips, birds and paws prefer.
// The files in content/settings/profile go before these values.
public sealed partial class ProjectParameters
{
    // The board and its chips, in board units and seconds
    public static float SlotOffset => Own.slotOffset;
    /// <summary>
    /// The same 192 as chipFallOffset, but nothing ties the two: a change here leaves the fall
    /// offset as it is.
    /// </summary>
    float slotOffset = 192;
    public static bool SquareCombination => Own.squareCombination;
    bool squareCombination = true;
    public static float ChipAcceleration => Own.chipAcceleration; // added at each frame
    float chipAcceleration = 20;
    public static float ChipMaxVelocity => Own.chipMaxVelocity;
    float chipMaxVelocity = 17;
    public static float ChipFallOffset => Own.chipFallOffset;
    float chipFallOffset = 192;
    public static float ChipFallVelocityDelta => Own.chipFallVelocityDelta;
    float chipFallVelocityDelta = 20;
    public static float ChipFallDeformation => Own.chipFallDeformation;
    float chipFallDeformation = 0.2f;
    public static float BoardOffset => Own.boardOffset;
    float boardOffset = -148;
    public static float SwapDuration => Own.swapDuration;
    float swapDuration = 0.2f;
    public static int MultiFishCount4 => Own.multiFishCount4;
    int multiFishCount4 = 6;
    public static int MultiFishCount5 => Own.multiFishCount5;
    int multiFishCount5 = 8;
    public static int SoapMoveDistance => Own.soapMoveDistance;
    int soapMoveDistance = 3;
    public static float SoapMoveTime => Own.soapMoveTime;
    float soapMoveTime = 0.25f;
    public static bool AnimatedScreenResize => Own.animatedScreenResize;
    bool animatedScreenResize = false;

    // How fast things move and burst, and whether the player may choose the speed
    public static bool HasM3SpeedControl => Own.hasM3SpeedControl;
    /// <summary>
    /// nameof makes the property's name the key in the configuration, here HasM3SpeedControl.
    /// Renaming the property renames the key too, and a value stored under the old one no longer
    /// applies.
    /// </summary>
    ConfigBool hasM3SpeedControl = new(nameof(HasM3SpeedControl), false);
    public static float MultichipMatchSpeedKoef => Own.multichipMatchSpeedKoef;
    ConfigFloat multichipMatchSpeedKoef = new(nameof(MultichipMatchSpeedKoef), 0.8f);
    public static float FlyToUiKoef => Own.flyToUiKoef;
    ConfigFloat flyToUiKoef = new(nameof(FlyToUiKoef), 0.8f);
    public static float YarnFlyKoef => Own.yarnFlyKoef;
    ConfigFloat yarnFlyKoef = new(nameof(YarnFlyKoef), 0.8f);
    public static float FishAnimKoef => Own.fishAnimKoef;
    ConfigFloat fishAnimKoef = new(nameof(FishAnimKoef), 0.8f);
    public static float AnimationTimescaleKoef => Own.animationTimescaleKoef;
    /// <summary>
    /// The default is above 1, like the 1.2 of blockAnimSpeed, while the other factors in this
    /// group stand at 0.7 or 0.8.
    /// </summary>
    ConfigFloat animationTimescaleKoef = new(nameof(AnimationTimescaleKoef), 1.5f);
    public static float BirdFlyKoef => Own.birdFlyKoef;
    ConfigFloat birdFlyKoef = new(nameof(BirdFlyKoef), 0.8f);
    public static float ChipDestroySpeed => Own.chipDestroySpeed;
    ConfigFloat chipDestroySpeed = new(nameof(ChipDestroySpeed), 0.7f);
    public static float BlockAnimSpeed => Own.blockAnimSpeed;
    ConfigFloat blockAnimSpeed = new(nameof(BlockAnimSpeed), 1.2f);

    // How often the cat's paw aims at each kind, against the others
    public static int AiCatPawGiftBox => Own.aiCatPawGiftBox;
    /// <summary>
    /// The nineteen weights from here to aiCatPawClock add up to 77, so a weight is no percentage.
    /// What counts is the ratio: the 6 of a simple chip is three times the 2 of a moth. Raising one
    /// weight lowers the share of the others.
    /// </summary>
    int aiCatPawGiftBox = 4;
    public static int AiCatPawDiamond => Own.aiCatPawDiamond;
    int aiCatPawDiamond = 3;
    public static int AiCatPawCake => Own.aiCatPawCake;
    int aiCatPawCake = 3;
    public static int AiCatPawPillow => Own.aiCatPawPillow;
    int aiCatPawPillow = 4;
    public static int AiCatPawMoth => Own.aiCatPawMoth;
    int aiCatPawMoth = 2;
    public static int AiCatPawScissors => Own.aiCatPawScissors;
    int aiCatPawScissors = 3;
    public static int AiCatPawSimpleChip => Own.aiCatPawSimpleChip;
    int aiCatPawSimpleChip = 6;
    public static int AiCatPawBird => Own.aiCatPawBird;
    int aiCatPawBird = 5;
    public static int AiCatPawFlower => Own.aiCatPawFlower;
    int aiCatPawFlower = 5;
    public static int AiCatPawButton => Own.aiCatPawButton;
    int aiCatPawButton = 5;
    public static int AiCatPawThimble => Own.aiCatPawThimble;
    int aiCatPawThimble = 4;
    public static int AiCatPawNet => Own.aiCatPawNet;
    int aiCatPawNet = 4;
    public static int AiCatPawBasket => Own.aiCatPawBasket;
    int aiCatPawBasket = 4;
    public static int AiCatPawSoap => Own.aiCatPawSoap;
    int aiCatPawSoap = 4;
    public static int AiCatPawLiana => Own.aiCatPawLiana;
    int aiCatPawLiana = 5;
    public static int AiCatPawSoapBubble => Own.aiCatPawSoapBubble;
    int aiCatPawSoapBubble = 4;
    public static int AiCatPawExtraMoves => Own.aiCatPawExtraMoves;
    int aiCatPawExtraMoves = 4;
    public static int AiCatPawStone => Own.aiCatPawStone;
    int aiCatPawStone = 4;
    public static int AiCatPawClock => Own.aiCatPawClock;
    int aiCatPawClock = 4;
    public static int CatPawBestRowsSelectFrom => Own.catPawBestRowsSelectFrom;
    /// <summary>
    /// Not a weight and outside the sum above, like catPawRowTargetCount.
    /// </summary>
    int catPawBestRowsSelectFrom = 3;
    public static int CatPawRowTargetCount => Own.catPawRowTargetCount;
    int catPawRowTargetCount = 5;
    public static int AiBirdSmartness => Own.aiBirdSmartness; // of 100
    /// <summary>
    /// On a scale up to 100, unlike the chances below, which are fractions of 1.
    /// </summary>
    int aiBirdSmartness = 70;

    // Chances of chips
    public static float MulticolorChance => Own.multicolorChance;
    /// <summary>
    /// The four defaults, 0.1, 0.3, 0.25 and 0.35, add up to 1. Each has its own key, so the
    /// configuration can change one alone, and nothing here restores the sum: raising
    /// MulticolorChance to 0.2 gives 1.1 unless another goes down.
    /// </summary>
    ConfigFloat multicolorChance = new(nameof(MulticolorChance), 0.1f);
    public static float FlowerChance => Own.flowerChance;
    ConfigFloat flowerChance = new(nameof(FlowerChance), 0.3f);
    public static float ButtonChance => Own.buttonChance;
    ConfigFloat buttonChance = new(nameof(ButtonChance), 0.25f);
    public static float BirdChance => Own.birdChance;
    ConfigFloat birdChance = new(nameof(BirdChance), 0.35f);
}
