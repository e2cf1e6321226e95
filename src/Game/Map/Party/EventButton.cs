namespace Purlpaws;

/// <summary>
/// The board that announces a party on the map. It lights up when the pet has all that it is to wear there; a tap
/// opens the invitation.
/// </summary>
public sealed class EventButton : Component
{
    /// <summary>Under this key, the payload of a party's quest names the quest that a visit completes.</summary>
    public const string FINISH_QUEST_PAYLOAD_KEY = "finish_quest";

    const string eventAnimName = "active", WorldKey = "world_guid";
    const float MiddleY = 210, LabelY = 185;

    TextProxy? _proxyText;

    public string questGUID { get; init; } = "";
    public required Skeleton art { get; init; }
    public required Node fx { get; init; }

    Quest? Party => Core.GetOrDefault<QuestManager>()?.GetQuest(questGUID);

    /// <summary>Puts up the board of a world's party, its foot at the new object; null if the world has none.</summary>
    /// <param name="locationGuid">Any location of that world.</param>
    public static EventButton? Add(Node parent, string locationGuid)
    {
        var world = Core.Get<WorldDB>()?.dataList.Find(it => it.locations.Exists(place => place.guid == locationGuid));
        if (FindParty(world) is not { } party) return null;

        var board = new Node("Party", parent);
        board.AddTapArea(new Vector2(440, 420), MiddleY);
        var glow = board.AddMapPicture("Glow", "glow", MapParts.PropOrder, y: MiddleY).Node;
        (glow.Active, glow.LocalScale) = (false, new Vector2(2.2f));
        var art = new Skeleton { Data = SkeletonData.Get("map/party_board"), SortingOrder = MapParts.PropOrder + 1 };
        return board.Add(new EventButton { questGUID = party.guid, fx = glow, art = new Node("Art", board).Add(art) });
    }

    /// <summary>The world's party, if the player knows of it and has not held it.</summary>
    public static Quest? FindOpenParty(World? world) =>
        FindParty(world) is { state: not Quest.State.None } party && !IsOver(party) ? party : null;

    /// <summary>The world at whose end the party's board stands.</summary>
    public static World? WorldOf(Quest party) => Core.Get<WorldDB>()?.GetWorld(party.PayloadText(WorldKey));

    /// <summary>The level beside the party's board; 0 for a quest that is no party.</summary>
    public static int LevelBeside(Quest party) =>
        WorldOf(party) is { } world ? Core.Get<WorldDB>()!.GetEndLevel(world) : 0;

    public void Init()
    {
        if (questGUID == "") return;
        if (Party is not { } party)
        {
            EngineLog.Error("Failed to init - quest is null");
            return;
        }

        _proxyText ??= Helpers.CreateInstance(Footprint.EventDescription, Node)?.GetBelow<TextProxy>();
        RefreshText();
        party.onComplete -= OnPartyReady;
        if (party.state != Quest.State.Completed || IsOver(party)) party.onComplete += OnPartyReady;
        // One of the garments may be on the needles again.
        else if (ItemHelper.AreAllItemsKnitted(QuestController.GetRequredItemsForEvent(party)))
            SwitchBoardToactiveState();
    }

    public void RefreshText()
    {
        if (Party is { } party)
            _proxyText?.text = QuestHelpers.GetQuestValueTypeString(party, QuestValueType.QuestEventName);
    }

    public void SwitchBoardToactiveState()
    {
        art.Play(eventAnimName, loop: true);
        fx.Active = true;
    }

    public void OnClick()
    {
        if (Core.GetOrDefault<Map>() is { acceptInput: true } map) map.OnEventButtonClick(this);
    }

    internal static void Register() => Templates.Register(Footprint.EventDescription, static () =>
    {
        var root = MapParts.Root(Footprint.EventDescription);
        root.AddMapText("Name", Theme.Tab with { Size = 46 }, new(330, 120), MapParts.PropOrder + 2, y: LabelY);
        return root;
    });

    protected override void OnStart()
    {
        Init();
        Core.Get<LocalizationAssistant>()?.OnPhrasesChange += RefreshText;
    }

    protected override void OnDisable() => Party?.onComplete -= OnPartyReady;

    protected override void OnDestroy() => Core.GetOrDefault<LocalizationAssistant>()?.OnPhrasesChange -= RefreshText;

    protected override void OnCall(string operation, object? with)
    {
        if (operation == MapView.ClickCall) OnClick();
    }

    static Quest? FindParty(World? world) =>
        Core.Get<QuestManager>()?.GetListOfQuestsWithType(QuestType.VisitMapEvent).FirstOrDefault(quest =>
            quest.PayloadText(FINISH_QUEST_PAYLOAD_KEY) != null && quest.PayloadText(WorldKey) == world?.worldGUID);

    static bool IsOver(Quest party) => Core.Get<QuestManager>()?.GetQuest(party.PayloadText(FINISH_QUEST_PAYLOAD_KEY))
        is { state: Quest.State.Completed };

    void OnPartyReady(Quest party) => SwitchBoardToactiveState();
}
