/*
 * Registers templates for the pet choice and the lessons, and adds the lesson controller at the
 * profile stage. LessonPlan feeds both steps: every lesson gets a template, but only those with
 * scenes become entries bound to a quest.
 */
namespace Purlpaws;

/// <summary>Sets up the first-time flow and the lessons.</summary>
sealed class TutorialSetup : Subsystem
{
    /// <summary>
    /// A reset of the statics turns lessons on again, so switching them off has to come after it
    /// and before the profile stage.
    /// </summary>
    static TutorialSetup() => Statics.OnReset(static () => GivesLessons = true);

    /// <summary>See <see cref="GameOptions.Lessons"/>.</summary>
    public static bool GivesLessons { get; set; } = true;

    public override void RegisterTemplates()
    {
        Templates.Register(Footprint.TutorialChooseCatUI, TutorialChooseCatUI.Build);
        Templates.Register(TutorialChoosePetFullUI.Template, TutorialChoosePetFullUI.Build);
        TutorialChooseCatUIQuad.Register();
        foreach (var lesson in LessonPlan.All)
            Templates.Register(lesson.Template, () => new Node(lesson.Template).Add(lesson.Build()).Node);
    }

    public override void AddServices(StartStage stage, Node services)
    {
        // With lessons off the controller still exists, but its empty list makes HasLesson answer
        // false.
        if (stage == StartStage.Profile)
            services.Add(new TutorialController { entries = GivesLessons ? Entries() : [] });
    }

    static List<TutorialControllerEntry> Entries()
    {
        var tables = new Tables();
        // The controller could never find an open screen for a lesson without scenes, so it would
        // wait for ever.
        var bound = LessonPlan.All.Where(static lesson => lesson.Scenes.Length > 0);
        List<TutorialControllerEntry> entries =
        [
            .. bound.Select(lesson => new TutorialControllerEntry
            {
                tutorialQuestName = lesson.Name,
                guid = tables.GuidOf($"quest/{lesson.Name}"),
                tutorialEntryURI = lesson.Template,
                Scenes = lesson.Scenes,
            }),
        ];
        // Whoever asks for a level wants to play it at once.
        if (Splash.ChosenLevel != null)
            entries.RemoveAll(static entry => entry.guid == TutorialController.TUTORIAL_SELECT_CAT_GUID);
        return entries;
    }
}
