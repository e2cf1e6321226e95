/*
 * Builds the party's popup in code. Register files Build under Footprint.EventPopup, from which
 * EventController creates the popup if no MapEventUI is there yet. Build lays out the screen and
 * hands its nodes to the component; AddBox does the same for each gift box and returns the entry
 * that OpenBox later animates.
 */
namespace Purlpaws;

public sealed partial class MapEventUI
{
    // The places are those that the parties' drawings leave free, from the screen's middle.
    const float PetY = -274, PetScale = 1.5f, BoxesY = -690, BoxesApart = 450, ButtonY = -870, BannerY = -260;

    /// <summary>Falls behind the pet as long as the party lasts.</summary>
    static readonly ParticleSettings confetti = Celebration.Shower with
    {
        Bursts = [],
        Loops = true,
        Rate = 9,
        Shape = EmitterShape.Box(1500, 60),
        Direction = (180, 360),
        Speed = (60, 160),
        Drag = 0,
        Gravity = new(0, -40),
        Lifetime = (6, 9),
        Size = (26, 48),
        Spin = (-120, 120),
    };

    static readonly ParticleSettings scraps =
        Celebration.Fountain with { Bursts = [new Burst(0, 12)], Size = (30, 56) };

    internal static void Register() => Templates.Register(Footprint.EventPopup, Build);

    static Node Build()
    {
        var screen = Kit.NewScreen(Footprint.EventPopup, DrawLayers.UI);
        var scenery = screen.AddRect("Scenery");
        // Sits 60 above the top edge, so that the pieces drift in from outside the screen.
        screen.AddRect("Confetti").At(Anchor.Top, 0, 60).Node.Add(new Particles(confetti));
        // The pet takes its place and its size from this node.
        var seat = screen.AddRect("Seat").At(0, PetY).Node;
        seat.LocalScale = new Vector2(PetScale);
        // The bag lies 200 below the bottom edge, so rewards that fly there leave the screen.
        return screen.Node.Add(new MapEventUI
        {
            SceneryParent = scenery.Node,
            catAnchorPoint = seat,
            finishEventButton = screen.AddPlainButton("Finish", "party/finish").At(0, ButtonY),
            Banner = screen.AddRibbon("Banner", "party/open", 1160).At(Anchor.Top, 0, BannerY),
            boxes = [.. Enum.GetValues<EventBoxType>().Select(side => AddBox(screen, side))],
            flyAnchorPoint = screen.AddRect("Bag").At(Anchor.Bottom, 0, -200).Node,
        }).Node;
    }

    static MapEventUIEntry AddBox(UIRect screen, EventBoxType side)
    {
        // The place is raised by this much and the figures lowered by it again: the touch area
        // centres on -540 while the box stands at -690.
        const float middle = 150;
        // Counts from 1 and serves as node name and skin; side 0 becomes "Box 1" at x = -450, side
        // 2 "Box 3" at 450.
        int number = (int)side + 1;
        var place = screen.AddRect($"Place {number}").At(((int)side - 1) * BoxesApart, BoxesY + middle);
        var rays = place.AddOrnament("Rays", "ui/rays", new(520, 520)).At(0, 80).Node;
        rays.AddTurning();
        var appearing = place.AddRect("Scraps").Off().Node.Add(new Particles(scraps)).Node;
        var button = place.AddElement($"Box {number}", new(340, 340), new TouchArea()).Node.Add(new Button());
        var (body, lid) = (AddFigure("gift_box"), AddFigure("gift_lid"));

        var reward = place.AddRect("Reward").At(0, 40);
        reward.Node.Add(new Canvas { SortingLayer = DrawLayers.PopupTop });
        var glow = reward.AddOrnament("Glow", "map/glow", new(420, 420));
        // Starts clear because ShowReward fades it in after switching the reward on.
        glow.Alpha = 0;
        rays.Active = button.Node.Active = reward.Node.Active = false;
        var count = reward.AddText("Count", "", Theme.Number with { Size = 72 }, new(320, 100)).At(0, -150);
        // The picture is drawn above its canvas.
        count.Node.Add(new Canvas { SortingLayer = DrawLayers.PopupTop, SortingOrder = 5 });
        return new MapEventUIEntry
        {
            boxType = side,
            button = button,
            art = body,
            artTop = lid,
            fx = rays,
            appearFX = appearing,
            rewardAnchor = reward.Node,
            Glow = glow,
            PictureParent = reward.AddRect("Picture").Node,
            count = count,
        };

        // Both figures hang below the button, so body and lid appear and vanish with it.
        Skeleton AddFigure(string name) => button.AddRect(name).At(0, -middle).Node
            .Add(new Skeleton { Data = SkeletonData.Get($"map/{name}"), StartSkin = $"{number}" });
    }
}
