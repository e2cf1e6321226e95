namespace Purlpaws;

public sealed partial class Balancer
{
    /// <summary>How the moves that a try leaves are scored.</summary>
    public enum CalcType
    {
        SummAll = 0,
        /// <summary>A move counts only if it beats the score so far, half of which is then added to it.</summary>
        Progressive = 1,
    }

    /// <summary>What <see cref="DeepFieldCalculation"/> is asked to do.</summary>
    public sealed class FieldCalculationParams
    {
        const int MostTries = 100;

        /// <summary>Steps of the cascade to play.</summary>
        public int depth = 1;

        /// <summary>Whether generators make chips.</summary>
        public bool generate;

        /// <summary>The band of the tries to choose from, see <see cref="SelectPotential"/>.</summary>
        public float balanceMin = 0.3f, balanceMax = 0.6f;
        public CalcType calcType;

        /// <summary>Collect the chips of the first fall in <see cref="firstFallChips"/>.</summary>
        public bool useFilterCoords = true;

        /// <summary>Mark on the board what the chosen try clears.</summary>
        public bool colorize;

        // Nothing reads these three.
        public int generationDepth = 5;
        public bool useThread, log;

        /// <summary>One step of a cascade, tried once and without new chips.</summary>
        public static FieldCalculationParams Default => new();

        /// <summary>How many refills are tried; from 1 to 100.</summary>
        public int precision { get; set => field = Math.Clamp(value, 1, MostTries); } = 1;
    }
}
