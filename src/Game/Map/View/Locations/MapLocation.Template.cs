/*
 * Turns a plan into the node tree of a location's template. Build makes the scenery and sorts it,
 * then adds a slot for each level, hangs the props on their slots, and last puts in the connectors
 * and landings that MapLocation refers to. The slots stay empty of buttons here; CreateButtons
 * fills them later and numbers them by their order in the folder.
 */
using static Purlpaws.LocationPlan;

namespace Purlpaws;

public sealed partial class MapLocation
{
    internal static Node Build(LocationPlan plan)
    {
        var root = MapParts.Root(plan.Name);
        var scenery = new Node("0", new Node(MapEditor.Folder, root)).AddMapPicture("bg", null, 0);
        // A node's place is the middle of its picture, so half the picture's height is taken off
        // the upper edge: with the edge at 1200 and a height of 2400, y is 0. The picture itself
        // is not set yet, so its size comes from the art.
        scenery.Node.LocalPosition = new Vector2(0, plan.PictureTop - Art.Get(plan.SceneryArt).Size.Y / 2);
        MapEditor.Sort(root);

        var folder = new Node(SlotFolder, root);
        var slots = plan.Levels.ConvertAll(place => new Node("Slot", folder) { LocalPosition = place });
        // The prop is a child of its slot, so its place is made relative: a prop at x -100 beside
        // a level at x 50 gets -150.
        foreach (var (kind, level, place) in plan.Props) AddProp(slots[level], kind, place - plan.Levels[level]);
        if (plan.Party is { } party) EventButton.Add(root, plan.Guid)?.Node.LocalPosition = party;

        return root.Add(new MapLocation
        {
            locationGUID = plan.Guid,
            locationName = plan.Name,
            nextLocationConnector = new Node("Top", root) { LocalPosition = new Vector2(0, plan.Height / 2) },
            previousLocationConnector = new Node("Bottom", root) { LocalPosition = new Vector2(0, -plan.Height / 2) },
            Scenery = scenery,
            SceneryArt = plan.SceneryArt,
            ZeppelinButtons = plan.Landings.ConvertAll(end => AddLanding(root, end.Side, end.Craft, end.Place)),
        }).Node;
    }

    static void AddProp(Node slot, PropKind kind, Vector2 place)
    {
        // The side is judged from the slot, not from the middle of the screen; a prop straight
        // above or below its level counts as right.
        string corner = place.X < 0 ? LevelButton.LeftCorner : LevelButton.RightCorner;
        var prop = new Node(kind switch
        {
            PropKind.Pattern => LevelButton.PatternCorner,
            PropKind.Chest => "chest",
            _ => corner,
        }, slot)
        {
            LocalPosition = place,
        };
        if (kind == PropKind.Chest) LevelRewardView.AddChest(prop);
        if (kind == PropKind.Garment) LevelRewardView.AddPillow(prop);
    }

    static ZeppelinButton AddLanding(Node root, ZeppelinController.Side side, ZeppelinType craft, Vector2 place)
    {
        var landing = new Node($"Landing{side}", root) { LocalPosition = place };
        landing.Add(new BoxCollider { Size = new Vector2(560, 720), Offset = ZeppelinController.Middle });
        if (side == ZeppelinController.Side.Up) AddLight(landing);
        return landing.Add(new ZeppelinButton
        {
            movingSide = side,
            zeppelinType = craft,
            _spawnPlaceholder = craft == ZeppelinType.Elevator,
        });
    }

    /// <summary>Adds the light that shines behind a zeppelin when it may fly on.</summary>
    static void AddLight(Node landing)
    {
        // Centred on the landing's tap area and drawn one step below the props. It starts hidden
        // and is handed to the controller below.
        var light = landing.AddMapPicture("Light", "glow", MapParts.PropOrder - 1, y: ZeppelinController.Middle.Y).Node;
        (light.Active, light.LocalScale) = (false, new Vector2(3.6f));
        light.AddTurning();
        landing.Add(new ZeppelinObjectsController { _activeOnAvailable = true, _gameObjects = [light] });
    }
}
