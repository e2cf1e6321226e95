/*
 * Gives other code a map to talk to: apart from its scene identity, it answers with fixed values,
 * and its action methods do nothing. Its one piece of state is the input flag, which callers
 * switch and which map parts such as InfiniteLevelButton and MapClothes read before they act on a
 * tap. The level-tap methods return whether the tap was taken, and the caller decides on its
 * feedback from that.
 */
using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>The map screen, as others call it. It is a service while it is the current screen.</summary>
// TODO(map): the screen behind these members; until then nothing registers it
public sealed class Map : PseudoScene
{
    /// <summary>
    /// Starts false, so taps on the map's parts are ignored until somebody switches input on.
    /// </summary>
    bool _acceptInput;

    /// <summary>
    /// The empty accessors keep no handler: subscribing to any of these events is allowed, but
    /// nothing is called back, and unsubscribing needs no earlier subscription.
    /// </summary>
    public event Action<string>? onMapEventClick { add { } remove { } }
    public event Action<Quest>? onMapEventGoClick { add { } remove { } }
    public event Action<int>? onLevelClick { add { } remove { } }
    public event Action? OnProgressClick { add { } remove { } }
    public event Action? OnCreateLocationEv { add { } remove { } }

    /// <summary>
    /// The namespace is spelled out because inside this class the bare name means this string
    /// property, not the type with the scene names.
    /// </summary>
    public override string SceneName => Purlpaws.SceneName.Map;
    public override EngineScene Level => EngineScene.Menu;

    public World? CurrentWorld => null;
    public CoinView? MapCoinView => null;
    public bool acceptInput => _acceptInput;
    public bool IsOpeningSomething => false;

    public bool IsAcceptInput() => _acceptInput;
    /// <summary>
    /// Writes the same flag as SetInputEnabled. It doesn't count: after two calls with false, a
    /// single true from either method opens input again.
    /// </summary>
    public void SetAcceptInput(bool accept) => _acceptInput = accept;
    public void SetInputEnabled(bool on) => _acceptInput = on;

    public void NavigateAvatar() { }
    public void UpdateAvatarPosition() { }
    public void UpdateAvatarPet() { }
    public WorldType WorldForLevel(int level) => WorldType.Current;
    public WorldType WorldRelativeToWorld(string worldGuid) => WorldType.Current;
    public int GetEndLevelInWorld() => 0;
    public void ShowMapOnLevel(int level, bool force) { }
    public void ShowMapOnAvatar(int level, bool force) { }
    public void ShowMapOnEventButton(string guid, bool force, bool withArrow) { }
    public void OnMapArrowShow() { }
    public void OnMapArrowHide() { }

    public void StartCurrentLevel() { }
    public bool OnLevelButtonClick(Component button) => false;
    public bool OnLevelButtonClick(int level, bool isUnlimited) => false;
    public bool OnInfiniteLevelButtonClick() => false;

    public bool IsLastLevelPassed() => false;
    public bool IsZeppelinAvailable() => false;
    public bool CanCreateZeppelin(Component button) => false;
    public ZeppelinController.State GetActualZeppelinButtonState(ZeppelinButton button) => default;
    public bool StartWorldDownloadSafe(Component? button, bool showConnectionPopup) => false;
    public void MoveToWorldWithoutZeppelin(string worldGuid, MapNavigationData navigation) { }

    public void SetupCoinView() { }
    public void ShowCoinView() { }
    public void HideCoinView() { }
    public void SetCoinViewActivity(bool active) { }
    public void TryEnableCoinSpacer(bool selfActive) { }
    public void ShowCurtainMenu() { }
    public void HideCurtainMenu() { }

    /// <summary>
    /// Each call makes a new list, so a caller may add to the result without affecting another
    /// caller.
    /// </summary>
    public List<BlockableObject> GetMapBlockableObjects(bool withCoinView) => [];
    public void BlockUnblockMap(TutorialBlockingType type, bool withCoinView) { }
    public void BlockMapScroll(bool on) { }

    /// <summary>
    /// The task is already complete, so an await on it goes straight on.
    /// </summary>
    public Task CheckProgressDelta() => Task.CompletedTask;
    public void OnEventButtonClick(EventButton board) { }
}
