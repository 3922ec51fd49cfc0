using Vandrix;

namespace Servers.Game.Guilds;

/// <summary>The numbers by which guilds go.</summary>
/// <param name="Members">in one guild at most</param>
/// <param name="Recommended">guilds on the list before a search</param>
/// <param name="Found">guilds that a search finds at most</param>
/// <param name="SecondsBarred">for which a guild stays closed to a player whom it has expelled</param>
/// <param name="GuildsOfPlayer">joined and asked for together</param>
internal sealed record GuildTerms(int Members, int Recommended, int Found, int SecondsBarred, int GuildsOfPlayer)
{
    public static GuildTerms Of(Call call)
    {
        KyMasterDataAllRecord row = call.Tables.Parameter(vdx_Param_All_ID.GUILD_PARAM);
        return new GuildTerms(
            (int)row.param1,
            (int)row.param2,
            (int)row.param3,
            (int)TimeSpan.FromDays(row.param4).TotalSeconds,
            (int)call.Tables.Parameter(vdx_Param_All_ID.GUILD_JOIN_LIMIT).param1);
    }
}
