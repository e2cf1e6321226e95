namespace Purlpaws;

public static partial class Kit
{
    internal const float GrooveHeight = 84;

    /// <summary>A button that is dragged along a thread, from 0 to 1; as wide as there is room.</summary>
    public static Slider AddSlider(this IHasNode parent, string name)
    {
        const float knob = 120, thread = 62;
        var room = parent.AddRect($"{name} Room", new(0, Theme.Sizes.Touch)).FullWidth();
        var area = room.AddElement(name, default, new TouchArea()).Fill(Edges.Of(knob / 2, 0)).Turned();
        var beside = Edges.Of(-thread / 2, (Theme.Sizes.Touch - thread) / 2);
        area.AddOrnament("Track", "ui/progress_back").Fill(beside);
        var filled = area.AddOrnament("Filled", "ui/progress_fill").Fill(beside).Node.Rect;
        var handle = area.AddImage("Knob", Art.Get("ui/switch_knob"), new(knob)).Node.Rect;
        return area.Node.Add(new Slider { Filled = filled, Handle = handle, Look = ControlLook.None });
    }

    /// <summary>Adds a groove for a bar. Its round ends lie outside of that width.</summary>
    internal static Image AddGroove(this IHasNode parent, string name, float width) =>
        parent.AddOrnament(name, "ui/progress_back", new(width + GrooveHeight, GrooveHeight));

    /// <summary>Adds the filling of a bar. Even an empty one has its round ends.</summary>
    internal static Slider AddFilling(this Image groove, string name)
    {
        const float rim = 9, end = GrooveHeight / 2 - rim;
        var stretch = groove.AddRect(name, new(groove.Node.Rect!.Width - GrooveHeight, 2 * end)).Turned();
        var filled = stretch.AddRect("Filled").Fill();
        filled.AddOrnament("Filling", "ui/progress_fill").Fill(Edges.Of(-end, 0));
        return stretch.Node.Add(new Slider { Filled = filled, Look = ControlLook.None, Interactable = false });
    }
}
