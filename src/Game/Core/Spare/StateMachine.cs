using System.Reflection;

namespace Purlpaws;

public interface IState
{
    string name { get; }

    void OnStateEnter();
    void OnStateLeave();

    /// <summary>Called when another state has been put on top of this one.</summary>
    void OnStateOverride();

    /// <summary>Called when this state is on top again.</summary>
    void OnStateResume();
}

/// <summary>A state with nothing to do unless a class says so; it is called like its class.</summary>
public abstract class BaseState : IState
{
    public virtual string name => GetType().Name;

    public virtual void OnStateEnter() { }
    public virtual void OnStateLeave() { }
    public virtual void OnStateOverride() { }
    public virtual void OnStateResume() { }
}

/// <summary>States on a stack: the top one is the current one, those below wait for it to go.
/// Unknown names change nothing.</summary>
public sealed class StateMachine
{
    readonly DictionaryView<string, IState> known = new();
    readonly Stack<IState> stack = new();

    /// <summary>The state last passed to <see cref="ChangeState(IState)"/>.</summary>
    public IState? tarState { get; private set; }

    public int Count => stack.Count;
    public IState? TopState => stack.TryPeek(out var top) ? top : null;
    public string? TopStateName => TopState is { } top ? GetStateName(top) : null;

    /// <summary>The first state of a name stays.</summary>
    public void RegisterState(string name, IState state)
    {
        if (!known.ContainsKey(name)) known.Add(name, state);
    }

    /// <summary>Registers one state of each class that has the attribute, under its own name.</summary>
    /// <param name="arguments">For the constructors.</param>
    public ClassEnumerator RegisterStateByAttributes<TAttribute>(Assembly assembly, params object?[] arguments)
        where TAttribute : Attribute
    {
        var classes = new ClassEnumerator(typeof(TAttribute), typeof(IState), assembly);
        foreach (var type in classes.results)
            if (Activator.CreateInstance(type, arguments) is IState state) RegisterState(state.name, state);
        return classes;
    }

    public IState? UnregisterState(string name)
    {
        var state = GetState(name);
        known.Remove(name);
        return state;
    }

    public IState? GetState(string name) => known.TryGetValue(name, out var state) ? state : null;

    public string? GetStateName(IState state)
    {
        foreach (var (name, registered) in known)
            if (registered == state) return name;
        return null;
    }

    /// <summary>Puts a state on top of the current one.</summary>
    public void Push(IState state)
    {
        TopState?.OnStateOverride();
        stack.Push(state);
        state.OnStateEnter();
    }

    public void Push(string name)
    {
        if (GetState(name) is { } state) Push(state);
    }

    /// <summary>Ends the current state; the one below goes on.</summary>
    public IState? PopState()
    {
        var left = Leave();
        if (left != null) TopState?.OnStateResume();
        return left;
    }

    /// <summary>Puts a state in the place of the current one, which is returned.</summary>
    public IState? ChangeState(IState state)
    {
        tarState = state;
        var left = Leave();
        stack.Push(state);
        state.OnStateEnter();
        return left;
    }

    public IState? ChangeState(string name) => GetState(name) is { } state ? ChangeState(state) : null;

    public void Clear()
    {
        while (Leave() != null) { }
    }

    IState? Leave()
    {
        if (!stack.TryPop(out var state)) return null;
        state.OnStateLeave();
        return state;
    }
}
