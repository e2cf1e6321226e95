/*
 * Builds the node tree of the leaders' screen and registers it under Path. Build lays out the
 * hall, the swipe area, the stand with shadows and pet holder, and the buttons and captions. It
 * then hands the parts to a new FashionLeadersUI, which moves and fills them at run time.
 */
namespace Purlpaws;

public sealed partial class FashionLeadersUI
{
    const int MostStars = 5;
    /// <summary>
    /// Lift raises the tribune and the pet's feet alike, so the pet keeps its place on the tribune
    /// when Lift changes. Feet comes to 660.
    /// </summary>
    const float ArchTop = 1955, Lift = 100, Feet = 560 + Lift, PetScale = 2.05f;

    internal static void Register() => Templates.Register(Path, Build);

    // The pet has the layer between the hall and the buttons.
    static Node Build()
    {
        var screen = Kit.NewScreen("Fashion Leaders", DrawLayers.UI);
        var hall = screen.AddRect("Hall").Fill();
        hall.Node.Add(new Canvas { SortingLayer = DrawLayers.Default });
        hall.AddImage("Wall", Art.Get("contest/leaders")).WithPivot(Anchor.Bottom).At(Anchor.Bottom);
        // In a low window it would look out behind the title.
        hall.AddOrnament("Rosette", "contest/leaders_rosette", new(256)).At(Anchor.Bottom, 0, ArchTop)
            .OnlyInTallWindow(static () => ArchTop + 360);
        var tribune = hall.AddRect("Tribune").At(Anchor.Bottom, 0, Lift).Node
            .Add(new Skeleton { Data = SkeletonData.Get("contest/tribune") });

        // The PointerHandler is later added to this same node. SetInput relies on that when it
        // looks for the TouchArea beside the handler.
        var touch = screen.AddElement("Swipes", default, new TouchArea()).Fill();
        var stand = screen.AddRect("Stand").At(Anchor.Bottom, 0, Feet).Scaled(PetScale);
        stand.Node.Add(new Canvas { SortingLayer = DrawLayers.Cat });
        var (cat, dog) = (AddShadow("Cat Shadow", 260), AddShadow("Dog Shadow", 290));
        // Shadows and holder are siblings under the stand. A leaving pet is moved up to the stand,
        // which frees the holder for the next one.
        var holder = stand.AddRect("Pet");

        var next = screen.AddIconButton("Next", ButtonKind.Plain, "back").At(Anchor.BottomRight, -120, 900)
            .Mirrored();
        // Turns the "back" picture round, so that it points onwards.
        next.Icon.Node.LocalScale *= new Vector2(-1, 1);

        screen.AddOrnament("Title", "contest/banner", new(1000, 200)).At(Anchor.Top, 0, -116)
            .AddPhrase("Words", "hut/leaders", Theme.Title, new(720, 120)).At(0, 10);
        var plate = screen.AddPaper("Sheet", new(900, 300)).At(Anchor.Bottom, 0, 176)
            .AddColumn("Plate", Theme.Space.Tiny);
        var name = plate.AddText("Name", "", Theme.Heading with { Size = 72 });
        var owner = plate.AddText("Owner", "", Theme.Text);
        var stars = plate.AddRow("Stars", Theme.Space.Tiny);
        // Photo and Info share one place in the top right corner; Photo is switched off, so they
        // don't overlap.
        return screen.Node.Add(new FashionLeadersUI
        {
            _tribune = tribune,
            _backButton = screen.AddIconButton("Back", ButtonKind.Frame, "back").At(Anchor.TopLeft, 110, -110)
                .Mirrored(),
            _photoButton = screen.AddIconButton("Photo", ButtonKind.Frame, "camera").At(Anchor.TopRight, -110, -110)
                .Mirrored().Off(),
            _infoButton = screen.AddIconButton("Info", ButtonKind.Second, "info").At(Anchor.TopRight, -110, -110)
                .Mirrored(),
            _prevButton = screen.AddIconButton("Previous", ButtonKind.Plain, "back").At(Anchor.BottomLeft, 120, 900)
                .Mirrored(),
            _nextButton = next,
            _catHolder = holder.Node,
            _catShadow = cat,
            _dogShadow = dog,
            _userKittenText = owner,
            _catNameText = name,
            petScaleConfig = new() { configAsset = PetScaleConfigSO.GetInstance() },
            _pointerHandler = touch.Node.Add(new PointerHandler()),
            _loadingIndicator = screen.AddSpinner("Loading", 260).At(Anchor.Bottom, 0, Feet + 400).Node,
            _stars = [.. Enumerable.Range(0, MostStars).Select(_ => AddStar(stars))],
        }).Node;

        // The width is in the stand's units, which PetScale enlarges: 260 becomes 533 on the
        // screen.
        PetShadowFader AddShadow(string shadow, float width)
        {
            var picture = stand.AddOrnament(shadow, "board/fx/glow", new(width, 56));
            picture.Color = Theme.Colors.Night;
            return picture.Node.Add(new PetShadowFader());
        }
    }

    /// <summary>
    /// Returns the inner lit star, not the empty one behind it, because UpdateStars fills only the
    /// light.
    /// </summary>
    static Image AddStar(IHasNode row) =>
        row.AddOrnament("Star", "contest/star_empty", new(130)).AddOrnament("Light", "contest/star", new(130)).Turned();
}
