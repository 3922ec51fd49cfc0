namespace Servers.Storage;

/// <summary>What a guild's members have done together for each of its missions.</summary>
/// <remarks>A mission comes round: its term is told by when it ends.</remarks>
internal sealed class GuildDeeds(Database database)
{
    public long Count(int guild, int mission, int end) =>
        database.Number($"SELECT total FROM guild_deeds WHERE guild = {guild} AND mission = {mission} AND term_end = {end}") ?? 0;

    /// <returns>the new count</returns>
    public long Add(int guild, int mission, int end, int amount) => database.Number($"""
        INSERT INTO guild_deeds VALUES ({guild}, {mission}, {end}, {amount})
            ON CONFLICT DO UPDATE SET total = total + excluded.total RETURNING total
        """) ?? 0;
}
