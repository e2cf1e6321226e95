/*
 * Lists sample scenes of the quest popup, the invitation and the quest targets, each with a
 * footprint, a state name and an action that sets the scene up. The actions change the pet, the
 * inventory and the quests first and open the screen last, because the screen reads that state as
 * it opens. Popup wraps what the quest popup's samples share, while the streak, the overdue season
 * and the targets have methods of their own.
 */
using Purlpaws.Quests;
using static Purlpaws.Quest.State;
using static Purlpaws.Tools.QuestStage;

namespace Purlpaws;

/// <summary>The quest popup for each kind of quest, the invitation, and all pictures of targets.</summary>
sealed class QuestPopupSamples : SampleSet
{
    /// <summary>
    /// The Seconds of samples that open a completed quest, where Popup's default is 1.5. The sample
    /// daily-shut opens the same quest as daily-done, but with 0.9.
    /// </summary>
    const double Opened = 3.4;

    static Quest Daily => Core.Get<QuestManager>()!.GetListOfQuestsWithType(QuestType.Daily)[0];
    static Quest Party => Named("lane_party");
    /// <summary>
    /// The second part of the party, found by the description of the first with _part2 added. Both
    /// descriptions have to keep this pairing.
    /// </summary>
    static Quest PartyRow => Core.Get<QuestManager>()!.GetQuestWithDescription($"{Party.description}_part2")!;
    static List<Item> DressCode => QuestController.GetRequredItemsForEvent(Party);

    /// <summary>
    /// Quests are looked up inside the lambdas, so that happens when a sample runs and not when the
    /// list is built.
    /// </summary>
    protected override Sample[] Samples =>
    [
        Popup("daily", () => Open(Daily.guid, Active)),
        Popup("daily-shut", () => Open(Daily.guid, Completed), seconds: 0.9),
        Popup("daily-print", () => Open(Named("medium_toys").guid, Completed), Opened),
        Popup("daily-done", () => Open(Daily.guid, Completed), Opened),
        Popup("errand", () => Open(Named("new_hat").guid, Active)),
        Popup("errand-done", () => Open(Named("by_request").guid, Completed), Opened),
        Popup("pattern", () => Open(Named("teapot_cosy_pattern").guid, Active)),
        Popup("accessory-done", () => Open(Reward(Daily, "item/accessory_daisy", 1).guid, Completed), Opened),
        Popup("in-a-hat", () =>
        {
            Core.Get<Character>()!.DressItem(Outfitter.Give("hat_observatory"), false);
            Open(Daily.guid, Completed);
        }, Opened),
        Popup("film", () =>
        {
            var quest = Named("easy_stars");
            // Set before Open, so that the popup already meets a quest of this type.
            quest.questType = QuestType.RewardedVideo;
            Open(quest.guid, Active);
        }),
        Popup("party", () => Open(PartyRow.guid, Active)),
        Popup("party-done", () => Open(PartyRow.guid, Completed), Opened),
        Popup("season", () => Open(StartSeason("back_to_the_basket").guid, Active)),
        Popup("season-over", OpenOverdue),
        Popup("streak", () => OpenStreak(Active, isMicro: false)),
        Popup("streak-micro", () => OpenStreak(Active, isMicro: true)),
        Popup("streak-done", () => OpenStreak(Completed, isMicro: false), Opened),

        new(Footprint.InvitationPopup, "", () =>
        {
            Outfitter.AdoptBramble();
            Outfitter.Give(DressCode[0].name);
            // Has to come before Invite: the popup works out the step of each garment once, during
            // its setup.
            Named("digging_pattern").ForceComplete();
            Invite();
        }),
        new(Footprint.InvitationPopup, "ready", () =>
        {
            Outfitter.AdoptBramble();
            // With the whole dress code knitted, the invitation lights its rays and enables the go
            // button.
            DressCode.ForEach(static garment => Outfitter.Give(garment.name));
            Invite();
        }),
        new(Footprint.InvitationPopup, "yarn", () =>
        {
            Outfitter.AdoptBramble();
            // The invitation shows its reward row for an item tagged as coil or pattern, so the
            // item added to the party here must have one of these tags.
            Reward(Party, "item/pattern_lavender", 10);
            Invite();
        }),
        new(Footprint.InvitationPopup, "over", () =>
        {
            Outfitter.AdoptBramble();
            // The invitation takes a party as over once the quest named in its finish_quest
            // payload is completed, so this one state is enough.
            Core.Get<QuestManager>()!.GetQuest(Party.PayloadText("finish_quest"))!.state = Completed;
            Invite();
        }),

        new(QuestTargets.Simple, "all", ShowTargets),
    ];

    static Sample Popup(string state, Action open, double seconds = 1.5) =>
        new(Footprint.QuestPopup, state, () =>
        {
            Outfitter.AdoptBramble();
            open();
        })
        { Seconds = seconds };

    /// <summary>
    /// The state is read after the season has ended, so the popup gets whatever state the ending
    /// leaves behind.
    /// </summary>
    static void OpenOverdue()
    {
        var quest = StartSeason("long_nap");
        EndSeason();
        Open(quest.guid, quest.state);
    }

    /// <summary>
    /// Builds a streak with a single stage at progress 6 and opens it by its name. Both variants
    /// use the same data: the micro one opens with progress 0, the other with the stage's 6.
    /// </summary>
    static void OpenStreak(Quest.State state, bool isMicro)
    {
        var streak = new WinStreakSettings.StreakData { streakName = "sample", microStreak = true };
        var stage = new WinStreakSettings.StreakSettingsEntry
        {
            progress = 6, rewardItem = Item("item/booster_pin").guid, quantity = 2,
        };
        (streak.title, streak.storyStart) = (Text("title"), Text("story"));
        (stage.title, stage.storyStart, stage.storyFinish) = (Text("title_6"), Text("start_6"), Text("finish_6"));
        streak.streakRange.Add(stage);
        // Entered in the shared settings before the controller is set up with it and before the
        // popup is opened by name.
        WinStreakSettings.Data.Collection.Add(streak);
        Core.Get<WinStreaksController>()!.SetupNewStreak(streak, 2, isNewInProfile: false);
        Open(streak.streakName, state, isMicro, isMicro ? 0 : stage.progress);

        static LocalizedString Text(string role) => new() { localizationKey = $"streak/unbroken_thread/{role}" };
    }

    static void ShowTargets()
    {
        var screen = Kit.NewScreen("Targets");
        screen.AddOrnament("Paper", "ui/panel").Fill();
        var grid = screen.AddGrid("Grid", new(1440, 1890), new(205, 235));
        foreach (var data in QuestTargets.ViewData())
        {
            var place = grid.AddRect("Place").Node;
            place.LocalScale = new Vector2(0.8f);
            var view = Helpers.CreateInstance<QuestTargetView>(data.questViewTemplateName, place)!;
            view.Setup(Named("digging"), 3, data.questTargetType, QuestLoadType.QuestPopup);
            // Subscribed before LoadView, as a view that loads at once would otherwise raise the
            // event unheard. The order can be set only on views that are there.
            view.onViewLoaded += () => view.ReorderLoadedViews("UI", DrawLayers.Popup, 1);
            view.LoadView();
        }
    }
}
