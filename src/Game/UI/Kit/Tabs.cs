namespace Purlpaws;

/// <summary>A strip of choices of which one is taken; a patch of felt slides to it.</summary>
public sealed class Tabs : Component
{
    float patchAt;

    /// <summary>
    /// The buttons of the choices, each named by its key and with the part "Text". Badges can be added to them.
    /// </summary>
    public required IReadOnlyList<Button> Buttons { get; init; }

    public required UIRect Patch { get; init; }

    public int Selected { get; private set; }

    public event Action<int>? Changed;

    /// <summary>Chooses a tab as if the player had tapped it.</summary>
    public void Select(int index)
    {
        if (index == Selected) return;
        float from = patchAt;
        SetSilently(index);
        PlacePatch(from);
        Tweens.Value(from, Selected, Theme.Motion.Normal, PlacePatch).On(Clock.Unscaled).LivingWith(this);
        Changed?.Invoke(Selected);
    }

    /// <summary>Chooses a tab at once, without raising events.</summary>
    public void SetSilently(int index)
    {
        Selected = Math.Clamp(index, 0, Buttons.Count - 1);
        Tweens.Kill(this);
        PlacePatch(Selected);
        for (int i = 0; i < Buttons.Count; i++)
        {
            Buttons[i].Part<Label>("Text").Style = i == Selected ? Theme.SelectedTab : Theme.Tab;
            Buttons[i].ShowTaken(i == Selected);
        }
    }

    void PlacePatch(float index)
    {
        patchAt = index;
        if (LocalizationAssistant.IsArabic) index = Buttons.Count - 1 - index; // as the row runs
        Patch.AnchorMin = new Vector2(index / Buttons.Count, 0);
        Patch.AnchorMax = new Vector2((index + 1) / Buttons.Count, 1);
    }
}

public static partial class Kit
{
    /// <summary>
    /// Under the pointer a choice that is taken already looks like no button: another click would change nothing.
    /// </summary>
    public static void ShowTaken(this Button choice, bool isTaken) =>
        choice.Look = isTaken ? ControlLook.None : choice is KitButton ? FeltLook : null;

    /// <summary>Adds tabs as wide as their column; the first choice is taken.</summary>
    public static Tabs AddTabs(this IHasNode parent, string name, params string[] keys)
    {
        const float rim = 8, height = Theme.Sizes.Touch + 2 * rim;
        var strip = parent.AddImage(name, Art.Get("ui/tab_strip"), new(Theme.Sizes.BodyWidth, height)).FullWidth();
        var groove = strip.AddRect("Groove").Fill(rim);
        var patch = groove.AddOrnament("Patch", "ui/button_second").Fill().Node.Rect!;
        var row = groove.AddCenteredRow(Edges.None, spacing: 0);
        var buttons = new Button[keys.Length];
        var tabs = strip.Node.Add(new Tabs { Buttons = buttons, Patch = patch });
        foreach (var (index, key) in keys.Index())
        {
            var area = row.AddElement(key, new(0, Theme.Sizes.Touch), new TouchArea()).FullWidth();
            area.AddCenteredRow(Edges.Of(Theme.Space.Normal, 0) with { Bottom = KitButton.Thickness })
                .AddPhrase("Text", key, Theme.Tab);
            buttons[index] = area.Node.Add(new Button { Wired = () => tabs.Select(index) });
            area.Node.Add(new ButtonClickSound());
        }
        tabs.SetSilently(0);
        return tabs;
    }
}
