/*
 * Builds the tag from a template and keeps it moving. Register assembles spool, labels, collider
 * and thread, and callers then set price, layer and yarn look through the setters. Wiggle runs an
 * endless sway, which TapWiggle interrupts and starts again once its own turn is complete. OnFrame
 * redraws the thread from the tag's hole to the garment part named by the ItemPartProxy on the
 * same node, so tag and garment can move independently.
 */
namespace Purlpaws;

/// <summary>The label of a layer: how much yarn it takes, below a spool of the yarn that it has.</summary>
public sealed class KnittingPriceTag : PriceTag, IPartPriceTag
{
    const float ThreadWidth = 12;
    const int ThreadPoints = 12;

    /// <summary>
    /// The hole is measured from the tag's centre with y upwards: the top edge is at 90, so the
    /// hole at 66 lies 24 below it.
    /// </summary>
    static readonly Vector2 size = new(130, 180), hole = new(0, 66);
    static readonly TextStyle finalMaterial = Theme.Number with { Size = 52 };
    static readonly TextStyle originMaterial = finalMaterial with { OutlineColor = Theme.Colors.Faded };
    static readonly TextStyle failMaterial = finalMaterial with { OutlineColor = Color.White };

    public static bool debugShowLayerOnTag;

    Sequence? _tapWiggleSeq, wiggleLoop;

    /// <summary>
    /// The flag is static and outlives every tag, so it has to be put back on a reset.
    /// </summary>
    static KnittingPriceTag() => Statics.OnReset(static () => debugShowLayerOnTag = false);

    public required Label layerValue { get; init; }
    public required Label priceValue { get; init; }
    public required Image bg { get; init; }

    /// <summary>Ties the tag to its layer.</summary>
    public required LineRenderer thread { get; init; }

    CanvasGroup IPartPriceTag.canvasGroup => Node.GetOrAdd<CanvasGroup>();

    /// <summary>
    /// Changes the flag alone. Tags that exist already follow at their next SetTagLayer, new ones
    /// in OnCreate.
    /// </summary>
    public static void SetDebugShowLayerOnTag(bool value) => debugShowLayerOnTag = value;

    public void SetPriceText(string text) => priceText?.text = text;

    public void SetTagLayer(int layer)
    {
        layerValue.Text = Kit.Digits(layer);
        layerValue.Node.Active = debugShowLayerOnTag;
    }

    public void SetBackColor(Color color, bool isColored, bool isPreview)
    {
        // A preview keeps the alpha of the given colour. Otherwise alpha becomes 1, which makes
        // the yarn visible, since the template starts it at 0.
        bg.Color = isPreview ? color : color.WithAlpha(1);
        priceValue.Style = isPreview || isColored ? finalMaterial : originMaterial;
        priceValue.Color = Color.White;
    }

    /// <summary>
    /// Unlike SetBackColor, this picks the number's style by isColored alone, even in a preview,
    /// and a preview leaves the yarn's alpha as it was.
    /// </summary>
    public void SetBackMaterial(Material mat, bool isColored, bool isPreview, Color previewFontColor)
    {
        bg.Material = mat;
        if (isPreview) priceValue.Color = Color.White;
        else bg.Alpha = isColored ? 1 : 0;
        priceValue.Style = isColored ? finalMaterial : originMaterial;
    }

    /// <summary>Sways gently; a tap only interrupts that.</summary>
    public void Wiggle()
    {
        wiggleLoop?.Kill();
        // Read after the kill, whose callback puts back the old rest angle. Read earlier, an angle
        // in mid-sway would become the new rest, and the tag would tilt further with each call.
        float rest = Node.LocalRotation;
        // The turns add up to zero (-1.5 + 3 - 1.5), so a round of four seconds ends where it
        // began and the loop does not drift.
        wiggleLoop = new Sequence()
            .Append(Node.TurnBy(-1.5f, 1)).Append(Node.TurnBy(3, 2)).Append(Node.TurnBy(-1.5f, 1))
            .WithEase(Ease.InSine).Loops(-1).Killed(() => Node.LocalRotation = rest).LivingWith(this);
    }

    public void TapWiggle()
    {
        // A second tap during the sequence is ignored; it would take the shrunken scale for the
        // normal one, and the tag would stay smaller.
        if (_tapWiggleSeq != null) return;
        var scale = Node.LocalScale;
        // Ending the sway returns the tag to its rest angle. The turns below also add up to zero
        // (-8 + 12 - 4), so Wiggle finds the same angle afterwards.
        wiggleLoop?.Kill();
        _tapWiggleSeq = new Sequence()
            .Append(Node.TurnBy(-8, 0.2f)).Append(Node.TurnBy(12, 0.4f)).Append(Node.TurnBy(-4, 0.6f))
            .Insert(0, Node.ScaleTo(scale * 0.9f, 0.2f)).Insert(0.2f, Node.ScaleTo(scale, 0.4f))
            .WithEase(Ease.InOutSine).LivingWith(this).Completed(() =>
            {
                Wiggle();
                _tapWiggleSeq = null;
            });
    }

