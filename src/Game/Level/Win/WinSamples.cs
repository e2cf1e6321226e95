/*
 * Builds the sample states of the win screen and the envelope. Each sample's action first puts the
 * save, inventory or pet into the wanted state, then opens the screen; states that lie behind a
 * button also play some time and tap it. The win samples that don't use LevelWay all end up in
 * Open, which runs the caller's fill between creating the screen and setting it up. The helpers
 * for milestones, streaks and knitting work on shared subsystems and the save, so the order of
 * their steps matters.
 */
namespace Purlpaws;

/// <summary>The win screen in most of its states, filled as a level would fill it, and the envelope.</summary>
public sealed class WinSamples : SampleSet
{
    /// <summary>
    /// One yarn for each star, in star order; Open takes as many from the front as the win has
    /// stars.
    /// </summary>
    static readonly LevelReward[] yarns =
        [new(LevelRewardType.Purple, 3), new(LevelRewardType.Blue, 2), new(LevelRewardType.Red, 2)];

    /// <summary>
    /// Some states share an action and differ only in their seconds: OpenWithAbility is used with
    /// 6.5 and 4.7, OpenGifts with 1.55 and the default 4.2.
    /// </summary>
    protected override Sample[] Samples =>
    [
        Win("first", static () => LevelWay.Win(stars: 3), seconds: 5),
        Win("landing", () => Open(12, stars: 3), seconds: 1.25),
        Win("one-star", () =>
        {
            Core.Get<Inventory>()!.CreateNewInventoryItem(Dresser.Kind(Outfitter.Scarf));
            Open(8, stars: 1);
        }),
        Win("emptied-chest", static () =>
        {
            // The extra rewards of level 3 are paid before the screen opens for level 4, so the
            // screen is set up with them already gone.
            LevelsExtraRewardsConfig.TryPay(LevelsExtraRewardsConfig.GetLevelRewards(3, 3)[3]);
            Open(4, stars: 2);
        }),
        Win("two-stars", static () => OpenForParty()),
        Win("invitation", () =>
        {
            OpenForParty();
            Play(3.5);
            Tap("Info");
        }, seconds: 1.5),
        Win("abilities", OpenWithAbility, seconds: 6.5),
        Win("ability-on-coins", OpenWithAbility, seconds: 4.7),
        Win("three-stars", () => Open(13, stars: 3, static screen =>
        {
            screen.AddCoin(100);
            screen.ApplyDailyYarn(4, ChipColor.Green);
        }), seconds: 7.5),
        Win("toy", () => Open(14, stars: 3, static screen =>
        {
            screen.AddToy();
            screen.AddCoin(100);
            screen.ApplyDailyYarn(4, ChipColor.Green);
        }), seconds: 7.5, level: "14"),
        Win("again", () => Open(12, stars: 2, isNew: false), level: "bubbles"),
        Win("endless", () => Open(120, stars: 3, static screen => screen.AddCoin(100), isEndless: true)),
        Win("fishes", () => Open(36, stars: 3, static screen => screen.SetupForGoldenFishes(true))),
        Win("envelope", () => Open(17, stars: 2, static screen => screen.SetEnvelopeReward(true))),
        Win("milestone", () => OpenMilestone("coins", 100)),
        Win("milestone-to-knit", () =>
        {
            // OpenMilestone has already given the button its claim label, so the knitting label
            // has to be set after it returns.
            var screen = OpenMilestone("jumper_sunday_stripes");
            screen.RenameNextToKnit("ui/cloth_popup_btn_knit");
        }),
        Win("milestone-worn", () =>
        {
            OpenMilestone(Outfitter.Glasses);
            Play(3.5);
            Tap("Next");
        }),
        Win("pattern-complete", static () =>
        {
            Core.Get<Inventory>()!.CreateNewInventoryItem(Dresser.Kind("hat_teapot_cosy"));
            OpenForParty().PointToMap();
        }),
        Win("knitted", () => OpenKnitted()),
        Win("streak", () => OpenStreak(4)),
        Win("streak-balls", OpenGifts, seconds: 1.55),
        Win("streak-gifts", OpenGifts),
        Win("streak-knitted", () =>
        {
            OpenKnitted(AddLongStreak);
            Play(3);
            Tap("Continue");
        }),
        Win("streak-milestone", () =>
        {
            OpenMilestone("diamonds", 4, static screen => AddStreak(screen, 3));
            Play(3);
            Tap("Continue");
        }),
        Win("streak-milestone-claimed", () =>
        {
            // Repeats the steps of the sample before it, then plays on for 4 seconds and taps Next
            // to get past the milestone.
            OpenMilestone("diamonds", 4, static screen => AddStreak(screen, 3));
            Play(3);
            Tap("Continue");
            Play(4);
            Tap("Next");
        }, seconds: 0.9),
        new(Footprint.PopupEnvelope, "closed", () => OpenEnvelope(GuidHelper.PinBoosterGUID, 2))
            { Level = "1", Seconds = 0.6 },
        new(Footprint.PopupEnvelope, "booster", OpenBoosterEnvelope) { Level = "7", Seconds = 3 },
        new(Footprint.PopupEnvelope, "accessory", () => OpenEnvelope(Dresser.Kind("accessory_ribbon").guid, 1))
            { Level = "1", Seconds = 1.65 },
        new(Footprint.PopupEnvelope, "coins", () => OpenEnvelope(GuidHelper.CoinsGUID, 100))
            { Level = "1", Seconds = 2.5 },
    ];

