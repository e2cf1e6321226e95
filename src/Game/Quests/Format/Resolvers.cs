/*
 * Maps each type of a quest document to the formatter that writes and reads it, and offers these
 * formatters to MessagePack as two resolvers. PurlpawsResolver answers for the whole document,
 * List<Quest>, and GeneratedResolver for the types in the table. Below the document's list, the
 * resolvers are no longer asked: lists, records and unions find the formatters of their contents
 * with Formatter.Of, which looks here first and then tries ScalarFormatter. The formatters are
 * created once, when the static fields are set up, and shared by later calls.
 */
using MessagePack;
using MessagePack.Formatters;
using Purlpaws.Abilities;

namespace Purlpaws.QuestFormat;

// Which formatter serves which type.

/// <summary>Everything that a quest can contain. A new record or enum needs a place in the table.</summary>
static class GeneratedResolverGetFormatterHelper
{
    /// <summary>
    /// Must stand above byType, because static fields are initialized in the order of the text and
    /// byType is built from this list. While the list is being built, GetFormatter can't work yet,
    /// so no constructor in it may call Formatter.Of; records and lists therefore look up the
    /// formatters of their contents at first use. The order of the entries has no effect on the
    /// stored bytes, since the tags come from the unions.
    /// </summary>
    public static readonly IReadOnlyList<Formatter> Table =
    [
        new ListFormatter<KnittingSettings.Entry>(), new ListFormatter<int>(), new ListFormatter<ItemDescription>(),
        new ListFormatter<ICondition>(), new ListFormatter<IReward>(), new ListFormatter<string>(),
        new TextMapFormatter(),

        new EnumFormatter<ItemTag>(), new EnumFormatter<CharacterSlotType>(), new EnumFormatter<TimedAbilityTypes>(),
        new EnumFormatter<ClothesType>(), new EnumFormatter<ItemOriginType>(), new EnumFormatter<ClothColor>(),
        new EnumFormatter<ConditionLevel.IdType>(), new EnumFormatter<BaseCondition.State>(),
        new EnumFormatter<CompOp>(), new EnumFormatter<RewardType>(), new EnumFormatter<QuestUpdateTrigger.Mode>(),
        new EnumFormatter<QuestDescription.QuestMode>(), new EnumFormatter<QuestType>(),
        new EnumFormatter<ItemDescription.Mode>(), new EnumFormatter<ConditionInventory.Mode>(),
        new EnumFormatter<ChipType>(), new EnumFormatter<ChipColor>(), new EnumFormatter<Quest.State>(),
        new EnumFormatter<AbilityType>(), new EnumFormatter<PriceType>(), new EnumFormatter<MovesTriggerType>(),
        new EnumFormatter<SessionAssistant.State>(), new EnumFormatter<InventoryTrigger.TriggerMode>(),
        new EnumFormatter<ItemWearTrigger.WearMode>(), new EnumFormatter<SwitchType>(),
        new EnumFormatter<QuestDifficultyType>(), new EnumFormatter<StarType>(), new EnumFormatter<PhotoType>(),
        new EnumFormatter<ConditionLevels.LevelMode>(), new EnumFormatter<DynamicLevelType>(),
        new EnumFormatter<CompensationReward.CompensationType>(), new EnumFormatter<FieldTarget>(),

        new IConditionFormatter(), new ITriggerFormatter(), new BaseTriggerFormatter(), new IDBItemFormatter(),
        new IRewardFormatter(), new BaseConditionFormatter(),

        new LocalizedStringFormatter(), new ConfigIntFormatter(), new KnittingSettings_EntryFormatter(),
        new KnittingSettingsFormatter(), new ItemFormatter(), new ConditionLevelFormatter(),
        new WinstreakRewardCollectTriggerFormatter(), new QuestCompletedTriggerFormatter(), new int2Formatter(),
        new Configuration_ItemFormatter(), new ConfigItemFormatter(), new RandomRewardFormatter(),
        new SpecialEventTriggerFormatter(), new ConditionOrFormatter(), new ItemKnittedTriggerFormatter(),
        new QuestDescriptionFormatter(), new QuestUpdateTriggerFormatter(), new PurchaseTriggerFormatter(),
        new ItemDescriptionFormatter(), new PatternPartRewardFormatter(), new ConditionInventoryFormatter(),
        new ConditionLevelNumberStarsDependedFormatter(), new ConditionFashionPowerCountFormatter(),
        new ChipDestroyTriggerFormatter(), new BonusCreateTriggerFormatter(), new ConditionQuestCompletedFormatter(),
        new AbilityUseTriggerFormatter(), new FashionWeekVoteTriggerFormatter(), new PriceFormatter(),
        new MovesLeftTriggerFormatter(), new SessionAssistantStateChangeTriggerFormatter(),
        new RewardedVideoRewardFormatter(), new ConfigBoolFormatter(), new ConfigFloatFormatter(),
        new ConfigStringFormatter(), new ConfigPriceFormatter(), new ChipIdentityFormatter(), new MixTriggerFormatter(),
        new ShareTriggerFormatter(), new InventoryTriggerFormatter(), new ItemWearTriggerFormatter(),
        new ConditionSubsystemFormatter(), new ConditionInventoryContainsFormatter(),
        new ConditionInventoryContainsCraftedFormatter(), new WallDestroyTriggerFormatter(),
        new ConditionLevelPassedWithAbilityFormatter(), new JellyCrushTriggerFormatter(),
        new DailySwitchTriggerFormatter(), new GetStarTriggerFormatter(), new BubbleCrushTriggerFormatter(),
        new ConditionCurrentLevelNumberFormatter(), new KnitYarnUsedTriggerFormatter(), new EventDescriptionFormatter(),
        new EventOccurredTriggerFormatter(), new ConditionInventoryCountFormatter(), new PhotoSharedTriggerFormatter(),
        new ConditionQuestsFormatter(), new InventoryUpdateTriggerFormatter(), new ConditionTimePassed_DataFormatter(),
        new ConditionTimePassedFormatter(), new ConditionRewardedVideoFormatter(), new BlockCrushTriggerFormatter(),
        new ConditionLevelsFormatter(), new QuestFormatter(), new ConditionTriggerFormatter(),
        new ConditionDynamicLevelNumberFormatter(), new CompensationRewardFormatter(),
        new ShopPurchaseTriggerFormatter(), new FashionWeekSubmitTriggerFormatter(),
        new ConditionFieldTargetWinFormatter(), new ItemRewardFormatter(),
    ];

