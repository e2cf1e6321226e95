using System.Collections;
using Purlpaws.Analytic;

namespace Purlpaws;

/// <summary>Where the pet is touched.</summary>
public enum CatCollider
{
    EarLeft = 0,
    EarRight = 1,
    Face = 2,
    Body = 3,
    PawLeft = 4,
    PawRight = 5,
    Tail = 6,
    BothPaws = 7,
}

// Taps, strokes and clicks on clothes. A screen passes its presses on: see CatReactionEnabler.
public sealed partial class CatView
{
    const string EarLeftArea = "col-ear-left", EarRightArea = "col-ear-right", FaceArea = "col-face",
        BodyArea = "col-body", PawLeftArea = "col-paw-left", PawRightArea = "col-paw-right", TailArea = "col-tail";

    /// <summary>A touch that lasts this long and goes somewhere is a swipe.</summary>
    const float SWIPE_TIME_INTERVAL = 0.15f;

    /// <summary>How long one paw waits for the other.</summary>
    const float TWIN_TAP_TIME_INTERVAL = 0.2f;

    const float STROKE_DELAY = 4, ShortestStroke = 30, LongestClick = 0.1f;

    static readonly Dictionary<CatCollider, string[]> _catTapEmotions = new()
    {
        [CatCollider.EarLeft] = ["EAR_L"],
        [CatCollider.EarRight] = ["EAR_R"],
        [CatCollider.Face] = ["MiAU", "MiAU_LITLE", "IDLE_MIX_BLUM_LONG"],
        [CatCollider.Body] = ["EMOTION_4_PLEASED", "EMOTION_6_HAPPY"],
        [CatCollider.PawLeft] = ["IDLE_2_PAW_L"],
        [CatCollider.PawRight] = ["IDLE_2_PAW_R"],
        [CatCollider.Tail] = ["IDLE_3_TAIL", "IDLE_3_TAIL2", "IDLE_3_TAIL3"],
        [CatCollider.BothPaws] = ["IDLE_2_PAWS"],
    };

    /// <summary>The worn piece that the touch began on.</summary>
    ItemView? _selectedView;

    Vector2 _startSwipePos;
    float _previousSwipeMagnitude;
    double _startDragTime, _lastTapTime, _lastStrokeTime = double.NegativeInfinity;
    CatCollider _lastColliderTap;
    Routine? pendingReaction;

    public event Action? onItemDragStart;

    /// <summary>Raised when a touch that began on a worn piece ends.</summary>
    public event Action? onDragEnd;

    public event Action<CatView, ItemView>? onClothClick;

    public required Node _animationCollidersRoot { get; init; }

    /// <summary>Switches off the pet's reactions to taps and strokes. Its clothes can still be clicked.</summary>
    public bool DisableTouchReactions { get; set; }

    /// <summary>The part of the screen for dragging accessories. Nothing reads it: they can't be dragged yet.</summary>
    public UIRect? _accessDragPanel { get; private set; }

    /// <summary>Sets the <see cref="_accessDragPanel"/>. The first one is kept until the view is given back.</summary>
    public void SetAccessDragPanel(UIRect panel) => _accessDragPanel = _accessDragPanel.Alive() ?? panel;

    public void EnableCatColliders(bool areOn) => _animationCollidersRoot.Active = areOn;

    public void OnDragStart(PointerEvent pointer)
    {
        if (ToWorld(pointer.Position) is not { } point) return;
        if (HitsAt(point).Count > 0) (_startSwipePos, _previousSwipeMagnitude) = (point, 0);
        onItemDragStart.SafeInvoke();
        _startDragTime = Time.Now;
        ItemDragStart(point);
    }

    public void OnDragEnd(PointerEvent pointer)
    {
        if (ToWorld(pointer.Position) is { } point) React(HitsAt(point), point);
        if (_selectedView.Alive() is { } worn)
        {
            if (TapCheck()) onClothClick.SafeInvoke(this, worn);
            onDragEnd.SafeInvoke();
        }
        _selectedView = null;
    }

    /// <summary>Selects the topmost worn piece at a point of the world, if there is one.</summary>
    public void ItemDragStart(Vector2 point) => _selectedView = HitsAt(point)
        .Select(static hit => hit.Node.GetAbove<ItemView>()).OfType<ItemView>()
        .MaxBy(static worn => (worn.sortType.type, worn.Node.SiblingIndex)) ?? _selectedView;

