using Purlpaws.Quests;

namespace Purlpaws.Tools;

/// <summary>Looks at what is on the screen as a careful tester would.</summary>
public static class Inspection
{
    /// <summary>What may stick out unnoticed, in units of the screen.</summary>
    const float Slack = 2;

    /// <summary>Round buttons may share so much of their corners.</summary>
    const float Overlap = 8;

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

    /// <summary>Nothing that can be pressed may lie on another button or on a counter.</summary>
    public static void LookForOverlaps(Faults faults)
    {
        Node[] buttons = [.. ButtonsWithinReach()];
        Node[] counters = [.. Nodes.All<ItemCounter>().Where(static it => it.IsActive && IsVisible(it.Node))
            .Select(static it => it.Node)];
        for (int i = 0; i < buttons.Length; i++)
            foreach (var other in buttons.Skip(i + 1).Concat(counters))
                if (LieOnEachOther(buttons[i], other))
                    faults.Add($"'{PathOf(buttons[i])}' and '{PathOf(other)}' lie on each other");
    }

    /// <summary>A view that a click anywhere closes has no button beside that.</summary>
    public static void LookForSecondWayOut(Faults faults)
    {
        string anywhere = Core.Get<LocalizationAssistant>()!["hud/tap"];
        foreach (var label in Nodes.All<Label>())
        {
            if (!label.IsActive || label.Text != anywhere || !IsVisible(label.Node)) continue;
            if (Front.ViewOf(label.Node) is not { } view) continue;
            foreach (var button in ButtonsWithinReach())
                if (button.Get<KitButton>() != null && Front.ViewOf(button) == view)
                    faults.Add($"'{PathOf(view)}' can be left by a click anywhere and by '{PathOf(button)}'");
        }
    }

    /// <summary>
    /// The art, texts and sounds that templates ask for and that aren't there, and what a quest's goal lacks.
    /// </summary>
    public static IReadOnlyList<string> LookAtTemplates()
    {
        using var faults = new Faults();
        foreach (string path in Templates.Paths) AskForContent(Templates.CreateInert(path)!);
        foreach (var goal in QuestTargets.ViewData())
        {
            _ = goal.questTargetTitleFormat.value;
            if (!Templates.Exists(goal.questViewTemplateName))
                faults.Add($"The quest goal '{goal.questTargetType}' has no picture");
        }
        return faults.All;
    }

    /// <summary>
    /// Asks for what an object would only need later: the texts of its hidden parts, the sounds of its buttons. What
    /// isn't there is told by <see cref="MissingContent"/>.
    /// </summary>
    static void AskForContent(Node root)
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

    static IEnumerable<Node> ButtonsWithinReach() => Nodes.All<Control>()
        .Where(static it => it.IsActive && IsVisible(it.Node) && !Scrolls(it.Node) && IsWithinReach(it.Node))
        .Select(static it => it.Node);

    /// <summary>A finger meets it somewhere.</summary>
    static bool IsWithinReach(Node node)
    {
        const int points = 5;
        var area = ScreenAreaOf(node);
        for (int i = 0; i < points * points; i++)
        {
            var share = new Vector2(i % points + 0.5f, i / points + 0.5f) / points;
            if (UIEvents.ElementAt(area.Min + share * area.Size)?.IsWithin(node) == true) return true;
        }
        return false;
    }

    /// <summary>A backdrop that takes every click doesn't count.</summary>
    static bool LieOnEachOther(Node a, Node b)
    {
        if (a.IsWithin(b) || b.IsWithin(a)) return false;
        var (one, other) = (ScreenAreaOf(a), ScreenAreaOf(b));
        if (Holds(one, WholeScreen) || Holds(other, WholeScreen)) return false;
        var shared = Vector2.Min(one.Max, other.Max) - Vector2.Max(one.Min, other.Min);
        return shared.X > Overlap && shared.Y > Overlap;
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
