/*
 * Holds the table that pairs each ability with the fashion power that opens it.
 */
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>Which ability opens at which fashion power.</summary>
public sealed partial class FashionPowerAbilityMap
{
    public sealed partial class MapData
    {
        /// <summary>
        /// In rising order of UnlockValue: the power bar takes neighbours as successive steps.
        /// </summary>
        public List<AbilityData> Collection = [];
    }

    public sealed partial class AbilityData
    {
        public int UnlockValue;
        public Ability Ability = new();
    }
}
