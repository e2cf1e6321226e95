/*
 * Checks the pages shown while the game starts: seasonal artwork, a page's own figure as a
 * fallback, the story and the slideshow. The tests build pages and controllers by hand from nodes,
 * without starting the whole game, and move time on with Play, so the waits are worked out from
 * the durations given in each test. The story reads its skeleton from a temporary folder, to which
 * the static SkeletonData.Folder is pointed for that test and from which Dispose turns it back.
 */
namespace Purlpaws.Tests.App;

public class SplashTests : GameTest
{
    readonly string folder = Directory.CreateTempSubdirectory("figures-").FullName;
    /// <summary>
    /// The folder is static and outlives the test, so its value is kept to be put back.
    /// </summary>
    readonly string before = SkeletonData.Folder;

    public override void Dispose()
    {
        // The base is taken down first, while the folder still exists; the folder is deleted last,
        // when SkeletonData no longer points to it.
        base.Dispose();
        SkeletonData.Folder = before;
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// A season starts on the first of its month. From December 1, 31 days end with the year, so
    /// January 10 is outside, while 45 days reach into the middle of January and include it. Months
    /// out of range count as the nearest one: -3 as January, 13 as December. A duration of 0 shows
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData("2026-12-20", 12, 31, true)]
    [InlineData("2026-11-20", 12, 31, false)]
    [InlineData("2027-01-10", 12, 31, false)]
    [InlineData("2027-01-10", 12, 45, true)]
    [InlineData("2026-01-05", -3, 10, true)]
    [InlineData("2026-12-05", 13, 10, true)]
    [InlineData("2026-12-05", 12, 0, false)]
    public void Artwork_of_a_season_has_its_days_also_across_the_new_year(string today, int month, int days, bool shown)
    {
        // Noon keeps the moment well away from the edges of the day.
        UnbiasedTime.SyncWithServerTime(DateTime.Parse(today).AddHours(12));
        var winter = new ConfigTimedSplashContentProvider
        {
            _configMonthToStart = new ConfigInt("", month),
            _configMinutesDuration = new ConfigInt("", days * 24 * 60),
            _splash = new SplashContent(),
        };
        Assert.Equal(shown, new SplashContentProvider(winter).GetContent(out _));
    }

    /// <summary>
    /// With true the provider throws as soon as it is asked; with false it agrees to show and its
    /// task fails afterwards. The page has to survive both.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_page_shows_its_own_figure_when_other_artwork_fails(bool atOnce)
    {
        ExpectError("The artwork of the splash cannot be shown");
        var page = new Node("page").Add(new ConditionalSplashPage
        {
            _duration = 0.5f,
            _animation = new Node("figure").Add(new Skeleton()),
            _contentProvider = new SplashContentProvider(new Broken(atOnce)),
        });
        page.Prepare();
        Play(0.1);
        page.Show();
        // Slightly longer than the page's duration of 0.5 seconds, so the page must be through
        // although the artwork failed.
        Play(0.6);
        Assert.Equal(PageStatus.Finished, page.Status);
    }

    sealed class Broken(bool atOnce) : BaseSplashContentProvider
    {
        public override bool CanShow() => atOnce ? throw new ArgumentOutOfRangeException() : true;
        public override Task<SplashContent?> GetContent() =>
            Task.FromException<SplashContent?>(new IOException("torn"));
    }

