/*
 * Ties quest target types to templates, pictures and titles. Register offers the templates, while
 * ViewData describes the types; both take template names from TemplateOf, so the two agree. The
 * types in one table share a single template whose icons wait hidden until the view lights one.
 * Those in the other table get a template each, with the picture already lit. The types written
 * out in Register need a view class of their own, which loads an item, fills in a number or
 * colour, or picks among icons.
 */
using Purlpaws.Abilities;
using static Purlpaws.QuestTargetType;

namespace Purlpaws.Quests;

/// <summary>The picture and the title of every target type.</summary>
static class QuestTargets
{
    /// <summary>
    /// Names that serve several types at once, so they can't be derived from one type's name.
    /// </summary>
    public const string Simple = "QuestTarget/Simple", Garment = "QuestTarget/KnitItem";

    const float Size = QuestTargetView.Size;

    /// <summary>
    /// The pictures of the types that share the template <see cref="Simple"/>. A second picture is a badge on the
    /// first.
    /// </summary>
    static readonly Dictionary<QuestTargetType, string[]> common = new()
    {
        [CreateFlower] = ["board/flower@blue"],
        [CreateButton] = ["board/button@purple"],
        [CreateMulticolor] = ["board/rainbow"],
        [CreateBird] = ["board/bird@red"],
        [DestroyPillow] = ["board/pillow_2"],
        [DestroyBubble] = ["board/duck", "board/bubble"],
        [GatherToy] = ["board/toy_bow"],
        [CutBag] = ["board/bag"],
        [CollectChameleon] = ["board/chips/green", "board/chips/pink"],
        [ReachLevel] = ["ui/nav/play"],   // Never seen: this type has a template of its own.
        [CollectStar] = ["ui/icon_star_on"],
        [CollectStarWithFlowerAbility] = ["ui/icon_star_on", "board/flower@blue"],
        [CollectStarWithBirdAbility] = ["ui/icon_star_on", "board/bird@red"],
        [CollectStarWithButtonAbility] = ["ui/icon_star_on", "board/button@purple"],
        [CollectStarWithPlateAbility] = ["ui/icon_star_on", "abilities/bowl_fill_speed"],
        [CollectGreenChips] = ["board/chips/green"],
        [CollectRedChips] = ["board/chips/red"],
        [CollectFishChips] = ["board/chips/fish"],
        [CollectMouseChips] = ["board/chips/candy"],
        [CollectBlueChips] = ["board/chips/blue"],
        [CollectPurpleChips] = ["board/chips/purple"],
        [CollectDarkBlueChips] = ["board/chips/darkblue"],
        [CollectYellowChips] = ["board/chips/yellow"],
        [CollectPinkChips] = ["board/chips/pink"],
    };

    /// <summary>The types with a template of their own, which is nothing but this picture.</summary>
    static readonly Dictionary<QuestTargetType, string[]> plain = new()
    {
        [CollectChip] = ["board/chips/red", "board/chips/blue"],
        [AcquirePatternPart] = ["items/quest_pattern"],
        [BuyHat] = ["wardrobe/icon_hat", "ui/icon_coin"],
        [BuyScarf] = ["wardrobe/icon_scarf", "ui/icon_coin"],
        [BuySweater] = ["wardrobe/icon_jumper", "ui/icon_coin"],
        [BeatLevelWithPercentMovesLeft] = ["ui/icon_moves"],
        [DestroyBoxes] = ["board/box_1"],
        [DestroyWalls] = ["quests/bead_wall"],
        [DestroyNets] = ["board/net_2"],
        [DestroyThimbles] = ["board/thimble"],
        [CrackEggs] = ["board/egg_2"],
        [CombineBirds] = ["board/bird@red", "board/bird@blue"],
        [CombineFlowers] = ["board/flower@blue", "board/flower@pink"],
        [CombineFlowerAndButton] = ["board/flower@blue", "board/button@purple"],
        [CombineMulticolors] = ["board/rainbow", "board/rainbow"],
        [SharePhoto] = ["ui/icon_camera"],
        [ShareLink] = ["ui/icon_share"],
        [KnitPattern] = ["items/quest_pattern", "wardrobe/icon_yarn"],
        [FashionWeekVote] = ["contest/icon_vote"],
        [FashionWeekSubmit] = ["contest/icon_submit"],
        [ShopPurchase] = ["ui/nav/shop"],
        [CollectWinstreakReward] = ["quests/streak"],
        [CompleteDailyQuest] = ["ui/nav/quests"],
    };

    /// <summary>The view of each type. Its title is the phrase "quest/target/" and the type's name.</summary>
    public static List<QuestViewData> ViewData() =>
    [
        .. Enum.GetValues<QuestTargetType>().Where(static type => type != None).Select(static type => new QuestViewData
        {
            questTargetType = type,
            questViewTemplateName = TemplateOf(type),
            questTargetTitleFormat = new() { localizationKey = $"quest/target/{type}" },
            hasProgressBar = type is not (KnitCloth or VisitEvent or RewardedVideo),
            titleValueTypes = type switch
            {
                KnitCloth or AcquirePattern => [QuestValueType.ConditionKnitItem],
                VisitEvent => [QuestValueType.QuestEventName],
                _ => [QuestValueType.TargetProgress],
            },
        }),
    ];