    /// <summary>Lets the tag fly away to its own right.</summary>
    public void FlyAway(float distance)
    {
        const float seconds = 0.5f;
        // OnFrame goes on running during the flight and would stretch a visible thread back to the
        // garment.
        thread.Enabled = false;
        // The difference between a local point and the tag's position includes the tag's scale;
        // normalising removes it, so distance is the length of the flight at any scale.
        var right = Vector2.Normalize(Node.FromLocal(Vector2.UnitX) - Node.Position);
        Node.MoveTo(Node.Position + right * distance, seconds).WithEase(Ease.InBack);
        Node.ScaleTo(Node.LocalScale * 1.3f, seconds).WithEase(Ease.InOutSine);
        canvasGroup?.FadeTo(0, seconds).WithEase(Ease.InOutSine);
    }

    /// <summary>Lets the tag blink, because there is not enough of its yarn.</summary>
    public void Blink()
    {
        const float seconds = 0.3f;
        // The id holds the tag itself, so a new blink ends only the blink of this tag and not that
        // of its neighbours.
        var id = (this, nameof(Blink));
        // Completing the old blink restores colour and style before the next line reads them. A
        // plain kill would let red and the fail style be remembered as the normal look.
        Tweens.Kill(id, complete: true);
        var (style, color) = (priceValue.Style, priceValue.Color);
        priceValue.Style = failMaterial;
        new Sequence()
            .Append(priceValue.TintTo(new Color(1, 0, 0), seconds).WithEase(Ease.OutSine))
            .Join(priceValue.Node.ScaleTo(1.3f, seconds).WithEase(Ease.OutSine))
            .Append(priceValue.TintTo(color, seconds).WithEase(Ease.InOutSine))
            .Join(priceValue.Node.ScaleTo(1, seconds).WithEase(Ease.InSine))
            .Completed(() => priceValue.Style = style).Id(id).LivingWith(this);
    }

    internal static void Register() => Templates.Register(Footprint.KnittingTag, static () =>
    {
        var tag = new Node(Footprint.KnittingTag) { Layer = "UI" }.Add(new UIRect { Size = size });
        tag.AddOrnament("Paper", "knitting/tag", size);
        var spool = tag.AddOrnament("Spool", "wardrobe/coil_spool", new(66, 73)).At(0, 14);
        var yarn = spool.AddOrnament("Yarn", "wardrobe/coil_thread").Fill();
        // The spool looks empty until SetBackColor or SetBackMaterial shows the yarn.
        yarn.Alpha = 0;
        spool.AddOrnament("Cap", "wardrobe/coil_cap").Fill();
        var price = tag.AddText("Price", "", originMaterial, new(110, 76)).AsTimes().At(0, -46);
        var tie = tag.AddRect("Thread").Node.Add(new LineRenderer
        {
            Texture = Art.Get("knitting/tie"), StartWidth = ThreadWidth, EndWidth = ThreadWidth,
        });
        // Half extents, 65 and 90: the collider's corners lie around the centre, and the layer
        // label sits at 120, above the top edge.
        var (x, y) = (size.X / 2, size.Y / 2);
        tag.Node.Add(new PolygonCollider { Points = [new(-x, -y), new(x, -y), new(x, y), new(-x, y)] });
        tag.Node.Add(new ItemPartProxy());
        return tag.Node.Add(new KnittingPriceTag
        {
            canvasGroup = tag.Node.Add(new CanvasGroup { CatchesTouches = false }),
            priceText = price,
            priceValue = price.Label!,
            layerValue = tag.AddLabel("Layer", "", Theme.Number).At(0, y + 30),
            bg = yarn,
            thread = tie,
        }).Node;
    });

    protected override void OnCreate() => layerValue.Node.Active = debugShowLayerOnTag;

    /// <summary>Ties the thread anew, because tag and garment sway, each in its own way.</summary>
    protected override void OnFrame()
    {
        // Without a living part the thread keeps the points it had last.
        if (Node.Get<ItemPartProxy>()?.itemPartView is not { } part || !part.IsAlive()) return;
        // Goes from the part's space through the common one into the tag's, because hole is given
        // in the tag's space too.
        var end = Node.ToLocal(part.Node.FromLocal(part.knittingParams.TiedTo));
        // The thread leaves the tag sideways, clear of the spool.
        var middle = new Vector2((hole.X + end.X) / 2, hole.Y);
        thread.Count = ThreadPoints;
        for (int i = 0; i < ThreadPoints; i++)
        {
            // Dividing by one less than the count lets the last point reach 1: i = 11 gives 11 /
            // 11, exactly on the garment. The float literal prevents an integer division, which
            // would give 0 for all points before it.
            float along = i / (ThreadPoints - 1f);
            // A quadratic curve made of three blends. With the end at (100, 166) the middle is
            // (50, 66), level with the hole, so the curve starts out horizontally.
            thread[i] = Vector2.Lerp(Vector2.Lerp(hole, middle, along), Vector2.Lerp(middle, end, along), along);
        }
    }
}
