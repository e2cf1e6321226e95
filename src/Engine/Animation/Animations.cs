namespace Purlpaws.Engine;

/// <summary>Moves skeletons, clips and particles on, in this order, once a frame.</summary>
static class Animations
{
    public static void Step()
    {
        Skeleton.StepAll();
        ClipPlayer.StepAll();
        // Objects that follow a bone move after all that can move the figure.
        BoneFollower.StepAll();
        Particles.StepAll();
        TrailRenderer.StepAll();
    }

    public static void Clear()
    {
        Skeleton.ForgetAll();
        ClipPlayer.ForgetAll();
        BoneFollower.ForgetAll();
        Particles.ForgetAll();
        TrailRenderer.ForgetAll();
    }
}
