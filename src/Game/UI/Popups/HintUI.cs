namespace Purlpaws;

/// <summary>Asks for patience with a rolling ball of yarn, while the game puts something away.</summary>
public sealed class HintUI : AnimatedUIBackable
{
    const float BallSize = 300;

    /// <summary>The back key waits, as the finger does.</summary>
    public override bool CanBack => false;

    internal static void Register() => Templates.Register(Footprint.LoadingProgress, Build);

    static Node Build()
    {
        var screen = Kit.NewScreen(Footprint.LoadingProgress, DrawLayers.Loading);
        var backdrop = screen.AddBackdrop();
        var content = screen.AddRect("Content").Fill();
        content.Node.Add(new CanvasGroup { Alpha = 0 });
        // On paper of its own, for another popup may stand behind it.
        var note = content.AddPaper("Note", new(1000, 640));
        note.AddSpinner("Ball", BallSize).At(0, 80);
        note.AddPhrase("Text", "save/patience", Theme.Heading, new(860, 160)).At(0, -170);

        screen.Node.Add(new UIAnimatorFade { animateOnHide = true, clock = Clock.Unscaled });
        return screen.Node.Add(new HintUI { mainPanel = content.Node, Backdrop = backdrop }).Node;
    }
}
