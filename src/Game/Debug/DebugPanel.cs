/*
 * Holds the debug panel's buttons, logged values and open categories. Game code reaches it through
 * static methods, which look the panel up in Core on each call, so nothing registered before the
 * panel exists is kept. Opening or closing a category goes through SetCategoryStatus, which tells
 * that category's listeners; costly values can thus be logged only while somebody looks.
 */
using System.Globalization;

namespace Purlpaws;

/// <summary>
/// Buttons and values for those who make the game, by category. Only development builds have one: without it all calls
/// do nothing.
/// </summary>
public sealed partial class DebugPanel : SingleCoreController
{
    readonly Dictionary<string, ButtonInfo> buttons = new();
    readonly Dictionary<(string Name, string Category), string> values = new();
    readonly HashSet<string> openCategories = new();
    readonly List<(string Category, Action<bool> Changed)> categoryListeners = new();

    public IReadOnlyCollection<ButtonInfo> Buttons => buttons.Values;
    public IReadOnlyDictionary<(string Name, string Category), string> Values => values;

    /// <summary>The button of that name, which does this as well from now on.</summary>
    public static ButtonInfo? AddDelegate(string name, string category, Action action)
    {
        if (Core.GetOrDefault<DebugPanel>() is not { } panel) return null;
        // A known name and category reuse their button, so the action joins those already there.
        // Adding the same action twice makes it run twice for each click.
        if (!panel.buttons.TryGetValue($"{name}_{category}", out var button))
            panel.buttons[$"{name}_{category}"] = button = new ButtonInfo(name, category);
        button.Clicked += action;
        return button;
    }

    public static ButtonInfo? GetDelegate(string name, string category) =>
        Core.GetOrDefault<DebugPanel>()?.buttons.GetValueOrDefault($"{name}_{category}");

    /// <summary>
    /// The value is turned into text at once, so later changes to the object don't show. A second
    /// call with the same name and category replaces the first, and null becomes empty text.
    /// </summary>
    public static void Log(string name, string category, object? value) => Core.Map<DebugPanel>(panel =>
        panel.values[(name, category)] = Convert.ToString(value, CultureInfo.InvariantCulture) ?? "");

    /// <summary>A line of the panel's "Version Info".</summary>
    public static void LogVersion(string label, object? value) => Log(label, "Version Info", value);

    /// <summary>Somebody looks at that category.</summary>
    public static bool GetCategoryStatus(string category) =>
        Core.GetOrDefault<DebugPanel>()?.openCategories.Contains(category) == true;

    public void SetCategoryStatus(string category, bool isOpen)
    {
        // Add and Remove return false when nothing changes, so opening an open category again
        // doesn't notify anybody.
        if (!(isOpen ? openCategories.Add(category) : openCategories.Remove(category))) return;
        // FindAll makes a copy, so a listener may subscribe or unsubscribe while it is called. One
        // that is removed during the round is still called in it.
        foreach (var (_, changed) in categoryListeners.FindAll(it => it.Category == category))
            changed.SafeInvoke(isOpen);
    }

    /// <summary>Tells whenever that category is opened or closed.</summary>
    public static void CategoryStateChangeSubscribe(string category, Action<bool> changed) =>
        Core.GetOrDefault<DebugPanel>()?.categoryListeners.Add((category, changed));

    /// <summary>
    /// The pair is found by equality, so pass the same delegate as when subscribing. One call
    /// removes one subscription.
    /// </summary>
    public static void CategoryStateChangeUnSubscribe(string category, Action<bool> changed) =>
        Core.GetOrDefault<DebugPanel>()?.categoryListeners.Remove((category, changed));

    public sealed class ButtonInfo(string name, string category)
    {
        /// <summary>
        /// Only the shown text changes with SetTitle. The panel still finds the button under the
        /// name it was first added with.
        /// </summary>
        public string Title { get; private set; } = name;
        public string Category => category;
        public bool Interactable { get; set; } = true;
        public bool IsVisible { get; set; } = true;

        public event Action? Clicked;

        public void SetTitle(string title) => Title = title;

        public void Click()
        {
            // Only Interactable is asked here; IsVisible has no effect on a click made from code.
            if (Interactable) Clicked.SafeInvoke();
        }
    }
}
