/*
 * Plays the game with the bar of tabs at the bottom and checks which tabs are open, where a tap or
 * the back key leads, and what the badges show. Start brings the game to the map at a chosen
 * level, with a fake quest list and empty screens in place of the real ones, so that switching
 * needs nothing from the shop, cat or wardrobe screens. Tests then tap tabs by node name or call
 * the bar directly, and AwaitTab waits until the switch has ended. Tests that need an interrupted
 * switch wait only a fraction of a second instead.
 */
using System.Collections;
using Purlpaws.Quests;

namespace Purlpaws.Tests.App;

public class BottomPanelTests : GameTest
{
    readonly QuestList quests = new();

    static UIBottomPanelManager Bar => Core.Get<UIBottomPanelManager>()!;
    /// <summary>
    /// Inactive nodes are searched too, because the bar is hidden during a level and a test has to
    /// find it then.
    /// </summary>
    static BottomPanelUI View => Nodes.First<BottomPanelUI>(inactive: true)!;
    static SceneManager Screens => Core.Get<SceneManager>()!;

    [Theory]
    [InlineData(5, "Play")]
    [InlineData(6, "Shop Play Wardrobe")]
    [InlineData(12, "Shop Play Wardrobe Quest")]
    [InlineData(18, "Shop Cat Play Wardrobe Quest")]
    public void Tabs_open_with_the_players_level(int level, string open)
    {
        Start(level);
        Assert.Equal(open, OpenTabs());
    }

    [Theory]
    [InlineData("item/hat_egg_timer", "Shop Play Wardrobe Quest")]
    [InlineData("item/neck_sunday_best", "Shop Play Wardrobe")]
    [InlineData("item/cat_brit", "Shop Cat Play Wardrobe")]
    public void A_first_hat_or_a_second_pet_opens_its_tab_early(string name, string open)
    {
        // Level 10 lies between the rows above that open the wardrobe at 6 and the quests at 12.
        // The neckwear adds nothing and so shows the usual tabs, while the hat brings Quest
        // forward and the second cat brings Cat forward from 18.
        Start(level: 10);
        var inventory = Core.Get<Inventory>()!;
        string guid = new Tables().GuidOf(name);
        inventory.IncCount(inventory.GetOrCreateInventoryItemByGUID(guid), 1);
        Assert.Equal(open, OpenTabs());
    }

    [Fact]
    public void A_tap_changes_the_screen_on_which_nothing_answers_any_more_and_back_returns()
    {
        Start();
        // Some button must answer before the tap, or finding none afterwards would prove nothing.
        Assert.Contains(Nodes.All<Button>(), static button => CanTap(button.Node));
        Tap("Tab shop/Open");
        Assert.DoesNotContain(Nodes.All<Button>(), static button => CanTap(button.Node));
        AwaitTab(PanelType.Shop);
        Assert.Equal([PanelType.Play], Bar.LastTabs);

        // This tab is already open, so the tap is refused. The way back must still hold the play
        // tab for GoToPrevScene, which uses it up.
        Tap("Tab shop/Open");
        Assert.False(Bar.IsButtonPressed, "A refused tap must not block the back key");
        Bar.GoToPrevScene();
        AwaitTab(PanelType.Play);
        Assert.Empty(Bar.LastTabs);
    }

    [Fact]
    public void Under_the_pointer_an_open_tab_is_no_button_unless_a_click_does_more()
    {
        Start();
        // The play tab is open here and yet counts as a button, since a click on it starts the
        // level.
        Assert.True(IsButton("Tab play") && IsButton("Tab shop"));
        Tap("Tab shop/Open");
        AwaitTab(PanelType.Shop);
        Assert.False(IsButton("Tab shop"));

        static bool IsButton(string tab)
        {
            // The pointer is only moved, not pressed. One step has to pass before UIEvents knows
            // what lies beneath it.
            Input.FeedMove(ScreenAreaOf(Nodes.Named(tab)!).Center);
            GameLoop.Step();
            return UIEvents.IsPointerOverControl;
        }
    }

    [Fact]
    public void A_tab_that_has_moved_up_opens_nothing_if_the_player_was_faster_elsewhere()
    {
        Start();
        Tap("Tab shop/Open");
        Play(0.1);
        // The wardrobe is asked for while the tapped shop tab is still moving. After 3 seconds the
        // late end of that tap must not have replaced it.
        Screens.LoadScene(SceneName.Wardrobe, null, withFading: true);
        Play(3);
        Assert.Equal(SceneName.Wardrobe, Screens.CurrentScene!.SceneName);
    }

