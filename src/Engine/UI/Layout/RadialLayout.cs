namespace Purlpaws.Engine;

/// <summary>Places its items on an arc round its own origin, counter-clockwise.
/// Angles in degrees, 0 to the right.</summary>
public sealed class RadialLayout : LayoutGroup
{
    float radius = 100, startAngle, minAngle, maxAngle = 360;

    public float Radius { get => radius; set => Set(ref radius, value); }

    /// <summary>The angle of the first item.</summary>
    public float StartAngle { get => startAngle; set => Set(ref startAngle, value); }

    /// <summary>Only their difference counts: it is the arc from the first to the last item.</summary>
    public float MinAngle { get => minAngle; set => Set(ref minAngle, value); }
    public float MaxAngle { get => maxAngle; set => Set(ref maxAngle, value); }

    protected internal override LayoutSize Measure(Axis axis) => default;

    protected internal override void Place(Axis axis)
    {
        float step = Items.Count > 1 ? (maxAngle - minAngle) / (Items.Count - 1) : 0;
        for (int i = 0; i < Items.Count; i++)
        {
            float angle = (startAngle + i * step) * (MathF.PI / 180);
            float place = radius * (axis == Axis.Across ? MathF.Cos(angle) : MathF.Sin(angle));
            Items[i].Node.LocalPosition = Items[i].Node.LocalPosition.With(axis, place);
        }
    }
}
