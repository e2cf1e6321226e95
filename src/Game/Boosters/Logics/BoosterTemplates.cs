/*
 * Registers builders for the booster logics and the paw's hints, so that they can be made by name.
 * Register passes Add a short name and a function that fills in the logic; Add wraps it in a
 * builder that creates the node, lets the function hang figure and sparkles below it, and puts the
 * logic on it. IBoosterLogic.Create asks for the result through the same PathOf, so both sides
 * agree on the key. Register has to run before the first Create.
 */
namespace Purlpaws;

/// <summary>What each booster's logic is made of.</summary>
static class BoosterTemplates
{
    const string Arrival = "field_use_in";

    static readonly ParticleSettings sparkle = new()
    {
        Bursts = [new Burst(0, 6), new Burst(0.5f, 14)], Lifetime = (0.2f, 0.3f),
        Shape = EmitterShape.Circle(50), Speed = (300, 620), Drag = 3,
        Sprites = ["board/fx/spark", "board/fx/star"], Size = (44, 80), SizeOverLife = [1, 1, 0], Rotation = (0, 360),
        Color = StartColor.AnyOf(Theme.Colors.Reward, Color.White),
    };

    /// <param name="name">A <see cref="BoosterType"/>, "Finger" or "Aerosol".</param>
    public static string PathOf(string name) => $"Booster{name}Logic";

    public static void Register()
    {
        // Registered as BoosterPinLogic. The with expression copies the settings, so the single
        // burst here leaves the shared sparkle as it is for Cross.
        Add(nameof(BoosterType.Pin), static node => new BoosterPin
        {
            skeletonAnimation = AddFigure(node, "pin"),
            onUseParticles = AddSparkle(node, sparkle with { Bursts = [new Burst(0, 14)] }),
            animationPre = Arrival, animationPost = "",
        });
        Add(nameof(BoosterType.Cross), static node => new BoosterCross
        {
            skeletonAnimation = AddFigure(node, "cross", Arrival), onUseParticles = AddSparkle(node, sparkle),
            animationPre = Arrival, animationPost = "",
        });
        Add(nameof(BoosterType.Basket),
            static node => new BoosterBasket { skeletonAnimation = AddFigure(node, "basket"), animationPost = "" });
        // With turnOffController false, Enable leaves swipes as they are, and OnDisable doesn't
        // switch them on either.
        Add(nameof(BoosterType.PawBooster),
            static node => new BoosterPaw { paw = node.Add<BorrowedPaw>(), turnOffController = false });
        Add(nameof(BoosterType.Clock), static _ => new BoosterClock { requiresSlotTarget = false });
        Add(nameof(BoosterType.ExtraMoves), static _ => new BoosterMoves { requiresSlotTarget = false });
        // The target isn't required because Rub waits for the tap itself. Otherwise the base class
        // would ask for a tap first and then call Logic(Slot), which does nothing here.
        Add("Finger",
            static node => new BoosterFinger { requiresSlotTarget = false, finger = AddFigure(node, "finger") });
        Add("Aerosol", static node => new Aerosol { requiresSlotTarget = false, finger = AddFigure(node, "finger") });
        Templates.Register(BoosterPawHint.Template, BoosterPawHint.Build);
    }

    static void Add(string name, Func<Node, IBoosterLogic> build) => Templates.Register(PathOf(name), () =>
    {
        var node = new Node(PathOf(name)) { Layer = Match3Scene.Layer };
        return node.Add(build(node)).Node;
    });

    static Skeleton AddFigure(Node parent, string figure, string? clip = null) =>
        new Node("Figure", parent) { Layer = Match3Scene.Layer }.Add(new Skeleton
        {
            Data = SkeletonData.Get($"boosters/{figure}"), StartClip = clip, StartLoops = false,
            SortingLayer = DrawLayers.SlotFront, SortingOrder = 310,
        });

    /// <summary>Adds sparkles, which play when they are switched on.</summary>
    static Particles AddSparkle(Node parent, ParticleSettings settings) =>
        new Node("Sparkle", parent) { Layer = Match3Scene.Layer, Active = false }
            .Add(new Particles(settings) { SortingLayer = DrawLayers.SlotFront, SortingOrder = 311 });
}
