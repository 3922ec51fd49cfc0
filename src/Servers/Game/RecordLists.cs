using Protocol;

namespace Servers.Game;

/// <summary>The lists of a record are made with it and cannot be set.</summary>
internal static class RecordLists
{
    public static TRecord With<TRecord, TItem>(
        this TRecord record, Func<TRecord, List<TItem>> list, IEnumerable<TItem> items) where TRecord : Record
    {
        list(record).AddRange(items);
        return record;
    }
}
