namespace Purlpaws.Analytic;

/// <summary>What the loggers of all topics share: the way from their own keys to the controller.</summary>
public abstract class TopicLogger(IAnalyticController controller)
{
    /// <summary>The event of all funnels; its "typeName" tells them apart.</summary>
    protected const string Funnel = "ctr";

    protected const string Start = "start", End = "end";

    const AnalyticsLayer LOG_LAYERS = AnalyticsLayer.Service;

    /// <summary>The first keys of a step through a funnel.</summary>
    protected static Payload Step(string typeName, string? stepName, string action = Start) =>
        new() { ["typeName"] = typeName, ["action"] = action, ["stepName"] = stepName };

    /// <summary>Adds the super properties, then the groups, and sends.</summary>
    protected void Send(string name, Payload payload, PL groups)
    {
        AnalyticHelper.FillSuperProperties(payload);
        controller.LogEvent(name, payload, groups, LOG_LAYERS);
    }

    /// <summary>Adds the super properties to a payload that has its groups, and sends.</summary>
    protected void Send(string name, Payload payload)
    {
        AnalyticHelper.FillSuperProperties(payload);
        controller.LogEvent(name, payload, LOG_LAYERS);
    }
}
