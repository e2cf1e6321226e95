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
            ear.IsDriven = isHidden;
            if (isHidden) ear.Scale = Vector2.Zero;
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
