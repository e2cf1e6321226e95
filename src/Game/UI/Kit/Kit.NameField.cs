namespace Purlpaws;

public static partial class Kit
{
    /// <summary>A name that the player can change: a field with a pencil, and a tick beside it.</summary>
    /// <param name="cancelArea">A button behind it, as large as the screen.</param>
    /// <param name="tickOnlyWhileTyping">For a screen that has a tick of its own.</param>
    public static InputTextUIHelper AddNameField(
        this IHasNode parent, string name, int letters, Button cancelArea, bool tickOnlyWhileTyping = false)
    {
        const float width = 760, pencil = 110;
        var row = parent.AddRow(name);
        var field = row.AddImage("Field", Art.Get("ui/panel"), new(width, Theme.Sizes.ButtonHeight));
        var text = field.AddLabel("Text", "", Theme.Heading, new(width - 2 * (pencil + Theme.Space.Tiny), 110));
        text.Wraps = false;
        // The pencil's picture covers the field until an edit begins, so that a tap anywhere on the name starts one.
        var edit = field.AddElement("Edit", default, new TouchArea()).Fill().Node.Add(new Button());
        edit.Node.Add(new ButtonClickSound());
        edit.AddIcon("Pencil", "pencil", pencil).At(Anchor.Right, -pencil * 0.7f, 4);
        var confirm = row.AddIconButton("Confirm", ButtonKind.Second, "check");
        if (tickOnlyWhileTyping) confirm.Pinned(Anchor.Right, Theme.Space.Small + Theme.Sizes.IconButton / 2);
        return row.Node.Add(new InputTextUIHelper
        {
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
}
