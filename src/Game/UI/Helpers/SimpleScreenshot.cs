/*
 * Renders one interface element into a sprite by moving it for a moment into a studio built from a
 * template. TakeWithUi records the element's place and layers, hands it over, calls TakeScreenshot
 * and puts everything back. The studio's camera sees a single layer, so the element's drawables
 * must change their layer as well as their parent. Register has to supply the template before the
 * first picture.
 */
namespace Purlpaws;

/// <summary>Takes a picture of one piece of the interface, with the game's name in a corner.</summary>
public sealed class SimpleScreenshot : Component
{
    const string Layer = "Screenshot";

    /// <summary>How much of a tall screen's height is in the picture.</summary>
    const float ShareOfTallScreen = 0.9f;

    static SimpleScreenshot? _instance;

    readonly RenderImage _screenTexture = RenderImage.OfScreen(share: 0.5f);

    public required UIRect _watermark { get; init; }
    public required Camera _renderCamera { get; init; }

    /// <summary>The parent of all that is in the picture.</summary>
    public required Node _uiHolder { get; init; }

    static SimpleScreenshot _this =>
        _instance = _instance.Alive() ?? Helpers.CreateInstance<SimpleScreenshot>(Footprint.SimpleScreenshot)!;

    /// <summary>The element is back in its place when the call returns.</summary>
    public static Sprite TakeWithUi(Node element)
    {
        var (parent, place, size) = (element.Parent, element.SiblingIndex, element.Rect?.Size);
        var (position, scale) = (element.LocalPosition, element.LocalScale);
        // Read before anything moves, node by node, so that parts from different layers each
        // return to their own.
        var layers = element.GetAllBelow<Drawable>(inactive: true)
            .ConvertAll(static part => (part.Node, part.Node.Layer));

        var studio = _this;
        element.SetParent(studio._uiHolder);
        // A new parent can resize a rect that stretches with it, so the size is set again after
        // each move.
        if (size != null) element.Rect!.Size = size.Value;
        foreach (var (node, _) in layers) node.Layer = Layer;
        var picture = studio.TakeScreenshot();

        foreach (var (node, layer) in layers) node.Layer = layer;
        // The parent comes first, because the sibling index, local position and scale set below
        // count relative to it.
        element.SetParent(parent);
        if (size != null) element.Rect!.Size = size.Value;
        (element.SiblingIndex, element.LocalPosition, element.LocalScale) = (place, position, scale);
        // This disposes the texture through OnDestroy; the next picture builds a new studio, with
        // a texture for the screen as it is then.
        studio.Node.DestroyNow();
        return picture;
    }

    public Sprite TakeScreenshot()
    {
        float share = Helpers.IsTallScreen() ? ShareOfTallScreen : 1;
        _watermark.AnchoredPosition = new Vector2(0, Screen.Height * (1 - share));
        // The area counts in the texture's pixels, in whole rows: with a share of 0.9, a height of
        // 1001 gives 900.9, so 901.
        return CameraHelper.Render(_renderCamera, _screenTexture,
            new Area(0, 0, _screenTexture.Width, MathF.Round(_screenTexture.Height * share)));
    }

    public static void Register() => Templates.Register(Footprint.SimpleScreenshot, static () =>
    {
        var screen = Kit.NewScreen("Screenshot");
        var holder = screen.AddRect("Holder").Fill();
        var watermark = screen.AddRect("Watermark").Fill();
        var name = watermark.AddLabel("Name", "Purlpaws", Theme.Title, new Vector2(520, 160));
        name.At(Anchor.BottomRight, -300, 120).SortingLayer = DrawLayers.Loading;
        screen.Node.SetLayerRecursively(Layer);

        var camera = new Camera { FitsScreen = true, Shows = Layers.Mask(Layer), Enabled = false };
        return screen.Node.Add(new SimpleScreenshot
        {
            _watermark = watermark,
            _renderCamera = screen.Node.Add(camera),
            _uiHolder = holder.Node,
        }).Node;
    });

    protected override void OnDestroy() => _screenTexture.Dispose();
}
