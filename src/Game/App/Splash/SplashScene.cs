using Purlpaws.Report;

namespace Purlpaws;

/// <summary>The game's first scene: everything that it starts with, and the picture over it while it does.</summary>
static class SplashScene
{
    /// <summary>The splash's place in its layer, above the first screen.</summary>
    public const int Order = 1000;

    /// <summary>Places in the room, from the middle of the picture.</summary>
    static readonly Vector2 title = new(0, 745), basket = new(0, -497);

    const float CatSize = 0.93f;
    const string Room = "scenes/splash_room", TitleFigure = "pets/title", CatFigure = "pets/sleeping_cat";

    public static void Build()
    {
        // Drawn on other threads while the services get up.
        Art.Preload([
            Room, .. SkeletonData.Get(TitleFigure).ArtNames, .. SkeletonData.Get(CatFigure).ArtNames,
        ]).Forget();
        // What a new player sees next: the first board's backdrop, and the pet that stands in until one is chosen.
        Art.Preload([Backdrops.Home, .. SkeletonData.Get("pets/bramble").ArtNames]).Forget();
        _ = GameFramework.instance;
        if (PurlpawsEnvironment.IsSwitchable) BuildDebugPanel();
        new Node("Bootstrap").Add(new Bootstrap
        {
            disableSleepTimer = BootstrapSettings.DisableSleepTimer,
            enableRemoteConsole = BootstrapSettings.RemoteConsole,
            entriesToLoad = [.. Enum.GetValues<StartStage>().Select(Subsystems.BuildServices)],
        });
        // In the first scene, so that it comes back when the game starts afresh.
        CrashHandler.Build();
        AudioServices.Build();
        CameraManager.Build().main.Background = Theme.Colors.Wall;
        Subsystems.BuildScreens();
        BuildSplash();
    }

    static void BuildDebugPanel()
    {
        if (Templates.Create(nameof(DebugPanel)) is not { } panel) return;
        panel.Add(new ClockCheats());
        panel.KeepAcrossScenes();
    }

    static void BuildSplash()
    {
        var screen = Kit.NewScreen("Splash", DrawLayers.BottomPanel, sortingOrder: Order);
        var pictures = screen.AddRect("Pictures").Fill();
        var room = pictures.AddImage("Room", Art.Get(Room));
        room.Node.Add(new Cover());
        Figure(room, "Title", TitleFigure, title);

        screen.Node.Add(new StartWatch());

        var fashionWeek = new FashionWeekSplashContentProvider();
        var asleep = pictures.AddRect("Asleep");
        var awake = pictures.AddRect("Awake");
        var curtain = screen.AddRect("Curtain").Fill().Off();
        LoadingSceneUI.AddCurtain(curtain);
        // A developer who asks for a certain level doesn't want to wait.
        float pace = Splash.ChosenLevel == null ? 1 : 0;
        screen.Node.Add(new SplashScreen
        {
            _background = room.Node,
            _firstPage = asleep.Node.Add(new SimpleSplashPage { _duration = 1.2f * pace, _animation = Cat(asleep) }),
            _secondPage = awake.Node.Add(new ConditionalSplashPage
            {
                // The curtain is down before the cat dozes off again.
                _duration = 1.35f * pace,
                _splashParent = awake.AddRect("Artwork").Node,
                _animation = Cat(awake),
                _wideAnimName = "wake",
                _ipadAnimName = "wake",
                _contentProvider = new SplashContentProvider(fashionWeek),
            }),
            Pictures = pictures,
            Curtain = curtain,
            FWProvider = fashionWeek,
        });
        new Node("Privacy Notice").Add(new GDPRNotify { _splash = screen.Node.Get<SplashScreen>() });
    }

    static Skeleton Cat(IHasNode page)
    {
        var cat = Figure(page, "Cat", CatFigure, basket);
        cat.Node.LocalScale = new Vector2(CatSize);
        cat.Node.Add(new OnePet { Group = cat.Node.Add(new CanvasGroup()) });
        return cat;
    }

    static Skeleton Figure(IHasNode parent, string name, string data, Vector2 at)
    {
        var place = parent.AddRect(name).At(at.X, at.Y);
        return place.Node.Add(new Skeleton { Data = SkeletonData.Get(data), StartClip = "idle" });
    }
}
