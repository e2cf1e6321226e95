namespace Purlpaws;

/// <summary>The board that announces a party on the map. A tap on it opens the invitation.</summary>
public sealed class EventButton : Component
{
    /// <summary>In the payload of a party's quest: the quest that the visit completes.</summary>
    public const string FINISH_QUEST_PAYLOAD_KEY = "finish_quest";

    public string questGUID { get; init; } = "";

    /// <summary>Puts up the board of a world's party, its foot at the new object; null if the world has none.</summary>
    /// <param name="locationGuid">Any location of that world.</param>
    public static EventButton? Add(Node parent, string locationGuid)
    {
        var world = Core.Get<WorldDB>()?.dataList.Find(it => it.locations.Exists(place => place.guid == locationGuid));
        var party = Core.Get<QuestManager>()?.GetListOfQuestsWithType(QuestType.VisitMapEvent).FirstOrDefault(quest =>
            quest.payload is { } payload && payload.ContainsKey(FINISH_QUEST_PAYLOAD_KEY)
            && payload["world_guid"] == world?.worldGUID);
        return party == null ? null : new Node("Party", parent).Add(new EventButton { questGUID = party.guid });
    }

    public void OnClick()
    {
        if (Core.GetOrDefault<Map>() is { acceptInput: true } map) map.OnEventButtonClick(this);
    }
}
