/*
 * Follows the routes that lead out of a won level: to the map, into the next level, to the needles
 * in the knitting scene and to the party. Enter completes the earlier levels and opens the wanted
 * one, Win wins it and waits for the win screen, and the test then taps its way on and awaits the
 * scene. OccupyNeedles puts an unfinished piece on the needles, so that a wish to knit meets
 * TimeKnittingPopup. What the profile holds decides which screens come between, so gifts, rosettes
 * and busy needles are arranged before the step that should meet them.
 */
namespace Purlpaws.Tests.Screens;

/// <summary>From a won level to the map, the needles and the party.</summary>
public class WaysOutTests : LevelFlowTest
{
    /// <summary>The win screen shows a garment of the party, and the player has its pattern.</summary>
    const int PartyLevel = 19;

    /// <summary>
    /// Winning the first brings an envelope, winning the second a garment that goes on the needles.
    /// </summary>
    const int EnvelopeLevel = 7, GarmentMilestone = 15;

    static int Diamonds => Inventory.DiamondsItem.quantity;
    static int Pins => Inventory.GetBoostersCount(BoosterType.Pin);

    [Fact]
    public void The_map_leads_into_a_level_and_after_the_win_into_the_next_one()
    {
        MapVisit.ArriveAt(3);
        // The level is not chosen in the second round: the play tab must lead to 4 by itself
        // because 3 has been won.
        foreach (int level in (int[])[3, 4])
        {
            Tap("Tab play");
            AwaitTurn();
            Assert.Equal(level, Game.CurrentLevelNumber);
            Win();
            PressBack();
            AwaitScreen(SceneName.Map);
            MapVisit.PassNews();
        }
    }

    [Fact]
    public void The_button_into_a_new_world_names_no_level_as_it_leads_to_the_map()
    {
        const int lastOfWorld = 40;
        Outfitter.Give(Game.GetItemForKnitting(lastOfWorld)!.name);
        LevelWay.Enter(lastOfWorld);
        LevelWay.Win(stars: 1);
        var screen = LevelWay.Await<GameWinUI>(seconds: 1);
        Assert.False(screen._nextLevelIndicator.Active);
        screen.nextButton.Click();
        AwaitScreen(SceneName.Map);
    }

    [Theory]
    [InlineData("Find", SceneName.Map)]
    [InlineData("Knit", SceneName.Knitting)]
    [InlineData("Go", SceneName.MapEvent)]
    public void The_invitation_leads_on_and_holds_up_no_later_popup(string button, string screen)
    {
        Enter(PartyLevel);
        Win();
        // The Go case knits for the party before the invitation is opened; the other two leave the
        // garment unknitted.
        if (screen == SceneName.MapEvent) MapVisit.KnitForParty();
        Tap("Info");
        LevelWay.Await<InvitationPopupUI>(seconds: 2);
        Tap(button);
        AwaitScreen(screen);
        if (screen == SceneName.Map) MapVisit.PassNews();
        // A popup that the manager still took for open would hold up those that come after it.
        Assert.False(Core.Get<UIManager>()!.IsShowingPopup);
    }

    [Theory]
    [InlineData(SceneName.Game)]
    [InlineData(SceneName.Map)]
    public void Busy_needles_are_shown_over_the_invitation_and_the_lack_of_diamonds_over_both(string screen)
    {
        Enter(PartyLevel);
        Win();
        OccupyNeedles();
        if (screen == SceneName.Game) Tap("Info");
        else OpenInvitationOnMap();
        var invitation = LevelWay.Await<InvitationPopupUI>(seconds: 2);
        // With no diamonds the finish button cannot be paid for, so it leads to CurrencyGuideUI.
        Knitter.Set(Inventory.DiamondsItem, 0);
        // The button is looked up below the invitation, so that one of the same name elsewhere on
        // the screen is not hit.
        Tap(invitation.Node.GetAllBelow<Button>().First(static button => button.Node.Name == "Knit"));

        Tap(LevelWay.Await<TimeKnittingPopup>(seconds: 1)._finishButton);
        LevelWay.Await<CurrencyGuideUI>(seconds: 1);
        Tap("Ok");
        Play(1);
        // The popups are closed from the top down: Ok ends the guide and the small cross the
        // needles' popup. The invitation must then be there and within reach.
        Tap(Nodes.First<TimeKnittingPopup>()!._smallCross);
        Play(1);
        Assert.True(CanTap(invitation.goButton.Node));
    }

