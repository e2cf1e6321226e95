namespace Purlpaws.Engine;

/// <summary>Moves skeletons, clips and particles on, in this order, once a frame.</summary>
static class Animations
{
    public static void Step()
    {
        Skeleton.StepAll();
        BoneFollower.StepAll();
        ClipPlayer.StepAll();
    }

    public static void Clear()
    {
        Skeleton.ForgetAll();
        BoneFollower.ForgetAll();
        ClipPlayer.ForgetAll();
    }
}