    [Fact]
    public void A_story_plays_part_after_part_and_waits_for_a_tap_where_it_should()
    {
        // The times matter below: "hello" comes at 0.5 seconds of the first clip, "bye" at 0.2
        // seconds of the last one, and the clip between them lasts 0.5 seconds and loops.
        File.WriteAllText(Path.Combine(folder, "hero.json"), """
            { "bones": [{ "name": "head" }], "slots": [], "clips": {
              "wakes": { "length": 1, "events": [[0.5, "hello"]] },
              "waves": { "length": 0.5 },
              "leaves": { "length": 1, "events": [[0.2, "bye"]] } } }
            """);
        SkeletonData.Folder = folder;
        var heard = new List<string>();
        AudioAssistant.Asked += heard.Add;
        var hero = new Node("hero").Add(new Skeleton { Data = SkeletonData.Get("hero") });
        var text = new Node("text");
        text.Add(new Label());
        var story = new Node("story").Add(new IntroController
        {
            _parts = [new("wakes"), new("waves", Loop: true, Skip: true), new("leaves")],
            _animations = [hero],
            _events = [new("hello", text.Add(new TextProxy()), Activate: true),
                new("bye", text.Get<TextProxy>()!, Activate: false)],
            _sounds = [new("hello", "CatMeow")],
            _endDelay = 1,
        });

        // The text is hidden before the story plays, since its event is what brings it up.
        Assert.False(text.Active);
        story.Play();
        Play(0.9);
        Assert.True(text.Active);
        Assert.Equal(["CatMeow"], heard);
        // Ten times the length of "waves": the looping part has to go on until somebody taps.
        Play(5);
        Assert.Equal("waves", hero.Current()?.Clip);

        Input.FeedPress(true, default);
        // A frame between press and release lets the game see both halves of the tap.
        GameLoop.Step();
        Input.FeedPress(false, default);
        // The last clip takes 1 second and the end delay 1 more, so the story still plays 1.5
        // seconds after the tap and is over by 2.5.
        Play(1.5);
        Assert.False(text.Active);
        Assert.True(story.Playing);
        Play(1);
        Assert.False(story.Playing);
    }

    [Fact]
    public void The_start_goes_on_when_a_story_breaks_off()
    {
        var story = new Node("story");
        Templates.Register("story", () =>
        {
            // Assigned to the outer variable, so that the test gets hold of the very node the page
            // creates.
            story = new Node("story");
            return story.Add(new IntroController { _parts = [new("waits", Skip: true)], _animations = [] }).Node;
        });
        var page = new Node("page").Add(new IntroSplashPage
        {
            _introPrefab = "story",
            _container = new Node("stage"),
        });
        page.Prepare();
        page.Show();
        Play(0.1);
        Assert.Equal(PageStatus.Shown, page.Status);
        // The story waits for a tap that cannot come once its node is inactive; the page has to
        // notice this and finish.
        story.Active = false;
        Play(0.1);
        Assert.Equal(PageStatus.Finished, page.Status);
    }

    [Fact]
    public void A_slideshow_shows_each_page_and_ends_in_its_scene()
    {
        Subsystems.RegisterTemplates();
        Scenes.Register("next", static () => { });
        Scenes.Load("next");
        CameraManager.Build();
        new Node("Fades").Add(new FadeController());

        var canvas = Kit.NewScreen("Slides");
        var pages = new[] { canvas.AddRect("One").Node, canvas.AddRect("Two").Node };
        var (back, front) = (canvas.AddImage("Back", null), canvas.AddImage("Front", null));
        var slides = canvas.Node.Add(new SplashController
        {
            canvasTransform = canvas,
            splashPages = [new(pages[0], null, Color.White, 3), new(pages[1], null, Color.Black, 1.1f)],
            imageBackground = back,
            imageForeground = front,
            nextSceneName = "next",
        });
        var shown = new List<int>();
        slides.onPageStartLoad += shown.Add;
        int loads = 0;
        // Set after the first load of the scene, so that only the load made by the slideshow is
        // counted.
        Scenes.Loaded += _ => loads++;

        Play(1);
        Assert.Empty(shown);
        // Time alone does not start the slides: the second before this reported nothing.
        slides.signedInit = true;
        Play(1);
        Assert.True(pages[0].Active);
        Play(2.5);
        Assert.Equal([1], shown);
        Assert.Equal((false, true), (pages[0].Active, pages[1].Active));
        Play(2);
        // The first page is not reported. The event gives the index that comes next, and 2, one
        // past the last page, stands for the change to the scene.
        Assert.Equal([1, 2], shown);
        Assert.Equal(1, loads);
    }
}
