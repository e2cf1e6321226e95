namespace Purlpaws;

/// <summary>A part in a chip's colour. Its events let a symbol for that colour follow it.</summary>
public class ChipColoredViewPart : SkeletonViewPart
{
    public event Action? OnColorChanged, OnRotationChanged;

    public ChipColor Color
    {
        get;
        set
        {
            field = value;
            OnColorChanged?.Invoke();
        }
    } = ChipColor.None;

    public void SetColor(ChipColor color) => Color = color;

    public void SetRotation(float degrees)
    {
        Node.Rotation = degrees;
        FireRotationChanged();
    }

    public void FireRotationChanged() => OnRotationChanged?.Invoke();

    /// <summary>A figure of the board as a new child.</summary>
    internal static T Add<T>(Node parent, string figure, int order) where T : ChipColoredViewPart, new()
    {
        var art = BlockerTemplates.AddFigure(parent, figure, order: order, followsSpeed: false);
        return art.Node.Add(new T { State = art });
    }

    /// <summary>Visible and whole again, after an earlier use.</summary>
    internal void Restore()
    {
        Node.Active = true;
        SetSortingLayer(DrawLayers.Chips);
        State!.ClearAll();
        State.ToSetupPose();
    }

    /// <summary>The first part of that colour bursts and leaves the list, and the others flinch.</summary>
    /// <returns>That part; null if there is none, or no effect for it.</returns>
    internal static T? Burst<T>(List<T> parts, ChipColor color, IReadOnlyList<Cake.CakeCrush> crushes)
        where T : ChipColoredViewPart
    {
        if (parts.Find(part => part.Color == color) is not { } hit) return null;
        if (crushes.FirstOrDefault(crush => crush.color == color) is not { } crush) return null;

        PoolManager.GetParticles(crush.crushhEffect, hit.Node.Position);
        parts.Remove(hit);
        hit.SetAnimation("part_destroy")?.Completed += _ => hit.Node.Active = false;
        foreach (var part in parts) part.SetAnimation("part_update");
        return hit;
    }
}

/// <summary>A cupcake, or the plate. Skins come in a variant for each number of cupcakes.</summary>
public sealed class CakeViewPart : ChipColoredViewPart
{
    public void Init(ChipColor color, string subId)
    {
        Color = color;
        SetSkin(color + subId);
    }

    public void Init(string customId)
    {
        Color = ChipColor.None;
        SetSkin(customId);
    }
}
