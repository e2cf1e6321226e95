/*
 * Builds and runs a popup that presents one package over a dimmed backdrop. Register hands
 * Templates a factory that assembles the window and ties its picture and texts to named keys. Show
 * fills those keys from its first argument before the base class opens the window, then darkens
 * the backdrop; Hide closes it and fades the backdrop out again.
 */
namespace Purlpaws;

/// <summary>A plain note about a package, filled by its opener.</summary>
public sealed class PurchaseUI : AnimatedUI
{
    public const string Template = nameof(PurchaseUI);

    const float DimAlpha = 0.4f, DimTime = 0.1f, ClearTime = 0.05f;

    /// <summary>Knows "txt-packageName", "img-package" and "txt-description".</summary>
    public required BindView bindView { get; init; }

    public required Image transparentBg { get; init; }

    /// <param name="args">The <see cref="BindParams"/> of the package.</param>
    public override void Show(Action? cb = null, params object?[] args)
    {
        // Only a BindParams in first place is bound. With anything else, or no arguments, the
        // window still opens, with the content it already has.
        if (args is [BindParams values, ..]) bindView.Bind(values);
        base.Show(cb, args);
        SetBg(DimAlpha, DimTime);
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        base.Hide(cb, args);
        SetBg(0, ClearTime);
    }

    public void SetBg(float targetAlpha, float animTime)
    {
        // Ends a fade still under way, so that closing during the opening fade doesn't leave two
        // tweens writing the same alpha.
        Tweens.Kill(transparentBg);
        transparentBg.FadeTo(targetAlpha, animTime).On(Clock.Unscaled);
    }

    internal static void Register() => Templates.Register(Template, static () =>
    {
        var window = new PopupWindow(Template, "purchase/title") { Closable = true };
        AddPackage(window);
        window.AddText("Text", "", Theme.Text).BindTo("txt-description");
        return window.For(new PurchaseUI
        {
            bindView = window.Node.Add(new BindView()),
            transparentBg = window.Backdrop.Node.Get<Image>()!,
        });
    });

    /// <summary>The package's picture, a parcel unless one is bound, over its name.</summary>
    internal static void AddPackage(PopupWindow window)
    {
        var card = window.AddCard("Package");
        card.AddOrnament("Picture", "board/box_5", new(280)).BindTo("img-package").KeepsShape = true;
        card.AddText("Name", "", Theme.Heading).BindTo("txt-packageName");
    }
}