    [Fact]
    public void A_milestones_garment_goes_on_the_needles_and_the_next_level_follows()
    {
        Enter(GarmentMilestone);
        Tap(Win().nextButton);
        AwaitScreen(SceneName.Knitting);
        Play(2);
        // The piece on the needles must be the one that the milestone of level 15 names. Skipping
        // it has to lead to level 16.
        Assert.Equal(MilestoneRewardsConfig.GetRewardForLevel(GarmentMilestone)!.PrimaryDisplayItemGuid,
            Knitter.Table.KnittingItem!.guid);
        Tap("Skip");
        AwaitTurn();
        Assert.Equal(GarmentMilestone + 1, Game.CurrentLevelNumber);
    }

    [Theory]
    [InlineData(GarmentMilestone, SceneName.Knitting)]
    [InlineData(3, SceneName.Map)]
    public void The_old_board_is_not_seen_again_before_the_curtain_has_fallen(int level, string next)
    {
        Enter(level);
        var (screen, curtain) = (Win(), Core.Get<FadeController>()!);
        if (next == SceneName.Map) PressBack();
        else Tap(screen.nextButton);
        StepUntil(() => curtain.IsFading);
        // The check runs on each frame of the fade, as a win screen that vanished early would bare
        // the board for just a few frames.
        for (; curtain.IsFading; GameLoop.Step()) Assert.True(screen.IsAlive());
        AwaitScreen(next);
    }

    [Theory]
    [InlineData(SceneName.Map)]
    [InlineData(SceneName.Game)]
    public void Neither_before_nor_after_an_envelope_is_the_old_board_seen_again(string next)
    {
        // A rosette that is won with the level waits for the map.
        if (next == SceneName.Map) LevelWay.GainFashionPower(200);
        Enter(EnvelopeLevel);
        // On the way into the next level, achievements are passed over so that none steps in
        // between the win and the envelope.
        if (next == SceneName.Game) Stage.SkipAchievements();
        var (screen, curtain, screens) = (Win(), Core.Get<FadeController>()!, Core.Get<SceneManager>()!);
        if (next == SceneName.Map) PressBack();
        else Tap(screen.nextButton);
        var envelope = LevelWay.Await<EnvelopePopupUI>();
        // The board is covered in two stages. The win screen has to live until the envelope's
        // backdrop is opaque, and from then on the envelope has to stay until the curtain's fade
        // is over.
        for (var backdrop = envelope.Part<Image>("Backdrop"); backdrop.Alpha < 1; GameLoop.Step())
            Assert.True(screen.IsAlive());
        StepUntil(() => curtain.IsFading);
        for (; curtain.IsFading; GameLoop.Step()) Assert.True(envelope.IsAlive() && envelope.Node.Active);
        StepUntil(() => screens.IsSceneFullyLoaded);
        Assert.Equal((next, false), (screens.CurrentScene!.SceneName, envelope.IsAlive()));
    }

    [Fact]
    public void While_a_rosettes_coins_fly_the_old_board_is_not_seen_either()
    {
        // The fashion power is gained before the level, so that the rosette is due when the win
        // screen is left.
        LevelWay.GainFashionPower(200);
        Enter(12);
        var screen = Win();
        Tap(screen.nextButton);
        LevelWay.Await<AchievementPopupUI>(seconds: 2);
        Tap("Collect");
        // From the tap on Collect until the change of scene begins, the background may lose at
        // most 0.1 of its opacity on any frame.
        for (; !Core.Get<SceneManager>()!.IsInTransition; GameLoop.Step())
            Assert.Equal(1, screen.transparentBg.Target.Alpha, tolerance: 0.1f);
    }

