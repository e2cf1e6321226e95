using System.Collections;

namespace Purlpaws;

/// <summary>Stands where the map will be: offers the level that the player has come to.</summary>
public sealed class MapBridge : PseudoScene
{
    static readonly Vector2 panelSize = new(1180, 900);

    UIRect? screen;
    TextProxy? title;
    LocalizedText? message;
    Skeleton? pet;

    public override string SceneName => Purlpaws.SceneName.Map;
    public override EngineScene Level => EngineScene.Menu;
    public override bool DoShowOverlayOnLoad => true;

    protected override IEnumerator OnBeforeEnter(SceneContext? context)
    {
        Core.Get<CameraManager>()?.CommonSetUp();
        if (screen == null) Templates.Build(BuildScreen, Node);
        title!.text = new LocalizedString { localizationKey = "bridge/title" }.Format(Core.Get<ProfileAssistant>()?.CurrentLevel);
        bool wasLost = context is MapSceneContext { previousLevel: > 0, previousLevelWasWin: false };
        message!.localizationKey = wasLost ? "bridge/lost" : "bridge/text";
        message.Refresh();
        pet!.Play(wasLost ? "sad" : "happy");
        yield break;
    }

    Node BuildScreen()
    {
        screen = Kit.NewScreen("Bridge", sortingLayer: "UI");
        screen.AddImage("Room", Art.Get("scenes/windowsill"));
        var place = screen.AddRect("Place", panelSize).At(0, -120);
        var cat = place.AddRect("Cat").At(Anchor.Top);
        cat.Node.LocalScale = new Vector2(1.25f);
        var panel = place.AddPanel("Panel", panelSize);
        pet = cat.Node.Add(new Skeleton { Data = SkeletonData.Get("pets/bramble") });

        var ribbon = panel.AddImage("Ribbon", Art.Get("ui/ribbon"), new(panelSize.X * 0.8f, 200)).At(Anchor.Top, 0, -10);
        title = ribbon.AddText("Level", "", Theme.Title, new(panelSize.X * 0.8f - 260, 140)).At(0, 12);
        message = panel.AddPhrase("Text", "bridge/text", Theme.Text, new(panelSize.X - 2 * Theme.Sizes.PanelMargin, 360)).At(0, 70)
            .Node.Get<LocalizedText>();
        panel.AddMainButton("Play", "bridge/play", () => StartRoutine(Play()), icon: "play").At(Anchor.Bottom, 0, 190);
        return screen.Node;
    }

    static IEnumerator Play()
    {
        int level = Core.Get<ProfileAssistant>()!.CurrentLevel;
        var search = Core.Get<LevelDB>()!.FindLevelProfileAsset(level);
        yield return search;
        if (search.Result is { } found)
            Core.Get<SceneManager>()!.LoadScene(Purlpaws.SceneName.Game, new GameSceneContext { LevelProfileAsset = found });
    }
}
