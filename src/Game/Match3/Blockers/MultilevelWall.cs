/*
 * Draws a wall of beads by its side and level, and reports it to the session. The base class
 * drives it through the hooks: OnInited adds the level to the obstacles made, while
 * OnLevelDecrease and OnBreak each add one to those killed, through OnHit.
 */
namespace Purlpaws.Match3;

/// <summary>The string of beads: each match or blast across it takes one away.</summary>
public sealed class MultilevelWall : WallInstance
{
    public required Skeleton art { get; init; }

    protected override void OnInited()
    {
        ApplyAnimation();
        Core.Map<SessionAssistant>(session => session.totalObstaclesMade += level);
    }

    protected override void OnLevelDecrease()
    {
        ApplyAnimation();
        OnHit();
    }

    protected override void OnBreak()
    {
        OnHit();
        Release();
    }

    void ApplyAnimation() =>
        art.Play((side == Side.Top ? "wall_horizontal" : "wall_vertical") + (level == 1 ? "" : "_2"));

    void OnHit()
    {
        Core.Map<SessionAssistant>(static session => session.totalObstaclesKilled++);
        AudioAssistant.Shot("bead_wall_hit");
        PlayParticle();
    }

    void PlayParticle()
    {
        string effect = level > 0 ? "fx_wall_destroy_horizontal_level_2" : "fx_wall_destroy_horizontal_level_1";
        // The 0 is written too, because a pooled effect may still be turned from a wall on the
        // right.
        if (PoolManager.GetParticles(effect, Node.Position) is { } beads)
            beads.Node.LocalRotation = side == Side.Right ? -90 : 0;
    }
}
