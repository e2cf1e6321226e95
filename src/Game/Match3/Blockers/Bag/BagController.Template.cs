/*
 * Registers the templates of the bag, its scissors and a piece of tape, and the two effects for
 * cutting and opening. Each builder makes a node on the board's layer, adds the pictures, and then
 * adds the component that receives those it has to control. Register has to run before a bag is
 * set up, since Open asks for its effect by the name given here.
 */
using static Purlpaws.Pooling.BoardEffects;

namespace Purlpaws;

public sealed partial class BagController
{
    /// <summary>Over the ground and under the pillows.</summary>
    const int TapeOrder = 3;

    const float RewardSpacing = 55;

    static readonly string[] rewardSkins = ["purple", "yellow", "red"];

    internal static void Register()
    {
        Templates.Register("Bag", BuildBag);
        Templates.Register("Scissors", BuildScissors);
        Templates.Register("Tape", BuildTape);

        var butter = Color.Parse("#FFE06A");
        Add("fx-cut-tape", [], [Scraps(7, Felt, Confetti) with { Color = StartColor.AnyOf(butter, coral) }, Sparks(3)]);
        // All three parts wait 0.35 seconds and so burst together, a little after Open has started
        // the effect and the animation in one step.
        Add("fx-open-bag", [], [
            Flash(420) with { Delay = 0.35f, Color = gold }, Wave(420) with { Delay = 0.35f, Color = gold },
            Scraps(16, Confetti, Star) with
            {
                Delay = 0.35f, Direction = (50, 130), Speed = (600, 1200), Lifetime = (0.6f, 1),
                Color = StartColor.AnyOf(gold, coral, teal),
            },
        ]);
    }

    static Node BuildBag()
    {
        // The rewards lie at +1, the bag at +2 and the glint at +3, so the rewards start out
        // behind the bag.
        const int order = BlockerTemplates.SortingOrder;
        var piece = new Node("Bag") { Layer = Match3Scene.Layer };
        // It opens at a speed of its own.
        BlockerTemplates.AddFigure(piece, "bag", order: order + 2, followsSpeed: false);
        var front = BlockerTemplates.AddFigure(piece, "bag_glint", order: order + 3);

        // The query is lazy: the nodes come into being when the list for the controller is filled
        // below. Going through it a second time would add another set to the piece.
        var rewards = rewardSkins.Select((skin, i) =>
        {
            // The sideways offset sits on an anchor, because ShowClosed sets the figure's own
            // position to zero. Three skins land at -55, 0 and 55; a fourth would put the row off
            // centre.
            var anchor = new Node("Reward", piece) { LocalPosition = new Vector2((i - 1) * RewardSpacing, 0) };
            var reward = BlockerTemplates.AddFigure(anchor, "simple_chip", order: order + 1);
            reward.StartSkin = skin;
            return reward;
        });
        piece.Add(new BagController { artFront = front, rewardEntries = [.. rewards] });
        return piece;
    }

    static Node BuildScissors()
    {
        // Even the shadow, at +4, lies above the bag's glint at +3, as the last walk of the
        // scissors ends on the bag's cell.
        const int order = BlockerTemplates.SortingOrder + 5;
        var piece = new Node("Scissors") { Layer = Match3Scene.Layer };
        BlockerTemplates.AddFigure(piece, "scissors", order: order);
        var shadow = BlockerTemplates.AddFigure(piece, "scissors", order: order - 1);
        (shadow.Color, shadow.Node.LocalPosition) = (Color.Parse("#5B2A4A"), new Vector2(0, -7));
        piece.Add(new Scissors { artShadow = shadow });
        return piece;
    }

    static Node BuildTape()
    {
        var piece = new Node("Tape") { Layer = Match3Scene.Layer };
        Picture("tape");
        // Each call of Edges makes four pictures, the left edge turned by 0, 90, 180 and 270
        // degrees. With the tape and its glow, a piece has 14 pictures in all.
        piece.Add(new TapePart
        {
            glow = Picture("tape_line"),
            strokeParts = Edges("tape_scale"), startParts = Edges("tape_start"), endParts = Edges("tape_end"),
        });
        return piece;

        SpriteRenderer Picture(string art, float angle = 0) => new Node(art, piece) { LocalRotation = angle }.Add(
            new SpriteRenderer
            {
                Sprite = Art.Get("board/" + art), SortingLayer = DrawLayers.Slots, SortingOrder = TapeOrder,
            });

        // An edge is drawn on the left side of its cell.
        SideRenderer Edges(string art) => piece.Add(new SideRenderer
        {
            left = Picture(art), bot = Picture(art, 90), right = Picture(art, 180), top = Picture(art, 270),
        });
    }
}
