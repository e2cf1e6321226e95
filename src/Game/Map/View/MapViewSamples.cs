/*
 * Sets up map scenes as samples, each a resource path, a variant name and an action that brings
 * the game into the wanted state. The helpers build on each other: what the player owns or has
 * reached is set first, then the map is entered, and only then are its nodes looked up and
 * scrolled or clicked. State that is set after the arrival could come too late for what the map
 * creates on entering.
 */
using static Purlpaws.Tools.MapVisit;

namespace Purlpaws;

/// <summary>What stands on the map and lies over it.</summary>
sealed class MapViewSamples : SampleSet
{
    protected override Sample[] Samples =>
    [
        new(Footprint.MapUIPrefab, "all-events", ShowRibbons),
        new(Footprint.MapUIPrefab, "event-by-name", () =>
        {
            // Goes first, because it enters the map, and the lookup below needs the MapSceneUI to
            // be there.
            ShowRibbons();
            var calendar = Nodes.First<MapSceneUI>()!.RewardsCalendarRibbon;
            calendar.SetAnnounce(true);
            calendar.ShowTitle();
        }),
        new(Footprint.MapViewPrefab, "chest", () => ArriveAt(15)),
        new(Footprint.MapViewPrefab, "chest-opens", OpenChest) { Seconds = 1.3 },
        new(Footprint.MapClothes, "ahead", () => ArriveAt(20)),
        new(Footprint.MapClothes, "ahead-with-pattern", () =>
        {
            // The item has to be in the inventory before the arrival; otherwise this is the same
            // scene as "ahead".
            Core.Get<Inventory>()!.CreateNewInventoryItem(Dresser.Kind("hat_teapot_cosy"));
            ArriveAt(20);
        }),
        new(Footprint.MapClothes, "to-knit", LookAtScarf),
        new(Footprint.MapClothes, "on-the-needles", ShowKnitting),
        new(Footprint.MapClothes, "stand", ShowStand),
        new(Footprint.MapArrow, "", () => EnterMap(new MapSceneContext(5, withArrow: true, scrollDown: false))),
        new(Footprint.ZeppelinCompleteLevels, "", () => LookAtTop(40)),
        new(Footprint.ZeppelinCompleteLevels, "speaks", () =>
        {
            AccessibilitySamples.Settings.ViewModel.SetTtsEnabled(true);
            LookAtTop(40);
        }),
        new(ZeppelinController.PathOf(ZeppelinType.Default), "", () => WaitToLeave(40)),
        new(ZeppelinController.PathOf(ZeppelinType.Elevator), "downloading", ShowElevator),
        new(Clouds.Path, "", () =>
        {
            // Leaves a zeppelin waiting at the top, which the next line finds and clicks through
            // the button above it in the tree.
            WaitToLeave(40);
            Nodes.First<ZeppelinController>()!.Node.GetAbove<ZeppelinButton>()!.OnClick();
        }) { Seconds = 1.8 },
    ];

    static List<EventRibbonView> Ribbons =>
        Nodes.First<MapSceneUI>()!.Node.GetAllBelow<EventRibbonView>(inactive: true);

    /// <summary>
    /// Looked up at each use, so no view from an earlier sample is held on to. The map must have
    /// been entered before.
    /// </summary>
    static MapView View => Nodes.First<MapView>()!;

    /// <summary>
    /// Shows the ribbons where they are most in the way: beside the party's board, at the world's end.
    /// </summary>
    static void ShowRibbons()
    {
        LookAtTop(40);
        foreach (var ribbon in Ribbons)
            ribbon.SetRibbonVisible(true, UnbiasedTime.Now.AddHours(20));
    }

    static void OpenChest()
    {
        ArriveAt(15);
        // The chest hangs under the same parent as the button of level 13, so the way to it leads
        // up from there. Its handler is called directly, without a pointer.
        Core.Get<Map>()!.GetLevelButton(13)!.Node.Parent!.GetBelow<ColliderClickHandler>()!.OnClick();
    }

    static void ShowKnitting()
    {
        // Given before the map is entered, since the knitting entry refers to this very item by
        // its GUID. The entry ends ten minutes from now, so the knitting is still under way when
        // the scene is seen.
        var scarf = Outfitter.Give(Outfitter.Scarf);
        PlayerSave.Character.timeKnittingItems
            .Add(new(scarf.referenceGUID, UnbiasedTime.Now.AddMinutes(10), [], firstTimeKnitting: true));
        LookAtScarf();
    }

    static void LookAtScarf()
    {
        ArriveAt(11);
        // The visit begins at level 11, but the camera then jumps to the button of level 10
        // instead of gliding there.
        View.ScrollTo(10, force: true, withArrow: false);
    }

    static void ShowStand()
    {
        var stand = Create<MapClothes>(Footprint.MapClothes);
        // Left of the path, where nothing else is.
        stand.Node.Position = View.MapCamera.Node.Position + new Vector2(-410, -720);
        stand.Init(Dresser.Kind("hat_teapot_cosy"), active: true, right: true, level: 1, withMovement: true).Forget();
    }

    static void LookAtTop(int level)
    {
        ArriveAt(level);
        View.ScrollToTop(force: true);
    }

    /// <param name="level">The last one of a world.</param>
    static void WaitToLeave(int level)
    {
        Outfitter.Adopt("cat_red");
        // For level 40, Reach gets 41 while the context below still gets 40: the world's last
        // level is done, and the visit starts from it. Both this and the adoption come before the
        // map is entered.
        Reach(level + 1);
        EnterMap(new MapSceneContext(level, withArrow: false, scrollDown: false));
        View.ScrollToTop(force: true);
        PassNews();
    }

    static void ShowElevator()
    {
        WaitToLeave(120);
        // The highest craft is the one at the world's top. It is picked before the elevator is
        // created, so that the search cannot find the elevator itself, which then takes its place
        // while it is hidden.
        var waiting = Nodes.All<ZeppelinController>().MaxBy(static craft => craft.Node.Position.Y)!.Node;
        var elevator = Create<ZeppelinController>(ZeppelinController.PathOf(ZeppelinType.Elevator));
        (elevator.Node.Position, waiting.Active) = (waiting.Position, false);
        elevator.Init(ZeppelinController.Side.Up, ZeppelinController.State.Downloading, ZeppelinType.Elevator).Forget();
        // Init is not awaited, so this runs as soon as it first yields or ends. The fixed fill
        // shows the download partly done.
        elevator.progressImage.Fill = 0.6f;
    }
}
