/*
 * Lists the golden fishes screens as samples, each a screen and a label with the action that
 * brings it up. Angler prepares the race, and the levels passed to it set a sample's stage.
 */
namespace Purlpaws;

/// <summary>A race for golden fishes, from its rules to its reward.</summary>
sealed class GoldenFishesSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(Footprint.GoldenFishesGuideUI, "", () => Angler.Join().ShowGoldenFishesLeaderboard()),
        new(Footprint.GoldenFishesLeaderboardPopup, "running", () => Angler.OpenBoard(levels: 8)),
        new(Footprint.GoldenFishesLeaderboardPopup, "gifts", () =>
        {
            Angler.OpenBoard(levels: 200);
            // The board has to be open first, as the tap looks for a node on it.
            Tap("Big Gift");
        }),
        new(Footprint.GoldenFishesLeaderboardPopup, "gifts-at-the-foot", () =>
        {
            Angler.OpenBoard(levels: 200);
            // The index counts from zero, so this is the gift of the sixth Fisher found.
            Tap(Nodes.All<Fisher>().ElementAt(5).Part<Image>("Gift"));
        }),
        new(Footprint.GoldenFishesLeaderboardPopup, "over", () => Angler.OpenBoard(levels: 30, isOver: true)),
        new(Footprint.GoldenFishRewardPopup, "wrapped", () => Angler.OpenReward(levels: 8)),
        new(Footprint.GoldenFishRewardPopup, "winner", () => Angler.OpenReward(levels: 200)) { Seconds = 6 },
        new(SceneName.Game, "golden-fishes", () =>
        {
            // Joining comes first, so the level is entered with the race already under way.
            Angler.Join();
            LevelWay.Enter(Angler.Level);
        }),
    ];
}
