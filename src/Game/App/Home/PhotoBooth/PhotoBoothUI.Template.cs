/*
 * Builds the photo booth's node tree and hands its parts to the view. One camera serves both the
 * cat module and the selfie module, and it sees the photo layer alone, so what belongs in a photo
 * must be on that layer. Controls start unseen or below the screen, and the view's ShowControls
 * brings them in by mode. The order of creation matters, since later elements lie in front of
 * earlier ones.
 */
namespace Purlpaws;

public partial class PhotoBoothUI
{
    /// <summary>
    /// Tabs are 280 wide and 296 apart, which leaves gaps of 16. Their middles lie at -590, -294, 2
    /// and 298.
    /// </summary>
    const float TabWidth = 280, TabStep = 296, FirstTabX = -590;

    internal static void Register() => Templates.Register(Footprint.PhotoBoothUI, Build);

    // Back to front.
    static Node Build()
    {
        const float corner = 130, aboveSeat = 234;
        var screen = Kit.NewScreen(Footprint.PhotoBoothUI, DrawLayers.UI, sortingOrder: 10);
        var shield = screen.AddElement("Shield", default, new TouchArea()).Fill();
        var camera = new Node("Camera", screen.Node)
            .Add(new Camera { FitsScreen = true, Shows = Layers.Mask(PhotoLayer), Enabled = false });
        camera.Node.Add(new PhotoMaker());

        var picture = screen.AddRect("Picture").Fill();
        picture.Node.Add(new Canvas { SortingLayer = DrawLayers.Default, SortingOrder = 10 });
        var background = new Node("Still", picture.Node).Add(new SpriteRenderer { Enabled = false });
        var seat = picture.AddSeat("Seat");
        var effects = new Node("Effects", picture.Node);
        // The view's OnCreate collects this first renderer; its AddEffect makes another when none
        // is free.
        AddEffectRenderer(effects);
        var catModule = AddCatModule(picture, camera);
        // Runs after the backdrop, seat and cat module are added, to put them on the camera's
        // layer. The selfie layer lies outside the picture, so its curtain gets the layer
        // separately.
        picture.Node.SetLayerRecursively(PhotoLayer);
        var selfieModule = AddSelfieModule(screen, camera);

        var foot = screen.AddRect("Bottom").At(Anchor.Bottom);
        // Hangs from the foot and not from the sliding panel, so the tray's movement does not
        // carry it along.
        var carousel = foot.AddThumbCarousel("Carousel", Screen.Width).At(0, TrayTabs.StripY);
        // Starts at the height to which ShowControls sends the panel when the booth hides, so the
        // first opening slides it in.
        var slider = new Node("Panel", foot.Node) { LocalPosition = new(0, TrayAway) };
        var tray = slider.AddTray();
        var shutter = AddShutter(tray);
        var hint = screen.AddPhrase("Hint", "ui/photo/pose", Theme.Number, new(1000, 150)).At(Anchor.Top, 0, -corner);

        var view = new PhotoBoothUI
        {
            _shield = shield.Node,
            _background = background,
            _backdropSeat = seat.Node,
            _centerPhotoObject = new Node("Middle", seat.Node) { LocalPosition = new(0, aboveSeat) },
            _effectsParent = effects,
            _bubblesParent = new Node("Bubbles", picture.Node),
            _catModule = catModule,
            _selfieModule = selfieModule,
            _carousel = carousel,
            _shutter = shutter,
            _bottomPanel = slider.Add(NewPanel(tray, shutter)),
            _posingHint = Unseen(hint).Node,
            _saveButton = Unseen(tray.AddIconButton("Save", ButtonKind.Main, "save_photo", size: TrayTabs.ButtonSize))
                .At(TrayTabs.MainX, TrayTabs.Middle).Mirrored(),
            _backButton = Unseen(screen.AddIconButton("Back", ButtonKind.Second, "back"))
                .At(Anchor.TopLeft, corner, -corner).Mirrored(),
            _shareButton = Unseen(screen.AddIconButton("Send", ButtonKind.Second, "share"))
                .At(Anchor.TopRight, -corner, -corner).Mirrored(),
            _splash = screen.AddOrnament("Flash", null).Fill(),
        };
        view._splash.Enabled = false;
        // A double click takes one step back, or one photo.
        view._backButton.IsSwitch = view._saveButton.IsSwitch = view._shareButton.IsSwitch = true;
        return screen.Node.Add(view).Node;
    }