    /// <summary>
    /// The extra fashion power must be added before the abilities are updated, since the update
    /// works from it. Both happen in the fill, hence before the screen's Setup.
    /// </summary>
    static void OpenWithAbility() => Open(12, stars: 3, static screen =>
    {
        Core.Get<Inventory>()!.AddExtraFashionPower(5000);
        Core.Get<Character>()!.currentStats.UpdateAbilities(initial: true);
        screen.AddCoin(100);
        screen.AddExtraCoin(20);
    });

    /// <param name="fill">What comes before the set-up.</param>
    public static GameWinUI Open(
        int level, int stars, Action<GameWinUI>? fill = null, bool isNew = true, bool isEndless = false)
    {
        // The order here is fixed: knitting is checked before the fill runs, so a garment that
        // should count as ready must be in the save before Open is called, as OpenKnitted does. A
        // fill that adds one comes too late.
        var screen = Create<GameWinUI>(GameWinUI.Template);
        bool knittingReady = TimeKnittingManager.HaveReadyKnitting();
        fill?.Invoke(screen);
        screen.SetNextLevelText(level + 1, disable: false, isEndless);
        if (stars == GameWinUI.MaxStarsCount) screen.RemoveReplay();
        screen.SetBg();
        // Yarn is shown only for a new level outside endless play. With 2 stars that gives two
        // groups, Purple 3 and Blue 2; a repeat or an endless win gives an empty array.
        screen.Setup(stars, [.. yarns.Take(isNew && !isEndless ? stars : 0).Select(static yarn => new[] { yarn })],
            level, isNew, knittingReady, canPlayNext: true, allYarnsClaimed: false, isEndless);
        // Whether there is a streak is read from the screen itself, so this has to follow the
        // fill, where AddStreak sets the streak up. The task isn't awaited, and Open goes on at
        // once.
        if (knittingReady) screen.SetupCompleteKnitting(haveStreak: screen._streakRoot.Active).Forget();
        screen.FillStars();
        screen.Activate();
        // The score is made up from the stars: 2 stars show 36,800 and 3 show 55,200.
        screen.SetScoreText(hasToy: false, 18_400 * stars, 0);
        return screen;
    }

    /// <summary>
    /// Needs a milestone configured at level 25, or the null-forgiving read fails. The caller's
    /// fill runs first, so a streak is on the screen before the milestone.
    /// </summary>
    public static GameWinUI OpenMilestone(string itemName, int quantity = 1, Action<GameWinUI>? fill = null) =>
        Open(25, stars: 3, screen =>
        {
            fill?.Invoke(screen);
            var milestone = MilestoneRewardsConfig.GetRewardForLevel(25)!;
            // The milestone's own items are replaced before it is granted, so the wanted item is
            // what gets paid and shown. This changes the object that the config returned, not a
            // copy made here.
            milestone.rewardItems = [new() { itemGuid = Dresser.Kind(itemName).guid, quantity = quantity }];
            screen.SetJustClaimedMilestone(
                milestone, MilestoneRewardsConfig.GrantAndClaimMilestoneReward(milestone, autoEquip: true));
            screen.RenameNextToKnit("ui/extra_level_reward/claim_button");
        });

