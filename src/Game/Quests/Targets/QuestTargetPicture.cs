namespace Purlpaws;

/// <summary>Makes the picture of a quest's goal for whatever shows one.</summary>
static class QuestTargetPicture
{
    /// <summary>The view goes under <paramref name="owner"/>, and what is seen of it under the anchor.</summary>
    /// <returns>Set up with the data but not loaded; null if the goal has no picture.</returns>
    public static QuestTargetView? Create(QuestViewData viewData, Node owner, Node anchor, params object?[] data)
    {
        if (viewData.questViewTemplateName == "") return null;
        if (Helpers.GetPrefab(viewData.questViewTemplateName)?.Create(owner) is not { } made)
        {
            EngineLog.Error("prefab null");
            return null;
        }
        if (made.Get<QuestTargetView>() is not { } view)
        {
            EngineLog.Error($"target view is null! Obj name: {made.Name}");
            return null;
        }
        view.Setup(data);
        view.mainViewContainer.SetParent(anchor, keepWorld: false);
        return view;
    }
}
