namespace Purlpaws;

// A location's picture is larger than the screen and slow to draw. So it is made on another thread before it comes into
// view, and let go when the player has scrolled far from it; what stays of a location is a few small objects.
public sealed partial class MapView
{
    /// <summary>Units between the screen's edge and a location.</summary>
    const float PrepareWithin = 2200, KeepWithin = 3200;

    readonly Dictionary<MapLocation, Sprite> heldScenery = new();

    /// <summary>How many locations have their picture in memory.</summary>
    public int HeldSceneryCount => heldScenery.Count;

    /// <summary>A location is created at the screen's edge: what stands in it can still be drawn ahead.</summary>
    static void PrepareArt(MapLocation location)
    {
        var pictures = location.Node.GetAllBelow<SpriteRenderer>().Select(static picture => picture.Sprite);
        Art.Sharpen(pictures.OfType<Sprite>(), Screen.PixelsPerUnit).Forget();
        Art.Preload(location.Node.GetAllBelow<Skeleton>().SelectMany(static figure => figure.Data.ArtNames)).Forget();
    }

    void HoldNearScenery()
    {
        bool hasLetGo = false;
        foreach (var template in locationsEntries)
        {
            float distance = Math.Max(template.Bottom - CameraY, CameraY - template.Top) - camSizeMax;
            if (distance > KeepWithin)
            {
                hasLetGo |= heldScenery.Remove(template);
            }
            else if (distance < PrepareWithin && !heldScenery.ContainsKey(template))
            {
                heldScenery[template] = Art.Get(template.SceneryArt);
                Art.Preload([template.SceneryArt]).Forget();
            }
            InstanceOf(template)?.Scenery.Sprite = heldScenery.GetValueOrDefault(template);
        }
        if (hasLetGo) Assets.FreeUnused().Forget();
    }
}
