/*
 * Applies masks to what the painter draws, in two ways. UseClips narrows the canvas to the
 * rectangles of a chain of masks, and clippedFor remembers that chain until another one or
 * LeaveClips ends it. CutWithMasks works on a single drawable's layer and erases by the alpha of
 * soft masks and sprite masks.
 */
using SkiaSharp;

namespace Purlpaws.Engine;

public sealed partial class Painter
{
    /// <summary>
    /// DstIn keeps as much of the layer as the mask is solid: alpha 0.25 leaves a quarter. DstOut
    /// leaves the other three quarters.
    /// </summary>
    static readonly SKPaint keep = new() { BlendMode = SKBlendMode.DstIn };
    static readonly SKPaint cut = new() { BlendMode = SKBlendMode.DstOut };

    int clippedFor = DrawOrder.Scope.NoMask;
    bool isUnderSoftMask;

    /// <summary>Closes the holes of masks beside the play area, as nothing lies behind them there.</summary>
    internal bool ClosesHoles { get; set; }

    /// <summary>Clips the canvas to the rectangles of a mask and those above it.
    /// Neighbours in the order share the clip.</summary>
    void UseClips(int mask)
    {
        if (mask == clippedFor) return;
        LeaveClips();
        if (mask == DrawOrder.Scope.NoMask) return;

        Canvas.Save();
        clippedFor = mask;
        for (int at = mask; at != DrawOrder.Scope.NoMask;)
        {
            (var source, at) = DrawOrder.MaskAt(at);
            switch (source)
            {
                case RectMask rect:
                    ClipTo(rect.Opening, rect.Node.ToWorld);
                    break;
                case SoftMask soft:
                    isUnderSoftMask = true;
                    // Drawing the texture with DstIn changes nothing outside its rectangle, so the
                    // clip has to hide that. A hole leaves its surroundings visible and gets no
                    // clip.
                    if (!soft.IsHole) ClipTo(soft.Place!.Local, soft.Place.Node.ToWorld);
                    break;
            }
        }
        saves = Canvas.SaveCount;
    }

    internal void LeaveClips()
    {
        // With no clip set there is no save of UseClips to undo, and Restore would pop a different
        // one.
        if (clippedFor == DrawOrder.Scope.NoMask) return;
        Canvas.Restore();
        clippedFor = DrawOrder.Scope.NoMask;
        isUnderSoftMask = false;
        saves = Canvas.SaveCount;
    }

    /// <summary>Removes from the drawable's own layer what its masks hide.</summary>
    void CutWithMasks(int mask, Masking masking)
    {
        for (int at = mask; at != DrawOrder.Scope.NoMask;)
        {
            (var source, at) = DrawOrder.MaskAt(at);
            if (source is SoftMask soft && !(soft.IsHole && ClosesHoles)) CutWith(soft);
        }
        if (masking != Masking.None) CutWithSprites(masking);
    }

    void CutWith(SoftMask mask)
    {
        var area = mask.Place!.Local;
        EnterSpace(mask.Place.Node.ToWorld);
        Canvas.DrawImage(mask.Texture!.Image, mask.Texture.Part, ToPaper(area), Smooth, mask.IsHole ? cut : keep);
    }

    void CutWithSprites(Masking masking)
    {
        // Gathers the sprites on one layer, which Restore blends in a single step. Cutting with
        // each in turn would show an inside drawable only where all masks overlap. Without any
        // masks it vanishes.
        Canvas.SaveLayer(masking == Masking.Inside ? keep : cut);
        foreach (var mask in SpriteMask.Active)
        {
            if (mask.Sprite == null) continue;
            EnterSpace(mask.Node.ToWorld);
            Canvas.DrawImage(mask.Sprite.Image, mask.Sprite.Part, ToPaper(mask.Sprite.Bounds), Smooth, null);
        }
        Canvas.Restore();
    }

    void ClipTo(Area area, in Matrix3x2 world)
    {
        EnterSpace(world);
        Canvas.ClipRect(ToPaper(area), SKClipOperation.Intersect, antialias: true);
    }

    /// <summary>Clips one drawable, in the space of the topmost canvas above it.</summary>
    void ClipTo(Area clip, Node node)
    {
        var top = node;
        for (var above = node; above != null; above = above.Parent)
            if (above.Get<Canvas>() != null) top = above;
        // Still open on return, so the clip lasts until the canvas is restored.
        Canvas.Save();
        ClipTo(clip, top.ToWorld);
    }

    /// <summary>
    /// Turns y over: an area from 10 up to 30 gets top -30 and bottom -10.
    /// </summary>
    internal static SKRect ToPaper(Area area) => new(area.Left, -area.Top, area.Right, -area.Bottom);
}
