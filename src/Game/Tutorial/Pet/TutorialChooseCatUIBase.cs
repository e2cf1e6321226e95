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
        Windowsill.AddRoom(wall);
        return (screen, wall);
    }

    /// <summary>Adds the picked pet's pillow. Both keep to the windowsill, however high the window is.</summary>
    protected static Image AddPillow(IHasNode parent)
    {
        var pillow = parent.AddOrnament("Pillow", "map/pillow", new(1000, 460)).At(Anchor.Bottom, 0, 540);
        pillow.KeepsShape = true;
        return pillow;
    }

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
