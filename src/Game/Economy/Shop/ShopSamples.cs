/*
 * Offers one sample, the boosters popup opened for the package/booster_pin package, which needs a
 * StoreManager by the time it runs.
 */
namespace Purlpaws;

/// <summary>The shop and its popups.</summary>
sealed class ShopSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(Footprint.PopupBoosters, "", () => Create<BoostersPopupUI>(Footprint.PopupBoosters).Activate(
            null, Core.Get<StoreManager>()!.GetPackage(NameOrGuid.Resolve("package/booster_pin")))),
    ];
}
