using System.Text.Json;
using System.Text.Json.Serialization;
using Protocol;

namespace Servers.Game.Requests;

/// <summary>What clients tell of their own troubles goes into the table "reports".</summary>
internal static class ReportRequests
{
    private static readonly JsonSerializerOptions s_json = new() { NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals };

    public static TAnswer Keep<TAnswer>(Call call, Record report) where TAnswer : new()
    {
        Type kind = report.GetType();
        call.Store.Reports.Add(
            call.Now, call.HasPlayer ? call.Player.Id : null, kind.Name, JsonSerializer.Serialize(report, kind, s_json), call.Fingerprint);
        return new TAnswer();
    }
}
