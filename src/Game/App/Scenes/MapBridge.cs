using System.Collections;

namespace Purlpaws;

// TODO(map): the map takes the place of this screen
/// <summary>Stands where the map will be: offers the level that the player has come to.</summary>
public sealed class MapBridge : PseudoScene
{
    // Built with the screen, before anybody enters it.
    TextProxy title = null!, message = null!;
    PanelPet pet = null!;

    public override string SceneName => Purlpaws.SceneName.Map;
    public override EngineScene Level => EngineScene.Menu;
    public override bool DoShowOverlayOnLoad => true;

    protected override void OnCreate() => Templates.Build(BuildScreen, Node);

    protected override IEnumerator OnBeforeEnter(SceneContext? context)
    {
        Core.Get<CameraManager>()?.CommonSetUp();
        title.Say("bridge/title", Core.Get<ProfileAssistant>()?.CurrentLevel);
        bool wasLost = context is MapSceneContext { previousLevel: > 0, previousLevelWasWin: false };
        message.Say(wasLost ? "bridge/lost" : "bridge/text");
        pet.Mood = wasLost ? PetMood.Worried : PetMood.Happy;
        yield break;
    }

    Node BuildScreen()
    {
        var screen = Kit.NewScreen("Bridge", DrawLayers.UI);
        screen.AddImage("Room", Art.Get("scenes/windowsill"));
        var panel = screen.AddPanel("Panel", "bridge/title");
        panel.Frame.At(0, -120);
        (title, pet) = (panel.Title, panel.AddPet(PetMood.Happy));
        message = panel.AddPhrase("Text", "bridge/text", Theme.Text);
        panel.Buttons.AddMainButton("Play", "bridge/play", () => StartRoutine(Play()), icon: "play");
        return screen.Node;
    }

    static IEnumerator Play()
    {
        var search = Core.Get<LevelDB>()!.FindLevelProfileAsset(Core.Get<ProfileAssistant>()!.CurrentLevel);
        yield return search;
        if (search.Result is not { } level) yield break;
        var context = new GameSceneContext { LevelProfileAsset = level };
        Core.Get<SceneManager>()!.LoadScene(Purlpaws.SceneName.Game, context);
    }
}
