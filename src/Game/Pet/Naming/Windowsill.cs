namespace Purlpaws;

/// <summary>The window of the first level, decked out for the day. There a new player picks and names a pet.</summary>
static class Windowsill
{
    const string Window = "scenes/windowsill";

    /// <summary>How high the sill reaches.</summary>
    const float SillHeight = 468;

    /// <summary>Draws the window on other threads while the first level is built.</summary>
    public static void Preload() => Art.Preload([Window]).Forget();

    public static Image AddRoom(IHasNode parent)
    {
        var wall = parent.AddImage("Wall", null).Fill();
        wall.Color = Theme.Colors.Wall;
        // By its lower edge, so that the pets are on the windowsill.
        var window = Art.Get(Window);
        wall.AddImage("Window", window, window.Size).WithPivot(Anchor.Bottom).At(Anchor.Bottom).CatchesTouches = false;
        wall.AddOrnament("Bunting", "win/bunting", new(1536, 330)).At(Anchor.Top, 0, -100);
        return wall;
    }

    /// <summary>Adds a shine behind the pets, which ends at the windowsill.</summary>
    public static Image AddRays(IHasNode wall)
    {
        var sky = wall.AddElement("Sky", default, new RectMask()).Fill(new Edges(0, 0, 0, SillHeight));
        var rays = sky.AddOrnament("Rays", "win/rays", new(2600)).At(0, -SillHeight / 2);
        rays.Node.Add(new AxisRotator { rotationSpeed = -7 });
        return rays;
    }

    /// <summary>Adds a ribbon with the screen's title. Hiding its text hides the whole ribbon.</summary>
    /// <param name="height">A share of the screen's, since the bunting grows with that.</param>
    public static TextProxy AddTitle(IHasNode parent, string name, string key, float height) =>
        parent.AddRibbon(name, key, 1300).At(new Vector2(0.5f, height)).Node
            .Add(new TextProxy { autoAssignNestedTexts = false });
}
