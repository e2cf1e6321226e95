/*
 * Runs the blast of a full needle as one timed routine on the root. It winds up, blasts once along
 * the needle, then across it cell by cell, frees the cells, spawns what comes next and at last
 * lets the parts go. Short timed locks hold gravity back during the wave; if something is to
 * spawn, BlockGravity takes over from the end of the wave until it is there.
 */
using System.Collections;
using Sorrel.M3Helpers;

namespace Purlpaws;

public sealed partial class ChargedNeedle
{
    /// <summary>Seconds before the wave, between two of its cells, and after it until the spawn and the end.</summary>
    const float WindUp = 0.645f, WaveStep = 0.05f, SpawnDelay = 0.35f, Afterglow = 0.55f;

    static readonly Side[] upright = [Side.Top, Side.Bottom], across = [Side.Left, Side.Right];

    static readonly Color[] BumpColors =
    [
        new(1, 0, 0, 1), new(0, 1, 0, 1), new(0, 0.25f, 1, 1), new(1, 0.9215686f, 0.01568627f, 1), new(1, 0, 1, 1),
        Color.White,
    ];

    static readonly Color highlightColor = new(0.7f, 0.8f, 0.9f, 1);

    IEnumerator Discharge(bool totalCrush)
    {
        // Covers the wind-up and the planned wave: 3 cells give 4 * 0.05 + 0.645 = 0.845 seconds.
        Session.DisableGravityForSecond((coords.Count + 1) * WaveStep + WindUp);
        foreach (var part in _needles) part.Play("precharged", track: 1);
        yield return Wait.Seconds(WindUp);

        Session.EventCounter();
        Session.ShakeBoard(strength: 1, duration: 0.4f);
        var (along, sideways) = _side == SideBit.Vertical ? (upright, across) : (across, upright);
        // Only the first cell blasts along the needle; its blast across follows in the loop like
        // that of the others.
        Blast(coords[0], along, BumpColors[0]);
        for (int i = 0; i < coords.Count; i++)
        {
            // Waits last whole frames, so the wave can take longer than planned.
            Session.DisableGravityForSecond(2 * WaveStep);
            Blast(coords[i], sideways, BumpColors[i % BumpColors.Length]);
            AudioAssistant.Shot("needle_bump_explode");
            yield return Wait.Seconds(WaveStep);
        }
        // Otherwise a chip would fall in where something else is about to come out.
        if (this.spawning) BlockGravity();
        // The cells are given up before the spawn, but the parts themselves stay to play out the
        // Afterglow.
        for (int i = _needles.Count - 1; i >= 0; i--) _needles[i].ClearSlot();
        yield return Wait.Seconds(SpawnDelay);

        SpawnAndShow(totalCrush);
        AllowGravity();
        SlotGravity.Reshading();
        Session.GetMovementID();
        yield return Wait.Seconds(Afterglow);

        // The root runs this routine and holds the list, so it is skipped here and leaves last.
        for (int i = _needles.Count - 1; i >= 0; i--)
            if (_needles[i] != this) _needles[i].Release();
        Leave();
    }

    static void Blast(int2 coord, Side[] sides, Color tint)
    {
        if (Slot.GetSlot(coord) is not { } cell) return;
        PartAt<ChargedNeedle>(cell)?.Play("charged", track: 1);
        M3PowerupHelper.SpawnBumps(sides, tint, cell.Node.Position);
        var crush = new ChipCrushParams(coord, ChipColor.Random, animTime: 0.5f, impulseRadius: 864,
            impulsePower: 0.5f, cell.Node.Position);
        M3PowerupHelper.DestroyEntries(sides, sender: null, crush,
            new SlotHighlightData(highlightColor, delay: 0.033f, animTime: 0.22f));
    }
}
