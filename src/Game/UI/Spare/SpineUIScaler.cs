namespace Purlpaws;

/// <summary>Enlarges figures that are drawn for 9:16, so that they fill a wider screen. At 3:4 they are left alone:
/// that shape has drawings of its own.</summary>
public sealed class SpineUIScaler : Component
{
    const float TARGET_ASPECT = 9 / 16f, IPAD_TARGET_ASPECT = 3 / 4f, Tolerance = 0.000001f;

    public List<Node> spineObjs { get; init; } = new();

    /// <summary>All figures in and below these are scaled too.</summary>
    public List<Node> childsToCheck { get; init; } = new();

    public static float CalculateMultiplier() => Math.Abs(Screen.Aspect - IPAD_TARGET_ASPECT) < Tolerance
        ? 1
        : Math.Max(1, Screen.Aspect / TARGET_ASPECT);

    public static void CheckScale(params IEnumerable<Node> nodes)
    {
        foreach (var node in nodes) node.LocalScale *= CalculateMultiplier();
    }

    protected override void OnCreate()
    {
        spineObjs.AddRange(childsToCheck.SelectMany(static child => child.GetAllBelow<Skeleton>())
            .Select(static figure => figure.Node));
        CheckScale(spineObjs);
    }
}
