/*
 * Stages the voting screen and the popups around it, each sample in one state. Round opens a
 * staged contest that pays for votes, then runs the steps given to it; Choose and Submit hold the
 * steps that several samples share. The pet and the contest are prepared before a popup is
 * created.
 */
using SocialHub.FashionHut;
using static Purlpaws.VotingScreenCatSubmitUI;
using static Purlpaws.VotingScreenContext;

namespace Purlpaws;

/// <summary>A round from its banner to the vote, and the popups before and after.</summary>
sealed class VotingSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        Round("banner", static () => { }, 1.6) with { Screen = SceneName.VotingScreen },
        Round("three-pets", static () => { }, 5),
        Round("chosen", static () => Choose("left"), 1),
        Round("chosen-far", static () => Choose("middle"), 1),
        Round("voted", static () =>
        {
            Choose("right");
            Tap("Vote");
        }, 1),
        new(Footprint.VotingCatSubmitPopup, "before", static () => Submit(PopupState.Active)),
        new(Footprint.VotingCatSubmitPopup, "after", static () => Submit(PopupState.Success)),
        new(Footprint.VotingRewardPopup, "", static () =>
        {
            Outfitter.Adopt("cat_red");
            Outfitter.DressUp();
            Shopper.Become(level: 25, coins: 900);
            var popup = Create<VotingRewardUI>(Footprint.VotingRewardPopup);
            popup.Setup(new() { ItemId = GuidHelper.CoinsGUID, Quantity = 100 });
            popup.Show();
        }) { Seconds = 5 },
        new(Footprint.FashionWeekResubmitWarningPopup, "", static () =>
        {
            StagedContest.Open();
            Create<FashionWeekResubmitWarningPopup>(Footprint.FashionWeekResubmitWarningPopup).Show();
        }) { Seconds = 3 },
        new(Footprint.WaitUntilDlcLoadingPopup, "", static () =>
        {
            Outfitter.Adopt("cat_brit");
            Core.Unregister<DLC.Resolver>();
            Create<WaitUntilDlcLoadingPopup>(Footprint.WaitUntilDlcLoadingPopup).Show();
        }),
    ];

    /// <summary>
    /// The steps run only after the voting is open, since their taps need the screen's nodes.
    /// </summary>
    static Sample Round(string state, Action play, double seconds) => new(Footprint.VotingScreen, state, () =>
    {
        StagedContest.Open().OpenVoting(AfterVotingAction.TakeRewardForVoting);
        play();
    })
    { Seconds = seconds };

    static void Choose(string place)
    {
        // The pets take taps from about 3.1 seconds on: 1 of pause, 1.7 of banner and 0.4 of the
        // appear clip. An earlier tap finds their buttons disabled.
        Play(5);
        // The path repeats the node names given in AddSpot, so place must be spelled like a member
        // of ArrangementType.
        Tap($"Spot {place}/Place/Touch");
        Play(0.6);
    }

    static void Submit(PopupState state)
    {
        Outfitter.Adopt("cat_red");
        Core.Get<Character>()!.SetCurrentCatName("Paprika");
        Outfitter.DressUp();
        var popup = Create<VotingScreenCatSubmitUI>(Footprint.VotingCatSubmitPopup);
        popup.Setup(state, LocalizedString.Of("contest/sunday_best/title"),
            UnbiasedTime.ServerTime.AddDays(2), null);
        popup.Show();
    }
}
