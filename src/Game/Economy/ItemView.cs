namespace Purlpaws;

/// <summary>Where a part of an item's view is to be seen.</summary>
[Flags]
public enum EItemPartViewMode
{
    None = 0,
    CatView = 1,
    ChestView = 1 << 1,
    UIView = 1 << 2,
    KnittingView = 1 << 3,
    WardrobeView = 1 << 4,
    EnvelopeView = 1 << 5,
    DailyRewardView = 1 << 6,
    MapView = 1 << 7,
    VictoryScreen = 1 << 8,
    QuestUI = 1 << 9,
    CatInfo = 1 << 10,
    QuestBox = 1 << 11,
    UpcomingEvent = 1 << 12,
    OngoingEvent = 1 << 13,
    ShopBox = 1 << 14,
    WinStreak = 1 << 15,
    QuestReward = 1 << 16,
    InvitationPopup = 1 << 17,
}

/// <summary>One picture of an item's view.</summary>
public sealed partial class ItemPartView : Component
{
    public EItemPartViewMode partMode { get; init; }
    public Sprite? Sprite { get; init; }
}

/// <summary>How an item looks; its template is named by the item's view GUID.</summary>
public sealed partial class ItemView : Component
{
    List<ItemPartView>? parts;

    public IReadOnlyList<ItemPartView> Parts => parts ??= Node.GetAllBelow<ItemPartView>(inactive: true);

    public Item? Model { get; private set; }

    /// <summary>Shows the parts that are meant for that place.</summary>
    public void Setup(Item item, EItemPartViewMode viewMode)
    {
        Model = item;
        foreach (var part in Parts) part.Node.Active = (part.partMode & viewMode) != 0;
    }

    /// <summary>The first picture that is meant for that place.</summary>
    public Sprite? GetPartSprite(EItemPartViewMode viewMode)
    {
        foreach (var part in Parts)
            if ((part.partMode & viewMode) != 0) return part.Sprite;
        return null;
    }

    /// <summary>The first particle effect under a part that is meant for that place.</summary>
    public Node? GetPartcleInPart(EItemPartViewMode viewMode) => Parts.Where(part => (part.partMode & viewMode) != 0)
        .SelectMany(static part => part.Node.GetAllBelow<Particles>(inactive: true))
        .FirstOrDefault(static effect => effect.Node.Active)?.Node;

    /// <summary>Called on a template's own view: a copy, which the caller destroys.</summary>
    public ItemView Instantiate(Node? parent = null) => Template.Of(Node).Create(parent).Get<ItemView>()!;
}
