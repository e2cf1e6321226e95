using System.Collections;

namespace Purlpaws;

/// <summary>The first special that the pet's ability brings lands on one cell. It ends with a bird there.</summary>
public sealed class ForceCreateFlowerEntry : BoardLesson
{
    public required int2 coord { get; init; }

    protected override bool CompletesItsQuest => true;

    protected override IEnumerator Teach()
    {
        IsWaiting = true;
        GameController.preDefinedSlot = Slot.GetSlot(coord);
        while (Slot.GetSlot(coord)?.chip is not { chipType: ChipType.Bird }) yield return null;
        Complete();
    }
}
