namespace Purlpaws.Engine;

/// <summary>One line of text that the player types.</summary>
public partial class TextInput : Control, IPointerClick, ISelectable
{
    /// <summary>A validator's answer for a character that is not to be inserted.</summary>
    public const char Nothing = '\0';

    string text = "", textBefore = "";
    int caret;
    bool isMarked;

    /// <summary>The field that has the keyboard; null for none.</summary>
    public static TextInput? Focused => UIEvents.Selected?.Get<TextInput>() is { IsFocused: true } input ? input : null;

    /// <summary>The text. Setting it raises <see cref="Changed"/>.</summary>
    public string Text
    {
        get => text;
        set
        {
            if (text == value) return;
            SetSilently(value);
            Changed?.Invoke(text);
        }
    }

    /// <summary>An edit begins with the whole text marked: what is typed first replaces it.</summary>
    public bool StartsMarked { get; set; }

    /// <summary>How many characters fit; 0 for any number.</summary>
    public int Limit { get; set; }

    /// <summary>Sees each typed character with the text and the place it is meant
    /// for, and answers what to insert.</summary>
    public Func<string, int, char, char>? Validate { get; set; }

    /// <summary>The field gets what is typed.</summary>
    public bool IsFocused { get; private set; }

    /// <summary>The place of the caret, as the number of characters before it.</summary>
    public int Caret
    {
        get => caret;
        set
        {
            caret = Math.Clamp(value, 0, text.Length);
            isMarked = false;
            blinkStart = Time.Unscaled;
        }
    }

    public event Action<string>? Changed;

    /// <summary>Enter was pressed; the end of the edit follows.</summary>
    public event Action<string>? Submitted;

    /// <summary>The edit is over, whether it was submitted or the focus went elsewhere.</summary>
    public event Action<string>? Ended;

    /// <summary>Sets the text without raising events.</summary>
    public void SetSilently(string value)
    {
        text = value;
        Caret = text.Length;
        Show();
    }

    public void Focus()
    {
        if (IsActive && IsUsable) UIEvents.Select(Node);
    }

    public void Release()
    {
        if (IsFocused) UIEvents.Select(null);
    }

    /// <summary>Ends the edit as if nothing had been typed.</summary>
    public void GiveUp()
    {
        Text = textBefore;
        Release();
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (IsFocused) isMarked = false;
        else Focus();
    }

    public virtual void OnSelect()
    {
        if (!IsUsable) return;
        IsFocused = true;
        textBefore = text;
        Caret = text.Length;
        isMarked = StartsMarked && text != "";
    }

    public virtual void OnDeselect() => EndEdit();

    protected override void OnDisable()
    {
        base.OnDisable();
        Release();
        EndEdit();
    }

    protected override void OnFrame()
    {
        if (!IsFocused) return;
        for (int i = 0; i < Input.Typed.Count && IsFocused; i++)
        {
            if (Input.Typed[i] is (_, { } key)) Edit(key);
            else Type(Input.Typed[i].Letter);
        }
        PlaceCaret();
    }

    void EndEdit()
    {
        if (!IsFocused) return;
        IsFocused = false;
        PlaceCaret();
        Ended?.Invoke(text);
    }

    void Type(char typed)
    {
        int kept = isMarked ? 0 : text.Length;
        if (char.IsControl(typed) || (Limit > 0 && kept + (char.IsHighSurrogate(typed) ? 2 : 1) > Limit)) return;
        if (char.IsLowSurrogate(typed) && (caret == 0 || !char.IsHighSurrogate(text[caret - 1]))) return;
        if (Validate != null) typed = Validate(text, caret, typed);
        if (typed == Nothing) return;
        if (isMarked) Replace(0, text.Length, typed.ToString());
        else Replace(caret, 0, typed.ToString());
    }

    void Edit(EditKey key)
    {
        switch (key)
        {
            case EditKey.Backspace or EditKey.Delete when isMarked:
                Replace(0, text.Length, "");
                break;
            case EditKey.Backspace:
                int before = Before(caret);
                Replace(before, caret - before, "");
                break;
            case EditKey.Delete:
                Replace(caret, After(caret) - caret, "");
                break;
            case EditKey.Left:
                Caret = Before(caret);
                break;
            case EditKey.Right:
                Caret = After(caret);
                break;
            case EditKey.Home:
                Caret = 0;
                break;
            case EditKey.End:
                Caret = text.Length;
                break;
            case EditKey.MarkAll:
                isMarked = text != "";
                break;
            case EditKey.Enter:
                Submitted?.Invoke(text);
                Release();
                break;
        }
    }

    void Replace(int start, int count, string with)
    {
        string changed = text.Remove(start, count).Insert(start, with);
        if (changed == text) return;
        text = changed;
        Caret = start + with.Length;
        Show();
        Changed?.Invoke(text);
    }

    // A pair of surrogates is one sign: it is passed and deleted as a whole.
    int Before(int place) => Math.Max(0, place - (place > 1 && char.IsSurrogatePair(text, place - 2) ? 2 : 1));
    int After(int place) =>
        Math.Min(text.Length, place + (place < text.Length - 1 && char.IsSurrogatePair(text, place) ? 2 : 1));
}