    [Fact]
    public void Hurrying_the_needles_is_paid_once_and_leads_to_them()
    {
        Enter(GarmentMilestone);
        string piece = OccupyNeedles();
        Knitter.Set(Inventory.DiamondsItem, 100);
        Tap(Win().nextButton);
        var popup = LevelWay.Await<TimeKnittingPopup>(seconds: 1);
        // The price is taken before the tap, while the piece is still being knitted. Neither the
        // second click nor the back key may lower the diamonds any further.
        int left = Diamonds - (int)TimeKnittingManager.GetPriceForItem(piece).amount;

        Tap(popup._finishButton);
        popup._finishButton.Click();
        PressBack();
        AwaitScreen(SceneName.Knitting);
        Assert.Equal(left, Diamonds);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void An_envelope_survives_a_crash_and_does_not_come_with_the_next_win(double secondsAfterWin)
    {
        Enter(EnvelopeLevel);
        // The expected number is worked out before the win: the pins already owned plus those in
        // the envelope.
        int pins = Pins + Core.Get<QuestManager>()!.GetItemRewardsForLevel(EnvelopeLevel)[0].Quantity;
        Session.DebugWin(resetMoves: true);
        // Stars in the profile show that the win has been recorded, so the crash never comes
        // before that. The two cases crash right then and three seconds later.
        StepUntil(static () => Profile.GetStars(EnvelopeLevel) > 0);
        Play(secondsAfterWin);
        Crash();
        // The pins are there although nobody has opened the envelope, so they are paid with the
        // win and not with the popup.
        Assert.Equal(pins, Pins);

        LevelWay.Enter(EnvelopeLevel);
        // Winning the same level again shows no envelope and adds no pins.
        Assert.False(Win().envelope.Node.Active);
        Assert.Equal(pins, Pins);
    }

    static void Enter(int level)
    {
        // The levels below the wanted one are completed with three stars: Enter(19) completes 1 to
        // 18 and leaves 19 to be played.
        DebugProfileAssistant.CompleteLevelsUpToFast(level - 1, DebugProfileAssistant.CompleteMode.Standard, stars: 3);
        LevelWay.Enter(level);
    }

    /// <summary>Ends when the win screen has all its buttons.</summary>
    static GameWinUI Win()
    {
        Session.DebugWin(resetMoves: true);
        return LevelWay.Await<GameWinUI>(seconds: 4);
    }

    /// <summary>
    /// Gives the player a scarf and lists it as a piece that is finished in two hours. Call it
    /// before the step that asks for the needles; the returned guid serves to look up the price of
    /// hurrying.
    /// </summary>
    static string OccupyNeedles()
    {
        string piece = Outfitter.Give(Outfitter.Scarf).referenceGUID;
        Profile.persistedData.characterData.timeKnittingItems.Add(
            new() { itemRefGuid = piece, finishKnitTime = UnbiasedTime.Now.AddHours(2) });
        return piece;
    }

    /// <summary>
    /// Expects the win screen to be open, as the back key is what leads to the map. The news is
    /// passed first, then the map moves to the party's button, and a second later the button's
    /// handler is called directly.
    /// </summary>
    static void OpenInvitationOnMap()
    {
        PressBack();
        AwaitScreen(SceneName.Map);
        MapVisit.PassNews();
        var map = Core.Get<Map>()!;
        map.ShowMapOnEventButton(MapVisit.Party.guid, force: true, withArrow: false);
        Play(1);
        map.OnEventButtonClick(Nodes.First<EventButton>()!);
    }
}