    public bool TapCheck() => _selectedView.IsAlive() && Time.Now - _startDragTime < LongestClick;

    public void StrokeTheCat()
    {
        _lastStrokeTime = Time.Now;
        PlayAnimationWithSound("MURRR");
        AudioAssistant.Play(InOwnVoice(PurrSound));
    }

    /// <summary>
    /// Makes the pictures of an accessory react to clicks, unless it has colliders of its own.
    /// </summary>
    static void MakeClickable(ItemView accessory)
    {
        if (accessory.Node.GetBelow<Collider>(inactive: true) != null) return;
        foreach (var picture in accessory.Node.GetAllBelow<SpriteRenderer>(inactive: true))
            picture.Node.Add(new BoxCollider { Offset = picture.LocalBounds.Center, Size = picture.LocalBounds.Size });
    }

    void React(List<Collider> hits, Vector2 point)
    {
        if (DisableTouchReactions) return;
        // Many a click of the mouse lasts longer.
        bool isTap = Time.Now - _startDragTime < SWIPE_TIME_INTERVAL
            || Vector2.Distance(point, _startSwipePos) < ShortestStroke;
        foreach (var area in hits.Where(static hit => hit.Node.GetAbove<ItemView>() == null))
        {
            if (isTap) AnswerTap(area.Node.Name);
            else if (area.Node.Name is BodyArea or FaceArea) AnswerSwipe(point - _startSwipePos);
        }
    }

    void AnswerTap(string area)
    {
        bool isSoon = Time.Now - _lastTapTime < TWIN_TAP_TIME_INTERVAL;
        _lastColliderTap = (area, _lastColliderTap) switch
        {
            (PawLeftArea, CatCollider.PawRight) or (PawRightArea, CatCollider.PawLeft) when isSoon =>
                CatCollider.BothPaws,
            (PawLeftArea, _) => CatCollider.PawLeft,
            (PawRightArea, _) => CatCollider.PawRight,
            (FaceArea, _) => CatCollider.Face,
            (BodyArea, _) => CatCollider.Body,
            (TailArea, _) => CatCollider.Tail,
            (EarLeftArea, _) => CatCollider.EarLeft,
            (EarRightArea, _) => CatCollider.EarRight,
            _ => _lastColliderTap,
        };
        _lastTapTime = Time.Now;
        bool waits = area is PawLeftArea or PawRightArea && _lastColliderTap != CatCollider.BothPaws;
        pendingReaction?.Stop();
        pendingReaction = StartRoutine(PlayReaction(_catTapEmotions[_lastColliderTap].GetRandomElement(""), waits));
        AnalyticHelper.LogFtue(FTUEEventType.tap_cat_cats_screen);
    }

    IEnumerator PlayReaction(string clip, bool waitsForOtherPaw)
    {
        if (waitsForOtherPaw) yield return WaitSeconds(TWIN_TAP_TIME_INTERVAL);
        PlayAnimationWithSound(clip, clip == "EMOTION_6_HAPPY" ? MeowSound : "");
    }

    void AnswerSwipe(Vector2 swipe)
    {
        bool isStroke = Math.Abs(swipe.Y) > Math.Max(ShortestStroke, Math.Abs(swipe.X));
        if (!isStroke || Floats.AboutEqual(swipe.Length(), _previousSwipeMagnitude)) return;
        if (Time.Now - _lastStrokeTime <= STROKE_DELAY) return;
        StrokeTheCat();
        _previousSwipeMagnitude = swipe.Length();
    }

    /// <summary>
    /// The pet's own colliders at a point. The board and other pets have some at the same places of the world.
    /// </summary>
    List<Collider> HitsAt(Vector2 point) => Colliders.At(point).FindAll(hit => hit.Node.IsWithin(Node));

    Vector2? ToWorld(Vector2 onScreen) => this.IsAlive() ? Camera.Showing(Node)?.ScreenToWorld(onScreen) : null;

    void ResetTouch()
    {
        (_startSwipePos, _previousSwipeMagnitude, _startDragTime) = (Vector2.Zero, 0, 0);
        (_selectedView, _accessDragPanel) = (null, null);
        EnableCatColliders(true);
    }
}