    /// <summary>
    /// Level 18 is the first at which the cat's tab is open. At 17 the key must change nothing, not
    /// even IsButtonPressed, which would otherwise leave the bar waiting for a switch that never
    /// comes.
    /// </summary>
    [Theory]
    [InlineData(17, SceneName.Map)]
    [InlineData(18, SceneName.Cat)]
    public void The_back_key_leads_home_only_once_that_tab_is_open(int level, string screen)
    {
        Start(level);
        Bar.GoToPrevScene();
        Assert.Equal(screen == SceneName.Cat, Bar.IsButtonPressed);
        Play(1);
        AwaitScreen(screen);
    }

    [Fact]
    public void Play_on_the_map_starts_the_level_without_the_bar_and_it_comes_back_afterwards()
    {
        Start(level: 2);
        Tap("Tab play/Open");
        AwaitTurn();
        Assert.False(View.IsActive);

        LevelWay.LoseAndLeave();
        AwaitTab(PanelType.Play);
        Assert.True(CanTap(View.Tabs._playButton.button.Node));
        // The count would be 2 if the returning bar had subscribed again without letting go of its
        // first subscription.
        Assert.Equal(1, quests.Listeners);
    }

    /// <summary>
    /// Closing the list by its own tab or by the play tab stays on the map and leaves no way back.
    /// The shop is a real change of screen, so one step back is remembered.
    /// </summary>
    [Theory]
    [InlineData("quests", PanelType.Play, 0)]
    [InlineData("play", PanelType.Play, 0)]
    [InlineData("shop", PanelType.Shop, 1)]
    public void Any_tab_closes_the_quest_list(string tapped, PanelType reached, int wayBack)
    {
        Start();
        Tap("Tab quests/Open");
        Play(0.5);
        Assert.True(quests.IsOpen);

        // The list never says that it has gone, as if its animation were very long.
        Tap($"Tab {tapped}/Open");
        AwaitTab(reached);
        Play(1);
        Assert.False(quests.IsOpen);
        Assert.Equal(wayBack, Bar.LastTabs.Length);
    }

    [Fact]
    public void A_bar_that_is_torn_down_in_a_switch_comes_back_whole()
    {
        Start();
        // A switch to the cat is cut short by hiding the bar, and the hiding in turn by its
        // destruction. The new bar must show the cat's button at full size and have forgotten the
        // tab saved here.
        Bar.SwitchButtonToType(PanelType.Cat, null, saveTab: true, withSound: false);
        Play(0.1);
        Bar.HideUI(animated: true);
        Play(0.1);
        Bar.DestroyUi();
        Assert.Equal(0, quests.Listeners);

        Bar.CreateUi(PanelType.Play);
        Play(1);
        Assert.Equal(1, View.Tabs._catButton.Node.LocalScale.X);
        Assert.Empty(Bar.LastTabs);
        Tap("Tab shop/Open");
        AwaitTab(PanelType.Shop);
    }

    [Fact]
    public void A_blocked_bar_takes_no_taps()
    {
        Start();
        Bar.DisableEnableButtons(block: true);
        Tap("Tab shop/Open");
        // The selection is read straight after the tap because a tap that is taken changes it at
        // once, before the screen follows.
        Assert.Equal(PanelType.Play, Bar.SelectedTab);
        Bar.DisableEnableButtons(block: false);
        Play(0.5);
        Tap("Tab shop/Open");
        Assert.Equal(PanelType.Shop, Bar.SelectedTab);
    }

    /// <summary>
    /// Both items fly the same way and both report "taken", but only the shop item leaves a 1 on
    /// the wardrobe's badge.
    /// </summary>
    [Theory]
    [InlineData(ItemTag.ShopItem, true)]
    [InlineData(ItemTag.Accessory, false)]
    public void A_garment_flies_into_the_wardrobe_tab(ItemTag tag, bool showsBadge)
    {
        Start();
        var (item, goal) = (new Node("Hat"), Bar.GetUiButtonPosition(PanelType.Wardrobe, localCoords: false));
        string[] moments = ["beforeStart", "flyPrepare", "startFlying", "midFlying", "beforeEnd", "end"];
        var told = new List<string>();
        var callbacks = moments.ToDictionary(static key => key, key => (Action)(() => told.Add(key)));
        // The added action runs after the one that notes "beforeEnd". The badge's animation
        // therefore starts before the item has landed but must finish after it, so "taken" is
        // expected behind "end".
        callbacks["beforeEnd"] += () => Bar.DoButtonBadgeAnimation(PanelType.Wardrobe, tag, () => told.Add("taken"));

        Bar.StartRoutine(new PanelItemMover(item, null, goal, callbacks).PlayItemMoveWithScale());
        Play(2.5);
        Assert.Equal([.. moments, "taken"], told);
        Assert.Equal(goal, item.Position);
        Assert.Equal(showsBadge, View.Tabs._clothBadge is { IsActive: true, Text.text: "1" });
    }

