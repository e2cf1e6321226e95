/*
 * Drives the photo booth from its buttons to the files and messages that come out of it. The
 * constructor brings each test to the open booth: start, map, moving in, then the Photo button.
 * From there the tests press, swipe or scroll, step the frames and look at the stepped device's
 * album, the shared-photo event, the photo folder and the texts on the screen. Several also check
 * that the folder is left empty, since a photo passes through it on its way out.
 */
using SkiaSharp;
using static Purlpaws.Tools.HomeVisit;

namespace Purlpaws.Tests.Pets;

public class PhotoBoothTests : GameTest
{
    const string Saved = "Saved in your pictures folder!", Failed = "The photo could not be saved. Please try again.";

    static SteppedDevice Machine => (SteppedDevice)Device.Services;
    static PhotoBoothUI Booth => Nodes.First<PhotoBoothUI>()!;
    static Node Pet => CatView.current!.Node;

    /// <summary>
    /// Sorted by name, so that a comparison does not hang on the order of the nodes.
    /// </summary>
    static string[] Effects =>
        [.. Nodes.All<SpriteRenderer>().Where(static it => it is { Node.Name: "Effect", Sprite: not null })
            .Select(static it => it.Sprite!.Name).Order()];

    readonly Stage game;

    public PhotoBoothTests()
    {
        RenderImage.AreDrawn = true;
        game = StartGame();
        game.SkipToMap();
        MoveIn();
        Press("Photo");
    }

    [Fact]
    public void The_album_gets_the_decorated_pet_without_the_buttons()
    {
        Decorate();
        Press("Save");

        using var photo = SKBitmap.Decode(Assert.Single(Machine.Album));
        Assert.Equal((1536, 2048), (photo.Width, photo.Height));
        // Points are pixels of the photo itself: 768 is half of its width of 1536, and 1960 lies
        // 88 above its lower edge at 2048.
        Assert.True(photo.GetPixel(768, 60) is { Blue: > 200, Red: < 180 }, "the sky");
        Assert.True(photo.GetPixel(228, 660) is { Red: > 180, Green: < 140 }, "a heart");
        Assert.True(photo.GetPixel(1200, 1960) is { Green: > 120, Blue: < 100 }, "grass, where the tray lies");
        AssertSays(Saved);
        Assert.NotNull(Nodes.First<SavePhotoAnimUI>());
        // The folder is looked at once the animation has gone, not while it may still be running.
        StepUntil(static () => Nodes.First<SavePhotoAnimUI>() == null);
        Assert.Empty(Directory.GetFiles(PhotoHelpers.Folder));
    }

    /// <summary>
    /// The last row answers Saved but leaves one megabyte free, so its text must come from the lack
    /// of room and not from the answer.
    /// </summary>
    [Theory]
    [InlineData(PhotoAnswer.Failed, 1000, Failed)]
    [InlineData(PhotoAnswer.NotPermitted, 1000, "Purlpaws is not allowed to write to your pictures folder.")]
    [InlineData(PhotoAnswer.Saved, 1, "There is no room on the disk for this photo.")]
    public void A_photo_that_is_refused_says_why(PhotoAnswer answer, int freeMegabytes, string text)
    {
        (Machine.PhotoAnswer, Machine.FreeMegabytes) = (answer, freeMegabytes);
        Press("Save");

        AssertSays(text);
        Assert.Empty(Machine.Album);
        Assert.True(Booth._saveButton.Enabled);
    }

    [Theory]
    [InlineData("Save")]
    [InlineData("Send")]
    public void A_photo_that_cannot_be_written_says_so_and_the_next_one_works(string button)
    {
        int shared = 0;
        Core.Get<ExternalEventBus>()!.onPhotoShared += _ => shared++;
        ExpectError("cannot be written");
        // A plain file under the folder's name keeps the folder from being made, so writing fails
        // until the file is deleted below.
        File.WriteAllText(PhotoHelpers.Folder, "in the folder's way");
        Press(button);
        AssertSays(Failed);

        File.Delete(PhotoHelpers.Folder);
        Press("Confirm", button);
        // Save fills the album and Send raises the event, so one sum serves both: 1 + 0 or 0 + 1.
        // The failed first try must add nothing.
        Assert.Equal(1, Machine.Album.Count + shared);
        Assert.Empty(Directory.GetFiles(PhotoHelpers.Folder));
    }

