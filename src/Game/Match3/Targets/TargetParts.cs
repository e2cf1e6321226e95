namespace Purlpaws;

/// <summary>Moves its object by an offset of the level's kind of goal, each time it is switched on.</summary>
public sealed class TargetTranslate : Component
{
    public Vector2 score { get; init; }
    public Vector2 jelly { get; init; }

    /// <summary>The offset if the level wants one colour, and if it wants several.</summary>
    public Vector2 colorCount1 { get; init; }
    public Vector2 colorCount2 { get; init; }

    public Vector2 sugar { get; init; }
    public Vector2 egg { get; init; }
    public Vector2 pyramid { get; init; }

    protected override void OnEnable()
    {
        if (LevelInPlay.Profile is { } level) Node.Position += OffsetFor(level);
    }

    Vector2 OffsetFor(LevelProfile level) => level.target switch
    {
        FieldTarget.None => score,
        FieldTarget.Jelly => jelly,
        FieldTarget.Color =>
            level.GetTargetColorCounts().Count switch { 0 => default, 1 => colorCount1, _ => colorCount2 },
        FieldTarget.SugarDrop => sugar,
        FieldTarget.Eggs => egg,
        FieldTarget.Pyramid => pyramid,
        _ => default,
    };
}

/// <summary>The effect of the food that the level has, for the pet's plate.</summary>
public sealed class TargetFXLoader : Component
{
    public required Node fxFish { get; init; }
    public required Node fxMouse { get; init; }

    /// <summary>The effect for the level's food; null in levels without food.</summary>
    public Node? currentGO { get; private set; }

    protected override void OnCreate()
    {
        fxFish.Active = fxMouse.Active = false;
        currentGO = LevelInPlay.Profile?.GetCurrentFoodColor() switch
        {
            ChipColor.Fish => fxFish,
            ChipColor.Candy => fxMouse,
            _ => null,
        };
    }
}

/// <summary>A picture of the food that the level has.</summary>
public sealed class FoodImageLoader : Component
{
    public required Sprite fishTexture { get; init; }
    public required Sprite candyTexture { get; init; }

    protected override void OnCreate()
    {
        if (Node.Get<Image>() is not { } image) return;
        var food = LevelInPlay.Profile?.GetCurrentFoodColor();
        if (food == ChipColor.Candy) image.Sprite = candyTexture;
        if (food == ChipColor.Fish) image.Sprite = fishTexture;
    }
}
