/*
 * Carries out the mix of a bird with another chip. Mix chooses the number of further birds and the
 * event to log, then starts FlyTogether, which loads a bomb onto this bird or crushes the other
 * chip too, and sends the rest through SendAnother. Gravity is held from before the wait until the
 * birds are off.
 */
using System.Collections;

namespace Purlpaws;

public sealed partial class Bird
{
    public void Mix(MixFunction function, Chip secondary)
    {
        // The last arm serves two birds and adds one, so a further bird flies even when the bonus
        // is 0.
        var (more, step) = function switch
        {
            MixFunction.SimpleBombMix => (M3Helper.AdditionalBirdsOnBirdBombMix, FTUEEventType.switch_bird_flower),
            MixFunction.CrossBombMix => (M3Helper.AdditionalBirdsOnBirdCrossMix, FTUEEventType.switch_bird_button),
            MixFunction.HorBombMix => (M3Helper.AdditionalBirdsOnBirdHorBombMix, null),
            MixFunction.VertBombMix => (M3Helper.AdditionalBirdsOnBirdVertBombMix, null),
            _ => (M3Helper.AdditionalBirdsOnBirdBirdMix + 1, (FTUEEventType?)FTUEEventType.switch_bird_bird),
        };
        StartRoutine(FlyTogether(secondary, more));
        if (step is { } first) AnalyticHelper.LogFtue(first);
    }

    IEnumerator FlyTogether(Chip secondary, int moreBirds)
    {
        // Read before the wait and the crush, because the cells and the colour are still needed
        // after them.
        var (home, other, color) = (chip.slot!, secondary.slot!, chip.color);
        bool isBomb = IsSupportedDistantType(secondary.chipType);
        chip.busy = secondary.busy = true;
        Session.BlockGravity();
        try
        {
            yield return Wait.Seconds(0.5f * Match3SettingsProxy.ChipDestroySpeed);
            if (isBomb)
            {
                (waitingCargo, cargoType) = (secondary, secondary.chipType);
                // A bomb that is carried is not crushed below, so it is marked here.
                secondary.destroying = true;
            }
            var cargo = cargoType;
            Board.ChipCrush(chip);
            if (!isBomb) Board.ChipCrush(secondary);
            for (int i = 0; i < moreBirds; i++) SendAnother(home, color, cargo);

            home.jelly?.ResetCounter();
            other.jelly?.ResetCounter();
            chip.TellDestroyed(home.coord);
            secondary.TellDestroyed(other.coord);
        }
        finally
        {
            // In a finally block, so that a routine that fails midway does not leave gravity
            // blocked.
            Core.Map<SessionAssistant>(static session => session.AllowGravity());
        }
        Board.OnMixEnd();
    }

    /// <summary>Sends another bird. It carries no bomb, but reserves the cells that one would hit.</summary>
    static void SendAnother(Slot home, ChipColor color, ChipType cargo)
    {
        var chip = Board.AddPowerup(home.coord, ChipType.Bird, color, notify: true);
        // If no bird could be placed, this one is left out without a word.
        if (chip?.logic is not Bird another) return;
        another.cargoType = cargo;
        Session.EventCounter();
        chip.DestroyChip();
    }
}