    /// <summary>
    /// Offers stand first and new clothes second, so 12 clothes and 1 offer read "1 12". A count of
    /// zero shows no badge.
    /// </summary>
    [Theory]
    [InlineData(12, 1, "1 12")]
    [InlineData(0, 1, "1")]
    [InlineData(0, 0, "")]
    public void A_tab_tells_all_its_news_side_by_side(int newClothes, int offers, string seen)
    {
        Start();
        View.SetShopBadge(newClothes, offers);
        Play(0.5);
        var signs = View.Tabs._shopButton.Node.GetAllBelow<Badge>();
        Assert.Equal(seen, string.Join(" ", signs.Select(static badge => badge.Text.text)));
        foreach (var other in signs.Skip(1))
            Assert.False(ScreenAreaOf(signs[0].Node).Overlaps(ScreenAreaOf(other.Node)));
    }

    /// <summary>Starts on the map, with empty screens behind the other tabs.</summary>
    void Start(int level = 20)
    {
        // The order matters: the level is written once the save exists, the real quest overlay is
        // replaced once it has been registered, and the map is entered only when both and the
        // empty screens are in place.
        var stage = StartGame();
        var progress = Stage.AwaitSave().importantData;
        progress.currentLevel = progress.lastClickedLevel = level;
        StepUntil(Core.Exists<IQuestOverlay>);
        Core.Unregister(Core.Get<IQuestOverlay>()!);
        Core.Register<IQuestOverlay>(quests);
        PseudoScene[] empty = [.. new[] { PanelType.Shop, PanelType.Cat, PanelType.Wardrobe }.Select(static tab =>
            new Node($"{tab}", Screens.Node) { Active = false }.Add(new EmptyScreen(tab)))];
        // In front of the real ones, so that they are the ones that are found.
        typeof(SceneManager).GetProperty(nameof(SceneManager.scenes))!
            .SetValue(Screens, empty.Concat(Screens.scenes).ToArray());
        stage.SkipToMap();
        AwaitTab(PanelType.Play);
    }

    /// <summary>
    /// The screen arrives before the bar is ready, so the bar gets up to one more second to end its
    /// switch. Only then is the selected tab compared.
    /// </summary>
    static void AwaitTab(PanelType tab)
    {
        AwaitScreen(SceneName.FromPanelType(tab));
        StepUntil(static () => !Bar.IsButtonPressed, seconds: 1);
        Assert.Equal(tab, Bar.SelectedTab);
    }

    /// <summary>
    /// Tabs come in the order of PanelType, not of their place on the screen. A type without a
    /// button gives null, which is not equal to false, and is left out like a locked one.
    /// </summary>
    static string OpenTabs() =>
        string.Join(' ', Enum.GetValues<PanelType>().Where(static tab => View.Tabs.GetButton(tab)?.IsLocked == false));

    sealed class EmptyScreen(PanelType tab) : PseudoScene
    {
        public override string SceneName => Purlpaws.SceneName.FromPanelType(tab);
        public override EngineScene Level => EngineScene.Menu;

        protected override IEnumerator OnBeforeEnter(SceneContext? context)
        {
            // Entering has to hand the bar its input and its tab, as no other code of this empty
            // screen does so. The routine then ends without waiting a frame.
            Bar.AcceptInput(true);
            Bar.CreateUi(tab);
            yield break;
        }
    }

    sealed class QuestList : IQuestOverlay
    {
        /// <summary>
        /// The one event that keeps its subscribers, so that Listeners can count them. The others
        /// have empty accessors and drop whatever is added.
        /// </summary>
        public event Action? onQuestUICloseClick;
        public event Action<string>? onQuestStartClick { add { } remove { } }
        public event Action<Wardrobe.WardrobeTabType, QuestTargetType>? onForceToWardrobe { add { } remove { } }
        public event Action<Wardrobe.WardrobeTabType, QuestTargetType>? onForceWardrobeSwitch { add { } remove { } }
        public event Action<MainMenuSceneContext>? onForceToMainMenu { add { } remove { } }
        public event Action<MapSceneContext>? onForceToMap { add { } remove { } }
        public event Action? onMapScrollStart { add { } remove { } }
        public event Action? onFashionWeekClick { add { } remove { } }
        public event Action? onMonthlyCollectionShow { add { } remove { } }
        public event Action? onMonthlyCollectionClick { add { } remove { } }
        public event Action? onQuestUICreated { add { } remove { } }
        public event Action? onQuestUIDestroyed { add { } remove { } }

        public bool IsOpen { get; private set; }
        public bool SubscribedToEvents => true;
        public int Listeners => onQuestUICloseClick?.GetInvocationList().Length ?? 0;

        public void Preload() { }
        public void Enable(bool withUI, bool checkCompleted) => IsOpen = true;
        /// <summary>
        /// The action is not called, so a bar that waited for it before switching would hang.
        /// </summary>
        public void Disable(Action? action) => IsOpen = false;
        public void RefreshQuestBadgeStatus() { }
        public QuestViewData? GetQuestViewData(QuestTargetType targetType) => null;
    }
}
