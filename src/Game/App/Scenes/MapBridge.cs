using System.Collections;

namespace Purlpaws;

/// <summary>Stands where the map will be: offers the level that the player has come to.</summary>
public sealed class MapBridge : PseudoScene
{
    static readonly Vector2 panelSize = new(1180, 780);

    // Built with the screen, before anybody enters it.
    LocalizedText title = null!, message = null!;
    Skeleton pet = null!;

    public override string SceneName => Purlpaws.SceneName.Map;
    public override EngineScene Level => EngineScene.Menu;
    public override bool DoShowOverlayOnLoad => true;

    protected override void OnCreate() => Templates.Build(BuildScreen, Node);

    protected override IEnumerator OnBeforeEnter(SceneContext? context)
    {
        Core.Get<CameraManager>()?.CommonSetUp();
        title.Format(Core.Get<ProfileAssistant>()?.CurrentLevel);
        bool wasLost = context is MapSceneContext { previousLevel: > 0, previousLevelWasWin: false };
        message.localizationKey = wasLost ? "bridge/lost" : "bridge/text";
        message.Refresh();
        pet.Play(wasLost ? "sad" : "happy");
        yield break;
    }

    Node BuildScreen()
    {
        var screen = Kit.NewScreen("Bridge", sortingLayer: "UI");
        screen.AddImage("Room", Art.Get("scenes/windowsill"));
        var place = screen.AddRect("Place", panelSize).At(0, -120);
        var cat = place.AddRect("Cat").At(Anchor.Top);
        cat.Node.LocalScale = new Vector2(1.25f);
        pet = cat.Node.Add(new Skeleton { Data = SkeletonData.Get("pets/bramble") });

        var panel = place.AddPanel("Panel", panelSize, "bridge/title");
        title = panel.Node.GetBelow<LocalizedText>(inactive: true)!;
        var textSize = new Vector2(panelSize.X - 2 * Theme.Sizes.PanelMargin, 320);
        message = panel.AddPhrase("Text", "bridge/text", Theme.Text, textSize).At(0, 70).Node.Get<LocalizedText>()!;
        panel.AddMainButton("Play", "bridge/play", () => StartRoutine(Play()), icon: "play").At(Anchor.Bottom, 0, 190);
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
