using static Purlpaws.Quests.QuestLayoutType;

namespace Purlpaws;

/// <summary>The template and the paper of each kind of row in the quest tab.</summary>
static class QuestRows
{
    public static void Register()
    {
        foreach (var kind in Enum.GetValues<QuestLayoutType>())
            Assets.Offer(PathOf(kind), () => new Template(PathOf(kind), () => Build(kind)));
    }

    public static List<QuestLayoutData> Layouts() =>
    [
        .. Enum.GetValues<QuestLayoutType>().Select(static kind => new QuestLayoutData
        {
            questType = kind,
            baseLayout = PathOf(kind),
            bgTile = Art.Get($"quests/tab/{PaperOf(kind)}"),
            // An announced quest shows the picture of its goal, but neither words nor a bar for it.
            _override = kind == Upcoming,
            _overrideData = new()
            {
                _overrideHeader = true, _alternativeHeader = new() { localizationKey = "quest/tab/coming" },
                overrideTargetView = true, targetViewEnabled = true, disableClicks = true,
            },
        }),
    ];

    static string PathOf(QuestLayoutType kind) => $"{Footprint.QuestCell}/{kind}";

    static string PaperOf(QuestLayoutType kind) => kind switch
    {
        Party or FashionWeek => "card_pink",
        QuestLayoutType.Streak => "card_blue",
        Upcoming or Seasonal or SeasonalSpecial => "card_lilac",
        GoldenFish or Rewarded => "card_gold",
        _ => "card",
    };

    static Node Build(QuestLayoutType kind)
    {
        var parts = new QuestCellParts($"{kind} Row");
        // Open rows get their own paper; this one stays for those that are locked.
        parts._backgroundTile.Sprite = Art.Get("quests/tab/card_locked");
        var row = parts.Root.Node.Add(kind switch
        {
            Party => new PartyQuestCellLayout(parts),
            FashionWeek => new FashionWeekQuestCellLayout(parts),
            GoldenFish => new GoldenFishesQuestCellLayout(parts),
            Upcoming or Seasonal or SeasonalSpecial => new SeasonalQuestCellLayout(parts, kind == SeasonalSpecial),
            _ => new QuestCellLayout(parts),
        }).Node;
        // A banner's title has its place in the picture.
        if (kind != SeasonalSpecial) parts.Mirror();
        return row;
    }
}
