/*
 * Measures a request by walking through it. Allow picks the limits for its type, then Fits and
 * AllFit call each other down through nested records and lists. The text limit holds for each
 * value alone, while the entries are one budget, passed by reference and used up over the whole
 * walk. The first value that does not fit ends it.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using message;
using Protocol;

namespace Servers.Game.Requests;

/// <summary>
/// How much a request may carry, whatever it is and however deep it lies. What is over is refused before any handler sees it.
/// </summary>
internal static class Limits
{
    /// <summary>Entries: in all lists of a request together. Text: in any one text or run of bytes.</summary>
    private static readonly (int Entries, int Text) s_usual = (200, 1000);

    /// <summary>
    /// Looked up by the exact type of the request; a type without an entry gets s_usual.
    /// </summary>
    private static readonly Dictionary<Type, (int Entries, int Text)> s_larger = new()
    {
        [typeof(httpmessage.ReqSaveEditCustomStage)] = (s_usual.Entries, 1 << 20),
        [typeof(httpmessage.ReqPublishCustomStage)] = (s_usual.Entries, 1 << 20),
        [typeof(ReqOpenRewardBox)] = (1000, s_usual.Text),
        [typeof(ReqSetTutorial)] = (1000, s_usual.Text),
        [typeof(ReqSendErrorReport)] = (1000, 1 << 20),
        [typeof(ReqSendTimeoutLog)] = (1000, 1 << 16),
        [typeof(ReqRecordResourceStatus)] = (s_usual.Entries, 1 << 16),
    };

    /// <summary>
    /// Reflection runs once for a type and is then reused. The map is shared by all calls, which
    /// may come at the same time.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, PropertyInfo[]> s_fields = [];

    public static bool Allow(Record request)
    {
        (int entries, int text) = s_larger.GetValueOrDefault(request.GetType(), s_usual);
        return Fits(request, text, ref entries);
    }

    private static bool Fits(object? value, int longestText, ref int entriesLeft)
    {
        // The byte array must come before IList, which arrays also implement; otherwise each byte
        // would count as an entry. Null falls to the default and fits.
        switch (value)
        {
            case string text: return text.Length <= longestText;
            case byte[] bytes: return bytes.Length <= longestText;
            case IList list:
                // Taken off before the items are visited, so an overlong list is refused without a
                // walk. From 200, a list of 150 leaves 50, and a further one of 60 is refused at
                // -10.
                entriesLeft -= list.Count;
                return entriesLeft >= 0 && AllFit(list, longestText, ref entriesLeft);
            case Record record: return AllFit(FieldsOf(record).Select(field => field.GetValue(record)), longestText, ref entriesLeft);
            default: return true;
        }
    }

    private static bool AllFit(IEnumerable values, int longestText, ref int entriesLeft)
    {
        foreach (object? value in values)
            if (!Fits(value, longestText, ref entriesLeft)) return false;
        return true;
    }

    /// <summary>
    /// Properties of value types would pass Fits anyway and are left out. A list of numbers is a
    /// reference type, so it stays and its entries count.
    /// </summary>
    private static PropertyInfo[] FieldsOf(Record record) =>
        s_fields.GetOrAdd(
            record.GetType(), static type => Array.FindAll(type.GetProperties(), static field => !field.PropertyType.IsValueType));
}
