using System.Collections;

namespace Purlpaws;

/// <summary>
/// What most lessons draw with: a dark background with a spotlight, a pointer, an outline, a line of text, and a
/// button as large as the screen.
/// </summary>
public sealed partial class TutorialUI : BaseUI
{
    /// <summary>How far and how fast lessons darken the screen.</summary>
    public const float Dark = 0.65f, DarkeningTime = 0.8f;

    const string PulseTrigger = "scale_circle";

    readonly List<Node> _effects = new();
    bool _handleCircleClick;
    float _scaleKoef = 1;
    Animator? _whiteCircleAnimator;
    LocalizedString? phrase;

    public event Action? onInit;
    public event Action? onAnimationComplete;

    /// <summary>A press in the spotlight; once for each <see cref="SetWhiteHandleState"/>.</summary>
    public event Action? InWhiteCircleClick;

    public Action? onFreeTap;

    /// <summary>The overlay is set up: from now on elements get their true sizes.</summary>
    public bool init { get; private set; }

    public Image WhiteCircle => _whiteCircle;
    public bool HasText { get; private set; }

    protected override bool IsUpdateOverlayOnShow => false;
    protected override bool IsUpdateOverlayOnHide => false;

    SoftMask? Hole => _gradientBackground.Node.Get<SoftMask>();

    /// <summary>Hides all elements of the overlay.</summary>
    public void SetupWithDefaultParams(Action? cb = null)
    {
        var hidden = new TutorialUIParams();
        SetupMaskRect(hidden);
        SetupGradient(false);
        SetupStroke(hidden);
        SetupNewText(hidden, "");
        SetupWhiteCircle(hidden);
        cb.SafeInvoke();
    }

    /// <summary>Moves the overlay to the board's camera, so that the pet's hint can lie over it.</summary>
    public void SetupForHint()
    {
        // The strip over the boosters stays with the main camera, which draws them.
        _mainCameraCanvas.Node.SetParent(null);
        _mainCameraCanvas.Node.Active = true;
        Node.Add(new AssignBoardCamera { canvas = canvas! });
        var background = _gradientBackground.Node.Rect!;
        (background.AnchorMin, background.SizeDelta) = (_minAnchor, Vector2.Zero);
    }

    public void SetupMaskRect(TutorialUIParams param)
    {
        SetUpUIObject(_maskRect, param);
        // The mask cuts its hole whether the rectangle's object is on or off.
        if (!param.activeState) _maskRect.SizeDelta = Vector2.Zero;
    }

    public void SetupWhiteCircle(TutorialUIParams param) => SetUpUIObject(_whiteCircle.Node.Rect!, param);
    public void SetupStroke(TutorialUIParams param) => SetUpUIObject(_stroke.Node.Rect!, param);

    /// <param name="txt">A "#" breaks the line. An empty text leaves the one that is there.</param>
    public void SetupNewText(TutorialUIParams prms, string txt)
    {
        HasText = prms.activeState;
        SetUpUIObject(panel, prms);
        // The text stands between the buttons, whose places don't change with the board's size.
        panel.Width = prms.sizeDelta.X;
        if (txt == "") return;
        phrase = null;
        Write(txt);
    }

    /// <summary>The words go above a spotlight that they would lie on: what they hide takes no click.</summary>
    public void KeepTextOffSpotlight()
    {
        const float air = 40;
        var (text, light) = (panel.RectRelativeTo(Node), _maskRect.RectRelativeTo(Node));
        if (panel.Node.Active && text.Overlaps(light))
            panel.AnchoredPosition += new Vector2(0, light.Top + air - text.Bottom);
    }

    /// <summary>Says a phrase, and says it again if the player pauses the lesson to choose another language.</summary>
    public void SetupNewText(TutorialUIParams prms, LocalizedString? text)
    {
        SetupNewText(prms, text?.value ?? "");
        phrase = text ?? phrase;
    }

    void SayAgain()
    {
        if (phrase != null) Write(phrase.value);
    }

    void Write(string txt)
    {
        txt = txt.Replace('#', '\n');
        _text.text = Core.GetOrDefault<IPet>()?.FormatStringWithCurrentCatName(txt) ?? txt;
    }

    /// <summary>The text panel and the pointer go; the rest stays.</summary>
    public void EndWords()
    {
        HasText = false;
        foreach (var part in (Node[])[panel.Node, WhiteCircle.Node])
            part.ScaleTo(0, Theme.Motion.Quick).WithEase(Theme.Motion.Go).Completed(() => part.Active = false);
    }

    /// <summary>Puts a picture into the text panel, and the text beside it.</summary>
    /// <param name="size">Of the picture; its place shrinks if the panel is lower.</param>
    public void ShowBeforeText(UIRect picture, Vector2 size)
    {
        const float edge = 52, gap = 36, end = 56, air = 40;
        float scale = MathF.Min(1, (panel.Height - 2 * air) / size.Y), width = scale * size.X;
        Yarn.Active = false;
        bool isFromRight = LocalizationAssistant.IsArabic;
        picture.At(Anchor.Left, edge + width / 2, 4).Mirrored();
        picture.Node.LocalScale = new Vector2(scale);
        float room = edge + width + gap;
        _text.Fill(isFromRight ? new Edges(end, room, 28, 40) : new Edges(room, end, 28, 40));
    }

    /// <param name="texture">The spotlight's shape; null leaves it as it is.</param>
    public void SetupGradient(bool state, Sprite? texture = null)
    {
        if (texture != null) Hole?.Texture = texture;
        _gradientBackground.Node.Active = state;
    }

    public void SetMaskRectPos(Vector2 position, bool asOffset = false) =>
        _maskRect.Node.Position = asOffset ? _maskRect.Node.Position + position : position;

