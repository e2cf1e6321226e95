using Purlpaws.MonthlyCollection.Models;
using Purlpaws.MonthlyCollection.Views;

namespace Purlpaws.MonthlyCollection;

/// <summary>The screens of the monthly collection. Each task ends when its screen has closed.</summary>
public interface IMonthlyCollectionViews : IDisposable
{
    void Init(MonthlyCollectionModel model);

    /// <summary>Ends when the screen has opened.</summary>
    Task ShowController();

    Task ShowNewCollectionPopup(Action onProceedClick);

    /// <param name="onProceedClick">Null while there is no collection to go to.</param>
    Task ShowTutorialPopup(Action? onProceedClick);

    /// <param name="collection">Whose coupons they are, by its place in the document.</param>
    /// <param name="onClaim">Pays: called once, as soon as it is sure that the popup will show.</param>
    Task ShowCompensationPopup(int coupons, int coins, int collection, Action onClaim);

    /// <summary>Claims the task's reward too.</summary>
    /// <param name="endTime">When the collection closes.</param>
    Task ShowRewardPopup(TaskModel model, bool isMonthly, DateTime? endTime);

    Task ShowCollectionFinishedPopup(MonthlyCollectionFinishedPopupData data);
}
