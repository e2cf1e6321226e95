namespace Purlpaws.Engine;

/// <summary>Moves skeletons, clips and particles on, in this order, once a frame.</summary>
static class Animations
{
    public static void Step() { }

    public static void Clear() { }
}
