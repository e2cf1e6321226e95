namespace Purlpaws;

/// <summary>
/// The field that pets and garments are drawn on: (0, 0) lies on the floor between the paws, and y points down. All
/// pets have one build, so a place on it is the same on each of them.
/// </summary>
public static class PetField
{
    /// <summary>Units of the rig, and of a view, in one of the field.</summary>
    public const float Scale = 2f / 3;

    /// <summary>The middle of a sleeve's picture on the left paw.</summary>
    public static readonly Vector2 SleeveSeat = new(-57, -99);

    static readonly Vector2 neckBone = new(0, -226);

    /// <summary>The point that lies on the slot's anchor when a garment is worn.</summary>
    public static Vector2 SeatOf(CharacterSlotType slot) => slot switch
    {
        CharacterSlotType.Head => new(0, -560),
        CharacterSlotType.Neck => new(0, -150),
        CharacterSlotType.Chest => new(0, -150),
        CharacterSlotType.Wings => new(0, -150),
        _ => Vector2.Zero,
    };

    /// <summary>The place of the bone that such an accessory follows.</summary>
    public static Vector2 SeatOf(AccessorySortType kind) => kind == AccessorySortType.Static ? Vector2.Zero : neckBone;

    /// <summary>A way on the field as one in a view, where y points up.</summary>
    public static Vector2 ToView(Vector2 way) => new Vector2(way.X, -way.Y) * Scale;
}
