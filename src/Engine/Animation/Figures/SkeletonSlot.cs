namespace Purlpaws.Engine;

/// <summary>A place for art on a bone, before any clip changes it.</summary>
sealed record SlotSetup(string Name, int Bone, string? Image, Color Tint, int Queue);

/// <summary>Art as a skin has it: "{skin}" in its name stands for the skin shown. Without art it is a place for
/// pictures that code hands in.</summary>
sealed record SkinPiece(string? Art, Matrix3x2 ToBone, Vector2? Size);

/// <summary>A place for art on one skeleton. Clips change its image, tint and alpha; code can empty it or put other
/// pictures in.</summary>
public sealed class SkeletonSlot
{
    readonly Skeleton skeleton;
    readonly SlotSetup setup;
    Dictionary<(string Skin, string Image), Sprite>? replaced;
    Color tint;
    string? image;
    string? foundImage;
    bool isFound, isEmptied;
    int queue;

    internal SkeletonSlot(Skeleton skeleton, SlotSetup setup, SkeletonBone bone, int index)
    {
        this.skeleton = skeleton;
        this.setup = setup;
        Bone = bone;
        Index = index;
        queue = setup.Queue;
        ToSetup();
    }

    public string Name => setup.Name;
    public SkeletonBone Bone { get; }

    /// <summary>The colour with the alpha that the clips give it at the moment.</summary>
    public Color Tint
    {
        get
        {
            skeleton.UpdatePose();
            return tint;
        }
    }

    public float Alpha => Tint.A;

    /// <summary>The name of the image shown; null for none.</summary>
    public string? Image
    {
        get
        {
            skeleton.UpdatePose();
            return isEmptied ? null : image;
        }
    }

    /// <summary>Slots are drawn by this number, then in the figure's own order. 3000
    /// unless the figure says otherwise.</summary>
    public int Queue
    {
        get => queue;
        set
        {
            if (queue == value) return;
            queue = value;
            skeleton.OrderChanged();
        }
    }

    /// <summary>The slot is not drawn, whatever the clips and the set-up pose say.</summary>
    public bool IsHidden
    {
        get;
        set
        {
            field = value;
            skeleton.PoseChanged();
        }
    }

    /// <summary>The share of its place that the picture fills, from 0 to 1 from the lower left corner.</summary>
    public Area Filled
    {
        get;
        set
        {
            field = value;
            skeleton.PoseChanged();
        }
    } = new(0, 0, 1, 1);

    /// <summary>Shows nothing here until the skeleton returns to its set-up pose.</summary>
    public void Empty()
    {
        isEmptied = true;
        skeleton.PoseChanged();
    }

    /// <summary>Shows another picture here in place of that image, in its own size unless the figure sets one. Null
    /// brings the figure's own picture back.</summary>
    /// <param name="skin">Only while the figure wears this one; the default skin stands for all.</param>
    public void Replace(string imageName, Sprite? picture, string skin = SkeletonData.DefaultSkin)
    {
        var key = (skeleton.Data.FindSkin(skin) ?? skin, imageName);
        if (picture != null) (replaced ??= new())[key] = picture;
        else replaced?.Remove(key);
        SkinChanged();
    }

    /// <summary>Whether the figure has an image of that name for this slot, in that skin or in the default.</summary>
    public bool Has(string imageName, string skin = SkeletonData.DefaultSkin) =>
        skeleton.Data.FindSkin(skin) is { } found && skeleton.Data.PieceOf(found, Index, imageName) != null;

    Sprite? ReplacementOf(string imageName) => replaced?.GetValueOrDefault((skeleton.Skin, imageName))
        ?? replaced?.GetValueOrDefault((SkeletonData.DefaultSkin, imageName));

    internal int Index { get; }

    /// <summary>What to draw at the moment, and where.</summary>
    internal Sprite? Sprite { get; private set; }
    internal SkinPiece? Piece { get; private set; }

    internal void SkinChanged()
    {
        isFound = false;
        skeleton.PoseChanged();
    }

    /// <summary>Forgets what code has emptied.</summary>
    internal void Refill() => isEmptied = false;

    internal void ToSetup()
    {
        tint = setup.Tint;
        image = setup.Image;
    }

    internal void Show(string? name) => image = name;

    internal void Apply(Channel channel, Vector4 value)
    {
        if (channel == Channel.Alpha) tint = tint.WithAlpha(value.X);
        else tint = new Color(value.X, value.Y, value.Z, tint.A);
    }

    /// <summary>Finds the art for the image shown; false if there is nothing to draw.</summary>
    internal bool FindArt()
    {
        if (IsHidden || isEmptied || image == null || tint.A <= 0) return false;
        if (!isFound || foundImage != image)
        {
            isFound = true;
            foundImage = image;
            Piece = skeleton.Data.PieceOf(skeleton.Skin, Index, image);
            Sprite = ReplacementOf(image) is { } other ? other
                : Piece?.Art is { } art ? Art.Get(art.Replace("{skin}", skeleton.Data.PaletteOf(skeleton.Skin)))
                : null;
        }
        return Sprite != null && Piece != null;
    }
}