    public static GameWinUI OpenStreak(int wins) => Open(27, stars: 3, screen => AddStreak(screen, wins));

    /// <summary>
    /// Collects the reward before the popup is set up, but only if the ItemDB knows the GUID;
    /// otherwise the popup still opens and nothing is paid. Setup isn't awaited, so the routine
    /// starts without waiting for it to finish. The done callback is handed to that routine.
    /// </summary>
    public static EnvelopePopupUI OpenEnvelope(string guid, int quantity, Action? done = null)
    {
        var reward = new ItemReward
        {
            Item = new ConfigItem { DefaultValue = new Configuration.Item { ItemGuid = guid, Quantity = quantity } },
        };
        if (Core.Get<ItemDB>()!.GetItemSafe(guid) != null) reward.CollectReward();
        var popup = Create<EnvelopePopupUI>(Footprint.PopupEnvelope);
        popup.Setup(reward).Forget();
        popup.StartRoutine(popup.PlayRoutine(done));
        return popup;
    }

    /// <summary>
    /// The level text here is separate from the number given to Open, and changing one leaves the
    /// other alone: "again" opens level 12 with "bubbles" as its level.
    /// </summary>
    static Sample Win(string state, Action open, double seconds = 4.2, string level = "1") =>
        new(GameWinUI.Template, state, open) { Level = level, Seconds = seconds };

    /// <summary>
    /// Starts the streak in the controller first, because the small gifts are then read from it.
    /// Uses the last streak of the settings, and adds 100 coins itself, so a caller needn't.
    /// </summary>
    public static void AddStreak(GameWinUI screen, int wins)
    {
        var streaks = Core.Get<WinStreaksController>()!;
        streaks.SetupNewStreak(WinStreakSettings.Data.Collection[^1], wins, isNewInProfile: false);
        screen.AddCoin(100);
        screen.SetupMicroStreak(wins, streaks.GetMicroReward());
    }

    /// <summary>A streak that has paid its last stage goes on with the small gifts.</summary>
    public static void AddLongStreak(GameWinUI screen)
    {
        // AddStreak has to come first: it starts the streak whose state the next line changes. As
        // a fill, both steps are done before the screen's Setup.
        AddStreak(screen, 12);
        Core.Get<WinStreaksController>()!.GetMacroStreak!.macroState = MacroStreakState.Collected;
    }

    static void OpenBoosterEnvelope()
    {
        // The level is added to the profile before the envelope opens. The pause is set on the
        // returned popup, whose routine OpenEnvelope has already started.
        Core.Get<ProfileAssistant>()!.AddLevel(7);
        OpenEnvelope(GuidHelper.PinBoosterGUID, 2).Pause = true;
    }

    static void OpenGifts()
    {
        OpenStreak(5);
        Play(3);
        Tap("Continue");
    }

    static GameWinUI OpenForParty()
    {
        // The save and the cat are prepared before Open. The cat is adopted before it is named,
        // since the name goes to the current one.
        PlayerSave.Quests.FTUECompleted = true;
        Outfitter.Adopt("cat_red");
        Core.Get<Character>()!.SetCurrentCatName("Paprika");
        return Open(19, stars: 2);
    }

    public static GameWinUI OpenKnitted(Action<GameWinUI>? fill = null)
    {
        Outfitter.Adopt("cat_red");
        Outfitter.DressUp();
        Play(0.5);
        // The finishing time lies a minute in the past, so the hat counts as ready. It must be in
        // the save before Open, which checks for ready knitting ahead of the fill.
        PlayerSave.Character.timeKnittingItems.Add(new(
            Outfitter.Give("hat_teapot_cosy").referenceGUID, UnbiasedTime.Now.AddMinutes(-1), [], true));
        return Open(12, stars: 2, fill);
    }
}
