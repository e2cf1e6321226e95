/*
 * Drives buttons, toggles, sliders, text inputs and drop-downs through fed pointer and key input,
 * much as a player would. Each test builds its controls on the shared Canvas, uses helpers such as
 * Press, Move, Lift, Tap and Type, and checks what the controls tell and show. Pointer helpers
 * work at a place, which PlaceOf takes from a control, so layout and scale decide what gets hit.
 * WorldScaleShown reads the size drawn, press effect included.
 */
namespace Purlpaws.Tests.UI;

public class ControlTests : UITest
{
    [Fact]
    public void A_button_answers_the_press_at_once_and_springs_back()
    {
        var button = Canvas.AddButton("button", null, new(200, 200));
        Press(button);
        float pressed = button.Node.WorldScaleShown();
        // No Play comes in between: the answer has to be visible right after the press, even
        // though the full 0.92 takes longer.
        Assert.True(pressed < 1);
        Play(0.3);
        Assert.Equal(0.92f, button.Node.WorldScaleShown(), 0.001f);
        Lift();
        Play(0.5);
        Assert.Equal(1, button.Node.WorldScaleShown());
    }

    [Fact]
    public void A_button_comes_closer_while_the_pointer_rests_on_it()
    {
        var button = Canvas.AddButton("button", null, new(200, 200));
        button.Look = new ControlLook { HoveredSize = 1.1f };
        Input.FeedMove(PlaceOf(button));
        Play(0.5);
        Assert.Equal(1.1f, button.Node.WorldScaleShown());
        // Takes the pointer off the button, which must then return to exactly its old size.
        Input.FeedMove(Vector2.Zero);
        Play(0.5);
        Assert.Equal(1, button.Node.WorldScaleShown());
    }

    /// <summary>A tap on a touchpad lasts a frame. The card is still larger than it is at rest by then.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.15)]
    public void A_pressed_card_hears_its_click_when_a_button_of_its_own_has_come_under_the_finger(double length)
    {
        List<string> clicks = [];
        var card = Canvas.AddButton("card", null, new(400, 400));
        card.Look = new ControlLook { HoveredSize = 1.04f, PressedSize = 0.93f };
        var price = card.AddButton("price", null, new(300, 100)).At(0, -140);
        card.Clicked += () => clicks.Add("card");
        price.Clicked += () => clicks.Add("price");

        // Measured while the card is at rest. The top edge of price lies 90 below the card's
        // centre and this point 92 below. At 1.04 the edge sinks to 93.6 and the point is on the
        // card alone; once the scale is under about 1.022, price covers it.
        var above = PlaceOf(price) + new Vector2(0, 48);
        Input.FeedMove(above);
        Play(0.5);
        Press(above);
        Play(length);
        // Makes sure the case really occurs: price is under the finger now, yet the click belongs
        // to the card, where the press began.
        Assert.Equal(price.Node, UIEvents.ElementAt(above));
        Lift();
        Play(1);

        // Whoever moves on to the button changes their mind.
        Press(above);
        Play(0.15);
        // Moves well into price before lifting. Neither button may click, so the list keeps its
        // single entry.
        Move(new(0, -52));
        Lift();
        Assert.Equal(["card"], clicks);
    }

    [Fact]
    public void A_press_never_disturbs_what_moves_the_scale()
    {
        var button = Canvas.AddButton("button", null, new(200, 200));
        button.Node.LocalScale = new(0.5f);
        button.Node.ScaleTo(1, 0.2f);
        // Taps in the middle of the tween. If a press stored the scale and put it back, the button
        // would end up smaller than 1.
        Play(0.05);
        Tap(button);
        Play(1);
        Assert.Equal(1, button.Node.WorldScaleShown());
    }

