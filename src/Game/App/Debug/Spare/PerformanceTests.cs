namespace Purlpaws;

/// <summary>The six planes that bound what a camera sees, with their normals inwards.</summary>
public static class GeometryUtilityUser
{
    /// <summary>Left, right, bottom, top, near and far. The world is flat: the last two lie one unit from it.</summary>
    public static void CalculateFrustumPlanes(Camera InCamera, Plane[] OutPlanes)
    {
        // Transposed, so that each row makes one coordinate.
        var toClip = Matrix4x4.Transpose(new Matrix4x4(InCamera.ToCamera * InCamera.Projection));
        for (int row = 0; row < 3; row++)
        {
            OutPlanes[2 * row] = CalcPlane(toClip.W + toClip[row]);
            OutPlanes[2 * row + 1] = CalcPlane(toClip.W - toClip[row]);
        }
    }

    public static Plane CalcPlane(Vector4 coefficients) => Plane.Normalize(new Plane(coefficients));
}

/// <summary>For test scenes: works out a camera's planes a thousand times a frame, for a profiler to watch.</summary>
public sealed class PerformanceTests : Component
{
    const int TimesAFrame = 1000;
    const float Tolerance = 0.001f;

    readonly Plane[] CustomPlanes = new Plane[6], CachedPlanes = new Plane[6];

    public required Camera Camera { get; init; }

    /// <summary>The next call overwrites them.</summary>
    public Plane[] CalcFrustum(Camera InCamera)
    {
        GeometryUtilityUser.CalculateFrustumPlanes(InCamera, CachedPlanes);
        return CachedPlanes;
    }

    public static bool IsEqual(Plane a, Plane b) => IsEqual(a.Normal, b.Normal) && IsEqual(a.D, b.D);
    public static bool IsEqual(Vector3 a, Vector3 b) => IsEqual(a.X, b.X) && IsEqual(a.Y, b.Y) && IsEqual(a.Z, b.Z);
    public static bool IsEqual(float InFirst, float InSecond) => Math.Abs(InFirst - InSecond) < Tolerance;

    protected override void OnFrame()
    {
        for (int i = 0; i < TimesAFrame; i++) GeometryUtilityUser.CalculateFrustumPlanes(Camera, CustomPlanes);
    }
}
