/*
 * Checks how a BindView passes values to the fields under it by key, and what Bind reports back.
 * NewView builds the same small tree for both tests: a text, a button and a field that switches
 * the button's node on and off. The tests then call Bind and read the controls themselves.
 */
namespace Purlpaws.Tests.UI;

public class BindingTests : GameTest
{
    [Fact]
    public void A_view_is_filled_by_keys_even_before_it_wakes()
    {
        int clicks = 0;
        var view = NewView(useDefaultNull: false, out var count, out var button);
        view.Node.Active = false;

        // The set has no value for "obj-buy". Bind returns false, yet the count is filled,
        // formatted by "N0".
        Assert.False(view.Bind(new BindParams().Add("txt-count", 1234567).Add("btn-buy", () => clicks = -100)));
        Assert.Equal("1,234,567", count.text);
        // This handler has to replace the first one: if the old one still ran, clicks could not
        // end at 1.
        Assert.True(view.Bind("btn-buy", () => clicks++));
        Assert.False(view.Bind("txt-other", 1));

        view.Node.Active = true;
        view.GetField<ButtonBindField>("btn-buy")!.Raise();
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void What_is_not_given_goes_back_to_what_the_template_shows()
    {
        var view = NewView(useDefaultNull: true, out var count, out var button);
        Assert.True(view.Bind(new BindParams().Add("txt-count", "many").Add("obj-buy", false)));
        Assert.Equal(("many", false), (count.text, button.Node.Active));
        // An empty set counts as complete here, and both values return to the "0" and the active
        // node that NewView began with.
        Assert.True(view.Bind(new BindParams()));
        Assert.Equal(("0", true), (count.text, button.Node.Active));
    }

    static BindView NewView(bool useDefaultNull, out TextProxy count, out Button button)
    {
        var view = new Node("View").Add(new UIRect());
        count = view.AddText("Count", "0", Theme.Text).BindTo("txt-count", "N0");
        button = view.AddButton("Buy", null, new(100, 100)).BindTo("btn-buy");
        button.Node.Add(new ObjectActiveBindField { key = "obj-buy" });
        return view.Node.Add(new BindView { useDefaultNull = useDefaultNull });
    }
}
