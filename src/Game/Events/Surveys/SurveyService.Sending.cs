/*
 * SendPendingPackets starts the routine Send, and isSending keeps a second one from starting
 * beside it. Send asks NextPacket again after each packet, until none is left to try or an error
 * stops the run. Packets that were delivered or have expired leave the save; refused ones stay
 * there but are passed over. LoadResponsesForSurvey uses the same queue: it lets a run finish
 * before it asks the backend, and prefers a packet that still waits to the backend's copy.
 */
using System.Collections;
using Purlpaws.Survey.Backend;
using Purlpaws.Survey.Models;

namespace Purlpaws.Survey;

// The packets go to the backend one at a time. There is no timer: one that fails waits for the next occasion.
public sealed partial class SurveyService
{
    /// <summary>The backend has refused these, and will again: they must not hold up the others.</summary>
    readonly HashSet<SurveyResponsePacket> refused = [];

    bool isSending;

    static CommonData? Queue => Profile?.persistedData.commonData;

    /// <summary>
    /// Reads the queue anew on each call, so a packet added during a run is still picked up. The
    /// refused set isn't saved, so those packets get another try after a restart.
    /// </summary>
    SurveyResponsePacket? NextPacket =>
        Queue?.pendingSurveyPackets.Values.FirstOrDefault(one => one != null && !refused.Contains(one));

    public void SaveAndSendPendingPackets()
    {
        Save();
        SendPendingPackets();
    }

    public async Task<SurveyResponsesDto?> LoadResponsesForSurvey(string surveyId, CancellationToken token)
    {
        if (Core.GetOrDefault<Client>() is not { } client)
            return Refuse<SurveyResponsesDto?>("Can't load survey response. Client is missing", null);
        NetworkActivityIndicator.CreateAndShow();
        try
        {
            // What was answered offline goes first, or the backend would know nothing of it.
            SendPendingPackets();
            await Tasks.Until(() => !isSending, token);
            var request = SurveyAPI.GetSurveyResponse(surveyId);
            bool isOver = false;
            // Success and failure both end the wait; which of them it was is read from the request
            // afterwards.
            client.Send(request, _ => isOver = true, _ => isOver = true);
            await Tasks.Until(() => isOver, token);

            // The backend doesn't know the survey and has refused its packet as well, so the
            // packet is deleted. One that hasn't been refused is kept.
            if (request.responseCode == 404 && Queue?.GetPendingSurveyPacket(surveyId) is { } unwanted
                && refused.Contains(unwanted))
            {
                GameLogger.Warn("SurveyService Deleting data for survey with {0}", surveyId);
                Drop(unwanted);
            }
            // A caller that has cancelled gets an exception and no answers, so it doesn't go on to
            // show a popup.
            token.ThrowIfCancellationRequested();
            return Queue?.GetPendingSurveyPacket(surveyId)?.ResponsesDto() ?? (request.isError ? null : request.result);
        }
        finally
        {
            NetworkActivityIndicator.Destroy();
        }
    }

    void SendPendingPackets()
    {
        if (isSending) GameLogger.Info("[SurveyService] Packet sending is in progress");
        else if (Core.GetOrDefault<Client>() is { } client) StartRoutine(Send(client));
        else GameLogger.Warn("[SurveyService] Packet sending can't be started. Client is missing");
    }

    IEnumerator Send(Client client)
    {
        isSending = true;
        GameLogger.Info("[SurveyService] Starting packet sending");
        while (NextPacket is { } packet)
        {
            // Expired packets, and those with an empty survey id, skip the request and are dropped
            // below.
            if (packet.expireAt >= Now && packet.surveyId != "")
            {
                var request = packet.declined
                    ? SurveyAPI.PostSurveyDecline(packet.surveyId, packet.DeclinedDto())
                    : SurveyAPI.PostSurveyResponse(packet.surveyId, packet.ResponsesDto());
                yield return client.Send(request);
                if (request.isError)
                {
                    GameLogger.Warn("[SurveyService] Error sending packets: {0}", request.error?.message);
                    // These codes concern the packet itself, so it is set aside and the next one
                    // is tried. Other errors, such as a 500, end the run and leave the packet for
                    // the next occasion.
                    if (request.responseCode is not (400 or 404 or 410 or 413 or 422)) break;
                    refused.Add(packet);
                    continue;
                }
            }
            Drop(packet);
        }
        isSending = false;
        GameLogger.Info("[SurveyService] Packet sending paused");
    }

    /// <summary>A newer packet for the same survey stays.</summary>
    static void Drop(SurveyResponsePacket packet)
    {
        if (Queue?.pendingSurveyPackets is not { } queue) return;
        // Compares the packet and not the survey id, because the player may have answered again
        // while the request was under way. The matches are collected first, so the queue isn't
        // changed while it is being read.
        foreach (var (id, _) in queue.Where(entry => entry.Value == packet).ToList()) queue.Remove(id);
        SaveGameAssistant.Save(ESaveCaterogy.Common, force: false);
    }
}
