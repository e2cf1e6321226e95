namespace Purlpaws.Tools;

/// <summary>Looks at what is on the screen as a careful tester would.</summary>
public static class Inspection
{
    /// <summary>What may stick out unnoticed, in units of the screen.</summary>
    const float Slack = 2;

    static Area WholeScreen => Area.Between(Vector2.Zero, Screen.Size);

    public static void Look(Faults faults)
    {
        foreach (var root in Nodes.Roots) AskForContent(root);
        foreach (var label in Nodes.All<Label>())
        {
            if (label is not { IsActive: true, Text.Length: > 0, Alpha: > 0 } || !IsVisible(label.Node)) continue;
            if (IsCutOff(label)) faults.Add($"The text '{label.Text}' of '{PathOf(label.Node)}' is cut off");
            if (label.Text.Contains("{0") || label.Text.Contains("%CAT_NAME%"))
                faults.Add($"The text '{label.Text}' of '{PathOf(label.Node)}' has not been filled in");
        }
        foreach (var control in Nodes.All<Control>())
        {
            var node = control.Node;
            if (control.IsActive && IsVisible(node) && !Scrolls(node) && !Holds(WholeScreen, ScreenAreaOf(node)))
                faults.Add($"The button '{PathOf(node)}' lies outside the screen");
        }
    }

    /// <summary>
    /// Asks for what an object would only need later: the texts of its hidden parts, the sounds of its buttons. What
    /// isn't there is told by <see cref="MissingContent"/>.
    /// </summary>
    public static void AskForContent(Node root)
    {
        var (texts, audio) = (Core.Get<LocalizationAssistant>()!, Core.Get<AudioAssistant>()!);
        foreach (var text in root.GetAllBelow<LocalizedText>(inactive: true)) _ = texts[text.localizationKey];
        foreach (var click in root.GetAllBelow<ButtonClickSound>(inactive: true))
        {
            if (click.sfx is { Length: > 0 } name && !audio.sounds.Any(sound => sound.name == name))
                MissingContent.Tell("sound", name);
        }
    }

    /// <summary>The text doesn't fit its own rectangle, or reaches beyond the screen or a mask.</summary>
    static bool IsCutOff(Label label)
    {
        var node = label.Node;
        if (!label.Fits) return true;
        if (node.Rect == null || Scrolls(node)) return false;
        var lines = ToScreen(node, label.LinesArea);
        return !Holds(WholeScreen, lines) || UpFrom(node).Any(above =>
            above.Get<RectMask>() is { Enabled: true } mask && !Holds(ToScreen(above, mask.Opening), lines));
    }

    static bool IsVisible(Node node) => Camera.Showing(node) != null && UpFrom(node).All(static above =>
        above.LocalScale is { X: not 0, Y: not 0 } && above.Get<CanvasGroup>() is not { Alpha: <= 0 }
        && above.Get<Canvas>() is not { Enabled: false });

    /// <summary>The player can drag the object into sight.</summary>
    static bool Scrolls(Node node) => node.Parent?.GetAbove<IDrag>() != null || node.GetAbove<MapView>() != null;

    static bool Holds(Area outer, Area inner) =>
        outer.Grown(Slack).Contains(inner.Min) && outer.Grown(Slack).Contains(inner.Max);

    static IEnumerable<Node> UpFrom(Node start)
    {
        for (var node = start; node != null; node = node.Parent) yield return node;
    }
}