    [Theory]
    [InlineData("Save", 0)]
    [InlineData("Save", 0.25)]
    [InlineData("Send", 0)]
    [InlineData("Send", 0.25)]
    public void A_double_click_makes_one_photo(string button, double wait)
    {
        int shared = 0;
        Core.Get<ExternalEventBus>()!.onPhotoShared += _ => shared++;
        // A wait of 0.25 moves both clicks by half of the messages' beat, so the second one meets
        // it at another point.
        Play(wait);
        Tap(button);
        Play(0.2);
        // Messages come every half second: the one about the photo may lie over the button by now.
        TapAt(Input.Position);
        Play(2);
        Assert.Equal(1, Machine.Album.Count + shared);
    }

    [Fact]
    public void Who_is_sent_to_share_a_photo_is_shown_the_button_for_it()
    {
        Nodes.First<PhotoController>()!.ShowArrowOnShare();
        StepUntil(static () => Nodes.Named("MapArrow") != null);
        Assert.Equal(Booth._shareButton.Node.Position.X, Nodes.Named("MapArrow")!.Position.X, 1f);
    }

    [Fact]
    public void Who_leaves_home_hears_of_the_photo_at_once()
    {
        var photo = Nodes.All<SpriteRenderer>().First(static it => it.Sprite != null).Sprite!;
        var booth = Nodes.First<PhotoController>()!;
        booth.SaveToAlbumButtonOnClick(PhotoController.ScreenMode.CatLook, photo);
        // No frame is stepped between the click and this, so the message has to come although the
        // booth's node is already off.
        booth.Node.Active = false;
        Play(1);
        AssertSays(Saved);
        Assert.Empty(Directory.GetFiles(PhotoHelpers.Folder));
    }

    [Fact]
    public void A_photo_that_was_on_its_way_when_the_game_ended_does_not_stay_behind()
    {
        Directory.CreateDirectory(PhotoHelpers.Folder);
        // Planted before the restart, which stands for a game that ended midway; afterwards the
        // folder itself must be gone, not just the file.
        File.WriteAllText(Path.Combine(PhotoHelpers.Folder, "img_20260304_120000.png"), "");
        game.Restart();
        game.SkipToMap();
        MoveIn();
        Assert.False(Directory.Exists(PhotoHelpers.Folder));
    }

    [Fact]
    public void A_photo_waits_for_its_art_while_the_frames_go_on_and_the_booth_stays()
    {
        Decorate();
        Art.UsesThreads = Tasks.UsesThreads = true;
        using var mayDraw = new ManualResetEventSlim();
        // The drawing is held until mayDraw is set, which keeps this picture unfinished while
        // frames are stepped. After ten seconds it goes on by itself, so that a thread cannot hang
        // for good.
        var slow = Art.Compose("slow", Vector2.One, default, () =>
        {
            mayDraw.Wait(TimeSpan.FromSeconds(10));
            return "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 1 1'><path d='M0 0H1V1Z'/></svg>";
        });
        Art.Sharpen([slow], 1).Forget();
        Tap("Save");
        Play(0.1);
        // Going back while the photo waits must not close the booth.
        PressBack();
        Assert.False(Booth._catModule.ReadyToSave());
        mayDraw.Set();
        // The limit is a minute of real time, as the other threads do not follow the game's clock.
        // When it runs out the loop just ends, and a missing photo fails at the album.
        long latest = Environment.TickCount64 + 60_000;
        while (!(Booth._catModule.ReadyToSave() && Booth._saveButton.Enabled) && Environment.TickCount64 < latest)
        {
            GameLoop.Step();
            // The photo waits for so many frames, while other threads may need any time.
            Thread.Sleep(Art.IsBeingMade ? 50 : 1);
        }
        Art.UsesThreads = Tasks.UsesThreads = false;

        using var photo = SKBitmap.Decode(Assert.Single(Machine.Album));
        Assert.True(photo.GetPixel(228, 660) is { Red: > 180, Green: < 140 }, "a heart");
    }

    [Fact]
    public void Choices_outlast_a_quick_change_of_tabs_but_not_the_booth()
    {
        Decorate();
        Tap("Effect Tab");
        Press("Emotion Tab", "Effect Tab");
        Pick(0);
        Assert.Equal(["photo/fish_thoughts"], Effects);
        // Opening the emotion tab without a choice gives STATIC_MOOD_NORMAL, as the stretching
        // test shows, so HAPPY means that the earlier choice is still there.
        Assert.Equal("STATIC_MOOD_HAPPY", CatView.current!.catSpineView!.anim.Current()?.Clip);
        Assert.Null(View.ShownLocation);

        PressBack();
        Play(1.5);
        Assert.Empty(Effects);
        Assert.Equal("0_Home", View.ShownLocation);
        Assert.True(Core.Get<UIManager>()!.CanShowPopup);
        Press("Photo", "Effect Tab");
        Assert.Empty(Booth.CarouselSelectedItems);
    }