    /// <summary>
    /// The arm for ReachLevel must come before the lookup, because that type is also a key of the
    /// common table and would get the shared template. CollectStar gives "QuestTarget/Simple",
    /// BuyHat gives "QuestTarget/BuyHat", and AcquirePattern gets the garment's template.
    /// </summary>
    public static string TemplateOf(QuestTargetType type) => type switch
    {
        KnitCloth or AcquirePattern => Garment,
        ReachLevel => $"QuestTarget/{type}",
        _ => common.ContainsKey(type) ? Simple : $"QuestTarget/{type}",
    };

    /// <summary>Offers a template; <paramref name="fill"/> draws into the container and makes the view.</summary>
    public static void Register(QuestTargetType type, Func<Node, QuestTargetView> fill) =>
        Templates.Register(TemplateOf(type), () =>
        {
            // The view sits on the root, but draws into the child "Picture", so a view that moves
            // or scales its container leaves the root's square as it is.
            var root = new Node(TemplateOf(type)) { Layer = "UI" }.Add(new UIRect { Size = new(Size) });
            return root.Node.Add(fill(root.AddRect("Picture", new(Size)).Node)).Node;
        });

    public static void Register()
    {
        // CreateFlower stands here for the whole common table: TemplateOf turns it into the shared
        // name, so one registration serves all those types. A new type needs just an entry in the
        // table.
        Register(CreateFlower, static field => new QuestTargetViewSimpleTargetWithProgress
        {
            mainViewContainer = field,
            Icons = common.ToDictionary(static icon => icon.Key, icon => AddHidden(field, icon.Value)),
        });
        // These need no data, so the base view is enough. A type listed in the common table as
        // well would register the shared template again, with this single picture in it.
        foreach (var (type, art) in plain)
            Register(type, field => new QuestTargetView { mainViewContainer = With(field, art) });

        // This covers AcquirePattern too, which has the same template name. The container starts
        // empty because the view loads the garment into it.
        Register(KnitCloth, static field => new QuestTargetViewKnitItem { mainViewContainer = field });
        Register(ReachFashionPower,
            static field => new QuestTargetViewReachFp { mainViewContainer = With(field, "ui/icon_crown") });
        Register(VisitEvent,
            static field => new QuestTargetViewEvent { mainViewContainer = With(field, "items/quest_envelope") });
        // The initialisers run in the order written, so the number is added after the button's
        // picture. It stays empty until LoadView writes the level.
        Register(ReachLevel, static field => new QuestTargetViewReachLevel
        {
            mainViewContainer = With(field, "quests/level"),
            _levelLabel = field.AddText("Level", "", Theme.Title, new(Size * 0.62f, Size / 2)).At(0, 8),
        });
        Register(KnitYarn,
            static field => new KnitYarnQuestTargetView { mainViewContainer = field, _coil = UiBaseCoil.AddTo(field) });
        // Despite the type's name, the condition decides which garment is lit, and the scarf is
        // what shows without a condition. A garment missing from this list would leave the picture
        // blank.
        Register(KnitScarf, static field => new KnitTypeQuestTargetView
        {
            mainViewContainer = field,
            _icons =
            [
                new(ClothesType.Hat, AddHidden(field, "wardrobe/icon_hat")),
                new(ClothesType.Shirt, AddHidden(field, "wardrobe/icon_jumper")),
                new(ClothesType.Scarf, AddHidden(field, "wardrobe/icon_scarf")),
            ],
        });
        // Icons are made for all values of the enum, None included, since the view asks for None
        // when the quest has no ability condition. An ability without a word gets the paw.
        Register(UseAbility, static field => new AbilityQuestTargetView
        {
            mainViewContainer = field,
            _icons =
            [
                .. Enum.GetValues<AbilityType>().Select(type => new AbilityQuestTargetView.AbilityIconData(
                    type, AddHidden(field, type.Word() is { } word ? $"abilities/{word}" : "ui/icon_paw"))),
            ],
        });
    }

    /// <summary>
    /// Returns the container, not the new icon, so that a picture can be drawn and the container
    /// assigned in one expression.
    /// </summary>
    static Node With(Node field, params string[] art)
    {
        AddHidden(field, art).Active = true;
        return field;
    }

    /// <summary>
    /// Needs at least one picture name. The icon starts inactive, so several can lie on top of each
    /// other in one container until a view picks one.
    /// </summary>
    static Node AddHidden(Node field, params string[] art)
    {
        const float shared = 0.8f, badge = 0.6f;
        var icon = field.AddOrnament("Icon", art[0], new(Size));
        (icon.KeepsShape, icon.Node.Active) = (true, false);
        // The pattern matches exactly two names; with any other number, just the first is drawn.
        if (art is not [_, var second]) return icon.Node;

        // The first picture shrinks and shifts to one corner to make room for the badge. For a
        // side of 100 it becomes 80, moved by (-10, 10), and the badge is 60, at (30, -30) from
        // it.
        icon.At(-Size * 0.1f, Size * 0.1f).Node.Rect!.Size *= shared;
        // The badge is a child of the icon, so switching the icon on or off takes the badge along.
        // Its side is a share of the full size, not of the shrunken picture.
        icon.AddOrnament("Badge", second, new(Size * badge)).At(Size * 0.3f, -Size * 0.3f);
        return icon.Node;
    }
}
