using static Purlpaws.Analytic.ClosenessHelper;

namespace Purlpaws;

/// <summary>What holds for a kind of goal.</summary>
/// <param name="Phrase">The key of the few words that say what is wanted.</param>
/// <param name="Code">Its two letters in the analytics.</param>
/// <param name="Done">How much of it is done in the game that is being played.</param>
/// <param name="Wanted">How much a level wants.</param>
/// <param name="NearMiss">With at most so much missing, a level that is out of moves was nearly won.</param>
/// <param name="Word">What a <see cref="LiveLabel"/> calls its number; null for points, and for colours, which have one
/// each.</param>
/// <param name="Icon">Its picture; null for points, and where it depends on the level.</param>
sealed record GoalKind(string Phrase, string Code, Func<int> Done, Func<LevelProfile, int> Wanted, int NearMiss,
    string? Word = null, TargetIcon? Icon = null)
{
    public static readonly IReadOnlyDictionary<FieldTarget, GoalKind> All =
        Enum.GetValues<FieldTarget>().ToDictionary(static goal => goal, Describe);

    public static GoalKind Of(FieldTarget goal) => All[goal];

    static GoalKind Describe(FieldTarget goal) => goal switch
    {
        FieldTarget.None => new("ui/game_popup_target_score_title", "No",
            Func_ScoreCount, Func_ScoreCountTotal, NearMiss: 300),
        FieldTarget.Color => new("target/color_descr", "Co",
            Func_ColorCount, Func_ColorCountTotal, NearMiss: 10),
        FieldTarget.SugarDrop => new("target/sugar_descr", "Td",
            Func_SugarCount, Func_SugarCountTotal, NearMiss: 2, "SugarCount"),
        FieldTarget.Jelly => new("target/jelly_descr", "Pi",
            Func_JellyCount, Func_JellyCountTotal, NearMiss: 3, "JellyCount", UIConfig.targetJellyAsset),
        FieldTarget.Block => new("target/block_descr", "Bl",
            Func_BlocksCount, Func_BlocksCountTotal, NearMiss: 3, "BlocksCount", UIConfig.targetBlockAsset),
        FieldTarget.Thimble => new("target/thimble_descr", "Th",
            Func_ThimblesCount, Func_ThimblesCountTotal, NearMiss: 3, "ThimblesCount", UIConfig.targetThimbleAsset),
        FieldTarget.Bag => new("target/bag", "Bg",
            Func_BagCount, Func_BagCountTotal, NearMiss: 1, "BagCount", UIConfig.targetBagAsset),
        FieldTarget.Bubbles => new("target/bubbles", "Bu",
            Func_BubbleCount, Func_BubbleCountTotal, NearMiss: 10, "BubbleCount", UIConfig.targetBubbleAsset),
        FieldTarget.Eggs => new("target/eggs", "Eg",
            Func_ChicksCount, Func_ChicksCountTotal, NearMiss: 3, "ChicksCount", UIConfig.targetEggsAsset),
        FieldTarget.Pyramid => new("target/pyramids", "Py",
            Func_PyramidsCount, Func_PyramidsCountTotal, NearMiss: 1, "PyramidsCount", UIConfig.targetPyramidAsset),
        FieldTarget.HiddenObject => new("target/hidden_object_descr", "Ho",
            Func_HiddenObjectCount, Func_HiddenObjectCountTotal, NearMiss: 1, "HiddenObjectsCount",
            UIConfig.targetHiddenObjectAsset),
        FieldTarget.Pearls => new("target/pearls_descr", "Pe",
            Func_PearlsCount, Func_PearlsCountTotal, NearMiss: 3, "PearlsCount", UIConfig.targetPearlsAsset),
        FieldTarget.PinCushion => new("target/pin_cushion_descr", "Pc",
            Func_PinCushionCount, Func_PinCushionCountTotal, NearMiss: 3, "PinCushionCount",
            UIConfig.targetPinCushionAsset),
    };
}
