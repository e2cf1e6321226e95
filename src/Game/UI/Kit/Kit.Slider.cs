namespace Purlpaws;

public static partial class Kit
{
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
}
