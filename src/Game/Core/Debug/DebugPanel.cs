/*
 * Keeps named lines and buttons in categories for a view to draw. The static calls look up the
 * registered panel each time and change its state; the first use of a name creates the entry and,
 * if needed, its category. Entries holds the order of lines and buttons, while two dictionaries
 * find them by name and category, so both have to change together. Version tells the view when to
 * draw again. A button is visible only while the panel is unlocked and its category open.
 */
using System.Globalization;

namespace Purlpaws;

/// <summary>
/// Buttons and values for those who make the game, by category; <see cref="DebugPanelView"/> shows them. Only
/// development builds have one: without it all calls do nothing.
/// </summary>
public sealed partial class DebugPanel : SingleCoreController
{
    const string DefaultCategory = "Delegates", VersionCategory = "Version Info", NoCategory = "N/A";

    readonly OrderedDictionary<string, Category> categories = new();
    readonly Dictionary<(string Name, string Category), Message> messages = new();
    readonly Dictionary<(string Name, string Category), ButtonInfo> buttons = new();
    readonly List<Entry> entries = new();
    readonly List<(string Category, Action<bool> Changed)> categoryListeners = new();

    /// <summary>
    /// When true, a category starts closed, and its buttons stay hidden until SetCategoryStatus
    /// opens it.
    /// </summary>
    public bool hideNewCategories { get; init; } = true;

    /// <summary>Lines stay in sight, buttons are gone, and touches reach the game.</summary>
    public bool IsLocked
    {
        get;
        set
        {
            field = value;
            // Each button's onStateChange runs here, even if its visibility stays the same.
            // Buttons is a fresh list, so such a callback may add or remove buttons.
            foreach (var button in Buttons) Refresh(button);
            Version++;
        }
    } = true;

    /// <summary>Lines and buttons, oldest first.</summary>
    public IReadOnlyList<Entry> Entries => entries;

    public IEnumerable<Category> Categories => categories.Values;
    public IReadOnlyList<ButtonInfo> Buttons => [.. entries.OfType<ButtonInfo>()];

    public IReadOnlyDictionary<(string Name, string Category), string> Values =>
        messages.ToDictionary(static line => line.Key, static line => line.Value.text);

    /// <summary>Grows with every change that the view has to show.</summary>
    internal int Version { get; private set; }

    static DebugPanel? Current => Core.GetOrDefault<DebugPanel>();

    /// <summary>Sets the line of that name. It is cheap when the text stays the same.</summary>
    public static void Log(string name, string category, object? value)
    {
        if (Current is not { } panel) return;
        if (!panel.messages.TryGetValue((name, category), out var line))
            panel.messages[(name, category)] = line = panel.Enter(new Message(name, category), CategoryType.Messages);

        string text = Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
        // A new line starts with an empty text, so logging null first creates the line and then
        // stops here.
        if (text == line.text) return;
        line.text = text;
        // In a closed category the text is stored without a redraw; opening the category raises
        // Version and so brings it into view.
        if (GetCategoryStatus(category)) panel.Version++;
    }

    public static void Log(string name, object? value) => Log(name, NoCategory, value);

    /// <summary>
    /// The value comes first and the stack trace below it, in one text.
    /// </summary>
    public static void Log(string name, string category, string stacktrace, object? value) =>
        Log(name, category, $"{value}\n{stacktrace}");

    public static void LogVersion(string label, object? value) => Log(label, VersionCategory, value);

    public static void RemoveLog(string name, string category) =>
        Current?.RemoveLines(line => (line.name, line.category) == (name, category));

    public static void ClearCategoryMessages(string category) =>
        Current?.RemoveLines(line => line.category == category);

    public static void Clear() => Current?.RemoveLines(static _ => true);

