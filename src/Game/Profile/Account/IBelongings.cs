namespace Purlpaws;

/// <summary>What the player owns, as the account corrects it.</summary>
public interface IBelongings
{
    bool initialized { get; }
    void ApplyAdminPatchData(AdminPatchData patches);
}
