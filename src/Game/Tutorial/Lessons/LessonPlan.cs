namespace Purlpaws;

/// <summary>A lesson as it is authored.</summary>
/// <param name="Name">Its quest is "quest/NAME" in the quest tables; analytics know it by this name too.</param>
/// <param name="Build">Makes the component, with its cells, placements and texts.</param>
/// <param name="Scenes">The screens on which it is given.</param>
public sealed record PlannedLesson(string Name, Func<BaseTutorialEntry> Build, params string[] Scenes)
{
    public string Template => $"Tutorial/{Name}";
}

/// <summary>All lessons of the game; when each comes is up to its quest.</summary>
public static partial class LessonPlan
{
    public static IEnumerable<PlannedLesson> All => [.. OnScreens, .. OnBoard];

    static PlannedLesson[] OnScreens =>
    [
    ];
}
