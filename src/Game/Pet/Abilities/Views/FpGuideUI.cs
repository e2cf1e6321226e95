/*
 * Shows a popup with three pictures in a row, joined by arrows, and a text below. Register stores
 * a template for each of the two guides, and both are built by Add from a text key and picture
 * names. Open creates one by its template's name and shows it only if no other guide exists. The
 * backdrop, the close button and Back all end in HideAndDestroy.
 */
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>A guide in pictures: to the pet's abilities, or to the fashion power that opens them.</summary>
public sealed class FpGuideUI : AnimatedUI, IBackable
{
    public required Button _bgButton { get; init; }
    public Button? _closeButton { get; init; }

    public bool CanBack => true;
    public bool CanBackMore => false;

    /// <param name="template">One of the two guides.</param>
    public static async Task Open(string template)
    {
        // A template that yields no guide ends the call silently.
        if (await Helpers.CreateInstanceAsync<FpGuideUI>(template) is not { } guide) return;
        // A double click asks twice.
        if (Nodes.All<FpGuideUI>().Any(other => other != guide)) guide.Node.Destroy();
        else guide.Show();
    }

    public override void Show(Action? cb = null, params object?[] args)
    {
        // The buttons are connected only here, so a duplicate that Open discards never gets
        // handlers.
        _bgButton.Clicked += Back;
        _closeButton?.Clicked += Back;
        base.Show(cb, args);
    }

    public void Back() => HideAndDestroy();

    internal static void Register()
    {
        Add(Footprint.AbilitiesGuideUi, "guide", Picture(AbilityType.TailOnBowl), "board/chips/fish", "ui/icon_paw");
        Add(Footprint.FPGuideUi, "power_guide",
            "abilities/parts/jumper", "ui/icon_crown", Picture(AbilityType.FlowerOnBowl));

        static string Picture(AbilityType type) => $"abilities/{type.Word()}";
    }

    /// <param name="steps">Pictures that lead from one to the next.</param>
    static void Add(string path, string texts, params string[] steps) => Templates.Register(path, () =>
    {
        var window = new PopupWindow(path, $"ability/{texts}/title");
        window.AddPet(PetMood.Happy);
        const float distance = 380;
        var field = window.AddInset("Steps", new(0, 360)).FullWidth();
        for (int i = 0; i < steps.Length; i++)
        {
            // The second picture is the middle, so three steps stand at -380, 0 and 380, with the
            // arrows halfway between them at -190 and 190. Another number of steps would be off
            // centre.
            field.AddOrnament("Step", steps[i], new(250)).At((i - 1) * distance, 0);
            if (i == 0) continue;
            field.AddOrnament("Then", "abilities/parts/then", new(100)).At((i - 1.5f) * distance, 0).Turned();
        }
        // Comes after the loop, when all pictures and arrows are in the field.
        field.WithMirroredParts();
        window.AddPhrase("Text", $"ability/{texts}/text", Theme.Text);
        return window.For(new FpGuideUI { _bgButton = window.Backdrop, _closeButton = window.AddCloseButton() });
    });
}
