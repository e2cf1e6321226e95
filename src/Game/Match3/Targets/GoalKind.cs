namespace Purlpaws;

/// <summary>What holds for a kind of goal, besides how the board counts it.</summary>
/// <param name="Phrase">The key of the few words that say what is wanted.</param>
/// <param name="Code">Its two letters in the analytics.</param>
/// <param name="Word">What a <see cref="LiveLabel"/> calls its number; null for points, and for colours, which have one
/// each.</param>
/// <param name="Icon">Its picture; null for points, and where it depends on the level.</param>
/// <param name="Wanted">How many a level wants; null for points, and for colours, which have a number each.</param>
sealed record GoalKind(string Phrase, string Code, string? Word = null, TargetIcon? Icon = null,
    Func<LevelProfile, int>? Wanted = null)
{
    public static GoalKind Of(FieldTarget goal) => goal switch
    {
        FieldTarget.None => new("ui/game_popup_target_score_title", "No"),
        FieldTarget.Color => new("target/color_descr", "Co"),
        FieldTarget.SugarDrop => new("target/sugar_descr", "Td", "SugarCount", null,
            static level => level.targetSugarDropsCount),
        FieldTarget.Jelly => new("target/jelly_descr", "Pi", "JellyCount", UIConfig.targetJellyAsset,
            static level => level.targetJellyCount),
        FieldTarget.Block => new("target/block_descr", "Bl", "BlocksCount", UIConfig.targetBlockAsset,
            static level => level.targetBlocksCount),
        FieldTarget.Thimble => new("target/thimble_descr", "Th", "ThimblesCount", UIConfig.targetThimbleAsset,
            static level => level.targetThimblesCount),
        FieldTarget.Bag => new("target/bag", "Bg", "BagCount", UIConfig.targetBagAsset,
            static level => level.targetBagCount),
        FieldTarget.Bubbles => new("target/bubbles", "Bu", "BubbleCount", UIConfig.targetBubbleAsset,
            static level => level.targetBubbleCount),
        FieldTarget.Eggs => new("target/eggs", "Eg", "ChicksCount", UIConfig.targetEggsAsset,
            static level => level.targetChicksCount),
        FieldTarget.Pyramid => new("target/pyramids", "Py", "PyramidsCount", UIConfig.targetPyramidAsset,
            static level => level.targetPyramidsCount),
        FieldTarget.HiddenObject => new("target/hidden_object_descr", "Ho", "HiddenObjectsCount",
            UIConfig.targetHiddenObjectAsset, static level => level.targetHiddenObjectsCount),
        FieldTarget.Pearls => new("target/pearls_descr", "Pe", "PearlsCount", UIConfig.targetPearlsAsset,
            static level => level.targetPearlsCount),
        FieldTarget.PinCushion => new("target/pin_cushion_descr", "Pc", "PinCushionCount",
            UIConfig.targetPinCushionAsset, static level => level.targetPinCushionCount),
    };
}
