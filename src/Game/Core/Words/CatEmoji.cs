namespace Purlpaws;

/// <summary>The faces of a pet, named like their clips.</summary>
public enum CatEmoji
{
    EMOTION_1_OOOH = 0,
    EMOTION_1_OOOH_SMALL = 1,
    EMOTION_2_GRUMPY = 2,
    EMOTION_3_LEFT_EYE = 3,
    EMOTION_3_LEFT_RIGHT_EYE = 4,
    EMOTION_3_RIGHT_EYE = 5,
    EMOTION_4_PLEASED = 6,
    EMOTION_5_EXPLODE = 7,
    EMOTION_6_HAPPY = 8,
    EATING_CHEW = 9,
    EATING_TONGUE = 10,
    EATING_TONGUE2 = 11,
    EMOTION_5_EXPLODE2 = 12,
    EMOTION_6_HAPPY2 = 13,
    EMOTION_7_SILLY = 14,
}

/// <summary>How the pet feels about a level, between two emotions.</summary>
public enum CatTemper { Calm, Worried, Delighted }