    /// <summary>Puts the spotlight on an element, and the pointer to its corner, to leave its name in sight.</summary>
    public void PointAt(IHasNode element)
    {
        _maskRect.Node.LocalPosition = element.MiddleOnScreen();
        var corner = new Vector2(0.25f * Kit.ReadingWay, 0.4f) * (element.Node.Rect?.Size ?? default);
        _whiteCircle.Node.LocalPosition = element.MiddleOnScreen() + corner;
    }

    public void SetWhiteCirclePos(Vector2 position) => _whiteCircle.Node.Position = position;
    public void SetMaskStatus(bool status) => Hole?.Enabled = status;
    public void SetWhiteHandleState(bool state) => _handleCircleClick = state;
    public void SetBgRaycast(bool state) => _gradientBackground.CatchesTouches = state;
    public void AnimateStroke(bool state) => _stroke.Node.Get<Animator>()?.Enabled = state;
    public void DoScaleWhiteCircle() => SetWhiteCircleAnim(PulseTrigger);

    public void SetWhiteCircleAnim(string animName)
    {
        _whiteCircleAnimator ??= _maskRect.Node.Get<Animator>();
        _whiteCircleAnimator?.Enabled = true;
        _whiteCircleAnimator?.Trigger(animName);
    }

    public void ResetBackgroundFade()
    {
        foreach (var image in _fadeObjects) image.Alpha = 0;
    }

    public void AnimateBackground(float fadeVal, float animTime, Action? completeCb = null)
    {
        var fades = Array.ConvertAll(_fadeObjects, image => image.FadeTo(fadeVal, animTime));
        fades.FirstOrDefault()?.Completed(completeCb.SafeInvoke);
    }

    /// <summary>Gives the background a canvas of its own, so that things can lie between it and the text.</summary>
    public void SetGradientLayer(string layerName, int order)
    {
        canvasObj.Active = true;
        _gradientBackground.Node.SetParent(canvasObj, keepWorld: false);
        if (canvasObj.Get<Canvas>() is not { } below) return;
        if (layerName != "") below.SortingLayer = layerName;
        below.SortingOrder = order;
    }

    /// <param name="val">True takes the full-screen button away; false shows it.</param>
    public void SetupTapButton(bool val)
    {
        freeTapButton.RemoveListeners();
        freeTapButton.Node.Active = !val;
        if (!val) freeTapButton.Clicked += OnFreeTap;
    }

    public Node AddShine(Node parent)
    {
        var shine = Templates.Build(BuildShine, parent);
        _effects.Add(shine);
        return shine;
    }

    public Node AddShine(Node parent, Vector2 position)
    {
        var shine = AddShine(parent);
        shine.Position = position;
        return shine;
    }

    public void AddShine(Node parent, Vector2 position, string sortLayerName, string layerName, int sort) =>
        Helpers.ChangeLayerRecursively(AddShine(parent, position), layerName, sortLayerName, sort);

    public void OnFreeTap() => onFreeTap?.Invoke();

    public void OnAnimationComplete()
    {
        onAnimationComplete.SafeInvoke();
        onAnimationComplete = null;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        freeTapButton.Node.Active = _mainCameraCanvas.Node.Active = false;
        DrawLayers.RaiseLessons();
        Core.GetOrDefault<LocalizationAssistant>()?.OnPhrasesChange += SayAgain;
    }

    /// <summary>
    /// Starts the overlay here and not in OnStart: in the popups' queue it is switched off, which ends its routines.
    /// </summary>
    protected override void OnEnable()
    {
        if (!init) StartRoutine(InitRoutine());
    }

    protected override void OnFrame()
    {
        if (!_handleCircleClick || !Input.Held || !IsPointerIn(_maskRect)) return;
        _handleCircleClick = false;
        InWhiteCircleClick.SafeInvoke();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Core.GetOrDefault<LocalizationAssistant>()?.OnPhrasesChange -= SayAgain;
        _mainCameraCanvas.Alive()?.Node.Destroy();
        foreach (var shine in _effects) shine.Alive()?.Destroy();
    }

    internal static bool IsPointerIn(UIRect area) =>
        area.TryFromScreen(Input.Position, out var local) && area.Local.Contains(local);

    IEnumerator InitRoutine()
    {
        // The lesson subscribes after it has created the overlay.
        do yield return null;
        while (!initializedCanvas);
        // Its lesson may have ended in this very frame.
        if (!this.IsAlive()) yield break;
        init = true;
        onInit.SafeInvoke();
    }

    /// <summary>Over a board that is zoomed out, the elements shrink too.</summary>
    void UpdateScalingKoeficient()
    {
        _scaleKoef = 1;
        if (Core.GetOrDefault<CameraManager>() is not { } cameras)
            EngineLog.Error("TutorialUI CameraManager is null. Using default scaling");
        else if (!canvas.IsAlive())
            EngineLog.Error("TutorialUI Canvas is null. Using default scaling");
        else if (cameras.board.Enabled)
            _scaleKoef = 1 - (1 - cameras.boardCameraScale) * Screen.Aspect;
    }

    void SetUpUIObject(UIRect element, TutorialUIParams param)
    {
        element.Node.Active = param.activeState;
        if (!param.activeState) return;
        UpdateScalingKoeficient();
        (element.AnchorMin, element.AnchorMax) = (param.anchorMin, param.anchorMax);
        element.AnchoredPosition = param.anchoredPosition;
        (element.Node.LocalScale, element.Node.Rotation) = (param.scale, param.rotation);
        element.SizeDelta = param.KeepsSize ? param.sizeDelta : param.sizeDelta * _scaleKoef;
    }
}
