using SkiaSharp;

namespace Purlpaws.Engine;

public sealed partial class Painter
{
    static readonly SKPaint keep = new() { BlendMode = SKBlendMode.DstIn };
    static readonly SKPaint cut = new() { BlendMode = SKBlendMode.DstOut };

    int openMask = DrawOrder.Scope.NoMask;
    Masking openMasking;
    bool hasLayer;

    /// <summary>Cuts the canvas for what lies under a mask. Neighbours in the order under the same masks share the cut.</summary>
    void UseMasks(int mask, Masking masking)
    {
        if (mask == openMask && masking == openMasking) return;
        LeaveMasks();
        openMask = mask;
        openMasking = masking;
        if (mask == DrawOrder.Scope.NoMask && masking == Masking.None) return;

        Canvas.Save();
        bool isSoft = masking != Masking.None;
        for (int at = mask; at != DrawOrder.Scope.NoMask;)
        {
            (var source, at) = DrawOrder.MaskAt(at);
            switch (source)
            {
                case RectMask rect:
                    ClipTo(rect.Opening, rect.Node.ToWorld);
                    break;
                case SoftMask soft:
                    isSoft = true;
                    if (!soft.IsHole) ClipTo(soft.Place!.Local, soft.Place.Node.ToWorld);
                    break;
            }
        }
        hasLayer = isSoft;
        if (hasLayer) Canvas.SaveLayer(null);
        saves = Canvas.SaveCount;
    }

    /// <summary>Ends the current cut; soft masks take their share of what was painted under them.</summary>
    internal void LeaveMasks()
    {
        if (openMask == DrawOrder.Scope.NoMask && openMasking == Masking.None) return;
        if (hasLayer)
        {
            for (int at = openMask; at != DrawOrder.Scope.NoMask;)
            {
                (var source, at) = DrawOrder.MaskAt(at);
                if (source is SoftMask soft) CutWith(soft);
            }
            if (openMasking != Masking.None) CutWithSprites();
            Canvas.Restore();
        }
        Canvas.Restore();
        saves = Canvas.SaveCount;
        openMask = DrawOrder.Scope.NoMask;
        openMasking = Masking.None;
    }

    void CutWith(SoftMask mask)
    {
        var area = mask.Place!.Local;
        EnterSpace(mask.Place.Node.ToWorld);
        Canvas.DrawImage(mask.Texture!.Image, mask.Texture.Part, ToPaper(area), Smooth, mask.IsHole ? cut : keep);
    }

    void CutWithSprites()
    {
        Canvas.SaveLayer(openMasking == Masking.Inside ? keep : cut);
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
        Canvas.Save();
        ClipTo(clip, top.ToWorld);
    }

    static SKRect ToPaper(Area area) => new(area.Left, -area.Top, area.Right, -area.Bottom);
}
