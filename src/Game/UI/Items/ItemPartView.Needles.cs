namespace Purlpaws;

// On the needles a layer is a pale outline until it has yarn, which is then knitted in from below.
public sealed partial class ItemPartView
{
    readonly object knittingIn = new();

    /// <summary>The picture of a layer without yarn; null for all other parts.</summary>
    internal SpriteRenderer? Blank { get; init; }

    /// <summary>The size of a stitch on the layer.</summary>
    internal Vector2 Stitch { get; init; }

    internal bool IsOnNeedles
    {
        get;
        set
        {
            field = value;
            ShowStitches();
        }
    }

    /// <summary>Lets the layer's new yarn appear stitch by stitch, also on its back.</summary>
    public Tween KnitIn(float seconds)
    {
        Tweens.Kill(knittingIn);
        ShowShare(0);
        return Tweens.Value(0, 1, seconds, ShowShare).WithEase(Ease.Linear).Id(knittingIn).LivingWith(this);

        void ShowShare(float share)
        {
            RowFill? fill = share < 1 ? new RowFill(share, Stitch) : null;
            partRenderer?.Fill = fill;
            backLayer?.partRenderer?.Fill = fill;
        }
    }

    void ShowStitches()
    {
        if (Blank == null) return;
        Blank.Enabled = IsOnNeedles;
        partRenderer?.Enabled = IsColored || !IsOnNeedles;
    }
}
