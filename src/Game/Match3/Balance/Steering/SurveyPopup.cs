/*
 * Builds two windows that share one popup class, the survey's question and its thanks. Register
 * ties each builder to a template name and has to run before a popup is made under that name. In
 * the question, every button passes its own answer to Answer, which closes the window and tells
 * the listeners. The answer also names the button and, through Key, its text.
 */
namespace Sorrel;

/// <summary>The question of the <see cref="DDRandomizer"/> survey, and its thanks.</summary>
public sealed class SurveyPopup : AnimatedUI
{
    public const string Question = "DifficultySurvey", Thanks = "DifficultySurveyThanks";

    /// <summary>"None", "Easy" or "Hard"; raised once.</summary>
    public event Action<string>? Answered;

    public static void Register()
    {
        Templates.Register(Question, BuildQuestion);
        Templates.Register(Thanks, BuildThanks);
    }

    /// <param name="actual">See <see cref="DDRandomizer.GetResult"/>.</param>
    public static void Thank(string answer, string actual)
    {
        // If the template yields no such popup, the thanks are silently left out.
        if (Helpers.CreateInstance<SurveyPopup>(Thanks) is not { } popup) return;
        popup.Part<TextProxy>("Text").Say("survey/thanks", Word(answer), Word(actual));
        popup.canvas?.SortingLayer = DrawLayers.Loading;
        popup.Show();
    }

    static Node BuildQuestion()
    {
        var popup = new SurveyPopup();
        var window = new PopupWindow(Question, "survey/level_title");
        window.AddPet(PetMood.Surprised);
        window.AddPhrase("Text", "survey/question", Theme.Text);
        foreach (var (answer, face) in ((string, string)[])
            [("None", "neutral"), ("Easy", "very_happy"), ("Hard", "very_sad")])
        {
            var button = window.AddPlainButton(answer, Key(answer), () => popup.Answer(answer));
            button.Content.AddOrnament("Face", $"surveys/face_{face}", new(120)).Node.MoveFirst();
        }
        return window.For(popup);
    }

    /// <summary>
    /// "Easy" gives "survey/easy", in the same way under every system culture.
    /// </summary>
    static string Key(string answer) => $"survey/{answer.ToLowerInvariant()}";

    static string Word(string answer) => LocalizedString.Of(Key(answer));

    static Node BuildThanks()
    {
        var window = new PopupWindow(Thanks, "survey/thanks_title") { Closable = true };
        window.AddPet(PetMood.Happy);
        window.AddPhrase("Text", "survey/thanks", Theme.Text);
        return window.For(new SurveyPopup());
    }

    void Answer(string answer)
    {
        // The event is emptied before the window hides, so a second press finds no listeners and
        // is dropped. Without a listener, a press doesn't even close the window.
        if (Answered is not { } listeners) return;
        Answered = null;
        HideAndDestroy();
        listeners(answer);
    }
}
