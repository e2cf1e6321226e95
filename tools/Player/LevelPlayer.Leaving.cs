using Purlpaws.Pooling;

namespace Purlpaws.Tools;

public sealed partial class LevelPlayer
{
    /// <summary>How many frames a player who leaves early stays at most, and how many the way out takes.</summary>
    const int LongestStay = 1200, WayOut = 20;

    int lastFrame = int.MaxValue;

    /// <summary>
    /// Leaves the level as its screen does: the board goes on for a moment, then goes back to the pools.
    /// </summary>
    void Leave()
    {
        Session.Abandon();
        GameLoop.Step(dice.Range(0, WayOut));
        Board.ReleaseField();
        GameLoop.Step(WayOut);
        LookForLeftovers();
    }

    /// <summary>Every piece has to be idle and alone: one that hangs on another comes into the next level.</summary>
    void LookForLeftovers()
    {
        foreach (var piece in Nodes.All<Component>(inactive: true))
        {
            if (piece is not (Slot or Chip or IBlock or Jelly or SoapBubble or TapePart or HiddenObject)) continue;
            if (!piece.Node.Active && piece.Node.Parent?.GetAbove<IPoolObject>() == null) continue;
            faults.Add($"{piece.Node.Name} is left over");
            // Otherwise all later games would be blamed for it.
            piece.Node.Destroy();
        }
        if (TimeScaleUtil.TimeScale != 1) faults.Add($"Time stays at {TimeScaleUtil.TimeScale}");
    }
}
