using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>What others may ask of the map. From its entry until it is left, it is a service under this type.</summary>
public interface IMapScreen : IBackable
{
    /// <summary>The player has tapped the note about a quest's progress.</summary>
    event Action? OnProgressClick;

    /// <summary>Raised with the GUID of a party's quest, when the party's invitation opens.</summary>
    event Action<string>? onMapEventClick;

    /// <summary>The player goes to that party.</summary>
    event Action<Quest>? onMapEventGoClick;

    /// <summary>
    /// Another popup may follow now. If not, it waits for a later visit. The gift that ends a party comes at once.
    /// </summary>
    bool HasRoomForNews { get; }

    void StartCurrentLevel();

    /// <summary>Scrolls to a level, or jumps to its world.</summary>
    /// <param name="isCurrent">The player stands there. At the map's end, that is the button of endless play.</param>
    void ShowLevel(int level, bool isCurrent);

    /// <summary>Scrolls to the board of a party, or jumps to its world.</summary>
    void ShowParty(string questGuid, string worldGuid, bool withArrow);

    /// <summary>Takes the input from the map and all that stands round it, or gives it back.</summary>
    void BlockUnblockMap(TutorialBlockingType type, bool withCoinView);

    /// <summary>The player has another pet, or it wears something new.</summary>
    void UpdateAvatarPet();
}
