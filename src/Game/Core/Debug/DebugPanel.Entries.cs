namespace Purlpaws;

// What the panel holds.
public sealed partial class DebugPanel
{
    /// <summary>What a category was first used for; it gives the category its colour.</summary>
    public enum CategoryType { Messages = 0, Delegates = 1 }

    public sealed class Category(string name, CategoryType type)
    {
        public string name { get; } = name;
        public CategoryType type { get; } = type;
        public bool state { get; internal set; }
    }

    public abstract class Entry(string name, string category)
    {
        public string name { get; } = name;
        public string category { get; } = category;
    }

    public sealed class Message(string name, string category) : Entry(name, category)
    {
        public string text { get; internal set; } = "";
    }

    public sealed class ButtonInfo(string name, string category) : Entry(name, category)
    {
        /// <summary>Free for the button's owner.</summary>
        public object? customData { get; set; }

        public Action<ButtonInfo>? onClick { get; set; }

        /// <summary>Told whether it is visible now: the moment to bring its title up to date.</summary>
        public Action<ButtonInfo, bool>? onStateChange { get; set; }

        public string Title { get; private set; } = name;
        public bool IsVisible { get; private set; }

        public bool Interactable
        {
            get;
            set
            {
                field = value;
                Current?.Changed();
            }
        } = true;

        public void SetTitle(string title)
        {
            Title = title;
            Current?.Changed();
        }

        public void SetActive(bool state)
        {
            IsVisible = state;
            Current?.Changed();
            onStateChange.SafeInvoke(this, state);
        }

        public void Click()
        {
            if (Interactable) onClick.SafeInvoke(this);
        }
    }
}
