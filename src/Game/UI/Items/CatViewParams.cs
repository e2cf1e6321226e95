namespace Purlpaws;

/// <summary>What a hat does to the pet's ears.</summary>
public sealed record CatViewParams(
    HideEar HideEars = HideEar.ShowAll, DisableEarsAnimation DisabledEarsAnimations = DisableEarsAnimation.None);

public enum HideEar { ShowAll = 0, HideLeft = 1, HideRight = 2, HideBoth = 3 }

[Flags]
public enum DisableEarsAnimation
{
    None = 0,
    LeftHat = 1,
    RightHat = 2,
    Hat = LeftHat | RightHat,
    LeftEar = 4,
    LeftSide = LeftHat | LeftEar,
    RightEar = 8,
    RightSide = RightHat | RightEar,
    All = LeftSide | RightSide,
}

/// <summary>What an accessory moves with.</summary>
public enum AccessorySortType { None = 0, Static = 1, Neck = 2, Head = 3 }

/// <summary>A kind of accessory, and how far in front of the pet it is drawn.</summary>
public sealed record ItemViewSortEntry(AccessorySortType type = AccessorySortType.None, int order = 0);

/// <summary>Publishes the order of the kinds of accessories. The last one created holds.</summary>
public sealed class ViewOrderParams : Component
{
    static ViewOrderParams() => Statics.OnReset(static () => sortEntries = []);

    public static IReadOnlyList<ItemViewSortEntry> sortEntries { get; private set; } = [];

    public IReadOnlyList<ItemViewSortEntry> accessorySortEntryRef { get; init; } =
        [new(AccessorySortType.Static, 1), new(AccessorySortType.Neck, 2), new(AccessorySortType.Head, 3)];

    protected override void OnCreate() => sortEntries = accessorySortEntryRef;
}
