namespace Purlpaws;

public sealed partial class Vine
{
    /// <summary>The pieces that leave a root on one side, from the root outwards. The grown ones are always the
    /// first.</summary>
    public sealed class Section
    {
        HitGuard hits;

        public Section(VineRoot root, List<Vine> vines)
        {
            (this.root, this.vines, side) = (root, vines, vines[0].currentSide);
            vineCoords = vines.ConvertAll(static vine => vine.coord);
            for (int i = 0; i < vines.Count; i++) vines[i].Join(this, i);
        }

        public VineRoot root { get; }
        public Side side { get; }
        public List<Vine> vines { get; }
        public List<int2> vineCoords { get; }

        public int activeVinesCount { get; private set; }

        /// <summary>The last grown piece.</summary>
        public Vine? Tip => activeVinesCount > 0 ? vines[activeVinesCount - 1] : null;

        /// <summary>The vine can grow: there is a piece left, and no other obstacle stands in its cell.</summary>
        public bool CanGrow() => activeVinesCount < vines.Count && !vines[activeVinesCount].slot.hasBlock;

        public void Grow()
        {
            if (CanGrow()) vines[activeVinesCount++].Grow(withSound: true);
        }

        /// <summary>Lets as many pieces grow as the level marks for the start.</summary>
        public void DoGrowOnStart()
        {
            activeVinesCount = vines.Count(static vine => vine.spawnOnStart);
            foreach (var vine in vines[..activeVinesCount]) vine.Grow(withSound: false);
            // Cutting a clip makes the calls that wait for its end: the next piece sprouts, and lets go of gravity.
            foreach (var vine in vines[..activeVinesCount])
                vine.Play(vine == Tip ? AnimType.Grow : AnimType.Stable, cut: true);
        }

        /// <summary>Removes the section's tip, once in a board event. False if nothing happened.</summary>
        public bool Cease()
        {
            if (activeVinesCount == 0 || !hits.Pass()) return false;
            root.MarkHit();
            CeaseDownTo(activeVinesCount - 1);
            return true;
        }

        /// <summary>All from the tip down to the piece of that index wither.</summary>
        public void CeaseDownTo(int index)
        {
            while (activeVinesCount > index) vines[--activeVinesCount].Cease();
        }

        /// <summary>The grown piece nearest to the tip that nothing aims at yet.</summary>
        public Vine? FirstUntaken()
        {
            for (int i = activeVinesCount - 1; i >= 0; i--)
                if (!vines[i].isTakenTarget) return vines[i];
            return null;
        }
    }
}
