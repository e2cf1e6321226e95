namespace Purlpaws;

/// <summary>
/// The currency bar while it stands in a popup, and all that is needed to put it back as it was. Loans can be nested.
/// </summary>
public sealed class CoinViewLoan
{
    readonly Node? home;
    readonly CoinView.Setups setups;
    readonly CoinViewProperties properties;
    readonly Vector2 alignment;
    readonly bool isMadeForIt;
    bool isReturned;

    /// <param name="bar">Null takes the current one, or makes one that goes with the popup.</param>
    /// <param name="above">How far above the popup it is drawn.</param>
    public CoinViewLoan(
        BaseUI popup, Node place, CoinViewAnchor anchor, CoinView.Setups shown, CoinView? bar = null, int above = 1)
    {
        bar = bar.Alive() ?? CoinView.Current;
        isMadeForIt = bar == null;
        Bar = bar ?? CoinView.Prefab.Instantiate();
        (home, setups, properties) = (Bar.Node.Parent, Bar.GetSetupFlags(), Bar.GetProperties());
        alignment = Bar.Alignment;

        var inPopup = new CoinViewProperties(popup.canvas!, enabled: true);
        inPopup.sortingOrder += above;
        Bar.Node.SetParent(place, keepWorld: false);
        Bar.SetAnchor(anchor.anchor);
        Bar.SetProperties(inPopup);
        Bar.ApplySetupFlags(shown);
    }

    public CoinView Bar { get; }

    public void GiveBack()
    {
        // A bar whose screen has gone meanwhile goes with the popup.
        if (isReturned || isMadeForIt || !Bar.IsAlive() || (home != null && !home.IsAlive())) return;
        isReturned = true;
        Bar.ApplySetupFlags(setups);
        Bar.Node.SetParent(home, keepWorld: false);
        Bar.SetAnchor(alignment);
        Bar.SetProperties(properties);
    }
}
