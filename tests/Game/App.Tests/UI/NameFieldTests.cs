/*
 * Plays edits of a name field as a player would make them. The constructor builds a screen with
 * the field, puts "Tom" into it, opens it for editing and records the field's events in the list
 * heard. The tests then type, tap or wait, and compare that record with the text shown and with
 * the input that holds the keyboard. Play follows the input before results are checked, so that
 * the game has frames to react.
 */
namespace Purlpaws.Tests.UI;

public class NameFieldTests : GameTest
{
    static readonly Vector2 elsewhere = new(100);

    readonly InputTextUIHelper name;
    readonly List<string> heard = new();

    public NameFieldTests()
    {
        new Node("Camera").Add(new Camera { FitsScreen = true });
        var screen = Kit.NewScreen("Screen");
        name = screen.AddNameField("Name", letters: 10, screen.AddButton("Cancel", null).Fill());
        // Drops whatever is no ASCII letter, character by character, so "<m>y" arrives as "my".
        name.OnValidateInput += (_, _, typed) => char.IsAsciiLetter(typed) ? typed : TextInput.Nothing;
        name.OnConfirmButtonClick += text => heard.Add($"confirm {text}");
        name.OnInputFieldEndEdit += text => heard.Add($"end {text}");
        name.OnCancelButtonClick += text => heard.Add($"cancel {text}");
        name.SetupText("Tom");
        Play(0.1);
        Tap("Edit");
    }

    /// <summary>
    /// Typing replaces the old name instead of adding to it: "my" after "Tom" gives "my". Three
    /// backspaces leave nothing, and an empty name gives way to "Tom". Enter tells of the
    /// confirming first, the tick of the end first.
    /// </summary>
    [Theory]
    [InlineData(0, "<m>y", "Enter", "confirm my, end my", "my")]
    [InlineData(0, "my", "tick", "end my, confirm my", "my")]
    [InlineData(3, "", "Enter", "confirm Tom, end Tom", "Tom")]
    [InlineData(0, "my", "elsewhere", "cancel Tom", "Tom")]
    public void An_edit_ends_with_a_good_name(int erased, string typed, string end, string told, string shown)
    {
        for (int i = 0; i < erased; i++) Input.FeedEdit(EditKey.Backspace);
        Input.FeedText(typed);
        Play(0.1);
        if (end == "Enter") Input.FeedEdit(EditKey.Enter);
        else if (end == "tick") Tap("Confirm");
        else TapAt(elsewhere);
        Play(0.1);

        Assert.Equal((told, shown, null), (string.Join(", ", heard), name.GetInputFieldText(), TextInput.Focused));
    }

    [Fact]
    public void While_a_name_is_demanded_only_confirming_lets_the_keyboard_go()
    {
        name.SetRejectCancelEnabled(true);
        TapAt(elsewhere);
        Play(0.1);
        // Still focused: the tap that cancels in the theory above does nothing here.
        Assert.NotNull(TextInput.Focused);

        Tap("Confirm");
        Play(0.1);
        Assert.Equal(("confirm Tom", null), (Assert.Single(heard), TextInput.Focused));
    }

    [Fact]
    public void What_a_name_may_consist_of_is_shown_as_long_as_one_is_typed()
    {
        Play(0.1);
        Assert.True(name.Rule.Active);
        Assert.Equal(ScreenAreaOf(name.inputTextPanel).Center.X, ScreenAreaOf(name.Rule).Center.X, 1f);
        Tap("Confirm");
        Play(0.1);
        Assert.False(name.Rule.Active);
    }
}
