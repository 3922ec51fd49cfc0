/*
 * Sends web requests as routines that the caller has to step. The overloads only prepare the
 * request, and Run then sends it, yields until it is done and calls back. Nothing is sent before
 * the first step, and a routine dropped halfway never calls back.
 */
using System.Collections;
using System.Text;

namespace Zt.Orv.Internal;

/// <summary>The SDK's own requests to web pages. Each is a routine that tells once how it went.</summary>
public static class ORVEngineWebRequest
{
    /// <summary>
    /// Limits only the overload with a byte body; the others keep WebRequest's own timeout.
    /// </summary>
    private const float PostSeconds = 10;

    public static IEnumerator Request(string url, Action<WebRequestData> callback) => Run(new WebRequest(url), callback);

    public static IEnumerator Request(string url, byte[] data, Dictionary<string, string> header, Action<WebRequestData> callback)
    {
        var request = new WebRequest(url, "POST", data) { Timeout = PostSeconds };
        request.SetHeader("Content-Type", "application/json");
        foreach ((string name, string value) in header) request.SetHeader(name, value);
        return Run(request, callback);
    }

    /// <param name="form">the fields of a form, as a browser sends them</param>
    public static IEnumerator Request(string url, IReadOnlyDictionary<string, string> form, Action<WebRequestData> callback)
    {
        // Escaping keeps separators inside a value from splitting it: q = "a b" and r = "x&y"
        // become q=a%20b&r=x%26y.
        string fields =
            string.Join('&', form.Select(static field => $"{Uri.EscapeDataString(field.Key)}={Uri.EscapeDataString(field.Value)}"));
        var request = new WebRequest(url, "POST", Encoding.UTF8.GetBytes(fields));
        request.SetHeader("Content-Type", "application/x-www-form-urlencoded");
        return Run(request, callback);
    }

    private static IEnumerator Run(WebRequest request, Action<WebRequestData> callback)
    {
        using (request)
        {
            request.Send();
            while (!request.IsDone) yield return null;
            string? error = request.Error;
            // Runs before the request is disposed; after an error the text is null.
            callback(new WebRequestData { isDone = true, error = error, text = string.IsNullOrEmpty(error) ? request.Text : null });
        }
    }
}
