/*
 * Drives the UI with a seeded random source and reports what did not come to rest. The constructor
 * builds the UI manager and four screens, Play carries out the actions through Act, then lets
 * screens and popups finish and collects the errors. The rooms draw from the same random source
 * and call back into the player, so one more draw anywhere changes all that follows for a given
 * seed. RandomTaps is built once per run, on a game that has been reset.
 */
using System.Collections;

namespace Purlpaws.Tests.UI;

/// <summary>
/// A player without any sense: taps, back keys, popups that are called, hidden and swept away, changes of screen in the
/// middle of it all. Whatever happens, the game has to come to rest again.
/// </summary>
sealed class RandomTaps
{
    /// <summary>
    /// Frames given to a popup to leave, and to the whole game before the final checks.
    /// </summary>
    const int FramesToRest = 60;

    /// <summary>The message that an impatient player causes.</summary>
    public const string Refusal = "Cannot change scene. Already in transition.";

    static readonly string[] screenNames = [SceneName.Map, SceneName.Shop, SceneName.Wardrobe, SceneName.Game];

    readonly RandomSource chance;
    readonly List<BaseUI> popups = new();
    readonly List<string> errors = new();
    readonly UIManager manager;
    readonly SceneManager screens;
    /// <summary>
    /// Callbacks of HideAndDestroy that are still due. Above zero at the end, some never came;
    /// below zero, some came twice.
    /// </summary>
    int awaited;

    /// <summary>Needs a game that has just been reset.</summary>
    public RandomTaps(int seed)
    {
        chance = new RandomSource(seed);
        GameStart.RegisterPieces();
        Scenes.Register(ProjectScenes.menuSceneName, static () => { });
        Scenes.Register(ProjectScenes.mainSceneName, static () => { });
        Scenes.Load(ProjectScenes.menuSceneName);
        CameraManager.Build();
        manager = new Node("UI").Add(new UIManager());
        manager.Node.Add(new LocalizationAssistant());
        // Changes of screen may load another engine scene, and the queue has to survive that.
        manager.Node.KeepAcrossScenes();

        var root = new Node("Screens");
        root.Add(new FadeController());
        var scenes = Array.ConvertAll(screenNames,
            name => new Node(name, root) { Active = false }.Add(new Room(name, this)));
        screens = root.Add(new SceneManager { scenes = scenes, startScene = scenes[0] });
        GameLoop.Step();
    }

    /// <returns>What is wrong afterwards; nothing if all is well.</returns>
    public string Play(int actions)
    {
        for (int i = 0; i < actions; i++)
        {
            // The upper bound is exclusive, so actions run from 0 to 11. Three of them, 9 to 11,
            // have no case and become taps, as does 7 when its draw fails.
            Act(chance.Range(0, 12));
            GameLoop.Step(chance.Range(0, 20));
        }
        // This wait and the next are bounded by the number of actions, so a game that hangs ends
        // in an error below and not in an endless loop.
        for (int i = 0; i < actions && !screens.IsSceneFullyLoaded; i++) GameLoop.Step();
        for (int i = 0; i < actions && (manager.IsShowingPopup || manager.HasQueuedPopup); i++)
        {
            // Nothing may be active yet while popups are still queued; the steps then give the
            // next one time to come.
            manager.ActivePopup?.HideAndDestroy();
            GameLoop.Step(FramesToRest);
        }
        GameLoop.Step(FramesToRest);

        if (manager.IsShowingPopup || manager.HasQueuedPopup) errors.Add("The queue never gets empty");
        if (!screens.IsSceneFullyLoaded) errors.Add("A change of screen never ends");
        if (!manager.CanShowPopup) errors.Add("Popups are blocked");
        if (!UIEvents.Enabled) errors.Add("Input is off");
        if (awaited != 0) errors.Add($"{awaited} calls about popups that are gone never came, or came twice");
        return string.Join('\n', errors.Distinct());
    }

    void Act(int action)
    {
        switch (action)
        {
            case 0 or 1:
                manager.ShowPopup(NewPopup());
                break;
            case 2:
                Any()?.Activate();
                break;
            case 3:
                // Counted before the call, in case the callback comes during it; taken back if
                // there is no popup to hide.
                awaited++;
                if (Any() is { } leaving) leaving.HideAndDestroy(() => awaited--);
                else awaited--;
                break;
            case 4:
                Any()?.Node.Destroy();
                break;
            case 5:
                // The popup may be queued, open or leaving already.
                if (Any() is { } again) manager.ShowPopup(again);
                break;
            case 6:
                Any()?.Deactivate();
                break;
            case 7 when chance.Next() < 0.3f:
                GoSomewhere();
                break;
            case 8:
                Input.FeedBack();
                break;
            default:
                var place = new Vector2(chance.Next(), chance.Next()) * Screen.Size;
                Input.FeedPress(true, place);
                // Holds the press for one to three frames at the same place.
                GameLoop.Step(chance.Range(1, 4));
                Input.FeedPress(false, place);
                break;
        }
    }

    void GoSomewhere()
    {
        var context = new SceneContext { ForceReloadEngineScene = chance.Next() < 0.3f };
        // May well come in the middle of another change, which the scene manager answers with the
        // Refusal message.
        screens.LoadScene(screenNames[chance.Range(0, screenNames.Length)], context, withFading: chance.Next() < 0.8f);
    }

    /// <summary>
    /// Forgets the popups that have been destroyed, then picks one of the rest, whether open,
    /// hidden or queued; null if none is left.
    /// </summary>
    BaseUI? Any()
    {
        popups.RemoveAll(static popup => !popup.IsAlive());
        return popups.Count == 0 ? null : popups[chance.Range(0, popups.Count)];
    }

    BaseUI NewPopup()
    {
        var popup = new AnimatedUIBackable();
        Templates.Build(() =>
        {
            var window = new PopupWindow("Popup", "title");
            // A tap on Next queues a further popup from within this one.
            window.AddMainButton("Next", "next", () => manager.ShowPopup(NewPopup()));
            window.AddCloseButton(() => popup.HideAndDestroy());
            return window.For(popup);
        });
        popups.Add(popup);
        return popup;
    }

    /// <summary>A screen that takes its time, shows popups and sometimes sends the player on at once.</summary>
    sealed class Room(string name, RandomTaps player) : PseudoScene
    {
        public override string SceneName => name;
        /// <summary>
        /// Game lies on another engine scene than the three others, so going there or back changes
        /// that as well. The full name is needed because SceneName alone means the property above.
        /// </summary>
        public override EngineScene Level => name == Purlpaws.SceneName.Game ? EngineScene.Main : EngineScene.Menu;

        /// <summary>
        /// Waits 0 to 29 frames. The player may be sent on while this entry is still running, which
        /// is the awkward moment to be tried.
        /// </summary>
        protected override IEnumerator OnBeforeEnter(SceneContext? context)
        {
            if (player.chance.Next() < 0.3f) player.manager.ShowPopup(player.NewPopup());
            yield return Wait.Frames(player.chance.Range(0, 30));
            if (player.chance.Next() < 0.2f) player.GoSomewhere();
        }

        protected override IEnumerator OnBeforeExit()
        {
            yield return Wait.Frames(player.chance.Range(0, 10));
        }
    }
}
