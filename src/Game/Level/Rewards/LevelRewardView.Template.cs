/*
 * Builds the node trees of the two rewards, a chest and a pillow, and wires each to its
 * LevelRewardView and state switcher. Both follow one pattern: a tap target under the root, the
 * pictures, then a chain with a tap area of its own over the same place. The switcher turns these
 * nodes on and off later, so they are all made up front. Heights are measured from the root, which
 * stands at the foot of the object.
 */
namespace Purlpaws;

public sealed partial class LevelRewardView
{
    /// <summary>
    /// The chest box and the pillow draw at this order and the rest is stacked around it: shine one
    /// below; icon, sparks and the pillow's chain one above; the plate two above; the timer three
    /// above.
    /// </summary>
    const int Order = MapParts.RewardOrder;
    const float IconHeight = 130;

    /// <summary>A chest with its foot at the parent's place. Its <see cref="SimpleSpriteViewLoader"/> shows what is
    /// in it.</summary>
    /// <param name="onCanvas">It is tapped as a button is, not through the map view.</param>
    public static LevelRewardView AddChest(Node parent, bool onCanvas = false)
    {
        var root = new Node("Chest", parent);
        var box = root.Add(new Skeleton { Data = SkeletonData.Get("map/chest"), SortingOrder = Order });
        var tap = AddTapTarget(root, new Vector2(300), y: 140);
        var button = onCanvas ? root.AddButton("Open", null, new Vector2(300)).At(0, 140) : null;
        // Both ways of tapping end in the same handler, so listeners need only the tap target.
        button?.Clicked += tap.OnClick;

        // The outer node keeps the resting place and the inner one is moved by the leap, whose
        // positions are relative to it. The reward dips to 215 - 80 = 135 and settles at 215 + 50
        // = 265.
        var reward = new Node("Reward", root) { LocalPosition = new Vector2(0, 215) };
        var shown = new Node("Shown", reward);
        var glow = shown.AddMapPicture("Glow", "glow", Order + 1);
        glow.Node.AddTurning().Node.LocalScale = new Vector2(0.7f);
        var icon = shown.AddMapPicture("Icon", null, Order + 1);
        var count = shown.AddMapText("Count", Theme.Number, new(220, 80), Order + 1, 96, -34).AsTimes();
        // With a layer of its own it is lifted with the rest when the reward flies.
        if (!onCanvas) count.Label?.SortingLayer = DrawLayers.Default;
        var loader = reward.Add(new SimpleSpriteViewLoader { _icon = icon, _amountText = count, _root = shown });
        // Scales each loaded icon to a height of 130: a sprite 260 high gets 0.5, one 65 high gets
        // 2. Without a sprite the scale is 1.
        loader.onViewLoaded += _ =>
            icon.Node.LocalScale = new Vector2(IconHeight / (icon.Sprite?.Size.Y ?? IconHeight));

        return root.Add(new LevelRewardView
        {
            _rewardParent = reward,
            _button = tap,
            _referenceRenderer = box,
            _countTransform = count.Node,
            _imgGlow = glow,
            _coilsScaleFactor = 1.1f,
            _stateSwitcher = root.Add(new LevelExtraRewardStateSwitcher
            {
                _chainRoot = AddChain(root, "chest_chain", Order, y: 120, tap),
                _button = tap.Node,
                _uiButton = button?.Node,
                _boxAnimation = box,
                _claimAnimations = [AddLeap(shown)],
            }),
        });
    }

