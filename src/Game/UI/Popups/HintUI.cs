namespace Purlpaws;

/// <summary>Asks for patience with a rolling ball of yarn, while the game puts something away.</summary>
public sealed class HintUI : AnimatedUI
{
    const float BallSize = 300, TurnsPerSecond = 0.7f;

    internal static void Register() => Templates.Register(Footprint.LoadingProgress, Build);

    static Node Build()
    {
        var screen = Kit.NewScreen(Footprint.LoadingProgress, DrawLayers.Loading);
        var backdrop = screen.AddBackdrop();
        var content = screen.AddRect("Content").Fill();
        content.Node.Add(new CanvasGroup { Alpha = 0 });
        var ball = content.AddImage("Ball", Art.Get("logo/letters/ball"), new(BallSize)).At(0, 40);
        ball.CatchesTouches = false;
        ball.Node.Add(new AxisRotator { rotationSpeed = -360 * TurnsPerSecond });
        content.AddPhrase("Text", "save/patience", Theme.Title, new(1200, 120)).At(0, -230);

        screen.Node.Add(new UIAnimatorFade { animateOnHide = true });
        return screen.Node.Add(new HintUI { mainPanel = content.Node, Backdrop = backdrop }).Node;
    }
}
