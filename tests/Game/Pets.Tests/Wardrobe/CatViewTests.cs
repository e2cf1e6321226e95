/*
 * Drives the pet's view through taps, strokes, game events and screen changes, and reads the
 * result from the running clip, the figure's slots, the node tree or a drawn picture. Game time
 * moves only when a test lets it, through Play, StepUntil, GameLoop.Step or the simulated input,
 * so the order of these calls and the seconds between them are part of what is checked. OnPet
 * turns a point on the pet into a screen point for input, and Portray draws the pet for
 * comparisons by picture. The tests on celebrations share Celebrate, which runs the sequence as a
 * routine of another component.
 */
using static Purlpaws.GameScreenEventType;

namespace Purlpaws.Tests.Pets;

/// <summary>How the pet behaves on a screen.</summary>
public class CatViewTests : PetTest
{
    /// <summary>
    /// Points are in the pet's own coordinates, with y upwards: the paws are near 20 and the ears
    /// near 370. Clips are compared by their beginning, since a tap at (0, 90) need only lead to
    /// some emotion.
    /// </summary>
    [Theory]
    [InlineData(-100, 370, "EAR_L")]
    [InlineData(100, 370, "EAR_R")]
    [InlineData(0, 90, "EMOTION_")]
    [InlineData(-40, 20, "IDLE_2_PAW_L")]
    [InlineData(190, 100, "IDLE_3_TAIL")]
    public void It_answers_a_tap_where_it_is_tapped(float x, float y, string clip)
    {
        TapAt(OnPet(x, y));
        Play(0.3);
        Assert.StartsWith(clip, Clip);
    }

    [Theory]
    [InlineData(0.15)]
    [InlineData(0.4)]
    public void It_answers_a_slow_click_as_well(double seconds)
    {
        // Press and release are fed apart to hold the button for a set time. Even 0.4 seconds must
        // count as a tap and not as the start of a stroke.
        Input.FeedPress(true, OnPet(0, 90));
        Play(seconds);
        Input.FeedPress(false, OnPet(0, 90));
        Play(0.3);
        Assert.StartsWith("EMOTION_", Clip);
    }

    [Fact]
    public void Two_paws_in_quick_succession_are_one_trick()
    {
        // No time is played between the taps beyond what they take themselves. The second must
        // turn the first answer, IDLE_2_PAW_L, into the clip for both paws.
        TapAt(OnPet(-40, 20));
        TapAt(OnPet(40, 20));
        Play(0.4);
        Assert.Equal("IDLE_2_PAWS", Clip);
    }

    /// <summary>
    /// Each case strokes twice from (0, 300). Going 90 down purrs once in all, as the second stroke
    /// falls into the first purr; 120 sideways with 60 down is too slanted, and 25 down is too
    /// short.
    /// </summary>
    [Theory]
    [InlineData(0, -90, 1)]
    [InlineData(120, -60, 0)]
    [InlineData(0, -25, 0)]
    public void Only_a_stroke_along_it_makes_it_purr_and_not_twice_at_once(float x, float y, int purrs)
    {
        View.StartMenuIdleCoroutine();
        // Starts are collected because Clip tells just what runs now and would miss a purr that
        // was started twice.
        var clips = new List<string>();
        Figure.Started += entry => clips.Add(entry.Clip);
        for (int i = 0; i < 2; i++) Swipe(OnPet(0, 300), OnPet(x, 300 + y - i), frames: 15);
        Assert.Equal(purrs, clips.Count(static clip => clip == "MURRR"));
    }

    [Theory]
    [InlineData("cat_red", "CatMeow")]
    [InlineData("dog_shepherd", "DogBark")]
    public void It_speaks_in_its_own_voice(string pet, string sound)
    {
        Pet.SetCat(Outfitter.Give(pet).baseGUID, default);
        // Gives the new pet time to come in, as the voice depends on the pet that is shown.
        Play(1);
        View.Meow();
        Play(1);
        // The whole list is compared, so a second sound or one of the former pet fails as well.
        Assert.Equal([sound], Sounds);
    }

