/*
 * Each class ties one kind of bound value to one kind of view by overriding the base's hooks:
 * Write puts a value into the view, and Read, where there is one, takes the present value out of
 * it. FindView is overridden where the view is the node itself. The classes differ mainly in what
 * a null value does.
 */
namespace Shell;

public sealed class TextProxyBindField : BindFieldBase<string, TextProxy>
{
    /// <summary>How numbers and dates are written, such as "N0".</summary>
    public string stringFormat { get; init; } = "";

    protected override string Read(TextProxy view) => view.text;
    /// <summary>
    /// Null becomes an empty text, so an old text does not stay.
    /// </summary>
    protected override void Write(TextProxy view, string? value) => view.text = value ?? "";

    /// <summary>
    /// Built on first use and then kept, because stringFormat is set only after the field
    /// initializers have run.
    /// </summary>
    protected override FieldProcessor<string> Processor => field ??= new DefaultStringFieldProcessor(stringFormat);
}

public sealed class ImageBindField : BindFieldBase<Sprite, Image>
{
    /// <summary>Whether the image gets the size of its first sprite.</summary>
    public bool forceSetNativeSize { get; init; }

    protected override Sprite? Read(Image view) => view.Sprite;
    protected override void Write(Image view, Sprite? value) => view.Sprite = value;

    protected override void OnStart()
    {
        // Runs once at the start, so a sprite written later keeps the size taken here.
        if (forceSetNativeSize) view?.TakeSpriteSize();
    }
}

public sealed class SpriteBindField : BindFieldBase<Sprite, SpriteRenderer>
{
    protected override Sprite? Read(SpriteRenderer view) => view.Sprite;
    protected override void Write(SpriteRenderer view, Sprite? value) => view.Sprite = value;
}

/// <summary>Sets what a button does; listeners of its template stay.</summary>
public sealed class ButtonBindField : BindFieldBase<Action, Button>
{
    /// <summary>Clicks the button as a player would.</summary>
    public void Raise()
    {
        // Without a view, or with one that is inactive or unusable, nothing happens.
        if (view is { IsActive: true, IsUsable: true }) view.Click();
    }

    protected override void Write(Button view, Action? value)
    {
        // Removing first makes a new value replace the former one; otherwise a button bound twice
        // would run both actions. Null leaves no bound action.
        view.RemoveListeners();
        view.Clicked += value;
    }
}

public sealed class ButtonLongTapBindField : BindFieldBase<Action, ButtonLongTap>
{
    /// <summary>
    /// Plain assignment replaces the former action, and null clears it.
    /// </summary>
    protected override void Write(ButtonLongTap view, Action? value) => view.onLongPress = value;
}

public sealed class ObjectActiveBindField : BindFieldBase<bool, Node>
{
    protected override Node FindView() => Node;
    protected override bool Read(Node view) => view.Active;
    protected override void Write(Node view, bool value) => view.Active = value;
}

public sealed class ObjectAnchoredPositionBindField : BindFieldBase<Vector2, UIRect>
{
    protected override Vector2 Read(UIRect view) => view.AnchoredPosition;
    protected override void Write(UIRect view, Vector2 value) => view.AnchoredPosition = value;
}

public sealed class ObjectScaleBindField : BindFieldBase<Vector2, Node>
{
    protected override Node FindView() => Node;
    protected override Vector2 Read(Node view) => view.LocalScale;
    protected override void Write(Node view, Vector2 value) => view.LocalScale = value;
}

/// <summary>Takes the bound object in as a child.</summary>
public sealed class ObjectParentBindField : BindFieldBase<Node, Node>
{
    protected override Node FindView() => Node;
    /// <summary>
    /// Null moves nothing: a child taken in earlier stays where it is.
    /// </summary>
    protected override void Write(Node view, Node? value) => value?.SetParent(view, keepWorld: false);
}

public sealed class PriceBindField : BindFieldBase<Price, PriceTag>
{
    protected override void Write(PriceTag view, Price? value)
    {
        // On null the tag keeps showing the price it was last given.
        if (value != null) view.Init(value);
    }
}
