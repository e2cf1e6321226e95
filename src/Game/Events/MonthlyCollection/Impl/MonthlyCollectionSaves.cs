/*
 * Gives the monthly collection its saved record and the player's level, and hides the game's save
 * and profile classes behind an interface. Level changes are passed on until Dispose. Changes to
 * the record from Load reach the disk only through Save.
 */
using Purlpaws.MonthlyCollection.State;

namespace Purlpaws.MonthlyCollection
{
    public interface IMonthlyCollectionSaves : IDisposable
    {
        event Action? OnUserLevelUpdate;

        /// <summary>The record itself, no copy.</summary>
        MonthlyCollectionState Load();

        void Save();
        int GetCurrentUserLevel();
    }
}

namespace Purlpaws.MonthlyCollection.Impl
{
    public sealed class MonthlyCollectionSaves : IMonthlyCollectionSaves
    {
        readonly SaveGameAssistant? _saveGameAssistant;
        readonly ProfileAssistant? _profileAssistant;

        public event Action? OnUserLevelUpdate;

        public MonthlyCollectionSaves(SaveGameAssistant? saveGameAssistant, ProfileAssistant? profileAssistant)
        {
            (_saveGameAssistant, _profileAssistant) = (saveGameAssistant, profileAssistant);
            _profileAssistant?.onLevelUpdate += TellLevel;
        }

        ImportantData? Important => _saveGameAssistant?.userProfile.persistedData.importantData;

        public void Dispose() => _profileAssistant?.onLevelUpdate -= TellLevel;

        /// <summary>
        /// The first call puts a new record into the save, and later calls return that same object.
        /// Without a save game, each call makes a fresh one that nothing keeps.
        /// </summary>
        public MonthlyCollectionState Load() =>
            Important is { } important ? important.monthlyCollectionState ??= new() : new();

        public void Save() => SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
        public int GetCurrentUserLevel() => Important?.currentLevel ?? 0;

        void TellLevel() => OnUserLevelUpdate.SafeInvoke();
    }
}