    [Fact]
    public void Its_eyes_follow_the_pressed_pointer_and_return_after_four_seconds()
    {
        // The pointer stays beside the pet, to its right, and so moves the eyes without stroking
        // it. At 3.5 seconds after the release they are still turned aside, and at 4.5 they are
        // back in the middle.
        Swipe(OnPet(600, 240), OnPet(610, 240), frames: 30);
        Play(3.5);
        Assert.InRange(View.catSpineView!.eyes.At.X, 8, 9);
        Play(1);
        Assert.Equal(Vector2.Zero, View.catSpineView.eyes.At);
    }

    [Fact]
    public void In_a_level_it_keeps_its_distance_between_emotions_but_never_misses_the_win()
    {
        // An emotion is accepted only when the view allows one, so the test first waits for a
        // resting pet.
        StepUntil(() => View.CanPlayEmoji() && Clip?.Contains("BREATH") == true);
        View.PlayEmoji(GotStar);
        Assert.Equal("EMOTION_3_LEFT_EYE", Clip);
        Play(2);
        // Two seconds after the star's emotion an ordinary event is still ignored, and the pet
        // goes on breathing.
        View.PlayEmoji(TargetUpdate);
        Assert.Contains("BREATH", Clip);

        View.LookAtBowl(true);
        Play(1.5);
        Assert.Equal("PLATE_JUMP", Clip);
        // Reaching the target breaks into the jump at the bowl, where other events would have to
        // wait.
        View.PlayEmoji(TargetReached);
        Assert.Equal("EMOTION_9_WIN", Clip);
        // After the win the bowl must no longer draw the pet, so it ends in breathing and not in
        // another PLATE_JUMP.
        View.LookAtBowl(true);
        Play(3);
        Assert.Contains("BREATH", Clip);
    }

    [Fact]
    public void A_clip_is_cut_only_where_the_screen_allows_it_and_leaves_no_shut_eyes()
    {
        // The chewing runs on track 1, yet it blocks a new clip on the default track. A null
        // result means that the clip was refused.
        View.PlayAnimationWithSound("EATING_CHEW", track: 1);
        Play(0.5);
        Assert.Null(View.PlayAnimationWithSound("IDLE_2_PAW_L"));
        View.StartWardrobeIdleCoroutine();
        Assert.NotNull(View.PlayAnimationWithSound("IDLE_2_PAW_L"));
        // The clip that was cut may have shut the lids and never reached the frame that opens
        // them, so the cut itself has to put them back.
        Assert.Equal("open", Figure.Slot("lids")!.Image);
    }

    [Fact]
    public void The_chin_stays_over_the_scarf_after_a_clip_that_changes_the_order()
    {
        // This clip changes the drawing order of the slots. If SetStaticAnimation did not undo
        // that, the scarf and the head would end up in different queues.
        View.PlayAnimationWithSound("IDLE_3_TAIL");
        Dress(Outfitter.Give(Outfitter.Scarf));
        View.SetStaticAnimation();
        Assert.Equal(Figure.Slot("scarf")!.Queue, Figure.Slot("head")!.Queue);
        Assert.Equal(CatView.CAT_VIEW_MATERIAL_RENDER_QUEUE, Figure.Slot("body")!.Queue);
    }

    [Fact]
    public void A_bell_is_seen_on_the_chest_but_never_on_the_face_of_a_pet_that_lowers_its_head()
    {
        RenderImage.AreDrawn = true;
        Dress(Outfitter.Give("accessory_bell"));
        var bell = Assert.Single(Pet.charEquippedViews).view.Node;
        using var image = new RenderImage(200, 200);
        Assert.True(IsBellSeen());
        View.PlayLoopedAnimation("HOME_NAP");
        // The head is down on the chest at this point of the nap; an earlier moment could still
        // show the bell.
        Play(9.5);
        Assert.False(IsBellSeen());

        // Tells whether the bell can be seen by drawing the pet with and without it. No time
        // passes between the pictures, so the pose is the same and any difference comes from the
        // bell.
        bool IsBellSeen()
        {
            // The first picture tells the art how sharp it has to be.
            Take(withBell: true);
            return !Take(withBell: true).SequenceEqual(Take(withBell: false));
        }

        byte[] Take(bool withBell)
        {
            bell.Active = withBell;
            return Portray(image);
        }
    }

