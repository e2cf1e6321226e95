namespace Purlpaws;

/// <summary>A long text to scroll through: the credits, or the licences.</summary>
public sealed class ScrollableInfoUI : AnimatedUIBackable
{
    const float PageHeight = 1150;

    /// <summary>The libraries that the game uses, and their licences. Neither is ever translated.</summary>
    internal static readonly (string Name, string Terms)[] Licences =
    [
        (".NET", "MIT License\n© .NET Foundation and contributors"),
        ("SDL 3", "zlib License\n© Sam Lantinga"),
        ("ppy.SDL3-CS", "MIT License\n© ppy Pty Ltd"),
        ("Skia", "BSD 3-Clause License\n© Google LLC"),
        ("SkiaSharp, HarfBuzzSharp", "MIT License\n© Microsoft Corporation"),
        ("HarfBuzz", "Old MIT License\n© the HarfBuzz authors"),
        ("Svg.Skia", "MIT License\n© Wiesław Šoltés"),
        ("SVG.NET", "Microsoft Public License\n© the SVG.NET contributors"),
        ("ExCSS", "MIT License\n© Tyler Brinks"),
        ("NVorbis", "MIT License\n© Andrew Ward"),
        ("NLayer", "MIT License\n© Mark Heath, Andrew Ward and contributors"),
        ("MessagePack", "MIT License\n© Yoshifumi Kawai and contributors"),
        ("BouncyCastle.Cryptography", "MIT License\n© The Legion of the Bouncy Castle Inc."),
        ("Sep", "MIT License\n© nietras"),
        ("UUIDNext", "0BSD License\n© the UUIDNext authors"),
        ("System.CommandLine", "MIT License\n© .NET Foundation and contributors"),
        ("Open Sans, from Uno.Fonts.OpenSans", "SIL Open Font License 1.1\n© The Open Sans Project Authors"),
        ("Fluid R3 GM, the instruments", "MIT License\n© Frank Wen"),
    ];

    static readonly string[] credits = ["game", "art", "music", "testing", "thanks"];

    internal static void Register()
    {
        Templates.Register(Footprint.CreditsPopup, static () => Build(Footprint.CreditsPopup, "credits", static page =>
        {
            page.AddOrnament("Yarn", "board/basket_3", new(260));
            foreach (string role in credits)
            {
                var entry = AddEntry(page);
                entry.AddPhrase("Role", $"credits/{role}/role", Theme.SmallText);
                entry.AddPhrase("Who", $"credits/{role}/who", Theme.Text);
            }
        }));
        Templates.Register(Footprint.LicensesPopup,
            static () => Build(Footprint.LicensesPopup, "licences", WriteLicences));
    }

    static void WriteLicences(UIRect page)
    {
        foreach (var (name, terms) in Licences)
        {
            var entry = AddEntry(page);
            entry.AddText("Name", name, Theme.Text).useLanguageAdjustments = false;
            entry.AddText("Terms", terms, Theme.SmallText).useLanguageAdjustments = false;
        }
    }

    static Node Build(string path, string title, Action<UIRect> write)
    {
        var window = new PopupWindow(path, $"support/{title}") { Closable = true };
        write(AddPage(window));
        return window.For(new ScrollableInfoUI());
    }

    internal static UIRect AddPage(PopupWindow window)
    {
        var field = window.AddInset("Page", new(Theme.Sizes.BodyWidth, PageHeight));
        var list = field.AddList("Text", default, Theme.Space.Large, Theme.Space.Large).Fill(Edges.Of(0, 6));
        list.Content.Node.Get<LineLayout>()!.Alignment = Anchor.Top;
        field.AddScrollThumb(list);
        return list.Content;
    }

    internal static Stack AddEntry(UIRect page)
    {
        var entry = page.AddColumn("Entry", 0);
        entry.Node.Get<SizeFitter>()!.Width = false;
        entry.Node.Rect!.Width = Theme.Sizes.BodyWidth - 2 * Theme.Space.Large;
        return entry;
    }
}
