using System.Collections;

namespace Purlpaws;

/// <summary>A plain chip, or a piece of food.</summary>
public sealed class SimpleChip : Component, IChipLogic, IPoolObject
{
    public Chip chip { get; set; } = null!;
    public ChipType GetChipType() => ChipType.SimpleChip;
    public bool IsMarkedByPrediction => true;

    /// <summary>The pool's logic may never have had a chip.</summary>
    public int GetPotencial() => chip == null ? Match3PotentialsMap.SimpleChip : GetPotencial(chip);

    public int GetPotencial(Chip chip) =>
        chip.color == ChipColor.Fish ? Match3PotentialsMap.Fish : Match3PotentialsMap.SimpleChip;

    /// <summary>Takes the chip off its cell a frame later, and sees to the rest of its end.</summary>
    public IEnumerator Destroying(object? sender)
    {
        chip.busy = true;
        chip.TrySpawnDestroyFx();
        yield return null;

        StartRoutine(chip.CollectAndDestroyChip(1));
        AnalyticHelper.LogFtue(FTUEEventType.destroy_simple_chip);
        bool isFeast = Core.GetOrDefault<SessionAssistant>()?.currentState == SessionAssistant.State.BonusGame;
        if (Chip.IsFoodColor(chip.color) && !isFeast)
            AnalyticHelper.LogFtue(FTUEEventType.destroy_food_chip);
        chip.ParentRemove();
        chip.busy = false;
    }

    public void OnGet()
    {
        if (chip.animator != null) StartRoutine(chip.animator.Fidget("glint", 10, 110));
    }

    public void Release() => StopAllRoutines();
}