    [Fact]
    public void A_balloon_that_is_put_on_last_flies_behind_the_earmuffs_as_it_does_on_the_next_screen()
    {
        RenderImage.AreDrawn = true;
        using var image = new RenderImage(200, 200);
        Dress(Outfitter.Give("accessory_earmuffs"));
        // Sets the orders of all that is worn so far, so that the balloon alone comes with an
        // order of its own.
        TakeToNextScreen();
        Dress(Outfitter.Give("accessory_balloon"));
        // The head is upright, so that the two overlap.
        View.PlayLoopedAnimation("IDLE_MIX_BREATH");
        Play(0.5);
        // The first picture tells the art how sharp it has to be.
        Portray(image);
        byte[] fresh = Portray(image);
        TakeToNextScreen();
        // The same pose is drawn before and after the orders are set anew. Equal pictures show
        // that putting the balloon on already gave it the right place.
        Assert.Equal(Portray(image), fresh);

        void TakeToNextScreen() => Helpers.SetRendererLayerAndOrder(View.Node, DrawLayers.UI, 100);
    }

    [Fact]
    public void An_ear_that_is_under_a_hat_stays_there_through_an_emotion()
    {
        // Scale zero is how an ear is hidden. A clip that moves the ears must not write its own
        // scale over it, while the right ear stays at full size.
        View.catSpineView!.ShowEars(HideEar.HideLeft);
        View.PlayEmoji(CatEmoji.EATING_TONGUE, force: true);
        Play(0.3);
        Assert.Equal((Vector2.Zero, Vector2.One), (View.catSpineView.leftEar.Scale, View.catSpineView.rightEar.Scale));
    }

    [Fact]
    public void A_hat_has_room_between_the_ears_and_they_stand_upright_again_without_it()
    {
        // The ears turn in opposite directions to make room. Dressing the same hat a second time
        // takes it off.
        var hat = Dress(Outfitter.Give(Outfitter.Hat));
        Assert.True(View.catSpineView!.leftEar.Turn > 0 && View.catSpineView.rightEar.Turn < 0);
        Dress(hat);
        Assert.Equal((0, 0), (View.catSpineView.leftEar.Turn, View.catSpineView.rightEar.Turn));
    }

    [Theory]
    [InlineData("pets/bramble", false)]
    [InlineData("pets/snowdrop", true)]
    public void Only_ears_that_hang_down_are_seen_below_a_hat(string pet, bool areSeen)
    {
        // A bare figure is enough here, because the skeleton's data decide whether folding hides
        // the ears.
        var figure = new Node(pet).Add(new Skeleton { Data = SkeletonData.Get(pet) });
        figure.FoldEars(HideEar.HideBoth);
        Assert.All((string[])["ear_left", "ear_right"],
            ear => Assert.Equal(areSeen, figure.Slot(ear)!.Bone.Scale != Vector2.Zero));
    }

    [Fact]
    public void A_new_pet_under_the_old_hat_folds_its_ear_and_the_clothes_outlive_the_old_body()
    {
        // The hat is built by hand to fold the left ear alone, which sets its value apart from
        // that of a hat folding both.
        var hat = new Node("Hat").Add(new ItemView { catViewParams = new(HideEar.HideLeft) });
        hat.Setup(Outfitter.Give(Outfitter.Hat).item!, EItemPartViewMode.CatView, "");
        View.Wear(hat, withSound: false);
        // Must come before the change of pet: clothes still hanging on the old body would be
        // destroyed with it.
        View.MoveClothesUnderRoot();
        Await(Pet.SetupCatFromInventory(Outfitter.Give("cat_red").baseGUID, View, default));
        Play(1);
        Assert.Equal(HideEar.HideLeft, View.catSpineView!.HideEarsParams);
        Assert.True(hat.IsAlive());
    }

