namespace Purlpaws;

/// <summary>The player's yarn, on shelves: the plain colours, then the patterns.</summary>
public sealed class WardrobeCoilsTab : Component
{
    const float Headroom = 20, CountScale = 1.3f;

    /// <summary>Keeps four digits and their outline clear of the next coil's.</summary>
    const float CountWidth = 184;

    readonly List<WardrobeCoilsShelf> _shelves = new();

    public required WardrobeTabButton TabButton { get; init; }
    public required ScrollView _list { get; init; }

    public void CreateCoils()
    {
        ReleaseCoils();
        InventoryItem[] coils = [.. Inventory.GetAvailableColorCoils().Values, .. Inventory.GetAvailablePatternCoils()];
        float height = ShelfHeight();
        foreach (var row in coils.Chunk(WardrobeCoilsShelf.Places))
        {
            var shelf = WardrobeCoilsShelf.AddTo(_list.Content, height);
            _shelves.Add(shelf);
            foreach (var (pivot, yarn) in shelf.CoilPivots.Zip(row)) CreateCoil(pivot, yarn);
        }
    }

    /// <summary>Removes the coils. Each releases its pattern's asset when it is destroyed.</summary>
    public void ReleaseCoils()
    {
        foreach (var shelf in _shelves) shelf.Node.Destroy();
        _shelves.Clear();
    }

    internal static WardrobeCoilsTab AddTo(IHasNode cabinet, WardrobeTabButton button)
    {
        var list = cabinet.AddList("Coils", default, padding: new Edges(0, 0, Headroom, 0)).Fill();
        list.AddScrollThumb(list);
        return list.Node.Add(new WardrobeCoilsTab { TabButton = button, _list = list });
    }

    /// <summary>
    /// The height of each shelf. Whole shelves fill the window, or its edge would cut through numbers.
    /// </summary>
    float ShelfHeight()
    {
        float room = _list.Viewport.Height - Headroom;
        return room / Math.Max(1, MathF.Floor(room / WardrobeCoilsShelf.LeastHeight));
    }

    static void CreateCoil(Button pivot, InventoryItem yarn)
    {
        pivot.Node.Active = true;
        var coil = UiBaseCoil.AddTo(pivot);
        coil.InitFromInventoryItem(yarn);
        // A quest can pay yarn while the wardrobe is open.
        coil.Follow(() => yarn.quantity, count => coil.countValue.text = Kit.Digits(count));
        coil.SetupForWardrobe();
        coil.countValue.Scaled(CountScale).Node.Rect!.Width = CountWidth / CountScale;
        pivot.Clicked += () =>
        {
            if (Helpers.CreateInstance<BuyYarnPopUp>(Footprint.BuyYarnPopup) is not { } popup) return;
            popup.PurchaseSuccess = () => coil.Alive()?.PlayVictoryAnimation(showNow: false, yarn.quantity);
            popup.Show(null, yarn);
        };
    }
}

/// <summary>One shelf of the <see cref="WardrobeCoilsTab"/>.</summary>
public sealed class WardrobeCoilsShelf : Component
{
    public const int Places = 3;
    public const float LeastHeight = 276;

    /// <summary>The coils stand a little to the left: the list's thumb would cover the last ones' signs.</summary>
    const float Pitch = 216, Aside = -14;

    /// <summary>The places for the coils. Each is switched off until it gets one.</summary>
    public required IReadOnlyList<Button> CoilPivots { get; init; }

    internal static WardrobeCoilsShelf AddTo(IHasNode list, float height)
    {
        var shelf = list.AddRect("Coil Shelf", new(Places * Pitch, height));
        shelf.AddOrnament("Shelf", "ui/shelf", new(760, 60)).At(0, -104);
        return shelf.Node.Add(new WardrobeCoilsShelf { CoilPivots = [.. Enumerable.Range(0, Places).Select(Pivot)] });

        Button Pivot(int place)
        {
            var pivot = shelf.AddElement("Place", UiBaseCoil.Size, new TouchArea())
                .At(Kit.ReadingWay * (place - 1) * Pitch + Aside, 14);
            pivot.Node.Active = false;
            pivot.Node.Add(new ButtonClickSound());
            return pivot.Node.Add(new Button());
        }
    }
}
