/*
 * Hands out level buttons from the pool, each moved to its slot's origin, and takes them back.
 */
namespace Purlpaws.Pooling;

// The buttons of the map.
public static partial class PoolManager
{
    public static LevelButton? GetLevelButton(Node slot)
    {
        var button = Get<LevelButton>(Footprint.LevelButton, slot);
        button?.Node.LocalPosition = Vector2.Zero;
        return button;
    }

    public static void ReleaseLevelButton(LevelButton button) => ReleaseOrDestroy(button);
}
