/*
 * Lists states of the fashion hut and of the week's announcement, each as a name and an action
 * that brings the game there. Hut states are reached through Visit, or by readying a week or gifts
 * and then calling Enter. Announcement creates its popup itself and taps through it.
 */
using static Purlpaws.FashionHutLobbyUI;
using static Purlpaws.Tools.HutVisit;

namespace Purlpaws;

/// <summary>The fashion hut's rooms in a week of the contest and between two, and the week's announcement.</summary>
sealed class HutSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(SceneName.FashionHut, "", static () => Visit()),
        Hut("wrong-look", static () => Visit(suits: false)),
        Hut("taking-part", static () => Visit(takesPart: true)),
        Hut("waiting", static () =>
        {
            // The look is submitted before the pet is dressed again. The hut is already open by
            // then, so UpdateData has to tell it of the change.
            Visit(takesPart: true);
            Outfitter.DressUp();
            Nodes.First<FashionHut>()!.UpdateData();
        }),
        Hut("shop", static () => Visit(HutTabs.Shop)),
        Hut("jury", static () => Visit(HutTabs.Voting)),
        Hut("jury-too-early", static () => Visit(HutTabs.Voting, day: 0.05)),
        Hut("first-in-line", static () =>
        {
            Visit(day: 0.05);
            Tap("Submit");
            Play(2);
        }),
        Hut("gifts", static () =>
        {
            AwaitGifts();
            Enter();
        }),
        Hut("gifts-open", static () =>
        {
            AwaitGifts(score: 10);
            Enter();
            Tap("Claim");
            Play(1.5);
        }),
        Hut("pause", static () =>
        {
            AwaitWeek(5);
            Enter();
        }),
        Announcement("dress-code", 0),
        Announcement("wings", 1),
        Announcement("gifts", 2),
    ];

    static Sample Hut(string state, Action open) => new(Footprint.FashionHutLobby, state, open);

    static void Visit(HutTabs tab = HutTabs.None, double day = 2, bool suits = true, bool takesPart = false)
    {
        // The order counts: the look is submitted to the week readied here, and the hut opens
        // last, so that it starts with both.
        AwaitWeek(day, isDressed: suits);
        if (takesPart) Entrant.Submit();
        Enter(tab);
    }

    static Sample Announcement(string state, int steps) => new(Footprint.FashionWeekTutorialPoup, state, () =>
    {
        var week = AwaitWeek();
        var popup = Create<FashionWeekAnnouncementPopup>(Footprint.FashionWeekTutorialPoup);
        popup.Node.Active = false;
        popup.Setup(week, goToSocialHubOnFinish: true);
        popup.Show();
        Play(3);
        // With 0 steps the popup stays where it opens; with 2, "Next" is tapped twice, with time
        // to play out after each tap.
        for (int step = 0; step < steps; step++)
        {
            Tap("Next");
            Play(1.5);
        }
    });
}
