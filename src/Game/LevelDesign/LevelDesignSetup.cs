/*
 * Registers how the levels are made: a LevelIndex first, then a LevelDB built on it.
 */
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Offers the levels.</summary>
sealed class LevelDesignSetup : Subsystem
{
    public override void RegisterTemplates() =>
        DataBaseLoader.Offer(Domain.Levels, ResolverConstants.DATABASES_LABEL,
            static () => new LevelIndex(), static index => new LevelDB(index));
}
