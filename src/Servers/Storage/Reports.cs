namespace Servers.Storage;

/// <summary>The latest troubles that clients have told of, for developers to read.</summary>
internal sealed class Reports(Database database)
{
    private const int MostKept = 1000, LongestText = 8000;

    /// <param name="request">its fingerprint: a report that is sent again is kept once</param>
    public void Add(long now, int? account, string kind, string json, byte[] request)
    {
        string text = json[..Math.Min(json.Length, LongestText)];
        database.Run(
            $"INSERT OR IGNORE INTO reports (time, account, kind, json, request) VALUES ({now}, {account}, {kind}, {text}, {request})");
        database.Run($"DELETE FROM reports WHERE id <= (SELECT max(id) FROM reports) - {MostKept}");
    }
}
