namespace Purlpaws;

/// <summary>The map, as the player finds it.</summary>
sealed class MapSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(SceneName.Map, "", () => { }),
        new(SceneName.Map, "after-a-loss", Lose) { Level = "1" },
    ];

    static void Lose()
    {
        LevelWay.LoseAndLeave();
    }
}
