namespace Purlpaws.Tools;

sealed class BoardLessonSamples : SampleSet
{
    const string WithoutLessons = "12";

    protected override Sample[] Samples =>
    [
        .. ((int[])[1, 2, 3, 4, 5, 6, 7, 36, 41, 96]).Select(static level => In(level)),
        .. ((int[])[1, 4, 5, 7]).Select(static level => In(level, steps: 1)),
        new(Footprint.TutorialUI, "level-06-plate", ShowFullPlate) { Level = "6", Lessons = true },
    ];

    /// <param name="steps">So often the player has followed the pointer.</param>
    static Sample In(int level, int steps = 0) => new(Footprint.TutorialUI, $"level-{level:00}-{steps}", () =>
    {
        // Each line has its speaker.
        AccessibilitySamples.Settings.ViewModel.SetTtsEnabled(true);
        // As a player who has come that far, and has the boosters of that level.
        LevelWay.Enter(level);
        for (int step = 0; step < steps; step++)
        {
            Pupil.AwaitOverlay();
            Pupil.FollowPointer();
        }
        Pupil.AwaitOverlay();
    })
    { Level = WithoutLessons, Lessons = true, Seconds = 1.2 };

    static void ShowFullPlate()
    {
        Pupil.AwaitOverlay();
        Pupil.Move();
        StepUntil(static () => Pupil.Overlay == null);
        FishBowl.InPlay!.CollectFish(FishBowl.InPlay.Capacity, animated: false);
        Pupil.AwaitOverlay();
    }
}
