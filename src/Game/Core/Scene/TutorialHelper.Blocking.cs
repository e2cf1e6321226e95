using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>What lessons share with each other and with the screens that block their own controls.</summary>
public static partial class TutorialHelper
{
    public static void BlockAll(IEnumerable<BlockableObject?> objs)
    {
        foreach (var part in objs) part.Alive()?.Block();
    }

    public static void UnblockAll(IEnumerable<BlockableObject?> objs)
    {
        foreach (var part in objs) part.Alive()?.Unblock();
    }

    /// <summary>Blocks all controls but the exception, which stays as it is.</summary>
    public static void BlockExceptOf(IEnumerable<BlockableObject> objs, BlockableObject? exceptObj) =>
        BlockAll(objs.Where(part => part != exceptObj));

    public static void BlockExceptOf(List<BlockableObject> objs, int tag) =>
        BlockExceptOf(objs, objs.Find(part => part.customTag == tag));

    public static void BlockExceptOfObjs(IEnumerable<BlockableObject> objs, IEnumerable<BlockableObject> exceptObjs) =>
        BlockAll(objs.Except(exceptObjs));
}
