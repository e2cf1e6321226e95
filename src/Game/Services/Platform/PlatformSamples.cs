/*
 * Offers the rate-us popup as a sample, calling Outfitter.AdoptBramble before the popup is created
 * and shown.
 */
namespace Purlpaws;

sealed class PlatformSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(RateUsPopupUI.TemplatePath, "", () =>
        {
            Outfitter.AdoptBramble();
            Create<RateUsPopupUI>(RateUsPopupUI.TemplatePath).Show();
        }),
    ];
}
