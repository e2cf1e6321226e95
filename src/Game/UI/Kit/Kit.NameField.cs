namespace Purlpaws;

public static partial class Kit
{
    const float NamePlateWidth = 760, NamePencil = 110;

    static Vector2 NameRoom => new(NamePlateWidth - 2 * (NamePencil + Theme.Space.Tiny), 110);

    /// <summary>Looks like <see cref="AddNameField"/>, and leads to where the name is typed.</summary>
    public static (TextProxy Name, Button Plate) AddNamePlate(this IHasNode parent, string name)
    {
        var plate = parent.AddButton(name, Art.Get("ui/panel"), new(NamePlateWidth, Theme.Sizes.ButtonHeight));
        plate.Node.Add(new ButtonClickSound());
        plate.AddNamePencil();
        return (plate.AddText("Name", "", Theme.Heading, NameRoom), plate);
    }

    /// <summary>A name that the player can change: a field with a pencil, and a tick beside it.</summary>
    /// <param name="cancelArea">A button behind it, as large as the screen.</param>
    /// <param name="tickOnlyWhileTyping">For a screen that has a tick of its own.</param>
    public static InputTextUIHelper AddNameField(
        this IHasNode parent, string name, int letters, Button cancelArea, bool tickOnlyWhileTyping = false)
    {
        var row = parent.AddRow(name);
        var field = row.AddImage("Field", Art.Get("ui/panel"), new(NamePlateWidth, Theme.Sizes.ButtonHeight));
        var text = field.AddLabel("Text", "", Theme.Heading, NameRoom);
        text.Wraps = false;
        // The pencil's button covers the field until an edit begins, so that a tap anywhere on the name starts one.
        var edit = field.AddElement("Edit", default, new TouchArea()).Fill().Node.Add(new Button());
        edit.Node.Add(new ButtonClickSound());
        edit.AddNamePencil();
        var confirm = row.AddIconButton("Confirm", ButtonKind.Second, "check", size: Theme.Sizes.ButtonHeight);
        if (tickOnlyWhileTyping) confirm.Pinned(Anchor.Right, Theme.Space.Small + Theme.Sizes.ButtonHeight / 2);
        var rule = row.AddRect("Foot").Pinned(Anchor.Center, 0, -140).AddRow("Rule");
        rule.AddOrnament("Plate", "ui/tag").Pinned(Anchor.Center).Fill(Edges.Of(-40, -14));
        rule.AddPhrase("Text", "tutorial/name/rule", Theme.Number with { Size = 46 });
        return row.Node.Add(new InputTextUIHelper
        {
            Rule = rule.Node,
            inputField = field.Node.Add(new TextInput
            {
                ShownIn = text, Limit = letters, StartsMarked = true, Look = ControlLook.None,
            }),
            inputTextPanel = row.Node,
            pencilButton = edit,
            fullscreenCancelButton = cancelArea,
            confirmButton = confirm,
            ConfirmsOnlyEdits = tickOnlyWhileTyping,
        });
    }

    static void AddNamePencil(this IHasNode plate) =>
        plate.AddIcon("Pencil", "pencil", NamePencil).At(Anchor.Right, -NamePencil * 0.7f, 4);
}
