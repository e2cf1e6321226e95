using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>All that it takes to build a grade, once it comes into sight.</summary>
sealed record GradeSpawnData(Node parent, Vector2 spawnPosition, FashionPowerAbilityMap.AbilityData abilityData)
{
    public required int order { get; init; }
    public required Action<PowerupUI> onClickAction { get; init; }
    public required Action<FashionPowerGrade> onSpawn { get; init; }

    /// <summary>The grade is reached.</summary>
    public bool isActive { get; set; } = true;

    public int UnlockValue => abilityData.UnlockValue;
}

/// <summary>A stretch of a long track that wants to know whether it can be seen.</summary>
abstract class VisibilityRect(float middle, float height)
{
    bool _isVisible;

    public bool Meets(float bottom, float top) => middle + height / 2 > bottom && middle - height / 2 < top;

    public void UpdateVisibility(bool isVisible)
    {
        if (isVisible != _isVisible) OnVisibilityChange(_isVisible = isVisible);
    }

    protected abstract void OnVisibilityChange(bool isVisible);
}

sealed class PositionVisibilityUpdater(IReadOnlyList<VisibilityRect> _visibilityRects)
{
    /// <summary>The window now shows that part of the track.</summary>
    public void Update(float bottom, float height)
    {
        foreach (var rect in _visibilityRects) rect.UpdateVisibility(rect.Meets(bottom, bottom + height));
    }
}

/// <summary>Builds its grade when its place is first seen, and hides it while it isn't.</summary>
sealed class FpGradeVisibilityItem(GradeSpawnData data)
    : VisibilityRect(data.spawnPosition.Y, FashionPowerTab.GradesCheckSize), IDisposable
{
    FashionPowerGrade? grade;

    public GradeSpawnData SpawnData => data;

    public void SetReached(bool isReached)
    {
        data.isActive = isReached;
        if (isReached) grade?.Enable();
        else grade?.Disable();
    }

    public void Dispose() => grade?.PowerupClicked -= data.onClickAction;

    protected override void OnVisibilityChange(bool isVisible)
    {
        if (isVisible) (grade ??= Spawn()).Show();
        else grade?.Hide();
    }

    FashionPowerGrade Spawn()
    {
        var made = FashionPowerGrade.AddTo(data.parent).At(data.spawnPosition.X, data.spawnPosition.Y);
        made.Init(data.UnlockValue, data.abilityData.Ability, data.isActive, DrawLayers.UI, data.order);
        made.AddPlates();
        made.PowerupClicked += data.onClickAction;
        data.onSpawn(made);
        return made;
    }
}
