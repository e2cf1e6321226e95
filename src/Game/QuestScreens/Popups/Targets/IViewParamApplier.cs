namespace Purlpaws;

public enum ViewParamType { None = 0, QuestPopupUI = 1 }

/// <summary>A view that has a place and a size of its own on some screens.</summary>
public interface IViewParamApplier
{
    void ApplyViewParam(ViewParamType viewParamType);
}
