namespace Purlpaws.DLC;

/// <summary>Shows the player that the start waits for content. It can be used again after its disposal.</summary>
public interface IResolverUi : IDisposable
{
    /// <param name="progress">From 0 to 1; asked in every frame.</param>
    Task Show(Func<float>? progress, CancellationToken token);

    /// <summary>Hides it as soon as it has been seen for long enough.</summary>
    void TryHide();

    /// <summary>Offers another try in place of the progress.</summary>
    void SetDownLoadingUiError();
}
