/*
 * Listens on a free loopback port in place of the chat service and reads the raw request that a
 * crash report makes. Each call of Report writes new settings, resets the statics and steps the
 * game so that the report goes out.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Purlpaws.Report;

namespace Purlpaws.Tests;

public class ChatReporterTests : GameTest
{
    [Fact]
    public void A_report_is_posted_only_with_an_address_and_a_token()
    {
        using var chat = new TcpListener(IPAddress.Loopback, 0);
        chat.Start();
        using var content = new TemporaryContent();
        // This report has no token. Had it been posted, it would be the first connection accepted
        // below, and the text heard would end with "first".
        Report("", "first");
        Report("secret", "second");

        Assert.True(SpinWait.SpinUntil(chat.Pending, 10_000));
        using var caller = chat.AcceptSocket();
        caller.ReceiveTimeout = 10_000;
        string heard = "";
        // A request may arrive in pieces, so reading goes on until the last field has begun or the
        // connection is closed.
        for (byte[] piece = new byte[4096]; !heard.Contains("&text=") && caller.Receive(piece) is > 0 and var length;)
            heard += Encoding.ASCII.GetString(piece, 0, length);
        Assert.StartsWith("POST /api/chat.postMessage ", heard);
        Assert.EndsWith("token=secret&channel=purlpaws-exceptions&username=purlpaws-bot&icon_url=&text=second", heard);

        void Report(string token, string text)
        {
            content.Write("settings/core/ChatReporterSettings.json",
                $$"""{ "Url": "http://{{chat.LocalEndpoint}}/api/chat.postMessage", "Token": "{{token}}" }""");
            Statics.Reset();
            CrashHandler.Build().SendReport(text);
            GameLoop.Step(2);
        }
    }
}
