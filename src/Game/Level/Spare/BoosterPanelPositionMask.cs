namespace Purlpaws;

/// <summary>In a level without food, its object moves over into the room of the plate. No screen has one now: players
/// took the wrong booster when the row had moved.</summary>
public sealed class BoosterPanelPositionMask : Component
{
    const float Shift = 225;

    protected override void OnCreate() => this.WaitForSubsystem<FishBowl>(plate =>
    {
        if (plate.IsEnabled || Node.Rect is not { } row) return;
        EngineLog.Info($"{row.AnchoredPosition} Before");
        row.AnchoredPosition += new Vector2(Shift, 0);
        EngineLog.Info($"{row.AnchoredPosition} After");
    });
}
