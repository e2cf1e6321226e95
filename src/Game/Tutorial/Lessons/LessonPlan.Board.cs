namespace Purlpaws;

// The lessons on the board.
public static partial class LessonPlan
{
    static PlannedLesson[] OnBoard =>
    [
    ];
}
