using System.Collections;

namespace Purlpaws;

/// <summary>A screen on which a new player picks a pet. It lies over the first level, which waits.</summary>
public abstract class TutorialChooseCatUIBase : BaseUI, IBackable
{
    /// <summary>The drawing order, above the level's popup.</summary>
    const int Order = 60;

    /// <summary>Seconds in which a pet answers the tap before it moves.</summary>
    protected const float ReactionTime = 0.21f;

    protected const float IntroDelay = 0.4f;

    const string Window = "scenes/windowsill";

    /// <summary>How high the windowsill of the room reaches.</summary>
    const float SillHeight = 468;

    public Action<TutorialChooseCatEntity>? onSelectCLick;

    public virtual bool CanBack => false;
    public virtual bool CanBackMore => false;

    protected override bool IsForceShowOverlayOnShow => true;
    protected override bool IsUpdateOverlayOnHide => false;

    protected static IOnboardingAnalyticsTracker? Tracker => Core.GetOrDefault<IOnboardingAnalyticsTracker>();

    /// <summary>The player can see this screen: neither the splash nor the loading screen is in front.</summary>
    protected static bool IsSeen => Core.GetOrDefault<SceneManager>() is not { IsSceneFullyLoaded: false };

    static GamePopupUI? LevelPopup => Core.GetOrDefault<SceneManager>()?.GetScene<Game>()?.PopupUI.Alive();

    public virtual void Back() { }

    public abstract void AnimateBackground(float fadeVal, float animTime, Action? completeCb);

    /// <summary>Draws the window on other threads while the first level is built.</summary>
    public static void DrawWindow() => Art.Preload([Window]).Forget();

    /// <summary>Gives the level its backdrop and its menu button back.</summary>
    public static void RestoreUIState()
    {
        LevelPopup?.SetBg();
        CurtainMenuUI.Current?.SetCurtainBtnSort(isDefault: true);
    }

    protected override void OnEnable() => Core.Get<UIManager>()?.RegisterBackable(this);
    protected override void OnDisable() => Core.GetOrDefault<UIManager>()?.UnRegisterBackable(this);

    protected IEnumerator CoverLevel()
    {
        while (!IsSeen) yield return null;
        LevelPopup?.SetBackgroundVisible(false);
        CurtainMenuUI.Current?.SetCurtainBtnSort(isDefault: false, Order - 1);
    }

    protected static IEnumerator BringIn(IEnumerable<TutorialChooseCatEntity> pets)
    {
        foreach (var pet in pets)
        {
            pet.InitialShow();
            yield return Wait.Seconds(0.1f);
        }
    }

    /// <summary>Makes a screen with a wall, which keeps touches from the level.</summary>
    protected static (UIRect Screen, CanvasGroup Wall) NewScreen(string name)
    {
        var screen = Kit.NewScreen(name, DrawLayers.Popup, Order);
        var wall = screen.AddElement("Wall", default, new CanvasGroup()).Fill();
        AddRoom(wall);
        return (screen, wall);
    }

    /// <summary>The window of the first level, its sill cleared and decked out for the day.</summary>
    internal static Image AddRoom(IHasNode parent)
    {
        var wall = parent.AddImage("Wall", null).Fill();
        wall.Color = Theme.Colors.Wall;
        // By its lower edge, so that the pets are on the windowsill.
        var window = Art.Get(Window);
        wall.AddImage("Window", window, window.Size).WithPivot(Anchor.Bottom).At(Anchor.Bottom).CatchesTouches = false;
        wall.AddOrnament("Bunting", "win/bunting", new(1536, 330)).At(Anchor.Top, 0, -100);
        return wall;
    }

    /// <summary>Adds a shine behind the pets, which ends at the windowsill.</summary>
    internal static Image AddRays(IHasNode wall)
    {
        var sky = wall.AddElement("Sky", default, new RectMask()).Fill(new Edges(0, 0, 0, SillHeight));
        var rays = sky.AddOrnament("Rays", "win/rays", new(2600)).At(0, -SillHeight / 2);
        rays.Node.Add(new AxisRotator { rotationSpeed = -7 });
        return rays;
    }

    /// <summary>Adds the pillow under the picked pet. Both keep to the windowsill, however high the window is.</summary>
    protected static Image AddPillow(IHasNode parent)
    {
        var pillow = parent.AddOrnament("Pillow", "map/pillow", new(1000, 460)).At(Anchor.Bottom, 0, 540);
        pillow.KeepsShape = true;
        return pillow;
    }

    /// <summary>Adds a ribbon with the screen's title. Hiding its text hides the whole ribbon.</summary>
    /// <param name="height">A share of the screen's, since the bunting grows with that.</param>
    internal static TextProxy AddTitle(IHasNode parent, string name, string key, float height) =>
        parent.AddRibbon(name, key, 1300).At(new Vector2(0.5f, height)).Node
            .Add(new TextProxy { autoAssignNestedTexts = false });

    protected static TextProxy AddLine(IHasNode parent, string name, string key, float height) =>
        parent.AddPhrase(name, key, Theme.Heading with { Size = 76 }, new(1040, 110)).At(new Vector2(0.5f, height));

    protected static KitButton AddBackButton(IHasNode wall) =>
        wall.AddIconButton("Back", ButtonKind.Second, "back").At(Anchor.BottomLeft, 290, 112).Mirrored();

    /// <summary>A pose for a pet, seen from the middle of the screen.</summary>
    protected static Node AddMarker(IHasNode screen, float x, float y, float scale = 1, float turn = 0)
    {
        var marker = screen.AddRect("Marker").At(x, y).Node;
        (marker.LocalScale, marker.LocalRotation) = (new Vector2(scale), turn);
        return marker;
    }

    /// <summary>Adds the marker from which a pet comes in, below the screen.</summary>
    protected static Node AddEntrance(IHasNode screen, float x) => AddMarker(screen, x * 1.4f, -1900, turn: -x / 20);

    protected static Node AddCentre(IHasNode screen)
    {
        var marker = screen.AddRect("Marker").At(Anchor.Bottom, 0, 890).Node;
        marker.LocalScale = new Vector2(2);
        return marker;
    }
}