    /// <summary>
    /// Each formatter is filed under the type that it passes to its base constructor. Two entries
    /// for one type make ToDictionary throw, which surfaces as a TypeInitializationException at the
    /// first use of this class and stops all reading and writing of quests.
    /// </summary>
    static readonly Dictionary<Type, Formatter> byType = Table.ToDictionary(static formatter => formatter.Type);

    /// <summary>
    /// Matches the exact type only, with no search through base types or interfaces. Null for int
    /// or string, for example, which Formatter.Of then passes to ScalarFormatter.Find.
    /// List&lt;Quest&gt; isn't here either: only PurlpawsResolver knows it.
    /// </summary>
    public static Formatter? GetFormatter(Type type) => byType.GetValueOrDefault(type);
}

/// <summary>
/// Keeps no state, so one instance is enough.
/// </summary>
sealed class GeneratedResolver : IFormatterResolver
{
    public static readonly GeneratedResolver Instance = new();

    /// <summary>
    /// A null result tells MessagePack that this resolver doesn't serve T, so that a composite
    /// resolver can ask the next one. Otherwise As wraps the shared formatter in a new typed shell,
    /// which ignores the serializer options.
    /// </summary>
    public IMessagePackFormatter<T>? GetFormatter<T>() =>
        GeneratedResolverGetFormatterHelper.GetFormatter(typeof(T))?.As<T>();
}

/// <summary>Finds the formatter of a whole document, which is a list of quests.</summary>
static class PurlpawsResolverGetFormatterHelper
{
    /// <summary>
    /// Creating it needs nothing from the table: ListFormatter looks up the formatter of Quest only
    /// when it meets the first element.
    /// </summary>
    static readonly Formatter quests = new ListFormatter<Quest>();

    /// <summary>
    /// Quests.Type is List&lt;Quest&gt; itself; a Quest[] or an IList&lt;Quest&gt; gets null.
    /// </summary>
    public static Formatter? GetFormatter(Type type) => type == quests.Type ? quests : null;
}

/// <summary>
/// The entry to the format: the list that it serves leads to QuestFormatter, and from there to
/// everything inside a quest.
/// </summary>
sealed class PurlpawsResolver : IFormatterResolver
{
    public static readonly PurlpawsResolver Instance = new();

    /// <summary>
    /// Null for every T but List&lt;Quest&gt;, even for Quest alone, which GeneratedResolver
    /// serves.
    /// </summary>
    public IMessagePackFormatter<T>? GetFormatter<T>() =>
        PurlpawsResolverGetFormatterHelper.GetFormatter(typeof(T))?.As<T>();
}
