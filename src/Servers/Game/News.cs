using System.Globalization;
using System.Text;
using System.Text.Json;
using Engine;
using message;
using Servers.Content;
using Vandrix;

namespace Servers.Game;

/// <summary>The tables of notices and banners, in the form in which the home screen gets them.</summary>
internal static class News
{
    /// <summary>
    /// Without their texts: a request does not tell the player's language, so clients take those from their bundles.
    /// </summary>
    /// <param name="known">the stamp of what the client has</param>
    /// <returns>null when that is up to date</returns>
    public static ResGetHighlight.InfomationJson? Since(Tables tables, int known)
    {
        var news = new ResGetHighlight.InfomationJson
        {
            infomation = Write(tables.Notices.recordList),
            rotationBanner = Write(tables.RotationBanners.recordList),
            fixedBanner = Write(tables.FixedBanners.recordList),
        };
        news.lastUpdate = StampOf(news.infomation + news.rotationBanner + news.fixedBanner);
        return news.lastUpdate == known ? null : news;
    }

    /// <summary>It changes with the rows, and is never 0, which stands for none.</summary>
    public static int StampOf(string rows) => rows.Aggregate(0, static (stamp, c) => unchecked(stamp * 31 + c)) & int.MaxValue | 1;

    /// <summary>As the text of a table that the server sends.</summary>
    public static string Write<TRecord>(List<TRecord> rows) where TRecord : MasterRecord
    {
        using var bytes = new MemoryStream();
        using (var json = new Utf8JsonWriter(bytes))
        {
            json.WriteStartArray();
            foreach (TRecord row in rows)
            {
                json.WriteStartObject();
                foreach (MasterColumn column in MasterColumn.Of(typeof(TRecord)))
                {
                    json.WritePropertyName(column.JsonKey);
                    json.WriteRawValue(ValueOf(column, row));
                }
                json.WriteEndObject();
            }
            json.WriteEndArray();
        }
        return Encoding.UTF8.GetString(bytes.ToArray());
    }

    private static string ValueOf(MasterColumn column, MasterRecord row) => column.Field.GetValue(row) switch
    {
        long ticks when column.Rule<DateAttribute>() is not null =>
            $"\"{new DateTime(ticks).ToString("s", CultureInfo.InvariantCulture)}\"",
        float fraction => fraction.ToString("0.0######", CultureInfo.InvariantCulture),
        Color colour => JsonSerializer.Serialize(Part(colour.A) << 24 | Part(colour.R) << 16 | Part(colour.G) << 8 | Part(colour.B)),
        var plain => JsonSerializer.Serialize(plain),
    };

    private static long Part(float part) => (long)MathF.Round(part * 255);
}
