/*
 * Builds the node tree of the home screen and registers it as the template for Footprint.MainMenu.
 * Build adds the layers from back to front, with the touch area behind everything and the edit
 * panel over the buttons, and then hands the parts to MainMenuUI through its required properties.
 * Scenery and pet get canvases of their own, which sort them apart from the rest of the screen.
 */
namespace Purlpaws;

public sealed partial class MainMenuUI
{
    /// <summary>
    /// Lies on the seats, so a pet of local scale 1 is seen 1.85 times as large. MoveCatToLocation
    /// reckons with the same number.
    /// </summary>
    const float PetScale = 1.85f;

    /// <summary>The booth's effects lie behind the pet, and its bubbles on the next layer.</summary>
    const int PetOrder = 100;

    internal static void Register() => Templates.Register(Footprint.MainMenu, Build);

    // Back to front.
    static Node Build()
    {
        const float buttonSize = 190, strapRim = 34;
        var screen = Kit.NewScreen(Footprint.MainMenu, DrawLayers.UI);
        // First, so that whatever is added later takes its touches before it.
        var touch = screen.AddElement("Touch", default, new TouchArea()).Fill();

        var background = screen.AddRect("Background").Fill();
        background.Node.Add(new Canvas { SortingLayer = DrawLayers.Default });
        var stage = screen.AddRect("Stage").Fill();
        stage.Node.Add(new Canvas { SortingLayer = DrawLayers.Background, SortingOrder = PetOrder });
        var (seat, selfieSeat) = (stage.AddSeat("Seat").Node, stage.AddSeat("Selfie Seat").Node);
        // Both seats are scaled alike, so only the pet's own scale differs between them.
        seat.LocalScale = selfieSeat.LocalScale = new Vector2(PetScale);

        var valance = screen.AddOrnament("Valance", "homes/valance", Art.Get("homes/valance").Size)
            .WithPivot(Anchor.Top).At(Anchor.Top);
        var top = screen.AddRect("Top", new(Screen.Width, 0)).At(Anchor.Top);
        var (name, edit) = top.AddNamePlate("Edit");
        edit.At(0, -112);
        var events = EventColumn.Add(top);
        // The strap reaches 34 beyond the column on each side; half of that, 17, is added to the
        // distance from the screen's edge.
        var side = screen.AddRect("Side").At(Anchor.TopRight).AddColumn("Buttons", Theme.Space.Normal)
            .WithPivot(Anchor.TopRight).At(-Theme.Space.Normal - strapRim / 2, -300);
        // On a plain strap, for any place may have its busiest corner behind them.
        side.AddOrnament("Strap", "ui/tile", default).Pinned(Anchor.Center).Fill(-strapRim);
        var editPanel = screen.AddRect("Edit Panel").Fill();
        var editUi = CatEditUI.Build(editPanel, out var nameField);
        var portraits = UIConfig.CatPreviewHelper.catsView
            .Select(static pet => new CatEntry(pet.itemGuid, pet.viewGuid, pet.spr));

        // Initialisers run in the order written, and several of them add nodes. Photo, toys and
        // share therefore stand in the column in this order, and moving the lines would move the
        // buttons.
        return screen.Node.Add(new MainMenuUI
        {
            pointerHandler = touch.Node.Add(new PointerHandler()),
            accessDragPanel = screen.AddRect("Drag Area").Fill(new Edges(0, 0, 240, BottomPanelUI.Height)),
            parentForLocation = background.AddSeat("Place").Node,
            catViewParent = seat,
            _catViewSelfieParent = selfieSeat,
            _topSubstrate = valance.Node.Rect!,
            topPanelRoot = top.Node.Add(new CanvasGroup()),
            catName = name,
            _editButton = edit,
            FashionWeekRibbon = events.AddContest(),
            GoldenFishesRibbon = events.AddFishes(),
            DynamicUI = side.Node.Parent!.Rect!,
            photoButton = side.AddIconButton("Photo", ButtonKind.Main, "camera", size: buttonSize),
            toysButton = side.AddIconButton("Toys", ButtonKind.Second, "toys", size: buttonSize),
            shareButton = side.AddIconButton("Share", ButtonKind.Second, "share", size: buttonSize),
            _editPanel = editPanel.Node,
            _editUi = editUi,
            NameField = nameField,
            coinAnchor = screen.AddRect("Coins").Fill().Node,
            catPreviewUiHelper = screen.Node.Add(new CatPreviewUIHelper { catsView = [.. portraits] }),
        }).Node;
    }
}
