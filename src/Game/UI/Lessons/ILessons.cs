namespace Purlpaws;

/// <summary>The lessons, as the screens know them that leave room for one.</summary>
public interface ILessons
{
    /// <summary>False in a game that was started for a single level.</summary>
    bool AreGiven { get; }

    /// <summary>The first of them lets the player pick a pet, and the first level waits behind it.</summary>
    bool StartWithPetChoice { get; }

    /// <summary>A lesson starts with that quest.</summary>
    bool HasLesson(string questGuid);

    /// <summary>A lesson waits until the player opens that screen.</summary>
    bool HasLessonWaitingAt(string screen);

    /// <summary>The pet has its name: the player gets the start balance.</summary>
    void EndFirstHour();
}
