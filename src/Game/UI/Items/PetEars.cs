namespace Purlpaws;

/// <summary>What a hat does to the ears of a pet's figure.</summary>
static class PetEars
{
    public static void FoldEars(this Skeleton pet, HideEar hidden)
    {
        Fold("ear_left_fold", hidden is HideEar.HideLeft or HideEar.HideBoth);
        Fold("ear_right_fold", hidden is HideEar.HideRight or HideEar.HideBoth);

        // Whatever moves the bones: no emotion may push an ear through a hat.
        void Fold(string name, bool isHidden)
        {
            if (pet.Bone(name) is not { } ear) return;
            ear.IsDriven = true;
            ear.Scale = isHidden ? Vector2.Zero : Vector2.One;
        }
    }

    /// <summary>A hat presses the ears apart: so it has room, and more than a sliver of them is seen.</summary>
    public static void PartEars(this Skeleton pet, bool isUnderHat)
    {
        Part("ear_left_fold", -1);
        Part("ear_right_fold", 1);

        void Part(string name, int side)
        {
            if (pet.Bone(name) is not { } ear) return;
            ear.IsDriven = true;
            (ear.At, ear.Turn) = isUnderHat ? (new Vector2(14 * side, -4), -22 * side) : (Vector2.Zero, 0);
        }
    }

    public static void HoldEars(this Skeleton pet, DisableEarsAnimation held)
    {
        Hold("hat_left", DisableEarsAnimation.LeftHat);
        Hold("hat_right", DisableEarsAnimation.RightHat);
        Hold("ear_left", DisableEarsAnimation.LeftEar);
        Hold("ear_right", DisableEarsAnimation.RightEar);

        void Hold(string name, DisableEarsAnimation flag)
        {
            if (pet.Bone(name) is not { } bone) return;
            bone.IsDriven = held.HasFlag(flag);
            // Upright, not where a twitch has just left it.
            if (bone.IsDriven) bone.Turn = 0;
        }
    }
}
