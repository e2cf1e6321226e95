/*
 * Builds the loading screen's template: a picture of the last screen, a mask that dims it, and a
 * content group with the curtain, the chips, the title and the place for the paw. Build hands
 * these parts to the component, which moves the group as one, so that everything on the curtain
 * falls and leaves with it. The animator only waits for the triggers that WaitShow and
 * InstantShowText send.
 */
namespace Purlpaws;

public sealed partial class LoadingSceneUI
{
    const float MaskAlpha = 0.5f;

    // The hem hangs out of sight below the screen, and the cloth is a little longer than the tallest one.
    internal const float CurtainHeight = 3160, FallTime = 0.4f;
    const float Hem = 270;

    // Three chips hop one after the other while the player waits.
    const float ChipSize = 190, HopHeight = 90, HopTime = 0.45f, HopGap = 0.16f, HopRound = 1.15f;

    static readonly TextStyle title = Theme.Title with { Size = 150 };

    internal static void Register() => Templates.Register(Footprint.LoadingUI, Build);

    static Node Build()
    {
        // PlayPaw draws the paw on this layer at -99, so the screen has to stay below that or the
        // curtain would cover the paw.
        var screen = Kit.NewScreen(Footprint.LoadingUI, DrawLayers.Loading, sortingOrder: -100);
        var picture = screen.AddElement("Picture", default, new RawImage()).Fill();
        var mask = screen.AddImage("Mask", null).Fill();
        mask.Color = Theme.Colors.Backdrop;

        var content = screen.AddRect("Content").Fill();
        AddCurtain(content);
        AddChips(content.AddRect("Chips").At(0, 270));
        var text = content.AddText("Title", "", title, new(1340, 330)).At(0, -20);
        // Its toes reach up to the title's second line.
        var paw = content.AddRect("Paw").At(0, -500);

        // Starts a whole curtain higher, with the cloth's lower edge 3160 - 270 = 2890 above the
        // screen's. The fall takes 0.4 s and so ends before WaitShow hides the last screen after
        // 0.67 s.
        var shows = new Clip("show", FallTime)
            .Move(content.Node, (0, 0, CurtainHeight), (FallTime, 0, 0)).WithEase(Ease.OutCubic);
        // Has no length: it puts the group in place at once, wherever the last WaitHide left it.
        var stands = new Clip("stand", 0).Move(content.Node, (0, 0, 0));
        var animator = new Animator { PlaysByItself = false, Clips = { shows, stands } }
            .On("play_show", play: "show").On("instant_show", play: "stand");
        content.Node.Add(animator);

        return screen.Node.Add(new LoadingSceneUI
        {
            background = picture,
            mask = mask,
            _largeText = text,
            _textAnimator = animator,
            _catPawAnchor = paw.Node,
            _content = content,
        }).Node;
    }

    /// <summary>Adds the cloth that covers a screen.</summary>
    internal static void AddCurtain(UIRect screen)
    {
        // At rest the cloth reaches 2890 above the screen's lower edge; a taller screen would show
        // a gap at the top.
        screen.AddOrnament("Curtain", "curtain/fall", new(Screen.Width, CurtainHeight)).WithPivot(Anchor.Bottom)
            .At(Anchor.Bottom, 0, -Hem);
        var band = new Vector2(Screen.Width, 324);
        // The lower one hangs clear of the bar with the tabs.
        screen.AddOrnament("Upper Band", "curtain/band", band).WithPivot(Anchor.Top).At(Anchor.Top, 0, -110);
        screen.AddOrnament("Lower Band", "curtain/band", band).WithPivot(Anchor.Bottom).At(Anchor.Bottom, 0, 360);
    }

    static void AddChips(UIRect place)
    {
        Image[] chips = [Chip("purple", -1), Chip("red", 0), Chip("blue", 1)];
        var hops = new Clip("hop", HopRound) { Loops = true }.Do(time =>
        {
            for (int i = 0; i < chips.Length; i++)
            {
                // Clamping keeps a chip on the ground before its turn and after its hop. The last
                // one lands at 2 * 0.16 + 0.45 = 0.77 s, and all rest until the round ends at 1.15
                // s.
                float way = Math.Clamp((time - i * HopGap) / HopTime, 0, 1);
                // A parabola that is 0 at both ends and peaks at HopHeight halfway: the second
                // chip, at 0.385 s, has way 0.5 and stands at 90.
                chips[i].Node.LocalPosition = chips[i].Node.LocalPosition with { Y = HopHeight * 4 * way * (1 - way) };
            }
        });
        place.Node.Add(new ClipPlayer { Clips = { hops } });

        Image Chip(string color, int side) =>
            place.AddImage(color, Art.Get($"board/chips/{color}"), new(ChipSize)).At(side * ChipSize * 1.08f, 0);
    }
}
