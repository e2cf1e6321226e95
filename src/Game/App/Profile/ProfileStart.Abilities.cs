using System.Collections;
using Purlpaws.Abilities;

namespace Purlpaws;

// An ability may come with a booster, which is paid when it opens.
public sealed partial class ProfileStart
{
    UserStats? watchedStats;

    IEnumerator WatchAbilities()
    {
        while (!profile.isReady) yield return null;
        yield return Helpers.WaitForSubsystemCor<Inventory>(static inventory => inventory.initialized);
        yield return Helpers.WaitForSubsystemCor<Character>(static character => character.IsStatsReady);
        // After an update an ability may need less fashion power than the player already had.
        foreach (var open in UserStats.CheckOpenedAbilities(0, Core.Get<Inventory>()!.FashionPowerAmount))
            OnAbilityAdd(open);
        watchedStats = UserStats.Current;
        watchedStats.OnAbilityAdd += OnAbilityAdd;
    }

    void OnAbilityAdd(Ability ability)
    {
        if (!MarkPaid(ability)) return;
        Core.Get<Inventory>()?.AddBooster(ability.GetBoosterRewardType(), ability.GetRewardAmount());
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }

    /// <summary>
    /// Notes in the save that an ability's booster has been paid. False if the ability has none, or if it was paid
    /// before: a booster comes once, however often its ability opens.
    /// </summary>
    bool MarkPaid(Ability ability)
    {
        string mark = $"{ability.Type} {ability.Level}";
        if (!ability.IsBoosterRewardAbility || Important.paidAbilityRewards.Contains(mark)) return false;
        Important.paidAbilityRewards.Add(mark);
        return true;
    }
}
