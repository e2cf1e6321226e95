namespace Purlpaws.Engine;

/// <summary>
/// An object of the scene: a name, a parent, a place, a layer and components.
/// See <c>Node.Hierarchy</c>, <c>Node.Placement</c> and <c>Node.Search</c> for the rest.
/// </summary>
public sealed partial class Node : IHasNode
{
    readonly List<Component> components = new(2);
    bool active = true;
    bool held;

    public Node(string name, Node? parent = null)
    {
        Name = name;
        layer = parent?.layer ?? Layers.Default;
        if (parent != null)
        {
            parent.Adopt(this, parent.children.Count);
        }
        else
        {
            held = Templates.Hold(this);
            Scenes.AddRoot(this);
        }
        activeInHierarchy = active && !held && (parent?.activeInHierarchy ?? true);
    }

    Node IHasNode.Node => this;

    public string Name { get; set; }
    public string Tag { get; set; } = "";

    /// <summary>A mark for the game, which the engine never reads.</summary>
    public bool Hidden { get; set; }

    public IReadOnlyList<Component> Components => components;

    /// <summary>The object's own switch. Off, it and all below it get no callbacks, are not drawn and not hit,
    /// and their routines end for good.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            active = value;
            parent?.Rect?.RequestLayout();
            ApplyActivity();
        }
    }

    bool activeInHierarchy;

    /// <summary>On, and all ancestors are.</summary>
    public bool ActiveInHierarchy => activeInHierarchy;

    /// <summary>
    /// Raised by whatever destroys the object, while all below it still lives: the last moment to take something out.
    /// </summary>
    public event Action? Doomed;

    internal bool IsDoomed { get; private set; }

    /// <summary>Adds a component. On an active object its creation callback runs inside this call.</summary>
    public T Add<T>(T component) where T : Component
    {
        component.AttachTo(this);
        components.Add(component);
        if (component is UIRect rect)
        {
            Rect = rect;
            rect.Attached();
        }
        if (activeInHierarchy)
        {
            DrawOrder.Changed();
            component.CreateIfDue();
            component.EnableIfDue();
        }
        return component;
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>Destroys the object with all below it at the end of the frame; it tests as gone from now on.</summary>
    public void Destroy() => Graveyard.Add(this);

    /// <summary>Destroys the object after that many seconds of a clock.</summary>
    public void DestroyAfter(double seconds, Clock clock = Clock.Scaled) => Graveyard.AddLater(this, seconds, clock);

    /// <summary>Destroys the object inside this call.</summary>
    public void DestroyNow()
    {
        Doom();
        SwitchOff();
        BuryBelow();
        if (parent != null) parent.Abandon(this);
        else Scenes.RemoveRoot(this);
    }

    internal void Doom()
    {
        if (IsDoomed) return;
        IsDoomed = true;
        Guard.Tell(Doomed);
        foreach (var component in components) component.IsDoomed = true;
        foreach (var child in children) child.Doom();
        DrawOrder.Changed();
    }

    internal void RemoveNow(Component component)
    {
        component.DestroyNow();
        components.Remove(component);
        DrawOrder.Changed();
        if (Rect == component) Rect = null;
    }

    /// <summary>Wakes an object that was built asleep.</summary>
    internal void Release()
    {
        if (!held) return;
        held = false;
        ApplyActivity();
    }

    void BuryBelow()
    {
        for (int i = 0; i < components.Count; i++) components[i].DestroyNow();
        for (int i = 0; i < children.Count; i++) children[i].BuryBelow();
    }

    void ApplyActivity()
    {
        bool now = active && !held && !IsDoomed && (parent?.activeInHierarchy ?? true);
        if (now == activeInHierarchy) return;
        if (now) SwitchOn();
        else SwitchOff();
    }

    void SwitchOn()
    {
        var woken = Scratch<Component>.Take();
        MarkOn(woken);
        DrawOrder.Changed();
        foreach (var component in woken) component.CreateIfDue();
        foreach (var component in woken) component.EnableIfDue();
        Scratch<Component>.Return(woken);
    }

    void MarkOn(List<Component> woken)
    {
        activeInHierarchy = true;
        woken.AddRange(components);
        foreach (var child in children)
            if (child.active && !child.activeInHierarchy && !child.IsDoomed) child.MarkOn(woken);
    }

    void SwitchOff()
    {
        if (!activeInHierarchy) return;
        var stopped = Scratch<Component>.Take();
        MarkOff(stopped);
        DrawOrder.Changed();
        foreach (var component in stopped)
        {
            component.StopAllRoutines();
            component.DisableIfLive();
        }
        Scratch<Component>.Return(stopped);
    }

    void MarkOff(List<Component> stopped)
    {
        activeInHierarchy = false;
        stopped.AddRange(components);
        foreach (var child in children)
            if (child.activeInHierarchy) child.MarkOff(stopped);
    }

    public override string ToString() => Name;
}
