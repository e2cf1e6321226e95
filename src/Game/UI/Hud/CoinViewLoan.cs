namespace Purlpaws;

/// <summary>
/// The currency bar while a view has it: the view may change all about it, and it comes back as it was. That happens by
/// itself when the view leaves or is destroyed. Loans of one bar may overlap, and end in any order.
/// </summary>
public sealed class CoinViewLoan
{
    readonly BaseUI borrower;

    /// <summary>The bar before the loan; null if it was made for it, and goes with the borrower.</summary>
    CoinViewState? before;

    /// <summary>Lends the bar as it stands.</summary>
    /// <param name="bar">Null takes the current one, or makes one.</param>
    public CoinViewLoan(BaseUI borrower, CoinView? bar = null)
    {
        // A slide that still runs would move the lent bar, so it ends now. That may destroy the bar.
        if ((bar.Alive() ?? CoinView.Current) is { } moving) Tweens.Kill(moving.Node, complete: true);
        bar = bar.Alive() ?? CoinView.Current;
        (this.borrower, before) = (borrower, bar?.State);
        Bar = bar ?? CoinView.Prefab.Instantiate();
        if (bar == null) Bar.Node.SetParent(borrower.Node, keepWorld: false);
        Bar.loans.Add(this);
        borrower.OnLeave += GiveBack;
        borrower.Node.Doomed += GiveBack;
    }

    /// <summary>Lends the bar to a popup that shows it in a place of its own.</summary>
    /// <param name="above">How far above the popup it is drawn.</param>
    public CoinViewLoan(
        BaseUI popup, Node place, CoinViewAnchor anchor, CoinView.Setups shown, CoinView? bar = null, int above = 1)
        : this(popup, bar)
    {
        Bar.Node.SetParent(place, keepWorld: false);
        Bar.SetAnchor(anchor);
        Bar.ApplySetupFlags(shown);
        Lift(above);
    }

    public CoinView Bar { get; }

    /// <summary>Draws the bar above the borrower, which may dim all else.</summary>
    public void Lift(int above = 1)
    {
        if (borrower.canvas is not { } below) return;
        Bar.SetProperties(new CoinViewProperties(below, enabled: true) { sortingOrder = below.SortingOrder + above });
    }

    /// <summary>The bar fades away with its borrower, and goes back only then.</summary>
    public void LastUntilGone() => borrower.OnLeave -= GiveBack;

    /// <summary>Ends the loan early.</summary>
    public void GiveBack()
    {
        int place = Bar.loans.IndexOf(this);
        if (place < 0) return;
        Bar.loans.RemoveAt(place);
        borrower.OnLeave -= GiveBack;
        borrower.Node.Doomed -= GiveBack;
        if (!Bar.IsAlive()) return;

        // The borrower's own slide would take the bar away again.
        Tweens.Kill(Bar.Node);
        if (place < Bar.loans.Count) HandOver(Bar.loans[place]);
        else if (before != null && HasHome(before)) Bar.State = before;
        // It goes with the borrower.
        else if (!Bar.Node.IsWithin(borrower.Node)) Bar.Destroy();
    }

    /// <summary>
    /// The screen that the bar came from may have gone meanwhile. A bar without a screen goes with a borrower that is
    /// destroyed, or it could outlive the scene.
    /// </summary>
    bool HasHome(CoinViewState state) =>
        state.Home != null ? state.Home.IsAlive() : borrower.Node.IsAlive() || !Bar.Node.IsWithin(borrower.Node);

    /// <summary>A later borrower still has the bar, and brings it back in this one's place.</summary>
    void HandOver(CoinViewLoan next)
    {
        next.before = before;
        if (Bar.Node.IsWithin(borrower.Node))
            Bar.Node.SetParent(before?.Home.Alive() ?? next.borrower.Node, keepWorld: false);
    }
}

public static partial class Kit
{
    /// <summary>
    /// Adds a place for the currency bar of a <see cref="CoinViewLoan"/>. It doesn't slide with the panel.
    /// </summary>
    public static Node AddCurrencyPlace(this PopupWindow window) =>
        window.Node.Root.AddRect("Currency Bar").Fill().Node;
}
