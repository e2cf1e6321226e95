namespace Purlpaws;

// Baskets throw by the level's dice, so a throw is steered by choosing where in their run of numbers it begins.
public sealed partial class Balancer
{
    readonly List<Slot> _basketValidTargets = new(128), _basketTargets = new(128);

    /// <summary>
    /// Tries so many throws of all baskets that are about to open, and sets the dice for one whose matches lie in the
    /// band, see <see cref="SelectPotential"/>. The board is as before.
    /// </summary>
    public void DefineBasketBalancedRandomState(int precision, float balanceMin, float balanceMax)
    {
        if (Basket.OpeningList.Count == 0) return;

        var board = RememberFieldState(calcEnable: false);
        int[] scores = new int[precision];
        for (int i = 0; i < precision; i++)
        {
            random.SaveState(StateOfTry(i));
            scores[i] = TryThrows();
            RestoreFieldState(board);
            ReleaseExtraChips();
        }
        SelectPotential(scores, balanceMin, balanceMax, out int chosen);
        random.LoadState(StateOfTry(chosen));

        static string StateOfTry(int number) => $"basketRngState_{number}";
    }

    /// <summary>
    /// Colours the cells that a basket would throw on, with the same draws as <see cref="Basket.GetTargets"/>.
    /// </summary>
    public void CalculateBasketOpenResult(Basket basket)
    {
        Slot.GetAllNonAlloc(_basketValidTargets, slot => Basket.TypeForSlot(slot, basket.color) != ChipType.None);
        for (int thrown = 0; thrown < basket.spawnAmount && _basketValidTargets.Count > 0; thrown++)
        {
            int place = random.Range(0, _basketValidTargets.Count);
            var slot = _basketValidTargets[place];
            _basketValidTargets.RemoveAt(place);
            _basketTargets.Add(slot);

            var chip = slot.chip ??= GetSimpleChip(basket.color);
            // The mark keeps the next basket off it.
            (chip.color, chip.willDestroy) = (basket.color, true);
            slot.SetDirty();
        }
    }

    int TryThrows()
    {
        using var unseen = new CalcMode();
        _basketTargets.Clear();
        // In the order of Basket.OpenAll.
        for (int i = Basket.OpeningList.Count - 1; i >= 0; i--) CalculateBasketOpenResult(Basket.OpeningList[i]);
        foreach (var slot in _basketTargets) slot.chip!.willDestroy = false;

        Slot.DirtyAllChips();
        var matches = FindSolutions(markDestroy: false, useCachedSolutions: true, calcPotential: true);
        int score = matches.Sum(static match => match.potential);
        fastBalancer.ReleaseSolutions(matches);
        return score;
    }
}