    /// <summary>A pillow with its foot at the parent's place; the garment lies on it.</summary>
    public static LevelRewardView AddPillow(Node parent)
    {
        // Shared by the shine, the garment and the sparks, so that they stay centred on one
        // another.
        const float garmentY = 170;
        var root = new Node("Pillow", parent);
        var shine = root.AddMapPicture("Shine", "glow", Order - 1, 0, garmentY).Node;
        shine.AddTurning().Node.LocalScale = new Vector2(1.4f);
        var pillow = root.AddMapPicture("Picture", "pillow", Order, 0, 65);

        var tap = AddTapTarget(root, new Vector2(340, 440), y: 110);
        // A child of the tap target, so it goes when that is switched off, but it can be hidden
        // alone while taps still work. It catches no touches itself, leaving them to the collider.
        var plate = tap.AddImage("Plate", Art.Get("ui/button_second"), new Vector2(420, 150)).At(0, -36);
        (plate.CatchesTouches, plate.SortingOrder, plate.Node.LocalScale) = (false, Order + 2, new Vector2(0.72f));

        // In the same place as the plate, but under the root, so that the switcher can show it
        // while the plate is hidden.
        var timer = root.AddCountdown("Time").At(0, -36);
        timer.Node.LocalScale = new Vector2(0.76f);
        // A canvas of its own lifts the whole countdown above the plate and its caption, which are
        // at Order + 2.
        timer.Node.Add(new Canvas { SortingLayer = DrawLayers.Default, SortingOrder = Order + 3 });
        // Hidden parts are included, since they would otherwise catch taps meant for the pillow
        // once they are shown.
        foreach (var part in timer.Node.GetAllBelow<Drawable>(inactive: true)) part.CatchesTouches = false;

        return root.Add(new LevelRewardView
        {
            _rewardParent = new Node("Garment", root) { LocalPosition = new Vector2(0, garmentY) },
            _button = tap,
            _referenceRenderer = pillow,
            _stateSwitcher = root.Add(new LevelClothRewardStateSwitcher
            {
                _chainRoot = AddChain(root, "pillow_chain", Order + 1, y: 65, tap),
                _pillowShine = shine,
                _button = tap.Node,
                Plate = plate.Node,
                _buttonText = plate.Node.AddMapText("Caption", Theme.ButtonText, new(340, 110), Order + 2, 0, 8),
                _sparksParticles = AddSparks(root, garmentY),
                _timer = timer,
            }),
        });
    }

    /// <param name="tap">What is tapped once the chain is off.</param>
    static Node AddChain(Node root, string art, int order, float y, ColliderClickHandler tap)
    {
        var chain = root.AddMapPicture("Chain", art, order, 0, y);
        // Needs a target made by AddTapTarget, which has the collider. The chain's node sits at y,
        // so y is taken off to cover the same area: for the pillow 110 - 65 = 45 above the chain.
        // Being a child of the chain, this area goes when the chain is hidden.
        var area = tap.Node.Get<BoxCollider>()!;
        // All of it sways about its foot: a chain that turns in place hardly shows.
        AddTapTarget(chain.Node, area.Size, area.Offset.Y - y).onClick += root.Rattle;
        return chain.Node;
    }

    static ColliderClickHandler AddTapTarget(Node root, Vector2 size, float y) =>
        new Node("Button", root).AddTapArea(size, y).Node.Add(new ColliderClickHandler());

    /// <summary>The reward dips into the chest, and leaps out when the lid opens.</summary>
    static ClipPlayer AddLeap(Node reward) => reward.Add(new ClipPlayer
    {
        Enabled = false,
        Clips =
        {
            new Clip("Leap", 1.3f)
                .Move(reward, (0, 0, 0), (0.25f, 0, -80), (0.75f, 0, -80), (1.05f, 0, 90), (1.3f, 0, 50))
                .Scale(reward, (0, 1), (0.25f, 0), (0.75f, 0), (1.05f, 1.4f), (1.3f, 1.2f)),
        },
    });

    /// <summary>
    /// At 5 sparks a second, each living 0.6 to 1 second, some 3 to 5 are in sight at once. They
    /// loop until the switcher turns the node off, and each grows from nothing and shrinks back, so
    /// none pops in or out.
    /// </summary>
    static Particles AddSparks(Node root, float y) =>
        new Node("Sparks", root) { LocalPosition = new Vector2(0, y) }.Add(new Particles(new()
        {
            Loops = true,
            Rate = 5,
            Shape = EmitterShape.Circle(140),
            Lifetime = (0.6f, 1),
            Size = (36, 64),
            SizeOverLife = [0, 1, 0],
            Color = StartColor.AnyOf(Theme.Colors.Reward, Color.White),
        })
        {
            // Over the pillow, but under the plate and the timer, which must stay readable.
            SortingOrder = Order + 1,
        });
}