    static CatLookModule AddCatModule(UIRect picture, Camera camera)
    {
        var module = new Node("Cat Look", picture.Node);
        var watermark = new Node("Watermark", module) { Active = false };
        watermark.AddLabel("Name", "Purlpaws", Theme.Title, new Vector2(520, 160)).At(260, 100).SortingLayer =
            DrawLayers.GameUI;
        return module.Add(new CatLookModule { renderCamera = camera, _watermark = watermark });
    }

    static SelfieViewModule AddSelfieModule(UIRect screen, Camera camera)
    {
        // The grip covers the screen wherever it is and however small.
        const float gripSize = 12_000;
        var module = screen.AddRect("Selfie Layer").Fill();
        module.Node.Active = false;
        var curtain = module.AddSeat("Seat").AddOrnament("Curtain", "photo/curtain", Art.Get("photo/curtain").Size)
            .At(0, 467);
        (curtain.Node.Layer, curtain.SortingLayer) = (PhotoLayer, DrawLayers.Default);
        var range = module.AddRect("Range").Fill(new Edges(0, 0, 600, 0));
        var grip = range.AddElement("Grip", new(gripSize), new TouchArea());
        return module.Node.Add(
            new SelfieViewModule { renderCamera = camera, Pinch = grip.Node.Add(new PinchController()) });
    }

    static MultiPhotoBoothBottomButton AddShutter(Image tray)
    {
        // Shares its place with the save button. The two are shown together only after a selfie is
        // taken, and then ShowControls slides the shutter to 0.
        var button = tray.AddIconButton("Shutter", ButtonKind.Frame, "camera", size: TrayTabs.ButtonSize)
            .At(TrayTabs.MainX, TrayTabs.Middle).Mirrored();
        var again = button.Icon.AddIcon("Again", "replay", TrayTabs.ButtonSize * 0.7f);
        // A face shows when its type equals ButtonType, so a type without an entry in _modes would
        // leave the button blank.
        return button.Node.Add(new MultiPhotoBoothBottomButton
        {
            _button = button,
            ButtonType = PhotoBoothButtonType.TakePhoto,
            _modes = [new(PhotoBoothButtonType.TakePhoto, button.Icon), new(PhotoBoothButtonType.Retake, again)],
        });
    }

    static PhotoBoothBottomPanel NewPanel(Image tray, PhotoBoothBottomButton shutter)
    {
        PhotoBoothBottomButton[] tabs =
        [
            Tab(PhotoBoothButtonType.Emotion, 0, "mood"), Tab(PhotoBoothButtonType.Effect, 1, "effects"),
            Tab(PhotoBoothButtonType.Background, 2, "backdrop"), Tab(PhotoBoothButtonType.Selfie, 3, "selfie"),
        ];
        // Covers the last two tabs exactly: the middle is -590 + 2.5 * 296 = 150 and the width
        // 576, so it reaches from -138 to 438. It is added after the tabs to lie over them and
        // take their touches.
        var swipes = tray.AddElement("Switch", new(TabWidth + TabStep, TrayTabs.TabHeight), new TouchArea())
            .At(FirstTabX + 2.5f * TabStep, TrayTabs.Middle).Mirrored();
        // The tabs underneath do not get these presses, so the area needs a click sound of its
        // own.
        swipes.Node.Add(new ButtonClickSound());
        var pointer = swipes.Node.Add(new PointerHandler());
        return new() { _buttons = tabs, _selfieButtons = [shutter], pointerHandler = pointer };

        PhotoBoothTabButton Tab(PhotoBoothButtonType type, int index, string name)
        {
            var button = tray.AddTrayTab(
                $"{type} Tab", $"photo/tab_{name}", $"ui/photo/{name}", FirstTabX + index * TabStep, TabWidth);
            var patch = button.Part<Image>("Selection");
            // The panel looks up backdrop and selfie among the state buttons and throws if either
            // is missing, so these two must be of that class.
            return button.Node.Add(type is PhotoBoothButtonType.Emotion or PhotoBoothButtonType.Effect
                ? new PhotoBoothTabButton { _button = button, ButtonType = type, _selection = patch }
                : new StatePhotoBoothBottomButton
                {
                    _button = button, ButtonType = type, _selection = patch,
                    _backgroundImage = button.AddIcon("State", "done", 56).At(Anchor.TopRight, -30, -30),
                });
        }
    }

    static T Unseen<T>(T control) where T : IHasNode
    {
        // ShowControls finds this group again and fades it from 0. The tabs and the shutter get
        // theirs in PhotoBoothBottomButton.OnCreate.
        control.Node.Add(new CanvasGroup { Alpha = 0 });
        return control;
    }
}