    [Fact]
    public void A_button_clicks_only_while_all_its_switches_are_on()
    {
        int clicks = 0;
        var group = Canvas.AddRect("group").Node.Add(new CanvasGroup());
        var button = group.AddButton("button", null, new(200, 200));
        button.Clicked += () => clicks++;

        Tap(button);
        Assert.Equal(1, clicks);

        group.Interactable = false;
        Tap(button);
        Assert.Equal(ControlState.Disabled, button.State);
        group.Interactable = true;

        button.Interactable = false;
        Tap(button);
        button.Interactable = true;

        button.Enabled = false;
        Tap(button);
        // Switching the component off isn't the same as Interactable: the state stays Normal, but
        // taps don't count.
        Assert.Equal(ControlState.Normal, button.State);
        Assert.Equal(1, clicks);

        // A click from code counts even though Enabled is still false here.
        button.Click();
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void Removing_listeners_leaves_the_templates_own()
    {
        var heard = new List<string>();
        // The listener handed over at creation is the template's own and survives RemoveListeners;
        // the one added through Clicked doesn't.
        var button = Canvas.AddButton("button", null, new(200, 200), () => heard.Add("template"));
        button.Clicked += () => heard.Add("code");
        button.Click();
        button.RemoveListeners();
        button.Click();
        Assert.Equal(["template", "code", "template"], heard);
    }

    [Fact]
    public void Toggles_and_sliders_tell_changes_but_not_silent_ones()
    {
        var heard = new List<string>();
        var toggle = Canvas.AddImage("toggle", null, new(100, 100)).At(-500, 0).Node.Add(new Toggle());
        toggle.Mark = toggle.AddRect("mark").Node;
        toggle.Changed += on => heard.Add($"{on}");
        Tap(toggle);
        toggle.SetSilently(false);
        Assert.False(toggle.Mark.Active);
        // The toggle is already off after the silent change, so setting the same value tells
        // nothing.
        toggle.IsOn = false;
        Assert.Equal(["True"], heard);

        heard.Clear();
        var slider =
            Canvas.AddImage("slider", null, new(400, 100)).Node.Add(new Slider { Max = 10, WholeNumbers = true });
        slider.Handle = slider.AddRect("handle", new(50, 50));
        slider.Changed += value => heard.Add($"{value}");
        // 400 units for 10 steps make 40 a step. 79 / 40 rounds to 2, and so does 81 / 40 after
        // the small move, so 2 is told once. The long move is held at 10.
        Press(PlaceOf(slider) + new Vector2(-200 + 79, 0));
        Move(new(2, 0));
        Move(new(1000, 0));
        Lift();
        slider.SetSilently(5);
        Assert.Equal(["2", "10"], heard);
        // The silent 5 is half of 10, so the handle must follow it to the slider's centre.
        Assert.Equal(PlaceOf(slider), PlaceOf(slider.Handle));
    }

    [Fact]
    public void A_text_input_takes_what_its_validator_lets_in()
    {
        var heard = new List<string>();
        var input = Canvas.AddImage("input", null, new(400, 100)).Node.Add(new TextInput { Limit = 6 });
        // Works letter by letter: it returns the sign to insert, here a capital, or Nothing to
        // refuse it.
        input.Validate = (_, _, typed) => char.IsAsciiLetter(typed) ? char.ToUpperInvariant(typed) : TextInput.Nothing;
        input.Changed += text => heard.Add(text);
        input.Submitted += text => heard.Add("submit " + text);
        input.Ended += text => heard.Add("end " + text);

        // Typed before the field has the focus, so it must leave no trace.
        Type("x");
        Tap(input);
        Type("c4t");
        Type("", EditKey.Left, EditKey.Backspace);
        Type("abcdefgh", EditKey.Home, EditKey.Delete);
        // The 4 is refused. Left and Backspace remove the C, and the cursor then stands before the
        // T. Five more letters fill the limit of 6, so f, g and h are dropped before Delete takes
        // the A.
        Assert.Equal(["C", "CT", "T", "AT", "ABT", "ABCT", "ABCDT", "ABCDET", "BCDET"], heard);

        heard.Clear();
        Type("", EditKey.Enter, EditKey.Backspace);
        Type("z");
        // Enter submits first and then ends the input. The Backspace after it and the z reach
        // nobody.
        Assert.Equal(["submit BCDET", "end BCDET"], heard);

        heard.Clear();
        Tap(input);
        // The field reaches 200 to each side, so this press lands outside it and ends the input
        // without submitting.
        Press(PlaceOf(input) + new Vector2(500, 0));
        Assert.Equal(["end BCDET"], heard);
        Assert.Null(UIEvents.Selected);
    }

    [Fact]
    public void What_is_typed_replaces_a_marked_text()
    {
        var input = Canvas.AddImage("input", null, new(400, 100)).Node.Add(new TextInput { Limit = 4 });
        input.Focus();
        Type("Abcd", EditKey.Left, EditKey.MarkAll);
        // The field is full at 4. The marked text has to go before the limit is applied, or
        // nothing could be typed.
        Type("Mia");
        Assert.Equal("Mia", input.Text);
        Type("", EditKey.MarkAll, EditKey.Backspace);
        Assert.Equal("", input.Text);
    }

    [Fact]
    public void Keys_of_one_frame_work_in_the_order_in_which_they_were_pressed()
    {
        var input = Canvas.AddImage("input", null, new(400, 100)).Node.Add(new TextInput { Limit = 6 });
        input.Focus();
        Type("Bob");
        Input.FeedEdit(EditKey.MarkAll);
        Input.FeedText("Siv");
        Input.FeedEdit(EditKey.Backspace);
        Input.FeedText("r");
        GameLoop.Step();
        // The steps are Bob, all marked, Siv, Si, Sir. Handling the text apart from the keys would
        // give another result.
        Assert.Equal("Sir", input.Text);
    }

    [Fact]
    public void Letters_are_composed_where_the_field_is_in_the_window()
    {
        Screen.SetWindow(1600, 800);
        var input = Canvas.AddImage("input", null, new(400, 100)).Node.Add(new TextInput());
        input.Node.LocalPosition = new(0, 300);
        GameLoop.Step();
        float unit = Screen.PixelsPerUnit;
        // The field sits 300 units above the centre, but window y runs downwards, hence 400 - 300
        // * unit.
        var (seen, expected) = (input.InWindow, Area.Around(new(800, 400 - 300 * unit), new Vector2(400, 100) * unit));
        Assert.True(Vector2.Distance(expected.Min, seen.Min) + Vector2.Distance(expected.Max, seen.Max) < 1, $"{seen}");
    }

    [Fact]
    public void Typing_never_parts_a_sign_or_makes_a_tag()
    {
        var input = Canvas.AddImage("input", null, new(400, 100)).Node.Add(new TextInput { Limit = 2 });
        input.ShownIn = input.AddLabel("text", "", TextStyle.Plain);
        input.Focus();
        // The cat takes two chars, which would make three with a limit of 2. It must be refused
        // whole, not cut in half.
        Type("a🐱");
        Assert.Equal("a", input.Text);
        // Zero means no limit, so the cat fits now. The arrows and Backspace then have to treat
        // its two chars as one sign.
        input.Limit = 0;
        Type("🐱");
        Type("", EditKey.Left, EditKey.Right, EditKey.Backspace);
        Assert.Equal("a", input.Text);
        Type("<size=5>");
        GameLoop.Step();
        // The tag must be shown as plain letters. If it were read as markup, only a narrow "a"
        // would be left.
        Assert.True(input.ShownIn.Node.Rect!.Width > 100);
    }

    [Fact]
    public void A_drop_down_opens_its_list_over_everything_and_takes_one_choice()
    {
        var face = Canvas.AddImage("languages", null, new(400, 100));
        var menu = face.Node.Add(new DropDown
        {
            Caption = face.AddLabel("caption", "", TextStyle.Plain),
            BuildPanel = parent => parent.AddImage("panel", null),
            BuildRow = (parent, option) => parent.AddButton(option, null, new(400, 100)),
            Options = ["English", "Deutsch", "Suomi"],
        });
        int? chosen = null;
        menu.Changed += option => chosen = option;
        // Added after the menu and lying where the list opens, so the tap on Deutsch gets through
        // only if the list is above it.
        Canvas.AddImage("in the way", null, new(2000, 100)).At(0, -200);

        Tap(menu);
        Tap(Nodes.Named("Deutsch")!);
        Assert.Equal(1, chosen);
        Assert.Equal("Deutsch", menu.Caption.Text);
        Assert.False(menu.IsOpen);

        Tap(menu);
        Tap(PlaceOf(menu) + new Vector2(0, 500));
        Assert.False(menu.IsOpen);
        // A tap elsewhere closes the list and keeps the earlier choice.
        Assert.Equal(1, menu.Value);
    }

    static void Tap(Vector2 at)
    {
        Press(at);
        Lift();
    }
}

/// <summary>
/// M11 equals the horizontal scale only while nothing is rotated, which holds for the controls
/// measured here.
/// </summary>
static class Shown
{
    /// <summary>How large the object is drawn, the answer to a press included.</summary>
    public static float WorldScaleShown(this Node node) => node.ToWorld.M11;
}
