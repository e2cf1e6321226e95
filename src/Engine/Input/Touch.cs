namespace Purlpaws.Engine;

public enum TouchPhase { Began, Moved, Still, Ended }

/// <summary>A finger on the screen, in units of the play area.</summary>
/// <param name="Movement">Since the last frame.</param>
public readonly record struct Touch(int Finger, TouchPhase Phase, Vector2 Position, Vector2 Movement);
