namespace Purlpaws;

/// <summary>Marks a level's button if it has fishes, and they count for the race that the player is in.</summary>
public sealed class FishMark : Component
{
    GoldenFishesController? race;

    public required Node Picture { get; init; }

    /// <summary>The mark belongs to the level that is played next. Only that one can count for a race.</summary>
    public bool IsNext
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    protected override void OnEnable()
    {
        race = Core.GetOrDefault<GoldenFishesController>();
        race?.ActiveGoldenFishUpdated += Refresh;
        Refresh();
    }

    protected override void OnDisable() => race?.ActiveGoldenFishUpdated -= Refresh;

    void Refresh() => Picture.Active = IsNext && race is { IsMeParticipatedInActiveEvent: true }
        && Core.GetOrDefault<LevelDB>()?.FindLevelInfo(LevelsHelper.NextLevel) is { } next
        && Chip.IsFoodColor(next.foodColor);
}
