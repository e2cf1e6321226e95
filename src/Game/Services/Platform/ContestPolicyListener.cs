/*
 * Logs what a policy screen reports and keeps one flag, which turns true once the screen reports
 * completion; nothing in this class turns it back.
 */
namespace Purlpaws;

/// <summary>For policy screens of the platform to report to; a desktop has none.</summary>
public sealed class ContestPolicyListener : SingleCoreController
{
    public bool ReportPostingAllowed { get; set; }

    public static void WillShowPolicies(string policiesToShow) =>
        GameLogger.Info("PolicyControls - willShowPolicies - {0}", policiesToShow);

    public void OnPoliciesCompleted(string policiesCompleted)
    {
        GameLogger.Info("PolicyControls - onPoliciesCompleted - {0}", policiesCompleted);
        ReportPostingAllowed = true;
        GameLogger.Info("PolicyControls - WAS ACCEPTED");
    }

    protected override void OnRegister()
    {
        // The node has to outlast a scene change, or the flag would go with it.
        Node.KeepAcrossScenes();
        GameLogger.Info("PolicyControls - Listener added");
    }
}
