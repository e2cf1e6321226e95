using System.Collections;
using Purlpaws.Analytic;
using static Purlpaws.CatCollider;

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

/// <summary>Tells taps, strokes and clicks on clothes apart, and lets the pet answer the first two.</summary>
sealed class PetTouch(CatView pet)
{
    /// <summary>A touch that lasts this long and goes somewhere is a swipe.</summary>
    const float SWIPE_TIME_INTERVAL = 0.15f;

    /// <summary>How long one paw waits for the other.</summary>
    const float TWIN_TAP_TIME_INTERVAL = 0.2f;

    const float STROKE_DELAY = 4, ShortestStroke = 30, LongestClick = 0.1f;

    /// <summary>
    /// The areas that react, seen from between the paws. They must not overlap: of two that are hit, only one would
    /// answer.
    /// </summary>
    static readonly (string Name, CatCollider Part, Vector2 LowerLeft, Vector2 UpperRight)[] areas =
    [
        ("col-ear-left", EarLeft, new(-175, 330), new(-30, 420)),
        ("col-ear-right", EarRight, new(30, 330), new(175, 420)),
        ("col-face", Face, new(-170, 135), new(170, 329)),
        ("col-body", Body, new(-125, 56), new(125, 134)),
        ("col-paw-left", PawLeft, new(-125, -15), new(-1, 55)),
        ("col-paw-right", PawRight, new(0, -15), new(125, 55)),
        ("col-tail", Tail, new(126, 0), new(245, 134)),
        ("col-tail", Tail, new(171, 135), new(245, 225)),
    ];

    static readonly Dictionary<CatCollider, string[]> _catTapEmotions = new()
    {
        [EarLeft] = ["EAR_L"],
        [EarRight] = ["EAR_R"],
        [Face] = ["MiAU", "MiAU_LITLE", "IDLE_MIX_BLUM_LONG"],
        [Body] = ["EMOTION_4_PLEASED", "EMOTION_6_HAPPY"],
        [PawLeft] = ["IDLE_2_PAW_L"],
        [PawRight] = ["IDLE_2_PAW_R"],
        [Tail] = ["IDLE_3_TAIL", "IDLE_3_TAIL2", "IDLE_3_TAIL3"],
        [BothPaws] = ["IDLE_2_PAWS"],
    };

    Vector2 _startSwipePos;
    float _previousSwipeMagnitude;
    double _startDragTime, _lastTapTime, _lastStrokeTime = double.NegativeInfinity;
    CatCollider _lastColliderTap;
    Routine? pendingReaction;

    /// <summary>The worn piece that the touch began on.</summary>
    public ItemView? Worn { get => field.Alive(); set; }

    public bool IsClothClick => Worn != null && Time.Now - _startDragTime < LongestClick;

    public static Node AddAreas(Node view)
    {
        var root = new Node("Colliders", view);
        foreach (var (name, _, lowerLeft, upperRight) in areas)
        {
            new Node(name, root).Add(
                new BoxCollider { Offset = (lowerLeft + upperRight) / 2, Size = upperRight - lowerLeft });
        }
        return root;
    }

    public void Begin(Vector2 point)
    {
        if (HitsAt(point).Count > 0) (_startSwipePos, _previousSwipeMagnitude) = (point, 0);
        _startDragTime = Time.Now;
        Select(point);
    }

    /// <summary>Selects the topmost worn piece at a point of the world, if there is one.</summary>
    public void Select(Vector2 point) => Worn = HitsAt(point)
        .Select(static hit => hit.Node.GetAbove<ItemView>()).OfType<ItemView>()
        .MaxBy(static worn => (worn.sortType.type, worn.Node.SiblingIndex)) ?? Worn;

    /// <summary>Lets the pet answer a touch that ends at a point of the world.</summary>
    public void Answer(Vector2 point)
    {
        // Many a click of the mouse lasts longer.
        bool isTap = Time.Now - _startDragTime < SWIPE_TIME_INTERVAL
            || Vector2.Distance(point, _startSwipePos) < ShortestStroke;
        foreach (var hit in HitsAt(point).Where(hit => hit.Node.Parent == pet._animationCollidersRoot))
        {
            var part = Array.Find(areas, area => area.Name == hit.Node.Name).Part;
            if (isTap) AnswerTap(part);
            else if (part is Body or Face) AnswerSwipe(point - _startSwipePos);
        }
    }

    public void Stroke()
    {
        _lastStrokeTime = Time.Now;
        pet.PlayAnimationWithSound("MURRR");
        AudioAssistant.Play(pet.InOwnVoice(CatView.PurrSound));
    }

    public void Reset() =>
        (Worn, _startSwipePos, _previousSwipeMagnitude, _startDragTime) = (null, Vector2.Zero, 0, 0);

    void AnswerTap(CatCollider part)
    {
        bool isSecondPaw = (part, _lastColliderTap) is (PawLeft, PawRight) or (PawRight, PawLeft)
            && Time.Now - _lastTapTime < TWIN_TAP_TIME_INTERVAL;
        (_lastColliderTap, _lastTapTime) = (isSecondPaw ? BothPaws : part, Time.Now);
        bool waits = _lastColliderTap is PawLeft or PawRight;
        pendingReaction?.Stop();
        pendingReaction = pet.StartRoutine(PlayReaction(_catTapEmotions[_lastColliderTap].GetRandomElement(""), waits));
        AnalyticHelper.LogFtue(FTUEEventType.tap_cat_cats_screen);
    }

    IEnumerator PlayReaction(string clip, bool waitsForOtherPaw)
    {
        if (waitsForOtherPaw) yield return pet.WaitSeconds(TWIN_TAP_TIME_INTERVAL);
        pet.PlayAnimationWithSound(clip, clip == "EMOTION_6_HAPPY" ? CatView.MeowSound : "");
    }

    void AnswerSwipe(Vector2 swipe)
    {
        bool isStroke = Math.Abs(swipe.Y) > Math.Max(ShortestStroke, Math.Abs(swipe.X));
        if (!isStroke || Floats.AboutEqual(swipe.Length(), _previousSwipeMagnitude)) return;
        if (Time.Now - _lastStrokeTime <= STROKE_DELAY) return;
        Stroke();
        _previousSwipeMagnitude = swipe.Length();
    }

    /// <summary>
    /// The pet's own colliders at a point. The board and other pets have some at the same places of the world.
    /// </summary>
    List<Collider> HitsAt(Vector2 point) => Colliders.At(point).FindAll(hit => hit.Node.IsWithin(pet.Node));
}
