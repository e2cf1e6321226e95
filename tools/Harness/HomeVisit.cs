namespace Purlpaws.Tools;

/// <summary>Takes a player from the map to the home screen and through its panels, by the pointer.</summary>
public static class HomeVisit
{
    public const string Laundry = "home_laundry_basket";

    public static MainMenuUI View => Nodes.First<MainMenuUI>()!;

    /// <summary>Goes home as a player with a dressed tabby and these things.</summary>
    public static void MoveIn(params string[] items)
    {
        Stage.SkipAchievements();
        Outfitter.Adopt("cat_tabby");
        Outfitter.DressUp();
        foreach (string item in items) Outfitter.Give(item);
        PlayerSave.Important.currentLevel = ProjectParameters.CatButtonUnlockLevel;
        var bar = Core.Get<UIBottomPanelManager>()!;
        StepUntil(() => !bar.IsButtonPressed);
        bar.DestroyUi();
        Play(0.5);
        bar.CreateUi(PanelType.Play);
        Play(0.5);
        GoHome();
    }

    public static void GoHome()
    {
        Stage.SkipAchievements();
        Tap("Tab home");
        AwaitScreen(SceneName.Cat);
        Play(1);
    }

    /// <summary>Taps buttons one after the other, and lets each have its effect.</summary>
    public static void Press(params string[] names)
    {
        foreach (string name in names)
        {
            // The last two tabs of the booth lie under one touch area.
            if (name is "Background Tab" or "Selfie Tab") TapAt(ScreenAreaOf(Nodes.Named(name)!).Center);
            else Tap(name);
            Play(name == "Photo" ? 1.2 : 0.8);
        }
    }

    /// <summary>Taps thumbnails of the carousel that is open, counted from its left end.</summary>
    public static void Pick(params int[] thumbs)
    {
        foreach (int thumb in thumbs)
        {
            Tap(Nodes.First<ThumbCarousel>()!.Node.GetAllBelow<CarouselItemView>()[thumb]);
            Play(0.8);
        }
    }

    /// <summary>
    /// Sets up a picture in the photo booth: a happy pet, hearts and a thought, before the washing line.
    /// </summary>
    public static void Decorate()
    {
        Press("Emotion Tab");
        Pick(1);
        Press("Effect Tab");
        Pick(0, 2);
        Press("Background Tab");
        Pick(1);
    }

    public static void Scroll(float notches)
    {
        Input.FeedMove(Screen.Size / 2);
        GameLoop.Step();
        Input.FeedWheel(new Vector2(0, notches));
        Play(0.1);
    }
}