    /// <summary>The button of that name, which does this as well from now on.</summary>
    public static ButtonInfo? AddDelegate(string name, string category, Action<ButtonInfo> action)
    {
        if (Current is not { } panel) return null;
        if (!panel.buttons.TryGetValue((name, category), out var button))
        {
            button = panel.Enter(new ButtonInfo(name, category), CategoryType.Delegates);
            // The caller doesn't have the button yet, so no onStateChange hears of this first
            // refresh; it only sets IsVisible.
            panel.Refresh(panel.buttons[(name, category)] = button);
        }
        // Actions add up: calling this twice with the same action makes one click run it twice.
        button.onClick += action;
        return button;
    }

    public static ButtonInfo? AddDelegate(string name, string category, Action action) =>
        AddDelegate(name, category, _ => action());

    public static ButtonInfo? AddDelegate(string name, Action<ButtonInfo> action) =>
        AddDelegate(name, DefaultCategory, action);

    public static ButtonInfo? AddDelegate(string name, Action action) => AddDelegate(name, DefaultCategory, action);

    public static ButtonInfo? GetDelegate(string name, string category) =>
        Current?.buttons.GetValueOrDefault((name, category));

    public static void RemoveDelegate(string name, string category = DefaultCategory)
    {
        // Clearing the callbacks matters to whoever still holds the button: a later Click does
        // nothing.
        if (Current is not { } panel || !panel.buttons.Remove((name, category), out var button)) return;
        (button.onClick, button.onStateChange) = (null, null);
        panel.entries.Remove(button);
        panel.Version++;
    }

    /// <summary>The category is open, so somebody looks at it.</summary>
    public static bool GetCategoryStatus(string category) =>
        Current?.categories.GetValueOrDefault(category) is { state: true };

    public void SetCategoryStatus(string name, bool isOpen)
    {
        // An unknown name creates the category, so it can be opened before anything is logged to
        // it.
        var category = CategoryOf(name, CategoryType.Messages);
        if (category.state == isOpen) return;
        // Set before any callback runs, so that Refresh and listeners asking GetCategoryStatus see
        // the new state.
        category.state = isOpen;
        Version++;
        foreach (var button in Buttons.Where(button => button.category == name)) Refresh(button);
        // FindAll makes a copy, so a listener may unsubscribe while being called.
        foreach (var (_, changed) in categoryListeners.FindAll(it => it.Category == name)) changed.SafeInvoke(isOpen);
    }

    /// <summary>Calls back whenever that category is opened or closed.</summary>
    public static void CategoryStateChangeSubscribe(string category, Action<bool> changed) =>
        Current?.categoryListeners.Add((category, changed));

    /// <summary>
    /// Removes one matching subscription per call; it needs the same category and an equal
    /// delegate, so a newly written lambda won't match.
    /// </summary>
    public static void CategoryStateChangeUnSubscribe(string category, Action<bool> changed) =>
        Current?.categoryListeners.Remove((category, changed));

    T Enter<T>(T entry, CategoryType type) where T : Entry
    {
        // The category must exist before a button is refreshed, because Refresh looks it up by
        // index and would throw.
        CategoryOf(entry.category, type);
        entries.Add(entry);
        Version++;
        return entry;
    }

    /// <summary>
    /// The type counts only on creation: a category first used for a line stays Messages when a
    /// button joins it.
    /// </summary>
    Category CategoryOf(string name, CategoryType typeIfNew) => categories.GetValueOrDefault(name)
        ?? (categories[name] = new Category(name, typeIfNew) { state = !hideNewCategories });

    void Changed() => Version++;

    void Refresh(ButtonInfo button) => button.SetActive(!IsLocked && categories[button.category].state);

    void RemoveLines(Func<Message, bool> which)
    {
        // The order of the tests matters: only a line that matches reaches Remove, which takes it
        // out of the dictionary as RemoveAll takes it out of the list. Buttons fail the first test
        // and stay.
        entries.RemoveAll(entry => entry is Message line && which(line) && messages.Remove((line.name, line.category)));
        // Raised even when nothing matched, which costs the view no more than a needless redraw.
        Version++;
    }
}
