/*
 * Registers the popups, the backend's routes and the picture table in RegisterTemplates, and adds
 * the config provider and the service in AddServices.
 */
using Purlpaws.DLC;
using Purlpaws.Survey;
using Purlpaws.Survey.Backend;
using Purlpaws.Survey.View;

namespace Purlpaws;

/// <summary>Sets up the surveys: their popups, their service, and their routes in the local backend.</summary>
sealed class SurveysSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        SurveyInfoPopup.Register();
        SurveyJoinPopup.Register();
        SurveyIntroPopup.Register();
        SurveyQuestionPopup.Register();
        SurveyQuitPopup.Register();
        SurveyRewardPopup.Register();
        SurveyRoutes.Map();
        DataBaseLoader.Offer(Domain.Surveys,
            static () => new SurveysDB { dataList = SurveyRounds.ReadPictures(new Tables()) });
    }

    public override void ReadTables(Tables tables) => SurveyRounds.ReadPictures(tables);

    public override void AddServices(StartStage stage, Node services)
    {
        // Other stages add nothing. The service can be added before config, language and login are
        // ready, because its OnCreate waits for each of them.
        if (stage != StartStage.Profile) return;
        services.Add(new SurveyConfigProvider());
        services.Add(new SurveyService());
    }
}
