/*
 * Builds its screen in OnCreate and, at each entry, sets the title, message, pet and bars to suit
 * the level just played. The button and outside callers start a level through StartCurrentLevel,
 * whose routine Play looks up the level's asset and hands it to the game scene. The bottom bar
 * takes no input during that search; it does again if no level is found, or at the next entry.
 */
using System.Collections;

namespace Purlpaws;

// TODO(map): the map takes the place of this screen
/// <summary>Stands where the map will be: carries the two bars, and offers the player's next level.</summary>
public sealed class MapBridge : PseudoScene, IMapScreen
{
    // Built with the screen, before anybody enters it.
    TextProxy title = null!, message = null!;
    PanelPet pet = null!;
    Node screen = null!;

    /// <summary>
    /// Made anew at each entry and destroyed at exit, so it is null until the first entry.
    /// </summary>
    CoinView? money;
    bool isStarting, leadsToLevel;

    // It shows no quests.
    event Action? IMapScreen.OnProgressClick { add { } remove { } }

    /// <summary>
    /// Within this class SceneName means this property, so the constants need the namespace in
    /// front.
    /// </summary>
    public override string SceneName => Purlpaws.SceneName.Map;
    public override EngineScene Level => EngineScene.Menu;
    public override bool DoShowOverlayOnLoad => true;

    static UIBottomPanelManager Bar => Core.Get<UIBottomPanelManager>()!;

    public void StartCurrentLevel()
    {
        // Keeps a second press from starting a second search or loading the scene twice.
        if (!isStarting && !Bar.IsButtonPressed && !Core.Get<SceneManager>()!.IsInTransition) StartRoutine(Play());
    }

    protected override void OnCreate()
    {
        screen = Templates.Build(BuildScreen, Node);
        // OnBeforeExit isn't told where the player is going, so the target is noted here.
        Core.Get<SceneManager>()!.SceneLoading += (_, to) => leadsToLevel = to == Scene.PreLevel;
    }

    protected override IEnumerator OnBeforeEnter(SceneContext? context)
    {
        Core.Get<CameraManager>()?.CommonSetUp();
        title.Say("bridge/title", Core.Get<ProfileAssistant>()?.CurrentLevel);
        // With no context, another kind of context or no previous level, the usual text and the
        // happy pet appear.
        bool wasLost = context is MapSceneContext { previousLevel: > 0, previousLevelWasWin: false };
        message.Say(wasLost ? "bridge/lost" : "bridge/text");
        pet.Mood = wasLost ? PetMood.Worried : PetMood.Happy;

        money = CoinView.Prefab.Instantiate(screen);
        // Play has shut off the bar's input, and after a successful start only this opens it
        // again.
        Bar.AcceptInput(true);
        Bar.CreateUi(PanelType.Play);
        yield break;
    }

    protected override IEnumerator OnBeforeExit()
    {
        money.Alive()?.Destroy();
        if (leadsToLevel) Bar.HideUI(animated: false);
        yield break;
    }

    Node BuildScreen()
    {
        var room = Kit.NewScreen("Bridge", DrawLayers.UI);
        room.AddImage("Room", Art.Get("scenes/windowsill"));
        var panel = room.AddPanel("Panel", "bridge/title");
        panel.Frame.At(0, -120);
        (title, pet) = (panel.Title, panel.AddPet(PetMood.Happy));
        message = panel.AddPhrase("Text", "bridge/text", Theme.Text);
        panel.Buttons.AddMainButton("Play", "bridge/play", StartCurrentLevel, icon: "play");
        return room.Node;
    }

    IEnumerator Play()
    {
        isStarting = true;
        Bar.AcceptInput(false);
        var search = Core.Get<LevelDB>()!.FindLevelProfileAsset(Core.Get<ProfileAssistant>()!.CurrentLevel);
        yield return search;
        // Cleared whatever the result: without a level the player can try again, and with one
        // IsInTransition takes over as the guard.
        isStarting = false;
        if (search.Result is not { } level)
        {
            Bar.AcceptInput(true);
            yield break;
        }
        var context = new GameSceneContext { LevelProfileAsset = level };
        Core.Get<SceneManager>()!.LoadScene(Purlpaws.SceneName.Game, context);
    }
}
