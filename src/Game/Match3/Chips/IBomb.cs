using System.Collections;

namespace Purlpaws;

/// <summary>A special chip. One made in a board event survives that event.</summary>
public abstract class IBomb : Component, IChipLogic, ICounterResetter, IPoolObject
{
    int birth;

    public Chip chip { get; set; } = null!;

    /// <summary>It came into being in this very board event.</summary>
    protected bool IsNewborn => Core.GetOrDefault<SessionAssistant>()?.eventCount == birth;

    public void ResetCounter() => birth = Core.GetOrDefault<SessionAssistant>()?.eventCount ?? 0;

    public abstract ChipType GetChipType();
    public abstract IEnumerator Destroying(object? sender);
    public abstract int GetPotencial();
    public abstract void GetDangeredChips(HashSet<Chip> stack, Chip? secondary = null, bool isMix = false, List<int2>? toCrush = null);

    public virtual void OnGet() => ResetCounter();
    public virtual void Release() { }
}
