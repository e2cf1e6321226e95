namespace Purlpaws;

/// <summary>The leaders' stage with a pet, and while one is on its way.</summary>
sealed class LeadersSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        Hall("first", static () => { }) with { Screen = SceneName.FashionLeaders },
        Hall("next", static () => Tap("Next")),
        Hall("loading", static () => { }, isSlow: true),
    ];

    static Sample Hall(string state, Action leaf, bool isSlow = false) => new(FashionLeadersUI.Path, state, () =>
    {
        StagedContest.Open().IsSlow = isSlow;
        Core.Get<SceneManager>()!.LoadScene(SceneName.FashionLeaders);
        AwaitScreen(SceneName.FashionLeaders);
        Play(1.5);
        leaf();
    });
}
