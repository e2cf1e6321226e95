namespace Purlpaws;

/// <summary>In a level without food, the boosters move over into the room of the plate.</summary>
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
