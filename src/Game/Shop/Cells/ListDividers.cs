/*
 * Two dividers for the shop's list: a heading and a button that unfolds a grid. Each class
 * registers a builder under its Path, which makes the nodes and hands them to the component
 * through its required properties. The optional parts start hidden, and the setters show them once
 * there is something to say. Whoever creates a divider from its template therefore calls only the
 * setters it needs.
 */
namespace Purlpaws;

/// <summary>The heading of a part of the shop's list, perhaps with a countdown and a line of text.</summary>
public sealed class ShopTemplateCategotyTitle : Component
{
    public const string Path = "Shop/Heading";

    public required TextProxy _title { get; init; }
    public required Node timerContainer { get; init; }
    public required BaseTimer timer { get; init; }
    public required Node descContainer { get; init; }
    public required TextProxy descText { get; init; }

    public void SetTitle(string text) => _title.text = text;

    public void SetDescription(string? text)
    {
        // Null and empty text both hide the whole note, icon included, so the heading leaves no
        // empty tile.
        descContainer.Active = !string.IsNullOrEmpty(text);
        descText.text = text ?? "";
    }

    public void SetTimer(DateTime? endTime)
    {
        // Null only hides the countdown and leaves the timer's last end as it was. An end that has
        // already passed still shows it.
        timerContainer.Active = endTime != null;
        if (endTime is { } end) timer.Setup(end);
    }

    internal static void Register() => Templates.Register(Path, static () =>
    {
        // The ribbon hangs into the gaps above and below.
        var column = new Node("Heading") { Layer = "UI" }.Add(new UIRect()).MakeStack(Axis.Down, 44);
        var band = column.AddRect("Band", new(ShopUI.ListWidth, 62));
        band.AddOrnament("Bunting", "shop/bunting", new(1464, 160)).At(0, 32);
        var row = band.AddRow("Words And Time").Scaled(0.8f);
        var title = row.AddRibbon("Ribbon", "shop/title", 900).Part<TextProxy>("Words");
        // SetTitle writes the words directly, so the component that ties them to the key
        // "shop/title" is switched off; otherwise it could put that phrase over them.
        title.Node.Get<LocalizedText>()?.Enabled = false;
        var timer = row.AddCountdown("Time Left");

        var note = column.AddImage("Note", Art.Get("ui/tile"), new(ShopUI.ListWidth, 138));
        var message = note.AddCenteredRow(Edges.Of(40, 0), Theme.Space.Normal);
        message.AddIcon("Icon", "heart", 110);
        // A heading that gets only a title shows neither countdown nor note.
        timer.Node.Active = note.Node.Active = false;
        return column.Node.Add(new ShopTemplateCategotyTitle
        {
            _title = title,
            timerContainer = timer.Node,
            timer = timer,
            descContainer = note.Node,
            descText = message.AddText("Text", "", Theme.Text),
        }).Node;
    });
}

/// <summary>The button below the first rows of a grid that unfolds the rest.</summary>
public sealed class ShopTemplateShowAllItems : Component
{
    public const string Path = "Shop/ShowAll";

    public required Button _showAllButton { get; init; }

    /// <summary>The countdown, which is hidden until it is given a time.</summary>
    public required TimeCounterUi _timeCounter { get; init; }

    /// <summary>
    /// Assigned, not added: a second callback replaces the first, so one press doesn't unfold
    /// twice.
    /// </summary>
    public void SetShowAllCallback(Action showAll) => _showAllButton.Wired = showAll;

    public void UpdateTime(TimeSpan left)
    {
        // Each update shows the tag, and nothing here hides it again.
        _timeCounter.Node.Active = true;
        _timeCounter.UpdateTime(left);
    }

    internal static void Register() => Templates.Register(Path, static () =>
    {
        var row = new Node("Show All") { Layer = "UI" }.Add(new UIRect())
            .MakeStack(Axis.Across, Theme.Space.Normal, Edges.Of(0, 48));
        var button = row.AddPlainButton("Button", "shop/show_all");
        var tag = row.AddTag("Time", "clock");
        // The order matters: a tuple is evaluated from left to right, and each call adds a field
        // to the tag, which gives hours, colon, minutes, colon, seconds. The first colon is handed
        // to the counter as _leftDots; the second is only put in place.
        var (hours, dots, minutes, _, seconds) = (Add("00"), AddColon(), Add("00"), AddColon(), Add("00"));
        tag.Node.Active = false;
        return row.Node.Add(new ShopTemplateShowAllItems
        {
            _showAllButton = button,
            _timeCounter = tag.Node.Add(
                new TimeCounterUi { _hour = hours, _min = minutes, _sec = seconds, _leftDots = dots.Node }),
        }).Node;

        Label Add(string text) => tag.AddText("Field", text, Theme.Number).Label!;
        Label AddColon() => tag.AddPhrase("Field", "timer/colon", Theme.Number).Label!;
    });
}
