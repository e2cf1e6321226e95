/*
 * Builds two popups of scrollable text, the credits and the licences, on one frame. Register
 * stores a template for each path. Build makes the window, AddPage puts a scrolling list into it,
 * and the writer that was passed in fills that list entry by entry.
 */
namespace Purlpaws;

/// <summary>A long text to scroll through: the credits, or the licences.</summary>
public sealed class ScrollableInfoUI : AnimatedUIBackable
{
    const float PageHeight = 1150;

    /// <summary>
    /// Each name is part of two phrase keys: "art" needs both "credits/art/role" and
    /// "credits/art/who". The order here is the order on the page.
    /// </summary>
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
        foreach (var work in SharedWork.All)
        {
            var entry = AddEntry(page);
            // Names and terms are literal text and not phrase keys, hence AddText, with language
            // adjustments off.
            entry.AddText("Name", work.Name, Theme.Text).useLanguageAdjustments = false;
            entry.AddText("Terms", $"{work.Terms}\n{work.Owner}", Theme.SmallText).useLanguageAdjustments = false;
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
        // Relies on AddList having put a LineLayout on its content; without one this throws.
        list.Content.Node.Get<LineLayout>()!.Alignment = Anchor.Top;
        field.AddScrollThumb(list);
        return list.Content;
    }

    internal static Stack AddEntry(UIRect page)
    {
        var entry = page.AddColumn("Entry", 0);
        // The fitter must leave the width alone, or the fixed width set next would not hold.
        entry.Node.Get<SizeFitter>()!.Width = false;
        entry.Node.Rect!.Width = Theme.Sizes.BodyWidth - 2 * Theme.Space.Large;
        return entry;
    }
}
