using Purlpaws.Survey.Models;

namespace Purlpaws.Survey;

using Survey = Models.Survey;

/// <summary>Writes the surveys from the designers' rounds, and lists their pictures. Their times are UTC.</summary>
static class SurveyRounds
{
    const string Pictures = "events/survey_pictures.csv";

    enum Kind { Scale, Choice, Open }

    static readonly QuestionTypeScale.Icon[] faces =
    [
        QuestionTypeScale.Icon.VerySad, QuestionTypeScale.Icon.Sad, QuestionTypeScale.Icon.Neutral,
        QuestionTypeScale.Icon.Happy, QuestionTypeScale.Icon.VeryHappy,
    ];

    public static Survey[] Write(Row file, DateTime today)
    {
        var from = new LevelIs { compareType = ConditionCompareType.GreaterThanOrEqualTo, level = file.Int("from", 1) };
        var reward = new RewardSettings { guid = file.GuidOf("item", "item"), quantity = file.Int("quantity", 1) };
        file.Require(reward.guid is GuidHelper.CoinsGUID or GuidHelper.GemsGUID, "a survey pays coins or diamonds");
        return [.. new Rounds<Theme>(file, ReadTheme).Around(today, Round.DaysToCollect).Select(round => new Survey
        {
            id = round.Id(round.Theme.Name),
            startTime = Round.Seconds(round.Start),
            endTime = Round.Seconds(round.End) - 1,
            title = round.Theme.Title,
            isActive = true,
            conditions = new() { show = new() { when = from } },
            questions = round.Theme.Questions,
            reward = reward,
            joinPopup = new()
            {
                headingText = round.Theme.Title,
                descriptionText = Shared("join"),
                acceptCtaText = Shared("accept"),
                declineCtaText = Shared("decline"),
            },
            introPopup = Texts<IntroPopupSettings>("intro"),
            rewardPopup = Texts<RewardPopupSettings>("reward"),
            confirmationPopup = Texts<ConfirmationPopupSettings>("quit"),
        })];

        LocalizedString Shared(string role) => file.Phrase($"surveys/{role}", Longest.Story);

        T Texts<T>(string popup) where T : PopupSettings, new() => new()
        {
            headingText = Shared($"{popup}/title"),
            descriptionText = Shared($"{popup}/text"),
            ctaText = Shared($"{popup}/button"),
        };
    }

    public static List<SurveyResourceContainer> ReadPictures(Tables tables) => tables.Read(Pictures, static row =>
    {
        var (name, guid) = row.Declare("picture");
        return new SurveyResourceContainer(name, new AssetReference(row.Art("art"))) { guid = guid };
    });

    static Theme ReadTheme(Row row)
    {
        string name = row.Declare("survey").Name;
        return new Theme(Path.GetFileName(name), row.Phrase($"{name}/title", Longest.Title),
            [.. row.Rows("questions", question => ReadQuestion(question, name))]);
    }

    static Question ReadQuestion(Row row, string survey)
    {
        string id = row.Text("id"), texts = $"{survey}/{id}";
        row.GuidOf("picture", "picture");
        return new Question
        {
            id = id,
            optional = row.Flag("optional"),
            headerImage = row.Text("picture"),
            questionText = row.Phrase(texts, Longest.Story),
            questionType = row.Choice<Kind>("kind") switch
            {
                Kind.Scale => new QuestionTypeScale { options = [.. faces.Select(Step)] },
                Kind.Choice => new QuestionTypeMultiChoice
                {
                    answers = new() { min = 1, max = row.Has("most") ? row.Int("most", least: 1) : 1 },
                    options = row.Words("options", Option, "a list of words"),
                },
                _ => new QuestionTypeOpenEnded
                {
                    placeholderText = row.Phrase("surveys/placeholder", Longest.Goal),
                    symbols = new() { min = 1, max = row.Int("most", least: 1) },
                },
            },
        };

        QuestionTypeScale.Option Step(QuestionTypeScale.Icon face, int at) => new()
        {
            id = Kit.Digits(at + 1),
            icon = face,
            labelText = row.Phrase($"surveys/scale/{at + 1}", Longest.Title),
        };

        QuestionTypeMultiChoice.Option Option(string option) =>
            new() { id = option, optionText = row.Phrase($"{texts}/{option}", Longest.Goal) };
    }

    sealed record Theme(string Name, LocalizedString Title, Question[] Questions);
}
