namespace Purlpaws.Engine;

/// <summary>Places its items one after another, in a row or a column.</summary>
public class LineLayout : LayoutGroup
{
    Axis along;
    float spacing;
    bool setsWidths, setsHeights, expandsWidths, expandsHeights, usesScale, reversed;

    public Axis Along { get => along; set => Set(ref along, value); }
    public float Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>Whether items get the width that they ask for; otherwise they keep their own.</summary>
    public bool SetsWidths { get => setsWidths; set => Set(ref setsWidths, value); }
    public bool SetsHeights { get => setsHeights; set => Set(ref setsHeights, value); }

    /// <summary>Shares what is left over among all items, also those that ask for none of it.</summary>
    public bool ExpandsWidths { get => expandsWidths; set => Set(ref expandsWidths, value); }
    public bool ExpandsHeights { get => expandsHeights; set => Set(ref expandsHeights, value); }

    /// <summary>Whether an item's scale counts for the room that it takes.</summary>
    public bool UsesScale { get => usesScale; set => Set(ref usesScale, value); }

    public bool Reversed { get => reversed; set => Set(ref reversed, value); }

    protected virtual bool StartsWithLast => reversed;

    /// <summary>Does an item get its size on an axis from the group?</summary>
    protected virtual bool SetsSizeOf(UIRect item, Axis axis) => axis == Axis.Across ? setsWidths : setsHeights;

    protected override float ScaleOf(UIRect item, Axis axis) => usesScale ? item.Node.LocalScale.On(axis) : 1;

    /// <summary>The size that an item asks for, before its scale.</summary>
    protected LayoutSize SizeOf(UIRect item, Axis axis)
    {
        float own = item.Size.On(axis);
        var size = SetsSizeOf(item, axis) ? item.Measured(axis) : new LayoutSize(own, own, 0);
        bool expands = axis == Axis.Across ? expandsWidths : expandsHeights;
        return expands ? size with { Flexible = Math.Max(size.Flexible, 1) } : size;
    }

    protected internal override LayoutSize Measure(Axis axis)
    {
        float min = 0, preferred = 0, flexible = 0;
        foreach (var item in Items)
        {
            var size = SizeOf(item, axis);
            float scale = ScaleOf(item, axis);
            if (axis == along)
            {
                min += size.Min * scale + spacing;
                preferred += size.Preferred * scale + spacing;
                flexible += size.Flexible * scale;
            }
            else
            {
                min = Math.Max(min, size.Min * scale);
                preferred = Math.Max(preferred, size.Preferred * scale);
                flexible = Math.Max(flexible, size.Flexible * scale);
            }
        }
        float extra = Padding.On(axis) - (axis == along && Items.Count > 0 ? spacing : 0);
        return new LayoutSize(min + extra, Math.Max(min, preferred) + extra, flexible);
    }

    protected internal override void Place(Axis axis)
    {
        if (axis == along) PlaceAlong(axis);
        else PlaceBeside(axis);
    }

    void PlaceAlong(Axis axis)
    {
        var total = Measure(axis);
        float room = Rect.Size.On(axis);
        float spare = Math.Max(0, room - total.Preferred);
        float share = total.Flexible > 0 ? spare / total.Flexible : 0;
        float want = total.Preferred - total.Min;
        float granted = want > 0 ? Math.Clamp((room - total.Min) / want, 0, 1) : 0;

        float gap = spacing + (total.Flexible > 0 ? 0 : SpreadBetween(spare));
        float start = total.Flexible > 0 || gap > spacing
            ? Padding.StartOn(axis)
            : StartOf(Math.Min(room, total.Preferred) - Padding.On(axis), axis);
        bool startsWithLast = StartsWithLast;
        for (int i = 0; i < Items.Count; i++)
        {
            var item = Items[startsWithLast ? Items.Count - 1 - i : i];
            var wanted = SizeOf(item, axis);
            float size = wanted.Min + (wanted.Preferred - wanted.Min) * granted + wanted.Flexible * share;
            Settle(item, axis, start, size);
            start += size * ScaleOf(item, axis) + gap;
        }
    }

    void PlaceBeside(Axis axis)
    {
        float room = Rect.Size.On(axis) - Padding.On(axis);
        foreach (var item in Items)
        {
            var wanted = SizeOf(item, axis);
            float size =
                Math.Clamp(room, wanted.Min, Math.Max(wanted.Min, wanted.Flexible > 0 ? room : wanted.Preferred));
            Settle(item, axis, StartBeside(size * ScaleOf(item, axis), axis), size);
        }
    }

    /// <summary>How much of the spare room is added between two items. The rest lies outside of them.</summary>
    protected virtual float SpreadBetween(float spare) => 0;

    /// <summary>The place of an item across the line.</summary>
    protected virtual float StartBeside(float size, Axis axis) => StartOf(size, axis);

    /// <summary>Gives an item its room: all of it, or a place in it if it keeps its own size.</summary>
    protected void Settle(UIRect item, Axis axis, float start, float room)
    {
        if (SetsSizeOf(item, axis)) Put(item, axis, start, room);
        else Put(item, axis, start + (room - item.Size.On(axis)) * ScaleOf(item, axis) * AlignmentOn(axis));
    }
}

/// <summary>Places its items from left to right.</summary>
public sealed class RowLayout : LineLayout
{
    public RowLayout() => Along = Axis.Across;
}

/// <summary>Places its items from top to bottom.</summary>
public sealed class ColumnLayout : LineLayout
{
    public ColumnLayout() => Along = Axis.Down;
}
