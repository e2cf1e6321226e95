/*
 * Brings the photo booth into the states to be shown, by pressing its controls as a player would.
 * Open enters the booth and may choose a tab and thumbnails; Pose builds on it for the selfie.
 * Controls are found by their node names, so "Emotion Tab", "Shutter" and "Save" must match those
 * in the booth's template.
 */
using static Purlpaws.Tools.HomeVisit;

namespace Purlpaws;

/// <summary>The photo booth with each of its tabs, a selfie, and what follows a photo.</summary>
sealed class PhotoBoothSamples : SampleSet
{
    const string Booth = Footprint.PhotoBoothUI;

    protected override Sample[] Samples =>
    [
        new(Booth, "moods", () => Open("Emotion Tab", 3)),
        new(Booth, "effects", () => Open("Effect Tab", 1, 3)),
        new(Booth, "backdrops", () =>
        {
            Open();
            Decorate();
        }),
        new(Booth, "selfie", Pose),
        new(Booth, "selfie-saved", () =>
        {
            Pose();
            Press("Shutter", "Save");
        }) { Seconds = 0 },
        new(Booth, "not-saved", () =>
        {
            // The booth must be open before its controller can be found. The failed result is
            // passed in directly, so no album has to refuse the photo.
            Open();
            Nodes.First<PhotoController>()!
                .SavePhotoToAlbumCallback(PhotoController.ScreenMode.CatLook, "", SavePhotoResult.PermissionsError);
        }),
        new(Footprint.ShareBackground, "", () => Create<ShareBackground>(Footprint.ShareBackground).Show()),
        new(Footprint.SavePhotoAnimUI, "", () =>
        {
            Open();
            var booth = Nodes.First<PhotoBoothUI>()!;
            booth.TakePhoto(booth.FlyToAlbum);
        }) { Seconds = 0.5 },
    ];

    static void Open(string? tab = null, params int[] thumbs)
    {
        MoveIn();
        Press("Photo");
        if (tab != null) Press(tab);
        Pick(thumbs);
    }

    static void Pose()
    {
        Open("Emotion Tab", 2);
        Press("Selfie Tab");
        Scroll(4);
    }
}
