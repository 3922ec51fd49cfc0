using Servers.Game.Seasons;
using Servers.Storage;

namespace Servers.Game.Guilds;

/// <summary>
/// The one way to change who is in which guild. A player's first guild is the main one, and there is a main guild as long as there
/// is any; it alone gets the player's points.
/// </summary>
internal sealed class Memberships(Call call)
{
    private GuildTies Ties => call.Store.GuildTies;

    public bool Has(int guild, int account) => Ties.Find(guild, account) is { State: TieState.Joined };

    /// <summary>
    /// Whether an invitation to the guild is for the player who asks. Who has left it invites it no more, and who blocks the player or is
    /// blocked invites the others.
    /// </summary>
    public bool Invites(int guild, int writer) => Has(guild, writer) && !call.Store.Blocks.AreApart(call.Player.Id, writer);

    public int MainOf(int account) => Ties.OfPlayer(account).Find(static tie => tie.IsMain)?.Guild ?? 0;

    public void Join(GuildEntry guild, int account)
    {
        Ties.Put(new GuildTie(guild.Id, account, TieState.Joined, call.Now, IsMain: MainOf(account) == 0));
        call.Store.Guilds.NoteActivity(guild.Id, call.Now);
        Rank(guild);
    }

    public void End(GuildEntry guild, GuildTie member, TieState how)
    {
        Ties.Put(new GuildTie(guild.Id, member.Account, how, call.Now));
        if (member.IsMain && Ties.OfPlayer(member.Account).Find(static tie => tie.State == TieState.Joined) is { } oldest)
            MakeMain(oldest);
        Rank(guild);
    }

    public void MakeMain(GuildTie chosen)
    {
        foreach (GuildTie tie in Ties.OfPlayer(chosen.Account))
        {
            if (tie.IsMain == (tie.Guild == chosen.Guild)) continue;
            Ties.Put(tie with { IsMain = !tie.IsMain });
            Rank(call.Store.Guilds.Find(tie.Guild)!);
        }
    }

    public void Dissolve(GuildEntry guild)
    {
        GuildEntry dissolved = guild with { IsDissolved = true };
        call.Store.Guilds.Change(dissolved);
        foreach (GuildTie request in Ties.OfGuild(guild.Id, TieState.Requested)) Ties.Put(request with { State = TieState.Rejected });
        foreach (GuildTie member in Ties.OfGuild(guild.Id, TieState.Joined)) End(dissolved, member, TieState.Left);
    }

    /// <summary>Tells the rankings how the guild stands now.</summary>
    public void Rank(GuildEntry guild) => GuildRankings.Report(
        call,
        new RankedGuild(guild.Id, guild.Name, guild.IconId, guild.HidesMembers, guild.IsDissolved),
        Ties.OfGuild(guild.Id, TieState.Joined).Where(static tie => tie.IsMain).Select(static tie => tie.Account));
}
