namespace Purlpaws.Match3;

/// <summary>The string of beads: each match or blast across it takes one away.</summary>
public sealed class MultilevelWall : WallInstance
{
    public required Skeleton art { get; init; }

    protected override void OnInited()
    {
        ShowLevel();
        Core.Map<SessionAssistant>(session => session.totalObstaclesMade += level);
    }

    protected override void OnLevelDecrease()
    {
        ShowLevel();
        LoseBeads("fx_wall_destroy_horizontal_level_2");
    }

    protected override void OnBreak()
    {
        LoseBeads("fx_wall_destroy_horizontal_level_1");
        Release();
    }

    void ShowLevel() => art.Play((side == Side.Top ? "wall_horizontal" : "wall_vertical") + (level == 1 ? "" : "_2"));

    void LoseBeads(string effect)
    {
        Core.Map<SessionAssistant>(static session => session.totalObstaclesKilled++);
        if (PoolManager.GetParticles(effect, Node.Position) is { } beads)
            beads.Node.LocalRotation = side == Side.Right ? -90 : 0;
    }
}
