namespace Purlpaws.Engine;

public static partial class UIEvents
{
    /// <summary>All elements at a point of the screen that catch touches, topmost first.</summary>
    public static void ElementsAt(Vector2 screenPoint, List<Node> found)
    {
        found.Clear();
        if (enabled) Search(screenPoint, found, out _);
    }

    /// <summary>The topmost element at a point of the screen that catches touches.</summary>
    public static Node? ElementAt(Vector2 screenPoint) => enabled ? Search(screenPoint, null, out _) : null;

    /// <summary>Scenery, such as a popup's backdrop, goes on beyond the play area and can be touched there.</summary>
    static Node? SceneryBeside(Vector2 screenPoint, out Camera? shownBy)
    {
        shownBy = null;
        var atEdge = Vector2.Clamp(screenPoint, Vector2.One, Screen.Size - Vector2.One);
        if (atEdge == screenPoint || Search(atEdge, null, out var camera) is not { } element) return null;
        var view = Area.Between(camera!.ViewportToWorld(Vector2.Zero), camera.ViewportToWorld(Vector2.One));
        if (element.Get<Drawable>() is not { } drawable || !Surroundings.IsScenery(drawable, view)) return null;
        shownBy = camera;
        return element;
    }

    /// <summary>Walks down from what is drawn last; stops at the first hit unless all are wanted.</summary>
    static Node? Search(Vector2 screenPoint, List<Node>? all, out Camera? shownBy)
    {
        var cameras = Camera.InOrder;
        for (int c = cameras.Count - 1; c >= 0; c--)
        {
            var camera = cameras[c];
            if (camera.Target != null || !camera.Viewport.Contains(screenPoint / Screen.Size)) continue;
            var point = camera.ScreenToWorld(screenPoint);
            for (int i = DrawOrder.Count - 1; i >= 0; i--)
            {
                var drawable = DrawOrder.At(i);
                if (!drawable.CatchesTouches || !IsHit(drawable, camera, point)) continue;
                if (all == null)
                {
                    shownBy = camera;
                    return drawable.Node;
                }
                if (!all.Contains(drawable.Node)) all.Add(drawable.Node);
            }
        }
        shownBy = null;
        return null;
    }

    static bool IsHit(Drawable drawable, Camera camera, Vector2 worldPoint)
    {
        var node = drawable.Node;
        if (!drawable.IsActive || node.Rect is not { } rect || (camera.Shows & 1u << node.LayerIndex) == 0)
            return false;
        // Squeezed flat, there is nothing to hit.
        if (!Matrix3x2.Invert(node.ToWorld, out var toLocal)) return false;
        // A pressed button has shrunk, but its edge still counts.
        return rect.Local.Contains(Vector2.Transform(worldPoint, toLocal) * node.Squeeze)
            && IsReachable(drawable, worldPoint);
    }

    /// <summary>Nothing on the element or above it hides this point: no mask, no clip,
    /// no group or canvas that is off.</summary>
    static bool IsReachable(Drawable drawable, Vector2 worldPoint)
    {
        var top = drawable.Node;
        for (var above = drawable.Node; above != null; above = above.Parent)
        {
            var components = above.Components;
            for (int i = 0; i < components.Count; i++)
            {
                if (components[i] is ITouchFilter filter && components[i].IsActive && !filter.LetsTouch(worldPoint))
                    return false;
                if (components[i] is not Canvas canvas) continue;
                if (!canvas.Enabled) return false;
                top = above;
            }
        }
        return drawable.Clip is not { } clip || clip.Contains(top.ToLocal(worldPoint));
    }
}
