namespace Purlpaws;

sealed class PlatformSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(RateUsPopupUI.TemplatePath, "", () => Create<RateUsPopupUI>(RateUsPopupUI.TemplatePath).Show()),
    ];
}
