using static Purlpaws.FashionHutLobbyUI;
using static Purlpaws.Tools.HutVisit;

namespace Purlpaws;

/// <summary>The fashion hut's rooms, in a week of the contest and between two.</summary>
sealed class HutSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(SceneName.FashionHut, "", static () =>
        {
            Announce(-1, 2);
            Enter();
        }) { Seconds = 2 },
        new(SceneName.FashionHut, "wrong-look", static () =>
        {
            Announce(-1, 2, ClothColor.Green);
            Enter();
        }) { Seconds = 2 },
        Room("shop", HutTabs.Shop),
        Room("voting", HutTabs.Voting),
        new(SceneName.FashionHut, "pause", static () =>
        {
            var (last, next) = (Announce(-5, -1), Announce(3, 7));
            last.id = "last";
            Weeks(last, next);
            Enter();
        }),
        Announcement("dress-code", 0),
        Announcement("wings", 1),
        Announcement("gifts", 2),
    ];

    static Sample Announcement(string state, int steps) => new(Footprint.FashionWeekTutorialPoup, state, () =>
    {
        var week = Announce(-1, 2);
        var popup = Create<FashionWeekAnnouncementPopup>(Footprint.FashionWeekTutorialPoup);
        popup.Node.Active = false;
        popup.Setup(week, goToSocialHubOnFinish: true);
        popup.Show();
        Play(3);
        for (int step = 0; step < steps; step++)
        {
            Tap("Next");
            Play(1);
        }
    }) { Seconds = 2 };

    static Sample Room(string state, HutTabs tab) => new(SceneName.FashionHut, state, () =>
    {
        Announce(-1, 2);
        Enter(new() { EnterTab = (int)tab });
    }) { Seconds = 2 };
}