    [Fact]
    public void A_chosen_mood_is_seen_at_once_also_on_a_pet_that_stretches()
    {
        const int stretches = 2;
        var figure = CatView.current!.catSpineView!.anim;
        StepUntil(() => figure.Current(stretches) != null);
        Tap("Emotion Tab");
        Play(0.2);
        // The mood alone is not enough: the stretch's own track has to be empty at the same
        // moment.
        Assert.Equal(("STATIC_MOOD_NORMAL", null), (figure.Current()?.Clip, figure.Current(stretches)?.Clip));
    }

    [Fact]
    public void A_locked_place_keeps_the_backdrop()
    {
        Decorate();
        // A place that is still to be won comes last, out of sight.
        var strip = Nodes.First<ThumbCarousel>()!;
        var middle = ScreenAreaOf(strip.Node).Center;
        // Each swipe runs 1000 to the left across the strip's middle, to bring its end into view.
        for (int swipe = 0; swipe < 3; swipe++) Swipe(middle + new Vector2(500, 0), middle - new Vector2(500, 0));
        Play(1);
        Pick(strip.Node.GetAllBelow<CarouselItemView>().Count() - 1);
        Assert.NotNull(Nodes.First<TooltipUI>());
        // The locked place answers with a tooltip, and the selection is still the one backdrop
        // from before.
        Assert.Equal("breeze", Assert.Single(Booth.CarouselSelectedItems).Tag);
    }

    [Fact]
    public void In_a_selfie_mouse_and_wheel_pose_the_pet_within_limits_and_back_puts_it_on_its_seat()
    {
        // Taken before the selfie tab opens, for the return at the end; the swipes are measured
        // from the later start.
        var seat = Pet.Position;
        Press("Selfie Tab");
        var start = Pet.Position;
        Swipe(new Vector2(700, 1200), new Vector2(400, 1300));
        // From (700, 1200) to (400, 1300) is a move of (-300, 100), which the pet follows with
        // less than 60 to spare.
        Assert.True(Vector2.Distance(start + new Vector2(-300, 100), Pet.Position) < 60);
        Swipe(new Vector2(1400, 1200), new Vector2(100, 1200));
        // The second swipe asks for 1300 more to the left, but the pet stops at half the screen's
        // width.
        Assert.Equal(-Screen.Width / 2, Pet.Position.X, 1);
        Scroll(100);
        Assert.Equal(2.5f, Pet.LocalScale.X);

        Press("Shutter");
        Scroll(-100);
        // Once the shutter is pressed the wheel no longer changes the size.
        Assert.Equal(2.5f, Pet.LocalScale.X);

        // The first step back leaves the taken photo for the selfie, and the second leaves the
        // selfie.
        PressBack();
        Play(1);
        Assert.Equal(PhotoBoothUI.Mode.Selfie, Booth.CurrentMode);
        Press("Back");
        Assert.Equal(PhotoBoothUI.Mode.Screenshot, Booth.CurrentMode);
        Assert.Equal((seat, Vector2.One), (Pet.Position, Pet.LocalScale));
    }

    [Fact]
    public void A_selfie_keeps_the_pose_of_its_moment_until_it_is_discarded()
    {
        Press("Selfie Tab", "Shutter");
        var taken = Pose();
        Play(30);
        Assert.Equal(taken, Pose());

        Press("Back");
        Play(5);
        Assert.NotEqual(taken, Pose());

        // Matrices are values, so the array keeps the bones as they were and does not move on with
        // the figure.
        static Matrix3x2[] Pose() => [.. CatView.current!.catSpineView!.anim.Bones.Select(static it => it.ToFigure)];
    }

    [Fact]
    public void A_double_click_on_the_arrow_is_one_step_back()
    {
        Press("Selfie Tab", "Shutter");
        Tap("Back");
        Play(0.2);
        Tap("Back");
        Play(1);
        // If the second click counted too, the mode would be Screenshot.
        Assert.Equal(PhotoBoothUI.Mode.Selfie, Booth.CurrentMode);
    }

    /// <summary>
    /// Compares whole texts, so a message that merely contains the expected words does not pass.
    /// </summary>
    static void AssertSays(string text) => Assert.Contains(text, Nodes.All<TextProxy>().Select(static it => it.text));
}
