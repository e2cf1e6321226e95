namespace Purlpaws;

/// <summary>Met while a service is registered, or while it is not.</summary>
public class ConditionSubsystem : BaseCondition, ICoreEventListener
{
    // Only the game's own types: a document must not make us load whatever it names.
    static readonly Lazy<Dictionary<string, Type>> types = new(static () =>
        typeof(Core).Assembly.GetExportedTypes().ToDictionary(static type => type.FullName ?? type.Name));

    static readonly string[] namespaces = ["", "Purlpaws.", "Purlpaws.EventSystem."];

    public string? subsystemTypeStr;

    /// <summary>True if the service has to exist, false if it must not.</summary>
    public bool isExistsCheck = true;

    public ConditionSubsystem() => ResetProgress();

    public ConditionSubsystem(string subsystemTypeStr, bool isExistsCheck) : this() =>
        (this.subsystemTypeStr, this.isExistsCheck) = (subsystemTypeStr, isExistsCheck);

    public ConditionSubsystem(Type type, bool isExistsCheck) : this(type.Name, isExistsCheck) => subsystemType = type;

    /// <summary>The type of the service; null for an unknown name, whose service counts as absent.</summary>
    public Type? subsystemType
    {
        get => field ??= namespaces.Select(prefix => types.Value.GetValueOrDefault(prefix + subsystemTypeStr))
            .FirstOrDefault(static type => type != null);
        private set;
    }

    public override bool isMet => currentProgress == targetProgress;

    /// <summary>A check that finds the service absent resets the progress.</summary>
    protected virtual bool resetOnForceCheck => true;

    public void SetSubsystemType(Type type) => (subsystemType, subsystemTypeStr) = (type, type.Name);

    public void ResetProgress() => SetMet(!isExistsCheck);

    public override void ForceCheck()
    {
        if (subsystemType is { } type && Core.Exists(type)) OnSubsystemRegister();
        else if (resetOnForceCheck) ResetProgress();
    }

    public override bool LogicalEquals(ICondition? c) => c is ConditionSubsystem other && base.LogicalEquals(c)
        && (subsystemTypeStr, isExistsCheck) == (other.subsystemTypeStr, other.isExistsCheck);

    public virtual void HandleSubsystemRegister(Type type)
    {
        if (type == subsystemType) OnSubsystemRegister();
    }

    public virtual void HandleSubsystemUnregister(Type type)
    {
        if (type == subsystemType) OnSubsystemUnregister();
    }

    protected override void OnStart()
    {
        Core.AddListener(this);
        ForceCheck();
    }

    protected override void OnStop()
    {
        Core.RemoveListener(this);
        ForceCheck();
    }

    protected virtual void OnSubsystemRegister() => SetMet(isExistsCheck);
    protected virtual void OnSubsystemUnregister() => ResetProgress();

    void SetMet(bool met)
    {
        currentProgress = met ? 1 : 0;
        targetProgress = 1;
    }
}
