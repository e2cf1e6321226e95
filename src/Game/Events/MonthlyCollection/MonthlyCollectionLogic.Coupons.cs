using Purlpaws.MonthlyCollection.State;

namespace Purlpaws.MonthlyCollection;

// Coupons belong to the collection that gave them. They go with it when another one runs, become coins once it is over,
// and come back if it runs after all, because the machine's date was wrong.
public sealed partial class MonthlyCollectionLogic
{
    bool isCompensating;

    /// <summary>Turns the coupons that are left from collections that are over into coins.</summary>
    public async Task TryShowCompensationPopup()
    {
        while (isCompensating) await Tasks.NextFrame();
        isCompensating = true;
        try
        {
            foreach (var left in _state.LeftStates.ToList())
            {
                if (Core.GetOrDefault<IMapScreen>() is { HasRoomForNews: false }) break;
                if (!left.IsCompensationClaimed && Model.IsOver(left.Id)) await Compensate(left);
            }
        }
        finally
        {
            isCompensating = false;
        }
    }

    public Task ShowCompensationPopup() => Compensate(_state.PreviousState);

    async Task Compensate(TasksPackState left)
    {
        int coupons = left.Coupons ?? 0, coins = _inventory.GetCompensationCoins(coupons);
        if (coins >= 1) await _views.ShowCompensationPopup(coupons, coins, Model.IndexOf(left.Id), Pay);
        else End();

        void Pay()
        {
            _inventory.AddCompensation(coins);
            End();
        }

        void End()
        {
            left.SetCompensationClaimed(true);
            _saves.Save();
        }
    }

    void PutCouponsAside(TasksPackState left)
    {
        left.Coupons = _inventory.GetPoints();
        _inventory.ResetCoupons();
        _saves.Save();
    }

    void TakeCouponsBack(TasksPackState resumed)
    {
        int coupons = resumed.Coupons ?? 0;
        if (resumed.IsCompensationClaimed) coupons = _inventory.TakeCompensationBack(coupons);
        _inventory.AddPoints(coupons);
        resumed.Coupons = null;
        resumed.SetCompensationClaimed(false);
        _saves.Save();
    }
}
