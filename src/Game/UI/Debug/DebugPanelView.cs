/*
 * Draws the debug panel's categories as toggles and its entries as rows. OnFrame follows the open
 * state each frame but redraws only when the panel's version has changed. Two dictionaries
 * remember the widget made for each category and entry, so a redraw updates these and creates only
 * what is new. Rows of entries that are no longer shown are destroyed.
 */
using static Purlpaws.DebugPanel;

namespace Purlpaws;

/// <summary>Shows the <see cref="DebugPanel"/> over everything. An entry gets its row when it is first seen.</summary>
public sealed class DebugPanelView : Component
{
    static readonly Color DefaultColor = new(0.83f, 1, 0.85f), SystemColor = new(0, 1, 0.25f),
        WarningColor = new(0.9f, 0.9f, 0.4f), ErrorColor = new(1, 0.4f, 0.4f), buttonsColor = new(1, 1, 0.4f);

    readonly Dictionary<Entry, Label> rows = new();
    readonly Dictionary<Category, Image> toggles = new();
    int shownVersion = -1;

    public required DebugPanel Panel { get; init; }

    /// <summary>All that is seen while the panel is open.</summary>
    public required Node Window { get; init; }

    public required CanvasGroup group { get; init; }
    public required Node controlPanel { get; init; }
    public required Node unlockPanel { get; init; }
    public required UIRect categoryContent { get; init; }
    public required UIRect logContent { get; init; }

    protected override void OnFrame()
    {
        Window.Active = Panel.IsOpen;
        // The version isn't noted while the panel is closed, so all changes made meanwhile are
        // drawn in one go on opening.
        if (!Panel.IsOpen || shownVersion == Panel.Version) return;
        shownVersion = Panel.Version;
        // When locked, the panel stays visible but catches no touches through its group, and the
        // unlock panel takes the place of the controls.
        controlPanel.Active = group.CatchesTouches = !Panel.IsLocked;
        unlockPanel.Active = Panel.IsLocked;
        foreach (var category in Panel.Categories) Show(category);
        ShowEntries();
    }

    void Show(Category category)
    {
        if (!toggles.TryGetValue(category, out var toggle))
        {
            // The state is read at the click, so each click flips whatever holds then.
            toggles[category] = toggle = categoryContent
                .AddDebugButton(category.name, () => Panel.SetCategoryStatus(category.name, !category.state));
        }
        // A colour tied to the name wins over the one for the category's type.
        var color = ColorOf(category.name) ?? (category.type == CategoryType.Delegates ? buttonsColor : Color.White);
        toggle.Color = color.WithAlpha(category.state ? 1 : 0.5f);
    }

    void ShowEntries()
    {
        // A button decides by its own visibility, any other entry by the status of its category.
        Entry[] seen = [.. Panel.Entries.Where(static entry =>
            entry is ButtonInfo button ? button.IsVisible : GetCategoryStatus(entry.category))];
        // Copied to a list first, because the loop removes from the dictionary that the query
        // reads.
        foreach (var gone in rows.Keys.Except(seen).ToList())
        {
            RowOf(rows[gone]).Destroy();
            rows.Remove(gone);
        }
        foreach (var entry in seen)
        {
            if (!rows.TryGetValue(entry, out var label)) rows[entry] = label = AddRow(entry);
            // Trimming avoids a double colon: the name "Speed: " with the text "5" gives "Speed:
            // 5". An entry that is neither a Message nor a ButtonInfo would fail at the cast.
            label.Text = entry is Message line ? $"{line.name.TrimEnd(':', ' ')}: {line.text}"
                : ((ButtonInfo)entry).Title;
            if (entry is ButtonInfo { Interactable: var isReady })
            {
                RowOf(label).Get<Button>()!.Interactable = isReady;
                RowOf(label).Get<Image>()!.Alpha = isReady ? 1 : 0.5f;
            }
            // Moving each row to the end in turn leaves them in the order of the entries: with A
            // and C present and B new, the result is A, B, C.
            RowOf(label).MoveLast();
        }
    }

    Label AddRow(Entry entry)
    {
        if (entry is ButtonInfo button)
            return logContent.AddDebugButton(button.name, button.Click).FullWidth().Part<Label>("Caption");
        var style = DebugKit.Text with { Color = ColorOf(entry.category) ?? DefaultColor };
        var line = logContent.AddText(entry.name, "", style).FullWidth().Node.Get<Label>()!;
        (line.ReadsTags, line.AutoSize, line.Alignment) = (false, false, Anchor.TopLeft);
        return line;
    }

    /// <summary>
    /// A message's label is its own row, while a button's caption lies one level deeper. Either way
    /// this gives the node directly below the log, the one to move or destroy.
    /// </summary>
    Node RowOf(Label label) => label.Node.Parent == logContent.Node ? label.Node : label.Node.Parent!;

    /// <summary>
    /// Null leaves the choice to the caller: yellow or white for toggles, DefaultColor for
    /// messages.
    /// </summary>
    static Color? ColorOf(string category) =>
        category switch { "System" => SystemColor, Warnings => WarningColor, Errors => ErrorColor, _ => null };
}
