namespace Purlpaws;

/// <summary>The parts that the popups about yarn and needles share.</summary>
static class YarnKit
{
    /// <summary>Degrees between two coils on an arc.</summary>
    public const float DegPerYarn = 15, HalfYarn = DegPerYarn / 2;

    public const float ArcRadius = 1000;

    /// <summary>The most coils of an arc that fit into a field.</summary>
    public const int MostInSight = 5;

    /// <summary>The word after the number of spools.</summary>
    public static readonly LocalizedString
        OneSpool = new() { localizationKey = "knitting/coils/one" },
        ManySpools = new() { localizationKey = "knitting/coils/many" };

    const float CoilScale = 1.15f;

    /// <summary>A field in the paper with a warm glow, for what a popup is about.</summary>
    public static Image AddYarnField(this IHasNode parent, float height = 440)
    {
        var field = parent.AddInset("Field", new(0, height)).FullWidth();
        field.AddOrnament("Glow", "board/fx/glow", new(900, height)).Color = Theme.Colors.Reward;
        return field;
    }

    public static RadialLayout AddCoilArc(this IHasNode parent) =>
        parent.AddElement("Yarn", default, new RadialLayout { Radius = ArcRadius / CoilScale, MaxAngle = 0 })
            .Scaled(CoilScale);

    public static UiBaseCoil AddCoil(this IHasNode parent, InventoryItem? yarn, int count)
    {
        var coil = UiBaseCoil.AddTo(parent);
        coil.countValue.text = Kit.Digits(count);
        coil.CountOnPaper();
        coil.InitFromInventoryItem(yarn);
        return coil;
    }

    /// <summary>Makes the count of a coil dark, for light ground.</summary>
    public static void CountOnPaper(this UiBaseCoil coil)
    {
        coil.countValue.Label!.Style = Theme.Count with { Size = 68 };
        coil.countValue.At(0, -UiBaseCoil.Size.Y / 2 - 16);
    }

    /// <summary>Spreads the coils from left to right, round the top of the arc and the middle of its parent.</summary>
    public static void CentreCoils(this RadialLayout arc)
    {
        const float countHeight = 36;
        int gaps = Math.Max(0, arc.Node.Children.Count - 1);
        (arc.MaxAngle, arc.MinAngle, arc.StartAngle) = (0, gaps * DegPerYarn, 90 + gaps * HalfYarn);
        float slope = float.DegreesToRadians(Math.Min(gaps, MostInSight - 1) * HalfYarn);
        arc.At(0, countHeight - ArcRadius * (1 + MathF.Cos(slope)) / 2);
    }

    /// <summary>Adds two crossed needles that knit.</summary>
    public static SpokesUI AddNeedles(this IHasNode parent)
    {
        var needles = parent.AddRect("Needles");
        return needles.Node.Add(new SpokesUI
        {
            spoke1 = AddNeedle(62),
            spoke2 = AddNeedle(-62),
            spike1Rotation = 68,
            spike2Rotation = -68,
            playTime = Theme.Motion.Normal,
            delayTime = 0,
            deviationBaseTime = 0.6f,
        });

        Node AddNeedle(float degrees)
        {
            var needle = needles.AddOrnament("Needle", "knitting/popups/needle", new(70, 820)).Node;
            needle.LocalRotation = degrees;
            return needle;
        }
    }

    /// <summary>Loads an item's picture into a popup, below <paramref name="place"/> in the hierarchy.</summary>
    /// <param name="above">How far above the popup it is drawn.</param>
    /// <returns>Null if there is none. The task is cancelled if the popup goes.</returns>
    public static async Task<ItemView?> ShowItem(
        this BaseUI popup, Item item, Node place, int above, ItemViewParams? colours = null)
    {
        if (await ItemLease.Load(item, popup.DestroyToken) is not { } view) return null;
        view.Node.SetParent(place, keepWorld: false);
        view.Setup(item, EItemPartViewMode.ChestView);
        Helpers.SetRendererSortingLayer(view.Node, popup.canvas!.SortingLayer ?? DrawLayers.Popup);
        Helpers.ChangeRendererSortOrder(view.Node, popup.canvas.SortingOrder + above, delta: true);
        if (colours != null) await view.SetupViewParams(colours);
        return view;
    }
}