    [Fact]
    public void The_next_screen_has_its_pet_though_the_last_took_one_along_in_the_same_frame()
    {
        // Both happen in one frame. The old view's end comes after the new one is registered and
        // must not remove that registration.
        View.Node.Parent!.Destroy();
        var next = CatView.Get();
        Play(0.1);
        Assert.Same(next, Core.GetOrDefault<CatView>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_pet_whose_screen_is_left_in_a_celebration_is_put_away_unless_the_next_one_has_it(bool isTaken)
    {
        var (screen, celebration) = (View.Node.Parent!, Celebrate(Kit.NewScreen("Popup")));
        Play(3);
        // Moving the pet while the celebration still has it makes the next screen its owner, and
        // neither of the two destructions may then hide it.
        if (isTaken) View.Node.SetParent(Kit.NewScreen("Next").Node);
        screen.Destroy();
        celebration.Node.Destroy();
        Assert.Equal(isTaken, View.Node.ActiveInHierarchy);
    }

    /// <summary>
    /// One frame cuts the sequence at its very start, and 200 frames well inside it. Stopping the
    /// caller's routine and destroying the celebration are separate ways out, and both must clean
    /// up.
    /// </summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(1, false)]
    [InlineData(200, true)]
    [InlineData(200, false)]
    public void A_celebration_that_is_cut_short_brings_the_pet_back(int frames, bool byItsCaller)
    {
        var (home, order) = (View.Node.Parent, View.GetViewParams().sortingIndex);
        var caller = Kit.NewScreen("Popup");
        // The second turn shows that the first left nothing behind that would spoil another
        // celebration.
        for (int turn = 0; turn < 2; turn++)
        {
            var celebration = Celebrate(caller);
            GameLoop.Step(frames);
            if (byItsCaller) caller.StopAllRoutines();
            else celebration.Node.Destroy();
            Play(0.5);
            Assert.Equal((home, true, order),
                (View.Node.Parent, View.Node.ActiveInHierarchy, View.GetViewParams().sortingIndex));
            Assert.Equal((null, null),
                (Nodes.First<UiDressingCatSequenceController>(), Nodes.First<AbilityHintView>()));
        }
    }

    /// <summary>
    /// The routine belongs to the caller while the celebration has its own node, so either can end
    /// without the other.
    /// </summary>
    static UiDressingCatSequenceController Celebrate(Component caller)
    {
        var celebration = UiDressingCatSequenceController.Create();
        caller.StartRoutine(celebration.PlaySequence(new SequenceContext()));
        return celebration;
    }

    [Fact]
    public void A_pet_that_is_put_back_after_a_celebration_has_its_scarf_over_the_new_jumper()
    {
        Dress(Outfitter.Give(Outfitter.Scarf));
        var jumper = Dress(Outfitter.Give(Outfitter.Jumper));
        // PetPlace has to be made before Unveil, which hides the scarf to show the jumper; Restore
        // brings back the state from the time it was made.
        var place = new PetPlace(View);
        View.Unveil(jumper.item);
        Assert.True(Figure.Slot("scarf")!.IsHidden);
        place.Restore();
        Assert.False(Figure.Slot("scarf")!.IsHidden);
    }

    [Fact]
    public void A_click_on_an_accessory_names_it_and_one_beside_it_nothing()
    {
        var glasses = Dress(Outfitter.Give(Outfitter.Glasses));
        var clicked = new List<string>();
        View.onClothClick += (_, worn) => clicked.Add(worn.refGuid);
        TapAt(OnPet(0, 90), frames: 1);
        TapAt(OnPet(60, 240), frames: 1);
        // Two taps and one entry: the tap beside the glasses must not call back at all, not even
        // with null.
        Assert.Equal([glasses.referenceGUID], clicked);
    }

    [Fact]
    public void In_a_popup_a_pet_fades_in_though_the_game_stands_still()
    {
        var view = CatView.GetNew();
        // Set before the pet is shown, since a fade on the scaled clock would never end at time
        // scale 0.
        view.Clock = Clock.Unscaled;
        TimeScaleUtil.TimeScale = 0;
        Await(Pet.SetupCatFromInventory(Pet.CurrentCatGuid, view, default));
        Play(0.5);
        Assert.True(view.CanAddCat);
    }

    [Fact]
    public void A_garment_takes_no_more_of_the_figure_than_it_covers()
    {
        // Measured before dressing, as the jumper must not move the lower edge of the figure by
        // more than 20.
        var naked = Figure.LocalBounds;
        Dress(Outfitter.Give(Outfitter.Jumper));
        Assert.InRange(Figure.Slot("sweater")!.Filled.Height, 0.3f, 0.5f);
        Assert.InRange(Figure.LocalBounds.Bottom, naked.Bottom - 20, naked.Bottom + 20);
    }

    [Fact]
    public void A_pet_that_waits_for_votes_poses_and_goes_back_to_waiting()
    {
        View.StartVotingIdle();
        // The pose is looked for on track 2, and the second wait then needs the waiting clip to
        // come back.
        StepUntil(() => Figure.Current(2)?.Clip.StartsWith("FW_IDLE_") == true);
        StepUntil(() => Clip == "FW_IDLE_LOOP_MIX");
    }

    [Fact]
    public void It_gives_way_to_the_pet_of_a_popup_and_comes_back()
    {
        var presence = View.Node.Get<CanvasGroup>()!;
        var popup = Helpers.CreateInstance<ForceUpdateUI>(Footprint.IncomingUpdatePopup)!;
        popup.Show();
        Play(1);
        // The shared pet is made transparent and not destroyed, so closing the popup can bring the
        // same view back.
        Assert.Equal(0, presence.Alpha);
        Assert.Equal(Pet.CurrentCatGuid, popup.Node.GetBelow<CatView>()!.currentCatModelGuid);
        popup.HideAndDestroy();
        Play(1);
        Assert.Equal(1, presence.Alpha);
    }

    [Fact]
    public async Task A_pooled_view_whose_pet_fails_goes_back_and_the_shared_one_stays()
    {
        ExpectError("The pet nobody cannot be shown");
        // Five failures against three views: if a failed view did not return to the pool, new ones
        // would be made and the count below would grow.
        for (int i = 0; i < 5; i++) await Assert.ThrowsAnyAsync<Exception>(() => CatView.GetFromPool("nobody", new()));
        Assert.Equal(3, ContentAssistant.DontDestroyFolder.GetAllBelow<CatView>(inactive: true).Count);
        Assert.Same(View, Core.Get<CatView>());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_preloader_hands_over_nine_cats_once_or_nothing_when_it_is_cancelled(bool isCancelled)
    {
        var preloader = new CatPreloader();
        // Loading takes time, so asking at once gives null instead of waiting.
        preloader.StartPreloading();
        Assert.Null(preloader.GetPreloadedData());
        if (isCancelled) preloader.CancelAndRelease();
        Play(2);
        var data = preloader.GetPreloadedData();
        // Data already handed over belong to the receiver: their handles must stay valid after the
        // preloader is released.
        preloader.Release();
        Assert.Equal(isCancelled ? null : 9, data?.Paws.Count(static paws => paws != null));
        Assert.All(data?.PawHandles ?? [], static handle => Assert.True(handle.IsValid));
        Assert.Equal(!isCancelled, Core.Get<ItemDB>()!.TryGetObject<Template>(GuidHelper.REX_CAT_GUID, out _));
        // The data are given out once, so a second request gets null even after a successful load.
        Assert.Null(preloader.GetPreloadedData());
    }

    [Fact]
    public void A_shadow_that_is_sent_away_while_it_comes_never_says_that_it_came()
    {
        var shadow = new Node("Shadow").Add(new SpriteRenderer()).Node.Add(new PetShadowFader());
        // The callback fails the test if it is ever called, also later during the fade out.
        shadow.FadeIn(static () => Assert.Fail("came"));
        Play(0.1);
        shadow.FadeOut();
        // Fading out is gradual: the shadow is still visible right after the call, and its node is
        // switched off only at the end.
        Assert.True(shadow.IsVisible());
        Play(0.5);
        Assert.False(shadow.Node.Active);
    }

    /// <summary>
    /// Goes through the camera that shows the pet, so that taps hit the same spot wherever the
    /// screen has put it.
    /// </summary>
    Vector2 OnPet(float x, float y) => Camera.Showing(View.Node)!.WorldToScreen(View.Node.FromLocal(new(x, y)));

    /// <summary>
    /// The area is fixed and not fitted to the figure, and the reused image is cleared first.
    /// Otherwise two pictures could differ in their bytes though the pet looks the same.
    /// </summary>
    byte[] Portray(RenderImage image)
    {
        image.Clear();
        image.RenderLimitedSizeObject(View.Node, Area.Around(new Vector2(0, 250), new Vector2(600)));
        return image.Read(withAlpha: true).ToPng();
    }
}
