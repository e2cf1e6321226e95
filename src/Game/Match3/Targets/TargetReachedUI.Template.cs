/*
 * Builds the screen that celebrates a reached goal and registers the builder under its footprint.
 * Build stacks backdrop, glow, confetti, ribbon, masked text and tap hint in that order, then
 * hands the parts that move to a TargetReachedUI on the screen's node. Positions and sizes are set
 * here, while Animate sets the alphas and the opening of the mask.
 */
namespace Purlpaws;

public sealed partial class TargetReachedUI
{
    const float GlowSize = 1500, TextWidth = 960, TextHeight = 220;

    static readonly TextStyle text = Theme.Title with { Size = 140 };

    /// <summary>
    /// Two bursts make 80 pieces. They start upwards and gravity turns them: without drag, a speed
    /// of 900 is spent after 900 / 1500 = 0.6 seconds.
    /// </summary>
    internal static readonly ParticleSettings confetti = new()
    {
        Bursts = [new Burst(0.25f, 50), new Burst(0.5f, 30)],
        Shape = EmitterShape.Box(900, 60),
        Direction = (50, 130), Speed = (900, 2200), Drag = 1.2f, Gravity = new(0, -1500),
        Sprites = ["board/fx/confetti", "board/fx/thread"], Size = (44, 84), Lifetime = (1.6f, 2.8f),
        Rotation = (0, 360), Spin = (-300, 300),
        Color = StartColor.AnyOf(
            Theme.Colors.Main, Theme.Colors.Second, Theme.Colors.Reward, Theme.Colors.Lilac, Color.White),
    };

    internal static void Register() => Templates.Register(Footprint.TargetReached, Build);

    static Node Build()
    {
        // Below the pet and the counters: they take part.
        var screen = Kit.NewScreen(Footprint.TargetReached, DrawLayers.GameUI, sortingOrder: -10);
        var background = screen.AddImage("Backdrop", null).Fill();
        (background.Color, background.CatchesTouches) = (Theme.Colors.Backdrop, false);
        var place = screen.AddRect("Place").At(0, 40);
        var glow = place.AddImage("Glow", Art.Get("ui/rays"), new(GlowSize));
        (glow.CatchesTouches, glow.EndsWithPlayArea) = (false, true);
        place.AddRect("Confetti").At(0, -200).Node.Add(new Particles(confetti));
        var ribbon = place.AddRect("Ribbon").Node.Add(new Skeleton { Data = SkeletonData.Get("ui/win_ribbon") });
        ribbon.Node.LocalScale = new Vector2(0.95f);
        var opening = place.AddRect("Opening").Node;
        // OpenText pads both sides by up to half the backdrop's width, so this must be no wider
        // than the backdrop or the text would show while closed. The double height keeps the mask
        // from cutting the letters above and below.
        opening.Rect!.Size = new(Screen.Width, 2 * TextHeight);
        opening.AddPhrase("Text", "hud/won", text, new(TextWidth, TextHeight)).At(0, 4);
        // Between the board and the boosters, which lie over this screen.
        var tap = screen.AddTapHint("hud/hurry").At(Anchor.Bottom, 0, 276);

        return screen.Node.Add(new TargetReachedUI
        {
            _ribonAnim = ribbon,
            _background = background,
            _glow = glow,
            _winTextMask = opening.Add(new RectMask()),
            _tapToContinue = tap.Node,
        }).Node;
    }
}
