namespace Purlpaws;

/// <summary>Where a box stands, as the pet's clips call it.</summary>
public enum EventBoxType { Left = 0, Center = 1, Right = 2 }

/// <summary>One gift box of a party.</summary>
public sealed class MapEventUIEntry
{
    const string BOX_OPEN = "open";

    public required EventBoxType boxType { get; init; }
    public required Button button { get; init; }
    public required Skeleton art { get; init; }
    public required Skeleton artTop { get; init; }

    /// <summary>The rays behind an open box.</summary>
    public required Node fx { get; init; }

    /// <summary>Scraps that fly up as the box appears.</summary>
    public required Node appearFX { get; init; }

    /// <summary>Carries the reward's glow, picture and count.</summary>
    public required Node rewardAnchor { get; init; }

    public required Image Glow { get; init; }
    public required Node PictureParent { get; init; }
    public required TextProxy count { get; init; }

    public ItemReward? reward { get; set; }
    public bool wasFilled => reward != null;
    public bool opened { get; set; }

    public void Appear()
    {
        button.Node.Active = appearFX.Active = true;
        button.PopIn();
    }

    public void Open()
    {
        art.Play(BOX_OPEN);
        artTop.Play(BOX_OPEN);
        fx.Active = true;
        fx.PopIn();
    }
}
