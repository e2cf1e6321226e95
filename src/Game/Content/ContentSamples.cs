/*
 * Stages the downloading popup through a ResolverUiService that is fed a constant 0.6, once as
 * shown and once switched to its error state after showing completes.
 */
using Purlpaws.DLC;

namespace Purlpaws;

sealed class ContentSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(DownloadingPopup.TemplatePath, "", () => Show()),
        new(DownloadingPopup.TemplatePath, "failed", () => Show().SetDownLoadingUiError()),
    ];

    static ResolverUiService Show()
    {
        var service = new ResolverUiService();
        var showing = service.Show(static () => 0.6f, default);
        StepUntil(() => showing.IsCompleted);
        return service;
    }
}
